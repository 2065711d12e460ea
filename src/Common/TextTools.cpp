/*
 * Cuts and reads short texts by hand: identifiers, number fields and percent codes. Functions that
 * may be handed unusable text answer with an empty optional instead of throwing, and StrToTable is
 * built from the others: Trim strips, StringSplit cuts the entries, ToNumber reads the values.
 * Nothing is kept between calls. Trim returns a view into the caller's text, so that text must
 * outlive the result.
 */
#include "Common/TextTools.h"

#include <charconv>

namespace {

// Compares plain character ranges, so neither the locale nor the bytes of a multi-byte sign can
// count as a letter.
bool IsLetter(char sign) { return (sign >= 'a' && sign <= 'z') || (sign >= 'A' && sign <= 'Z'); }
bool IsDigit(char sign) { return sign >= '0' && sign <= '9'; }

bool IsName(std::string_view text) {
  if (text.empty() || IsDigit(text[0])) return false;
  for (const char sign : text)
    if (!IsLetter(sign) && !IsDigit(sign) && sign != '_') return false;
  return true;
}

// The byte of two hexadecimal digits, or -1.
int HexByte(std::string_view digits) {
  int byte = 0;
  const char* end = digits.data() + digits.size();
  // from_chars takes a leading minus for a signed type, so "-1" has to be refused by hand.
  // Comparing ptr with end refuses "4G", where reading stops after the 4.
  const bool isByte =
      digits.size() == 2 && digits[0] != '-' && std::from_chars(digits.data(), end, byte, 16).ptr == end;
  return isByte ? byte : -1;
}

}  // namespace

std::string_view Trim(std::string_view text) {
  constexpr std::string_view Blanks = " \t\r\n";
  const size_t start = text.find_first_not_of(Blanks);
  return start == std::string_view::npos ? std::string_view()
                                         : text.substr(start, text.find_last_not_of(Blanks) + 1 - start);
}

std::vector<std::string> StringSplit(std::string_view text, std::string_view separator) {
  std::vector<std::string> pieces;
  if (text.empty() || separator.empty()) return pieces;
  for (size_t start = 0;;) {
    const size_t end = text.find(separator, start);
    // In the last piece `end` is npos; end - start is then still larger than what is left, and
    // substr cuts it to the rest. "a,,b" gives "a", "" and "b".
    pieces.emplace_back(text.substr(start, end - start));
    if (end == std::string_view::npos) return pieces;
    start = end + separator.size();
  }
}

std::optional<int64_t> ToNumber(std::string_view text) {
  int64_t number = 0;
  const char* end = text.data() + text.size();
  const auto [read, error] = std::from_chars(text.data(), end, number);
  // Both tests are needed: the error catches an empty text and a number beyond 64 bits, the
  // pointer catches "12x", of which 12 was read well.
  if (error != std::errc() || read != end) return {};
  return number;
}

std::optional<std::map<std::string, int>> StrToTable(std::string_view text) {
  text = Trim(text);
  if (text.size() < 2 || text.front() != '{' || text.back() != '}') return {};
  std::map<std::string, int> fields;
  const std::string_view content = Trim(text.substr(1, text.size() - 2));
  // "{}" has no entries and gives an empty table, not a failure. "{A=1,}" ends in an empty entry
  // without "=", which refuses the whole text.
  for (const std::string& entry : StringSplit(content, ",")) {
    const size_t equals = entry.find('=');
    if (equals == std::string::npos) return {};
    const std::string_view name = Trim(std::string_view(entry).substr(0, equals));
    const auto value = ToNumber(Trim(std::string_view(entry).substr(equals + 1)));
    if (!IsName(name) || !value) return {};
    // When a name comes twice, the later value wins.
    fields.insert_or_assign(std::string(name), static_cast<int>(*value));
  }
  return fields;
}

std::string urlDecode(std::string_view text) {
  std::string decoded;
  for (size_t i = 0; i < text.size(); ++i) {
    // At a "%" in last place, i + 1 equals the size, which substr still allows; the empty piece
    // gives -1 and the sign is copied as it is.
    const int byte = text[i] == '%' ? HexByte(text.substr(i + 1, 2)) : -1;
    // "%41" becomes "A": two digits are skipped here and the loop steps over the "%".
    if (byte >= 0) i += 2;
    decoded += byte >= 0 ? static_cast<char>(byte) : text[i];
  }
  return decoded;
}

std::string GetSessionNameByID(std::string_view id) {
  // Without a "/", rfind gives npos, and npos + 1 wraps to 0.
  return std::string(id.substr(id.rfind('/') + 1));  // the whole text when there is no "/"
}

std::string GetSessionPathByID(std::string_view id) {
  const size_t end = id.rfind('/');
  return std::string(id.substr(0, end == std::string_view::npos ? 0 : end));
}
