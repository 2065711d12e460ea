#include "Host/Text.h"

#include <glib.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

namespace host {
namespace {

constexpr int WidestField = 99;  // wider ones are no placeholders

// What stands between a "%" and its letter.
struct Field {
  char Letter = 0;
  bool Zeros = false, Left = false, Plus = false;
  int Width = 0;
  int Decimals = -1;
  size_t Length = 0;  // of the whole placeholder
};

bool ReadCount(std::string_view text, size_t& at, int& count) {
  const auto read = std::from_chars(text.data() + at, text.data() + text.size(), count);
  if (read.ec != std::errc()) return text[at] < '0' || text[at] > '9';
  at = read.ptr - text.data();
  return count >= 0 && count <= WidestField;
}

// Reads a placeholder that begins with the "%" at the start of the text.
std::optional<Field> ReadField(std::string_view text) {
  Field field;
  size_t at = 1;
  for (; at < text.size(); ++at) {
    if (text[at] == '0')
      field.Zeros = true;
    else if (text[at] == '-')
      field.Left = true;
    else if (text[at] == '+')
      field.Plus = true;
    else
      break;
  }
  if (at < text.size() && text[at] != '-' && !ReadCount(text, at, field.Width)) return {};
  if (at < text.size() && text[at] == '.') {
    field.Decimals = 0;
    if (++at >= text.size() || text[at] == '-' || !ReadCount(text, at, field.Decimals)) return {};
  }
  if (at >= text.size()) return {};
  field.Letter = text[at] == 'i' ? 'd' : text[at];
  field.Length = at + 1;
  if (field.Letter != 'd' && field.Letter != 's' && field.Letter != 'f') return {};
  return field;
}

std::string Plain(const FormatValue& value) {
  const auto& held = value.Get();
  if (const auto* whole = std::get_if<int64_t>(&held)) return std::to_string(*whole);
  if (const auto* number = std::get_if<double>(&held)) return ShowNumber(*number);
  return std::get<std::string>(held);
}

// The value as a whole number (exact to 64 bits) or with decimals; nothing when it is no number.
std::optional<std::variant<int64_t, double>> AsNumber(const FormatValue& value) {
  const auto& held = value.Get();
  if (const auto* whole = std::get_if<int64_t>(&held)) return *whole;
  if (const auto* number = std::get_if<double>(&held)) return *number;
  const std::string& text = std::get<std::string>(held);
  const char* end = text.data() + text.size();
  int64_t whole = 0;
  if (const auto read = std::from_chars(text.data(), end, whole); read.ec == std::errc() && read.ptr == end)
    return whole;
  double number = 0;
  if (const auto read = std::from_chars(text.data(), end, number); read.ec == std::errc() && read.ptr == end)
    return number;
  return {};
}

std::string Whole(const std::variant<int64_t, double>& number) {
  if (const auto* whole = std::get_if<int64_t>(&number)) return std::to_string(*whole);
  return ShowDecimals(std::trunc(std::get<double>(number)), 0);
}

std::optional<std::string> Fill(const Field& field, const FormatValue& value) {
  std::string shown;
  if (field.Letter == 's') {
    shown = Plain(value);
  } else {
    const auto number = AsNumber(value);
    if (!number) return {};
    if (field.Letter == 'd')
      shown = Whole(*number);
    else
      shown = ShowDecimals(std::visit([](auto n) { return static_cast<double>(n); }, *number),
                           field.Decimals < 0 ? 6 : field.Decimals);
    if (field.Plus && shown[0] != '-') shown.insert(0, "+");
  }
  const size_t length = CountCharacters(shown);
  if (length >= static_cast<size_t>(field.Width)) return shown;
  const size_t missing = field.Width - length;
  if (field.Left) return shown + std::string(missing, ' ');
  if (!field.Zeros || field.Letter == 's') return std::string(missing, ' ') + shown;
  const size_t sign = shown[0] == '-' || shown[0] == '+' ? 1 : 0;
  return shown.insert(sign, missing, '0');
}

}  // namespace

std::string Format(std::string_view text, const std::vector<FormatValue>& values) {
  std::string out;
  size_t next = 0;  // value of the next "%"
  for (size_t at = 0; at < text.size();) {
    const std::string_view rest = text.substr(at);
    if (rest.starts_with("%%")) {
      out += '%';
      at += 2;
      continue;
    }
    if (rest[0] == '%') {
      if (const auto field = ReadField(rest)) {
        const auto filled = next < values.size() ? Fill(*field, values[next]) : std::nullopt;
        ++next;
        out += filled ? *filled : rest.substr(0, field->Length);
        at += field->Length;
        continue;
      }
    } else if (rest[0] == '{') {
      size_t place = 0;
      const auto read = std::from_chars(rest.data() + 1, rest.data() + rest.size(), place);
      if (read.ec == std::errc() && read.ptr != rest.data() + rest.size() && *read.ptr == '}' && place >= 1 &&
          place <= values.size()) {
        out += Plain(values[place - 1]);
        at += read.ptr + 1 - rest.data();
        continue;
      }
    }
    out += rest[0];
    ++at;
  }
  return out;
}

std::string ShowDecimals(double number, int decimals) {
  char digits[512];  // the largest double has 309 digits before its point
  const auto written = std::to_chars(digits, digits + sizeof digits, number, std::chars_format::fixed,
                                     std::clamp(decimals, 0, WidestField));
  std::string shown(digits, written.ptr);
  if (shown[0] == '-' && shown.find_first_of("123456789in") == std::string::npos) shown.erase(0, 1);  // no "-0"
  return shown;
}

std::string ShowNumber(double number) {
  if (number == 0 || !std::isfinite(number)) return ShowDecimals(number, 0);
  constexpr int digits = 14;
  const int before = static_cast<int>(std::floor(std::log10(std::fabs(number)))) + 1;
  std::string shown = ShowDecimals(number, digits - before);
  if (shown.find('.') == std::string::npos) return shown;
  shown.erase(shown.find_last_not_of('0') + 1);
  if (shown.back() == '.') shown.pop_back();
  return shown;
}

size_t CountCharacters(std::string_view utf8) {
  return std::ranges::count_if(utf8, [](char sign) { return (sign & 0xC0) != 0x80; });
}

uint32_t TakeLetter(std::string_view& text) {
  const auto first = static_cast<uint8_t>(text[0]);
  const size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
  if (length < 2 || length > text.size()) {
    text.remove_prefix(1);
    return length == 1 ? first : 0xFFFD;
  }
  uint32_t letter = first & (0x7F >> length);
  for (size_t i = 1; i < length; ++i) {
    const auto next = static_cast<uint8_t>(text[i]);
    if (next >> 6 != 2) {
      text.remove_prefix(1);
      return 0xFFFD;
    }
    letter = letter << 6 | (next & 0x3F);
  }
  text.remove_prefix(length);
  return letter;
}

std::string Composed(const std::string& text) {
  // Broken texts stay as they are: of one that was cut within a letter, the next call would read what lies behind it.
  if (!g_utf8_validate(text.data(), std::ssize(text), nullptr)) return text;
  char* const whole = g_utf8_normalize(text.c_str(), -1, G_NORMALIZE_NFC);
  std::string composed = whole;
  g_free(whole);
  return composed;
}

std::u32string Remembered(std::string_view name) {
  std::u32string letters;
  while (!name.empty())
    if (const uint32_t letter = TakeLetter(name); !g_unichar_isspace(letter)) letters += g_unichar_tolower(letter);
  return letters;
}

}  // namespace host
