#pragma once
#include <functional>
#include <string>

#include "Common/UISessionID.h"

// PromptTips: a tip spoken by the housekeeper. Without a callback it closes by itself.
struct PromptTipsData {
  static constexpr auto Id = UISessionID::PromptTips;
  std::string strShow;
  std::function<void()> callbackDothing;
};
