#pragma once
#include "Battle/HeroState/LFSMHeroState.h"

// The hero falls. A boss takes its minions along.
class LFSMHeroStateDie : public LFSMHeroState {
 public:
  using LFSMHeroState::LFSMHeroState;
  void Enter() override;
  void Exit() override;

 private:
  void KillMinions();

  host::Timer m_EffectTimer;
};
