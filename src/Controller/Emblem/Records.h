#pragma once
#include "Common/UISessionID.h"
#include "Data/HeroRecord.h"

// Emblem: the emblems that one hero can wear.
struct EmblemData {
  static constexpr auto Id = UISessionID::Emblem;
  int heroId = 0;  // config id
};

// EmblemUpgrade: grows the emblem that the hero wears.
struct EmblemUpgradeData {
  static constexpr auto Id = UISessionID::EmblemUpgrade;
  int heroId = 0;
};

// EmblemUpgradeFinish: it has gained a level.
struct EmblemUpgradeFinishData {
  static constexpr auto Id = UISessionID::EmblemUpgradeFinish;
  TattooRecord oldData, newData;
  int heroId = 0;
};

// EmblemUpStarFinish: it has gained a star.
struct EmblemUpStarFinishData {
  static constexpr auto Id = UISessionID::EmblemUpStarFinish;
  TattooRecord heroTattooData;  // as it was before
  int heroId = 0;
};
