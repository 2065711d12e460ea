#include "Controller/CrownArenaHome/CrownPlaces.h"

#include "Controller/CrownArenaHome/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ArenaTables.h"
#include "Excels/Table.h"
#include "Manager/Texts.h"
#include "UIScripts/Awards.h"

std::string CrownRankText(int rank) { return rank < NoCrownRank ? std::to_string(rank) : Tid("TID_UI_Crown_NoRank"); }

std::vector<ItemInfo> DailyCrownAward(const RankRecord& entry) {
  for (const LLadderRankingConfig& row : Game().GetLLadderRankingConfig())
    if (row.Rank.Holds(entry.rank)) return AwardItems(row.DailyAward, entry.level);
  return {};
}
