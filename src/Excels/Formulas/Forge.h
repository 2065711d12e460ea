#pragma once
#include <cstdint>
#include <vector>

#include "Excels/ItemTables.h"

// The kinds of smelting, which are the keys of LSmeltConfig.
namespace smelt {
enum : int { Materials = 1, Gems = 2 };
}

// What a smelt costs and yields.
namespace formula {

const SmeltBlueprintCost* SmeltCost(const LSmeltConfig& forge, int64_t blueprint);  // null: not one of this forge

int SpeedUpCost(const SmeltBlueprintCost& cost, int64_t secondsLeft);  // in tools

// What may come out: materials by the blueprint, gems by the categories of the heroes (config ids) at the fire.
std::vector<int> SmeltYield(const LSmeltConfig& forge, int blueprint, const std::vector<int>& heroes, int playerLevel);

}  // namespace formula
