#pragma once
#include <functional>
#include <string>
#include <utility>

#include "Common/Protocol.h"
#include "Host/Errors.h"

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

// What the server said to a request of a known type.
template <typename Answer>
struct Reply : MessageAnswer {
  Answer Read() const {  // throws when it was refused or can't be read
    Answer answer;
    if (!Decode(answer)) throw host::GameError("unreadable " + answer.GetTypeName());
    return answer;
  }
};

// Sends a request without a spinner; its type gives the key and the answer. A refusal is the caller's to show.
//   AskServer(request, [](const auto& reply) { if (reply) Keep(reply.Read()); });
template <typename Message>
void AskServer(const Message& request, std::function<void(const Reply<typename Wire<Message>::Answer>&)> replied) {
  SendToServer(Wire<Message>::Key, request.SerializeAsString(),
               [replied = std::move(replied)](const MessageAnswer& answer) { replied({answer}); });
}
template <typename Message>
void AskServer(const Message& request) {
  SendToServer(Wire<Message>::Key, request.SerializeAsString(), [](const MessageAnswer&) {});
}
