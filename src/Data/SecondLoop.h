#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "Host/Clock.h"

// Ticks once a second of game time while the player is in the game: all countdowns in whole seconds hang on it.
class SecondLoop {
 public:
  void LoopTimerfunction();  // starts anew, with nobody registered
  int AddLoopTimerfunction(std::function<void()> tick);
  void RemoveLoopTimerfunction(std::optional<int> key);

  // The data's own countdowns have names.
  void SetNamedTick(const std::string& name, std::function<void()> tick) { m_Named[name] = std::move(tick); }
  void RemoveNamedTick(const std::string& name) { m_Named.erase(name); }
  bool HasNamedTick(const std::string& name) const { return m_Named.contains(name); }

 protected:
  void StopLoop() { m_Timer.Cancel(); }

 private:
  void Tick();

  std::map<std::string, std::function<void()>> m_Named;
  std::map<int, std::function<void()>> m_Ticks;
  host::Timer m_Timer;
};
