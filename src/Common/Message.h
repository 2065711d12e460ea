#pragma once
#include <functional>
#include <string>

// What the game server answered to one request. A result of 0 is success, and only then there is a body; -1 says that
// the connection was lost before the answer came.
struct MessageAnswer {
  static constexpr int Lost = -1;
  int Result = 0;
  std::string Body;

  explicit operator bool() const { return Result == 0; }
  // Reads the body into a message; false when there is none or it can't be read.
  template <typename Message>
  bool Decode(Message& message) const {
    return Result == 0 && message.ParseFromString(Body);
  }
};
using MessageCallback = std::function<void(const MessageAnswer& answer)>;

// How the layers below the network send a request: message key, encoded request, what gets the answer. The network
// manager puts itself here at start-up.
inline std::function<void(int key, std::string body, MessageCallback callback)> SendToServer;
