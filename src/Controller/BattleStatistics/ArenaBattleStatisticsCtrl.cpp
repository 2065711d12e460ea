/*
 * Shows the result of a ladder fight by comparing the standing before and after it. The score and
 * the division become two facts, followed by the team, the rewards and the offer of a report that
 * also needs the opponents' cards.
 */
#include "Controller/BattleStatistics/Records.h"
#include "Controller/BattleStatistics/ResultScreen.h"
#include "Data/LDataManager.h"
#include "Excels/ArenaTables.h"
#include "Excels/DefaultTable.h"

namespace {

// The ladder arena: what the fight did to the player's standing.
class ArenaBattleStatisticsCtrl : public ResultScreen {
 public:
  using ResultScreen::ResultScreen;

  void OnPostLoad() override {
    const auto& end = Data<ArenaBattleStatisticsData>();
    const bool isWon = end.isWin == Enum_Result_Type::Victory;
    Announce(isWon, isWon ? "TID_UI_Battle_0001" : "TID_UI_Battle_0002", "TID_UI_Battle_0022");
    AddFact("TID_UI_PVP_0009", ScoreChange());
    const std::string before = DivisionName(end.Before.division), after = DivisionName(end.After.division);
    // An unchanged division is named once; a change shows both names with an arrow between them.
    AddFact("TID_UI_PVP_0010", end.Before.division == end.After.division ? after : before + " → " + after);
    ShowTeam(end.data);
    ShowRewards(end.itemlist);
    OfferReport(end.data, HeroCards(end.RobotData), isWon);
    OnTap(m_View.DetermineBut, [this] { Return(); });
  }

 private:
  // What a winning streak adds stands apart.
  std::string ScoreChange() const {
    const auto& end = Data<ArenaBattleStatisticsData>();
    const int change = end.After.score - end.Before.score, streak = Game().m_DefCfg.PVP_DoubleKillScore;
    // The sign is written apart from the number, so a change of -15 reads "- 15".
    if (change < 0) return "- " + std::to_string(-change);
    if (change == 0 || end.winStreak <= 1) return "+ " + std::to_string(change);
    // The total already holds the bonus, so it is taken out here: a change of 25 in a streak of 3
    // with a bonus of 5 reads "+ 20", followed by the text for 5.
    return "+ " + std::to_string(change - streak) + " " + Tid("TID_UI_ArenaBattleStatistics_0001", streak);
  }
  static std::string DivisionName(int division) {
    return Tid(Game().GetLPVPStageConfigByID(division).StageName, division);
  }
};

}  // namespace

REGISTER_SCREEN(ArenaBattleStatisticsCtrl, ArenaBattleStatistics);
