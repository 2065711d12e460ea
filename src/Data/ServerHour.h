#pragma once
#include <chrono>

#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Data/LDataManager.h"

// The hour of the server's day, by which things open.
inline int ServerHour() {
  return static_cast<int>(ToNumber(YearToClock(Game().GetActivityServerCurTime()).hours).value_or(0));
}

// The weekday of the server's date: 1 Monday to 7 Sunday.
inline int ServerWeekday() {
  using namespace std::chrono;
  const DateText date = YearToClock(Game().GetActivityServerCurTime());
  const auto number = [](const std::string& text) { return static_cast<int>(ToNumber(text).value_or(1)); };
  const sys_days day = year(number(date.year)) / number(date.month) / number(date.day);
  return static_cast<int>(weekday(day).iso_encoding());
}
