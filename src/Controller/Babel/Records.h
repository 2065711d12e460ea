#pragma once
#include "Common/UISessionID.h"

// BabelHome
struct BabelHomeData {
  static constexpr auto Id = UISessionID::BabelHome;
  bool NormalOpen = true;
};
