#pragma once
#include "Common/UISessionID.h"

// VipUpgrade: a new VIP level.
struct VipUpgradeData {
  static constexpr auto Id = UISessionID::VipUpgrade;
  int oldLevel = 0;
};
