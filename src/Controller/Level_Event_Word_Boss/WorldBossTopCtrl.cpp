#include <string>

#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Data/LDataManager.h"
#include "UIScripts/Ranking.h"

namespace {

// The world boss's rankings, by the day's best fight and by the week's sum. They differ in their words alone.
class WorldBossTopCtrl : public RankingCtrl {
 public:
  using RankingCtrl::RankingCtrl;

  void OnPostLoad() override {
    const auto& data = Data<RankingData>();
    const std::string texts = "TID_UI_" + GetSessionNameByID(GetSessionId());
    const RankRecord own = data.own.value_or(RankRecord{.vip = Game().GetVipLevel()});
    Show(Tid(texts + "_0001"), Tid(texts + "_0002"), {own.rank, own.vip, IntToText(own.rankValue)},
         {.Rows = data.rankData,
          .Caption = Tid(texts + "_Row"),
          .Team = Tid("TID_UI_WorldBoss_RankedTeam"),
          .Value = [](const RankRecord& row) { return IntToText(row.rankValue); },
          .Places = 8},
         data.theCallBack);
  }
};

}  // namespace

REGISTER_SCREEN(WorldBossTopCtrl, WorldBossDayTop);
REGISTER_SCREEN(WorldBossTopCtrl, WorldBossWeekTop);
