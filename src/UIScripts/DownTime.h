#pragma once
#include <string>

#include "Common/TimeText.h"
#include "Manager/Texts.h"

// The time left of an offer: whole days, or a clock on the last one.
inline std::string FormatDownTime(double seconds) {
  if (seconds <= 0) return {};
  const int64_t days = DayToClock(seconds).days;
  return days > 0 ? Tid("TID_UI_Shop_0007", days) : SecondsToClock(seconds);
}
