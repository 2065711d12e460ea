#pragma once
#include <functional>
#include <vector>

#include "Battle/BattleEnums.h"
#include "Host/Clock.h"

class LHeroBattle;

// One phase of a hero. The hero passes on to its current phase what it hears of the battle.
class LFSMHeroState {
 public:
  using Change = std::function<void()>;

  LFSMHeroState(LHeroBattle& master, std::vector<Enum_ResponseAction> actions)
      : m_Master(master), m_Actions(std::move(actions)) {}
  virtual ~LFSMHeroState() = default;
  LFSMHeroState(const LFSMHeroState&) = delete;

  virtual void Enter() {}
  virtual void Exit() {}
  virtual void Close() {}  // the hero's end: silent
  bool ReqAction(Enum_ResponseAction action) const;
  virtual bool IsSkillLocked() const { return false; }  // the hero counts as frozen while this holds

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

  virtual void OnBattlePause(bool) {}
  virtual void OnSkillFreeze(bool) {}   // another hero's attack or black screen holds the others
  virtual void OnGloblePaused(bool) {}  // another hero's ultimate stops the whole battle
  virtual void OnKnockBack(double) {}   // action points that the hero loses
  virtual void OnSkillBreak() {}        // the hero's skill is about to be broken off
  virtual void OnHeroRevive(double) {}  // with this share of its health

 protected:
  LHeroBattle& m_Master;
  host::Timer m_StateTimer;

 private:
  const std::vector<Enum_ResponseAction> m_Actions;
};
