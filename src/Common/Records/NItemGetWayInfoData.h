#pragma once
#include <string_view>

#include "Common/UISessionID.h"

// NItemGetWayInfo: where an item comes from. Following a source leaves the screen that asked.
struct NItemGetWayInfoData {
  static constexpr auto Id = UISessionID::NItemGetWayInfo;
  int cfg = 0;  // item id, or with isGem the id of a gem's catalogue row
  std::string_view UISession = {};
  int UItype = 0;  // that screen's tab
  bool isGem = false;
};
