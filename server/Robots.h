#pragma once
#include <vector>

#include "EnterGame.pb.h"

namespace practice {

// Players whom nobody plays: company for the rankings, and opponents for whoever fights other players. From beginner to
// master, the same at every start; their ids lie below those of all real roles.
const std::vector<tutorial::EnterGameResponse>& Robots();

}  // namespace practice
