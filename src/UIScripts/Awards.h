#pragma once
#include <optional>
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Excels/Columns.h"

// The rewards of the design tables, as screens show them.

std::vector<ItemInfo> ItemsOf(const std::vector<ItemCount>& list);
// What a row of LAwardLevelConfig holds for that level, or else for the player's; nothing for award 0.
std::vector<ItemInfo> AwardItems(int award, std::optional<int> level = {});
