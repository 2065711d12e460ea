#pragma once
#include "Common/UISessionID.h"

// TeamsUpgrade: the player's new level.
struct TeamsUpgradeData {
  static constexpr auto Id = UISessionID::TeamsUpgrade;
  int oldPlayLevel = 0, newPlayLevel = 0;
  int oldPlayEnergy = 0, newPlayEnergy = 0;
};
