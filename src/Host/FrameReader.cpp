#include "Host/FrameReader.h"

#include "Host/Errors.h"
#include "Host/Network.h"

namespace host {

std::optional<std::string> FrameReader::Next() {
  constexpr size_t head = 4;
  std::optional<std::string> frame;
  const std::string_view rest = std::string_view(m_Bytes).substr(m_Read);
  if (rest.size() >= head) {
    size_t length = 0;
    for (size_t i = 0; i < head; ++i) length = length << 8 | static_cast<uint8_t>(rest[i]);
    if (length < m_Shortest || length > Longest) throw GameError("a frame of " + std::to_string(length) + " bytes");
    if (rest.size() - head >= length) {
      frame = std::string(rest.substr(head, length));
      m_Read += head + length;
    }
  }
  // What was read goes once it is the larger part, so that a long stream costs no more than its bytes.
  if (m_Read > m_Bytes.size() / 2) {
    m_Bytes.erase(0, m_Read);
    m_Read = 0;
  }
  return frame;
}

std::string ToFrame(std::string_view body) {
  ByteBuffer frame;
  frame.WriteShort(static_cast<uint16_t>(body.size() >> 16));
  frame.WriteShort(static_cast<uint16_t>(body.size()));
  frame.WriteBytes(body);
  return frame.Bytes();
}

void ByteBuffer::WriteShort(uint16_t value) {
  m_Bytes += static_cast<char>(value >> 8);
  m_Bytes += static_cast<char>(value & 0xFF);
}

uint16_t ByteBuffer::ReadShort() {
  if (m_Bytes.size() - m_Read < 2) throw GameError("read past the end of a message");
  const auto high = static_cast<uint8_t>(m_Bytes[m_Read]), low = static_cast<uint8_t>(m_Bytes[m_Read + 1]);
  m_Read += 2;
  return static_cast<uint16_t>(high << 8 | low);
}

std::string ByteBuffer::ReadRest() {
  std::string rest = m_Bytes.substr(m_Read);
  m_Read = m_Bytes.size();
  return rest;
}

}  // namespace host
