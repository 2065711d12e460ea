#pragma once
#include "server/Call.h"

namespace practice {

// Whether a reward for today's balloon games waits to be claimed: the red dot of the event's entry.
bool HasBalloonReward(Call& call);

}  // namespace practice
