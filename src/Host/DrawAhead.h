#pragma once
#include "Host/Node.h"

namespace host {

// Pictures and texts are drawn when they first come into sight, which for many large ones takes longer than a frame.
// Those of this hidden node, and of what is switched on below it, are drawn in the frames to come instead, one in each,
// the large ones on other cores.
void DrawAhead(Node node);

}  // namespace host
