#pragma once
#include "Common/Message.h"
#include "Data/OpenErrorDesPanel.h"
#include "Host/Errors.h"

// The body of a good answer. One that can't be read ends the callback, and nothing is stored.
template <typename Message>
Message Decoded(const MessageAnswer& answer) {
  Message message;
  if (!answer.Decode(message)) throw host::GameError("unreadable " + message.GetTypeName());
  return message;
}

// Tells the player why he was refused. A lost connection has a notice of its own.
inline void ShowRefusal(const MessageAnswer& answer) {
  if (answer.Result > 0) OpenErrorDesPanel(answer.Result);
}
