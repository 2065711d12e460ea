#include "Data/SecondLoop.h"

#include "Data/LDataManager.h"
#include "Host/Errors.h"

void SecondLoop::LoopTimerfunction() {
  m_Named.clear();
  m_Ticks.clear();
  m_Timer.Endless(host::Clock::Game, 0.5, 1, [this] { Tick(); });
}

int SecondLoop::AddLoopTimerfunction(std::function<void()> tick) {
  int key = static_cast<int>(m_Named.size() + m_Ticks.size());
  while (m_Ticks.contains(key)) ++key;
  m_Ticks.emplace(key, std::move(tick));
  return key;
}

void SecondLoop::RemoveLoopTimerfunction(std::optional<int> key) {
  if (key) m_Ticks.erase(*key);
}

// Ticks come and go while others run: the map is asked anew for the one behind the last key.
template <typename Key>
static void RunAll(std::map<Key, std::function<void()>>& ticks) {
  for (auto next = ticks.begin(); next != ticks.end();) {
    const Key key = next->first;
    const auto tick = next->second;
    host::Guard(tick);
    next = ticks.upper_bound(key);
  }
}

void SecondLoop::Tick() {
  RunAll(m_Named);
  RunAll(m_Ticks);
  Game().CountActivitiesDown();
  Game().CountMaterialDungeonsDown();
}
