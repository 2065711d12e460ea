#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "UIScripts/Ranking.h"

namespace {

// The rankings by the power and by the stars of all heroes together. They differ in their words alone.
class TotalTopCtrl : public RankingCtrl {
 public:
  using RankingCtrl::RankingCtrl;

  void OnPostLoad() override {
    const auto& data = Data<RankingData>();
    const std::string texts = "TID_UI_" + std::string(GetSessionNameByID(GetSessionId()));
    const std::string caption = Tid(texts + "_0002");
    Show(Tid(texts + "_0001"), caption, FindOwnRank(data.rankData, IntToText(data.myValue)),
         {.Rows = data.rankData, .Caption = caption, .Team = Tid("TID_UI_TotalTop_0001")}, data.theCallBack);
  }
};

}  // namespace

REGISTER_SCREEN(TotalTopCtrl, TotalForceTop);
REGISTER_SCREEN(TotalTopCtrl, TotalStarTop);
