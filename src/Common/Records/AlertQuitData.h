#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "Common/UISessionID.h"

// AlertQuit: a notice with one button (when strAlone is there) or with two.
struct AlertQuitData {
  static constexpr auto Id = UISessionID::AlertQuit;
  std::string strShow;
  std::optional<std::string> strAlone;
  std::function<void()> callbackAlone;
  std::string strNothing, strDothing;
  std::function<void()> callbackNothing, callbackDothing;
  std::optional<int64_t> diamondCount;
};
