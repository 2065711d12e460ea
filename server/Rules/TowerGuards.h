#pragma once
#include <vector>

#include "CommonProto.pb.h"

namespace practice {

// Who guards a floor of the tower, unhurt: the same five for everybody, and nobody on a chest floor.
std::vector<tutorial::Hero> GuardsOf(int floor);

}  // namespace practice
