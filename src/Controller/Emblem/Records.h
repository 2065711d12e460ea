#pragma once
#include "Common/UISessionID.h"

// Emblem: the emblems that one hero can wear.
struct EmblemData {
  static constexpr auto Id = UISessionID::Emblem;
  int heroId = 0;  // config id
  int typeValue = 1;
};

// EmblemUpgrade: grows the emblem that the hero wears.
struct EmblemUpgradeData {
  static constexpr auto Id = UISessionID::EmblemUpgrade;
  int heroId = 0;
};
