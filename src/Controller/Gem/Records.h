#pragma once
#include "Common/UISessionID.h"
#include "Data/HeroRecord.h"

// Gem: the gems of one hero, and those of the bag.
struct GemData {
  static constexpr auto Id = UISessionID::Gem;
  enum Mode { ByShape = 1, BySet };
  Mode Type = ByShape;
  int heroId = 0;       // config id
  int SelectIndex = 1;  // the shape that is selected first
};

// GemCtrlSelectType: asks how the gem screen shall list.
struct GemCtrlSelectTypeData {
  static constexpr auto Id = UISessionID::GemCtrlSelectType;
  int heroId = 0;
};

// GemInfoTwo: a gem that the hero wears.
struct GemInfoTwoData {
  static constexpr auto Id = UISessionID::GemInfoTwo;
  enum Mode { Compared = 4, Worn = 6 };
  GemstoneRecord GemData;
  int heroId = 0;
  Mode IsPutOn = Worn;
  bool IsReturnCard = false;  // opened from the hero screen
};
