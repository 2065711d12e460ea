#pragma once
#include "Common/UISessionID.h"

// HuntingHome: 0 the treasure hunt, 1 the snatch.
struct HuntingHomeData {
  static constexpr auto Id = UISessionID::HuntingHome;
  int UIType = 0;
};
