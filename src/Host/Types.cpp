#include "Host/Types.h"

#include <charconv>

#include "Host/Errors.h"

namespace host {

Color Color::Hex(std::string_view text) {
  const auto broken = [&] { return GameError("not a colour: " + std::string(text)); };
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#') throw broken();
  uint32_t value = 0;
  const auto read = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
  if (read.ec != std::errc() || read.ptr != text.data() + text.size()) throw broken();
  if (text.size() == 7) value = value << 8 | 0xFF;
  return Bytes(value >> 24, value >> 16 & 0xFF, value >> 8 & 0xFF, value & 0xFF);
}

}  // namespace host
