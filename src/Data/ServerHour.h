#pragma once
#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Data/LDataManager.h"

// The hour of the server's day, by which things open.
inline int ServerHour() {
  return static_cast<int>(ToNumber(YearToClock(Game().GetActivityServerCurTime()).hours).value_or(0));
}
