#pragma once
#include "Common/UISessionID.h"

// CardUpgrade: the hero to grow. It opens on the tab that SetCardUpgradeType stored.
struct CardUpgradeData {
  static constexpr auto Id = UISessionID::CardUpgrade;
  int HeroId = 0;
};
