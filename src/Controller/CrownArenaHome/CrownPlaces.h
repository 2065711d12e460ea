#pragma once
#include <string>
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Data/PlayerRecords.h"

// What the crown arena's screens say of a place.

std::string CrownRankText(int rank);
std::vector<ItemInfo> DailyCrownAward(const RankRecord& entry);  // by its rank and level; nothing without a place
