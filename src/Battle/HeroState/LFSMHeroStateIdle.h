#pragma once
#include "Battle/HeroState/LFSMHeroState.h"

// The hero stands, between two skills or between two waves.
class LFSMHeroStateIdle : public LFSMHeroState {
 public:
  using LFSMHeroState::LFSMHeroState;
  void Enter() override;
};
