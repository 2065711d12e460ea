#include <algorithm>

#include "Controller/Arena/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ArenaTables.h"
#include "Excels/Table.h"
#include "View/Arena/ArenaRulePanel.h"

namespace {

constexpr int LadderRules = 2;

// The ladder's rules and what its places earn at the season's end.
class ArenaRuleCtrl : public RulesScreen<ArenaRulePanel> {
 public:
  using RulesScreen::RulesScreen;

  void OnPostLoad() override {
    GateOpening();
    CloseOn(m_View.BGBut);
    m_View.AddParagraphs(m_View.Rules, LadderRules);
    ShowOwnReward(Data<ArenaRuleData>().ArenaData);
    for (const LPVPRankingConfig& row : Game().GetLPVPRankingConfig())
      if (row.SeasonAwardVisible == 1 && row.Score.First > 0)
        ListBracket(Tid("TID_UI_ArenaRule_0002", RangeText(row.Score)), AwardItems(row.SeasonAward));
  }

 private:
  void ShowOwnReward(const tutorial::ArenaLoadDataResponse& state) {
    const auto& rows = Game().GetLPVPRankingConfig();
    const auto row = std::ranges::find_if(rows, [&](const auto& places) { return places.Score.Holds(state.rank()); });
    const bool isRanked = state.rank() >= 0 && row != rows.end();
    m_View.Own.Find("Num").SetText(isRanked ? Tid("TID_UI_PVP_0007", state.rank())
                                            : Tid("TID_UI_PVP_0006", state.division()));
    AddItems(m_View.Own.Find("Corp"),
             AwardItems(isRanked ? row->SeasonAward : Game().GetLPVPStageConfigByID(state.division()).SeasonAward));
  }
};

}  // namespace

REGISTER_SCREEN(ArenaRuleCtrl, ArenaRule);
