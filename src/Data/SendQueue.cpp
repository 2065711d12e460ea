#include "Data/SendQueue.h"

namespace {
constexpr double Spacing = 0.16;
}

void SendQueue::SendMessageList(std::function<void()> send, bool first) {
  if (first)
    m_Waiting.push_front(std::move(send));
  else
    m_Waiting.push_back(std::move(send));
  if (m_Timer.Active()) return;
  m_Timer.Endless(host::Clock::Game, Spacing, Spacing, [this] {
    if (m_Waiting.empty()) return;
    const auto next = std::move(m_Waiting.front());
    m_Waiting.pop_front();
    next();
  });
}

void SendQueue::ForgetSends() {
  m_Waiting.clear();
  m_Timer.Cancel();
}
