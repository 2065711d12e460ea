#pragma once
#include "Host/Node.h"

// Shows or hides a node by its opacity group. Hidden, it can still be found, and lets presses through.
inline void ShowPart(host::Node part, bool shown) {
  part.SetOpacity(shown ? 1 : 0);
  part.SetTakesPresses(shown);
}
