#include "Controller/BalloonGame/Records.h"
#include "Excels/ActivityTables.h"
#include "Excels/Table.h"
#include "View/BalloonGame/BalloonRulePanel.h"

namespace {

// The rules of the balloon game, and what the places of its ranking earn.
class BalloonRuleCtrl : public RulesScreen<BalloonRulePanel> {
 public:
  using RulesScreen::RulesScreen;

  void OnPostLoad() override {
    constexpr int Rules = 7;
    GateOpening();
    CloseOn(m_View.BGBut);
    m_View.Arena.SetText(NumberedRules(Rules));

    const int rank = Data<BalloonRuleData>().rank;
    m_View.NotFight.SetActive(rank == -1);
    m_View.Num.SetText(rank == -1 ? Tid("TID_UI_Common_0605") : Tid("TID_UI_Common_0602", rank));
    for (const auto& bracket : LoadTable<LActivityBalloonAwardConfig>()) {
      if (bracket.AwardListDisplay != 1) continue;
      ListBracket(BracketTitle(bracket.Ranking), ItemsOf(bracket.AwardList));
      if (!bracket.Ranking.Holds(rank)) continue;
      m_View.TopInfo.SetText(BracketHint(bracket.Ranking));
      AddItems(m_View.Corp, ItemsOf(bracket.AwardList));
    }
  }
};

}  // namespace

REGISTER_SCREEN(BalloonRuleCtrl, BalloonRule);
