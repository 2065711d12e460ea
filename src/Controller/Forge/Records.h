#pragma once
#include <functional>
#include <set>

#include "Common/UISessionID.h"

// ForgeOperate: the free furnace that is to be filled.
struct ForgeOperateData {
  static constexpr auto Id = UISessionID::ForgeOperate;
  int Type = 0;  // kind of smelting
  int SmeltSlot = 0;
  std::set<int> HeroDataList = {};  // config ids of the heroes who mind other furnaces
  int SmeltTimes = 0;               // of today
};

// ForgeOperateSelItem: the blueprints of one kind of smelting.
struct ForgeOperateSelItemData {
  static constexpr auto Id = UISessionID::ForgeOperateSelItem;
  int Type = 0;
  std::function<void(int blueprint)> theCallback = {};
};
