#pragma once
#include <algorithm>
#include <cmath>
#include <functional>
#include <vector>

#include "Host/Clock.h"

// Seconds between two moments of one clock, without the rounding error that grows with their distance from the start of
// the game: the same battle must run the same whenever it begins.
inline double Between(double then, double now) { return std::round((now - then) * 1e9) / 1e9; }

// The pending one-shot timers of one owner: they can be held and cancelled together, and end with the list.
class TimerList {
 public:
  void Add(host::Clock clock, double delay, host::Timer::Action action) {
    if (m_Timers.size() == m_Timers.capacity())  // before it grows
      std::erase_if(m_Timers, [](const host::Timer& timer) { return !timer.Active(); });
    m_Timers.emplace_back().Once(clock, delay, std::move(action));
  }
  void Pause(bool paused) {
    for (host::Timer& timer : m_Timers) timer.SetPaused(paused);
  }
  void Cancel() { m_Timers.clear(); }

 private:
  std::vector<host::Timer> m_Timers;
};
