#pragma once
#include "Excels/RowOf.h"

namespace formula {

// Whether the ladder arena finds rivals in that hour of the day.
inline bool IsLadderOpen(int hour) {
  const Range& open = tables::Constants().PVP_OpenTime;
  return open.First <= hour && hour < open.Last;
}

}  // namespace formula
