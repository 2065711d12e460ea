#pragma once
#include <functional>

#include "Common/UISessionID.h"

// Load, the spinner.
struct LoadOpenData {
  static constexpr auto Id = UISessionID::Load;
  bool IsBlank = false;               // shows the dark backdrop and the loading text too
  std::function<void()> theCallBack;  // sends the request, once the spinner is up
};
