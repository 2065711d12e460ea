#pragma once
#include <string>
#include <string_view>

#include "Host/Text.h"

// The shown text of a text id, its placeholders filled: Tid("TID_Des_Level_0007", stars).
std::string Tid(std::string_view id);
template <typename... Values>
std::string Tid(std::string_view id, const Values&... values) {
  return host::Format(Tid(id), values...);
}

std::string WeekdayName(int day);  // 1 is Monday

// The description of a skill with the numbers of that level.
std::string SkillText(std::string_view id, int level);
