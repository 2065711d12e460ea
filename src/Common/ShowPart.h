#pragma once
#include "Host/Node.h"

// Shows or hides by opacity, so that the node keeps its place and its motions, and can still be found.
inline void Reveal(host::Node mark, bool shown) { mark.SetOpacity(shown ? 1 : 0); }

// The same for a part with buttons, which must not take presses while nobody sees it.
inline void ShowPart(host::Node part, bool shown) {
  Reveal(part, shown);
  part.SetTakesPresses(shown);
}
