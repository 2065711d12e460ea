#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace host {

// One value for a placeholder.
class FormatValue {
 public:
  FormatValue(std::string_view text) : m_Value(std::string(text)) {}
  FormatValue(const std::string& text) : m_Value(text) {}
  FormatValue(const char* text) : m_Value(std::string(text)) {}
  template <typename Number, typename = std::enable_if_t<std::is_arithmetic_v<Number>>>
  FormatValue(Number number) {
    if constexpr (std::is_floating_point_v<Number>)
      m_Value = static_cast<double>(number);
    else
      m_Value = static_cast<int64_t>(number);
  }
  const std::variant<int64_t, double, std::string>& Get() const { return m_Value; }

 private:
  std::variant<int64_t, double, std::string> m_Value;
};

// Fills %d, %s and %f (with width and decimals), %% and {1}, {2} …; safe with any text, count and kind. %s takes
// numbers too, %d and %f take a text that reads as a number, %d cuts to a whole number. A placeholder without a fitting
// value and any other % stay as written; surplus values are ignored.
std::string Format(std::string_view text, const std::vector<FormatValue>& values);
template <typename... Values>
std::string Format(std::string_view text, const Values&... values) {
  return Format(text, std::vector<FormatValue>{FormatValue(values)...});
}

std::string ShowNumber(double number);                  // the shortest form, 14 significant digits at the most
std::string ShowDecimals(double number, int decimals);  // rounds the stored binary value
size_t CountCharacters(std::string_view utf8);
// Takes the next letter off a UTF-8 text; a broken byte counts as one letter.
uint32_t TakeLetter(std::string_view& text);
// Each letter and its accents as one sign, if there is one: some keyboards type them apart.
std::string Composed(const std::string& text);
// As somebody remembers a name: without capitals and blanks, in any alphabet.
std::u32string Remembered(std::string_view name);

}  // namespace host
