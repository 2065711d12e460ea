#pragma once
#include <functional>
#include <vector>

#include "Battle/BattleEnums.h"
#include "EventSystem/Event.h"
#include "Host/Clock.h"

class LHeroBattle;

// One phase of a hero. While it is current, its timer follows the battle's pauses.
class LFSMHeroState {
 public:
  using Change = std::function<void()>;

  LFSMHeroState(LHeroBattle& master, Enum_HeroState name, std::vector<Enum_ResponseAction> actions);
  virtual ~LFSMHeroState() = default;
  LFSMHeroState(const LFSMHeroState&) = delete;

  virtual void Enter();
  virtual void Exit();
  bool ReqAction(Enum_ResponseAction action) const;

  // The skill is broken off.
  virtual void Cancel() {}
  // The hero counts as frozen while this holds.
  virtual bool IsSkillLocked() const { return false; }

  // A change of speed or of a status, to be carried out exactly once.
  virtual void OnAccelerateBuff(const Change& change) { change(); }
  virtual void OnDizzinessChanged(const Change& change) { change(); }
  virtual void OnStoneChanged(const Change& change) { change(); }
  virtual void OnSleepChanged(const Change& change) { change(); }
  virtual void OnSheepChanged(const Change& change) { change(); }
  // These have begun (true) or ended.
  virtual void OnSilenceChanged(bool) {}
  virtual void OnPerfectBanishChanged(bool) {}
  virtual void OnPhysicalBanishChanged(bool) {}

  const Enum_HeroState m_Name;

 protected:
  // Holds the timer exactly while the hero is frozen, and lets a held change of state take place.
  void Paused();
  virtual void OnBattlePauseChange(bool) {}
  // Another hero stops the whole battle (true) or lets it go.
  virtual void OnGloblePaused(int /*attackerPos*/, bool) {}

  LHeroBattle& m_Master;
  host::Timer m_StateTimer;

 private:
  const std::vector<Enum_ResponseAction> m_Actions;
  std::vector<Listener> m_Listeners;
};
