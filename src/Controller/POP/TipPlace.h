#pragma once
#include <algorithm>

#include "Host/Node.h"

// Puts a tip over the widget that it explains, `lift` higher if wanted, or under it where the screen ends. The tip
// hangs on the middle of the screen with its lower edge. Without a widget it stays where its template has it.
inline void StandOver(host::Node tip, host::Node widget, double lift = 0) {
  if (!widget) return;
  constexpr double Edge = 616, Gap = 12;  // of the screen; to the widget
  const double height = tip.Size().y, half = widget.Size().y / 2 + Gap;
  const double middle = widget.WorldPos().y * 100 + (0.5 - widget.Pivot().y) * widget.Size().y;
  double lower = middle + half + lift;
  if (lower + height > Edge) lower = middle - half - height;
  tip.SetPos({tip.Pos().x, std::max(-Edge, std::min(lower, Edge - height))});
}
