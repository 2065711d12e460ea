#pragma once
#include <functional>
#include <string>

#include "Common/UISessionID.h"

// ShopPromptTips: a hint with a button that leads to the shop.
struct ShopPromptTipsData {
  static constexpr auto Id = UISessionID::ShopPromptTips;
  std::string strShow;
  std::function<void()> callbackDothing;
};
