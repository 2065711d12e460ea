#pragma once
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Common/UISessionID.h"

// CardReset: a hero, and what the reset gives back.
struct CardResetData {
  static constexpr auto Id = UISessionID::CardReset;
  int HeroId = 0;
  std::vector<ItemInfo> ItemList;
  int ResetTimes = 0;
};
