#pragma once
#include <algorithm>

#include "Excels/ActivityTables.h"
#include "Excels/Table.h"

namespace formula {

// The year whose sign-in rewards hold in that one. The table's last four years repeat, so that February keeps its days.
inline int SignInYear(int year) {
  constexpr int LeapCycle = 4;
  int last = 0;
  for (const LActivitySignInConfig& row : LoadTable<LActivitySignInConfig>()) last = std::max(last, row.Year);
  const int first = last - LeapCycle + 1, place = (year - first) % LeapCycle;
  return first + (place + LeapCycle) % LeapCycle;
}

}  // namespace formula
