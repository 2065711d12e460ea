#pragma once
#include <vector>

#include "server/Call.h"

namespace practice {

// What an LAwardLevelConfig row holds for a player of that level.
std::vector<Goods> AwardAt(int award, int level);

// Stored goods without those that the tables have lost since.
std::vector<Goods> StillKnown(std::vector<Goods> stored);

// Hero experience as tonics, the largest first.
std::vector<Goods> TonicsWorthAtMost(int64_t experience);
std::vector<Goods> TonicsWorthAtLeast(int64_t experience);

// What a hero turns into for a player who has it already.
Goods ChipsForDouble(int configId);

}  // namespace practice
