#include "Excels/Formulas/Hunt.h"

#include <algorithm>

#include "Common/TimeText.h"
#include "Excels/ArenaTables.h"
#include "Excels/RowOf.h"

namespace formula {

using tables::Constants;

std::vector<ItemCount> HuntRewards(int mode, int stage, int64_t power) {
  for (const SearchAward& award : Constants().Treasure_SearchAward) {
    if (award.StageType != mode || award.StageID != stage) continue;
    const double counted = std::min(static_cast<double>(power), award.PowerLimit);
    std::vector<ItemCount> rewards = award.AwardLimit;
    for (ItemCount& reward : rewards)
      reward.Count = static_cast<int64_t>(counted * static_cast<double>(reward.Count) / award.PowerLimit);
    return rewards;
  }
  return {};
}

std::vector<DrawingOdds> HuntOdds(int mode, int stage, int64_t power, int playerLevel) {
  constexpr size_t MostDrawings = 4;
  const auto& row = tables::RowOf<LTreasureConfig>(playerLevel);
  std::vector<DrawingOdds> odds;
  std::vector<double> weights;
  double total = 0;
  for (const TreasureSearchItem& drawing : row.SearchItem) {
    if (drawing.StageType != mode || drawing.StageID != stage || odds.size() == MostDrawings) continue;
    const double byPower = drawing.ItemPower * static_cast<double>(power) / Constants().Treasure_SearchMaxPower *
                           Constants().Treasure_SearchRefer;
    total += weights.emplace_back(std::max(0.0, row.SearchBase + static_cast<double>(DecimalPlacesGetInt(byPower))));
    odds.push_back({drawing.ItemID});
  }
  if (total == 0) return odds;
  int left = 100;
  for (size_t i = 0; i + 1 < odds.size(); ++i) {
    odds[i].Percent = static_cast<int>(DecimalPlacesGetInt(weights[i] / total * 100));
    left -= odds[i].Percent;
  }
  odds.back().Percent = left;
  return odds;
}

}  // namespace formula
