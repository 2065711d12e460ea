#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace host {

// Bytes of one message. Numbers are big-endian; reading past the end throws GameError.
class ByteBuffer {
 public:
  ByteBuffer() = default;
  explicit ByteBuffer(std::string bytes) : m_Bytes(std::move(bytes)) {}
  void WriteShort(uint16_t value);
  void WriteBytes(std::string_view bytes) { m_Bytes.append(bytes); }
  uint16_t ReadShort();
  std::string ReadRest();  // all bytes not read yet
  const std::string& Bytes() const { return m_Bytes; }

 private:
  std::string m_Bytes;
  size_t m_Read = 0;
};

// The one connection to the game server: length-framed messages, each with a 16-bit key.
namespace socket {
constexpr int Connected = -1, Dropped = -2, Closed = -3;

// Gets each message and each event (a key below 0, with an empty buffer), one by one, on the script thread.
void SetReceiver(std::function<void(int key, ByteBuffer buffer)> receiver);
void SetAddress(const std::string& address, int port);
void Connect();                              // answers by event, never inside the call
bool Reconnect();                            // success at once, within a bounded time; true when already connected
bool Send(int key, const ByteBuffer& body);  // whether it was accepted
void Close();                                // reports no event
}  // namespace socket

// Field names and values in the order in which they are sent.
using HttpForm = std::vector<std::pair<std::string, std::string>>;
// `answer` gets the text, or an error and an empty text, on the script thread. TLS with certificate check; a plain
// address is refused unless it is this machine's own.
struct HttpAnswer {
  std::string text, error;
  explicit operator bool() const { return error.empty(); }
};
void HttpGet(const std::string& url, std::function<void(const HttpAnswer&)> answer);
void HttpPost(const std::string& url, const HttpForm& form, std::function<void(const HttpAnswer&)> answer);
std::string UrlEncode(std::string_view text);

}  // namespace host
