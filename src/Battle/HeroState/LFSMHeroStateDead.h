#pragma once
#include "Battle/HeroState/LFSMHeroState.h"

// The hero lies as a dead body and waits for a revive.
class LFSMHeroStateDead : public LFSMHeroState {
 public:
  using LFSMHeroState::LFSMHeroState;
  void Enter() override;
  void OnHeroRevive(double healthRatio) override;
};
