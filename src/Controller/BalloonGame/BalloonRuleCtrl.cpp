#include "Controller/BalloonGame/Records.h"
#include "Excels/ActivityTables.h"
#include "Excels/Table.h"
#include "UIScripts/RankRewards.h"
#include "UIScripts/Screen.h"
#include "View/BalloonGame/BalloonRulePanel.h"

namespace {

// The rules of the balloon game, and what the places of its ranking earn.
class BalloonRuleCtrl : public Screen<BalloonRulePanel> {
 public:
  using Screen::Screen;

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
      AddRewards(bracket, AddBracket(m_View.RewardPre, m_View.RewardPre_Content, BracketTitle(bracket.Ranking)));
      if (!bracket.Ranking.Holds(rank)) continue;
      m_View.TopInfo.SetText(BracketHint(bracket.Ranking));
      AddRewards(bracket, m_View.Corp);
    }
  }

 private:
  void AddRewards(const LActivityBalloonAwardConfig& bracket, Node row) {
    for (const ItemCount& reward : bracket.AwardList) AddItem(row, {reward.Id, reward.Count});
  }
};

}  // namespace

REGISTER_SCREEN(BalloonRuleCtrl, BalloonRule);
