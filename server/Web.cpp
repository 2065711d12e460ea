#include "server/Web.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace practice {
namespace {

constexpr size_t LongestHead = 16 * 1024, LongestBody = 1024 * 1024;

int HexDigit(char letter) {
  if (letter >= '0' && letter <= '9') return letter - '0';
  letter |= 0x20;
  return letter >= 'a' && letter <= 'f' ? letter - 'a' + 10 : -1;
}

std::string Decode(std::string_view text) {
  std::string plain;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '%' && i + 2 < text.size() && HexDigit(text[i + 1]) >= 0 && HexDigit(text[i + 2]) >= 0) {
      plain += static_cast<char>(HexDigit(text[i + 1]) * 16 + HexDigit(text[i + 2]));
      i += 2;
    } else {
      plain += text[i] == '+' ? ' ' : text[i];
    }
  }
  return plain;
}

void ReadFields(std::string_view text, std::map<std::string, std::string>& fields) {
  while (!text.empty()) {
    const std::string_view pair = text.substr(0, text.find('&'));
    text.remove_prefix(std::min(text.size(), pair.size() + 1));
    const size_t sign = pair.find('=');
    if (sign != std::string_view::npos) fields[Decode(pair.substr(0, sign))] = Decode(pair.substr(sign + 1));
  }
}

size_t BodyLength(std::string head) {
  std::ranges::transform(head, head.begin(), [](unsigned char letter) { return std::tolower(letter); });
  constexpr std::string_view Name = "\r\ncontent-length:";
  const size_t at = head.find(Name);
  if (at == std::string::npos) return 0;
  const size_t digits = head.find_first_not_of(" \t", at + Name.size());
  size_t length = 0;
  if (digits == std::string::npos ||
      std::from_chars(head.data() + digits, head.data() + head.size(), length).ec != std::errc() ||
      length > LongestBody)
    throw std::runtime_error("bad length");
  return length;
}

}  // namespace

std::optional<WebRequest> ReadWebRequest(std::string& bytes) {
  const size_t end = bytes.find("\r\n\r\n");
  if (end == std::string::npos) {
    if (bytes.size() > LongestHead) throw std::runtime_error("endless head");
    return {};
  }
  const std::string head = bytes.substr(0, end);
  const size_t length = BodyLength(head);
  if (bytes.size() < end + 4 + length) return {};

  const size_t first = head.find(' '), second = head.find(' ', first + 1);
  if (first == std::string::npos || second == std::string::npos || second > head.find("\r\n"))
    throw std::runtime_error("no request line");
  const std::string target = head.substr(first + 1, second - first - 1);
  const size_t mark = target.find('?');
  WebRequest request;
  request.Path = target.substr(0, mark);
  if (mark != std::string::npos) ReadFields(std::string_view(target).substr(mark + 1), request.Fields);
  ReadFields(std::string_view(bytes).substr(end + 4, length), request.Fields);
  bytes.erase(0, end + 4 + length);
  return request;
}

std::string WriteWebAnswer(int status, const std::string& text) {
  return "HTTP/1.1 " + std::to_string(status) + (status == 200 ? " OK" : " Error") +
         "\r\nContent-Type: application/json; charset=utf-8\r\nContent-Length: " + std::to_string(text.size()) +
         "\r\nConnection: close\r\n\r\n" + text;
}

}  // namespace practice
