#pragma once
#include <deque>
#include <functional>

#include "Host/Clock.h"

// All requests leave through here, one in 0.16 s of game time, in their order.
class SendQueue {
 public:
  void SendMessageList(std::function<void()> send, bool first = false);  // `first` goes ahead of all that wait

 protected:
  void ForgetSends();

 private:
  std::deque<std::function<void()>> m_Waiting;
  host::Timer m_Timer;
};
