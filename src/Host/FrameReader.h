#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace host {

// Cuts a stream of bytes into its frames: 4 bytes of length, big-endian, then so many bytes.
class FrameReader {
 public:
  static constexpr size_t Longest = 4 << 20;
  explicit FrameReader(size_t shortest) : m_Shortest(shortest) {}

  void Add(std::string_view bytes) { m_Bytes.append(bytes); }
  // The next whole frame without its length, or nothing while it is incomplete. A length beyond the limits throws
  // GameError: nothing behind it can be read.
  std::optional<std::string> Next();

 private:
  size_t m_Shortest;
  std::string m_Bytes;
  size_t m_Read = 0;
};

// The length of `body` in front of it.
std::string ToFrame(std::string_view body);

}  // namespace host
