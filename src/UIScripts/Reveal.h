#pragma once
#include "Host/Node.h"

// Shows or hides by opacity, so that the node keeps its place and its motions.
inline void Reveal(host::Node mark, bool shown) { mark.SetOpacity(shown ? 1 : 0); }

// The same for a panel with buttons, which must not take presses while nobody sees it.
inline void RevealPanel(host::Node panel, bool shown) {
  Reveal(panel, shown);
  panel.SetTakesPresses(shown);
}
