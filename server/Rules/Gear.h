#pragma once
#include "server/Call.h"

namespace practice {

// New gems and emblems, into the bag and to the client. Families come here through Call::Give.
Rewards GiveGems(Call& call, int kind, int count);
void GiveEmblems(Call& call, int kind, int count);

// Works out the attributes that follow from an emblem's kind, quality and level.
void WorkOutEmblem(tutorial::Tattoo& emblem);

}  // namespace practice
