/*
 * Looks up a blueprint's cost, prices the time left of a smelt and lists its possible yields,
 * where CombinationOf turns the heroes into the key of the gem rows.
 */
#include "Excels/Formulas/Forge.h"

#include <algorithm>

#include "Excels/HeroTables.h"
#include "Excels/RowOf.h"

namespace formula {
namespace {

int CombinationOf(const std::vector<int>& heroes) {
  int combination = 0;
  for (const int hero : heroes) {
    const int category = tables::RowOf<LHeroConfig>(hero).category;
    // Each category has its own decimal digit, whatever the heroes' order: categories 1, 1, 2 and
    // 3 give 211.
    combination += category == 1 ? 100 : category == 2 ? 10 : 1;
  }
  return combination;
}

}  // namespace

const SmeltBlueprintCost* SmeltCost(const LSmeltConfig& forge, int64_t blueprint) {
  const auto found = std::ranges::find(forge.SmeltCost, blueprint, &SmeltBlueprintCost::BlueprintID);
  return found == forge.SmeltCost.end() ? nullptr : &*found;
}

int SpeedUpCost(const SmeltBlueprintCost& cost, int64_t secondsLeft) {
  const double share = static_cast<double>(secondsLeft) / (cost.BaseTime * 3600);
  // With BaseTime 2 and SpeedCost 10, an hour left costs 0.5 * 10 + 1 = 6; the full time would
  // come to 11 and is capped at 10.
  return static_cast<int>(std::min<double>(share * cost.SpeedCost + 1, cost.SpeedCost));
}

std::vector<int> SmeltYield(const LSmeltConfig& forge, int blueprint, const std::vector<int>& heroes, int playerLevel) {
  const auto fits = [=](const auto& row) { return row.LevelLower <= playerLevel && playerLevel <= row.LevelUpper; };
  for (const SmeltMaterials& row : forge.SmeltMaterialList)
    if (row.BlueprintID == blueprint && fits(row)) return row.ItemList;
  const int combination = CombinationOf(heroes);
  // Reached only when no material row fits both blueprint and level.
  for (const SmeltGems& row : forge.SmeltGemList)
    if (row.Combination == combination && fits(row)) return row.ItemList;
  return {};
}

}  // namespace formula
