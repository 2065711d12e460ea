#include <string>

#include "Controller/BattleStatistics/ResultScreen.h"
#include "Controller/CrownArenaHome/Records.h"

namespace {

// The end of a challenge: what it did to the player's place.
class CrownArenaBattleStatisticsCtrl : public ResultScreen {
 public:
  using ResultScreen::ResultScreen;

  void OnPostLoad() override {
    Announce(IsWon(), IsWon() ? "TID_UI_Battle_0001" : "TID_UI_Battle_0002", "TID_UI_Battle_0022");
    AddFact("TID_Button_PVP_0006", RankChange());
    ShowTeam(End().data);
    ShowRewards(End().rsItemtList);
    OfferReport(End().data, HeroCards(End().RobotData), IsWon());
    OnTap(m_View.DetermineBut, [this] { Leave(); });
  }

 private:
  const CrownArenaBattleStatisticsData& End() const { return Data<CrownArenaBattleStatisticsData>(); }
  bool IsWon() const { return End().isWin == Enum_Result_Type::Victory; }

  std::string RankChange() const {
    if (!IsWon()) return Tid("TID_UI_Crown_NoChange");
    if (End().rankValue >= End().history_HighestRank) return Tid("TID_UI_Crown_Kept");
    return std::to_string(End().rankValue + End().upRankValue) + " → " + std::to_string(End().rankValue);
  }

  // This result stands on the way back itself.
  void Leave() {
    const CrownHisRankUpData best{End().rankValue, End().history_HighestRank, End().upRankValue,
                                  End().mostRankingItemList};
    const bool isNewBest = IsWon() && End().rankValue < End().mostRankValue;
    PlaySound(sound::Confirm);
    Close();
    if (TheUI().BackStack().empty()) return;
    TheUI().GoBack();
    if (isNewBest) OpenWindow(best);
  }
};

}  // namespace

REGISTER_SCREEN(CrownArenaBattleStatisticsCtrl, CrownArenaBattleStatistics);
