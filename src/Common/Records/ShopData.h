#pragma once
#include "Common/Ids.h"
#include "Common/UISessionID.h"

// Shop: the tab to open on.
struct ShopData {
  static constexpr auto Id = UISessionID::Shop;
  int mType = shop_tab::General;
};
