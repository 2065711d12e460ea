#include "Controller/BattleStatistics/ResultScreen.h"

#include "Controller/BattleStatistics/Records.h"

namespace {

class HuntingBattleStatisticsCtrl : public ResultScreen {
 public:
  using ResultScreen::ResultScreen;

  void OnPostLoad() override {
    const auto& end = Data<HuntingBattleStatisticsData>();
    const bool isWon = end.isWin == Enum_Result_Type::Victory;
    Announce(isWon, isWon ? "TID_UI_HuntingBattleStatistics_0001" : "TID_UI_HuntingBattleStatistics_0002",
             isWon ? "TID_UI_Battle_0027" : "TID_UI_Battle_0028");
    if (!isWon) m_View.Goods.Find("Title").SetText(Tid("TID_UI_Battle_0024"));  // what a defeat pays
    ShowTeam(end.data);
    ShowRewards(end.itemlist);
    OfferReport(end.data, HeroCards(end.RobotData), isWon);
    OnTap(m_View.DetermineBut, [this] { Return(); });
  }
};

}  // namespace

REGISTER_SCREEN(HuntingBattleStatisticsCtrl, HuntingBattleStatistics);
