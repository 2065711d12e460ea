#include "server/Web.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "Common/TextTools.h"

namespace practice {
namespace {

constexpr size_t LongestHead = 16 * 1024, LongestBody = 1024 * 1024;

std::string Decode(std::string text) {
  std::ranges::replace(text, '+', ' ');
  return urlDecode(text);
}

void ReadFields(std::string_view text, std::map<std::string, std::string>& fields) {
  while (!text.empty()) {
    const std::string_view pair = text.substr(0, text.find('&'));
    text.remove_prefix(std::min(text.size(), pair.size() + 1));
    const size_t sign = pair.find('=');
    if (sign != std::string_view::npos)
      fields[Decode(std::string(pair.substr(0, sign)))] = Decode(std::string(pair.substr(sign + 1)));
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
