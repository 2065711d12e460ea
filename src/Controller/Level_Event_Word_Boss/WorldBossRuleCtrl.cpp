#include <string>

#include "Controller/Level_Event_Word_Boss/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ActivityTables.h"
#include "Excels/ArenaTables.h"
#include "Excels/DefaultTable.h"
#include "Excels/Table.h"
#include "View/Level_Event_Word_Boss/WorldBossRulePanel.h"

namespace {

using Standing = WorldBossRulePanel::Standing;

constexpr int LadderRules = 2, BossRules = 6;
constexpr int Daily = 1, Weekly = 2;  // AwardType

void ShowNoPlace(Standing& block) {
  block.TopInfo.SetActive(false);
  block.NotFight.SetActive(true);
}

// The rules of the world boss or of the ladder arena, with what the player's standing earns and what others do.
class WorldBossRuleCtrl : public RulesScreen<WorldBossRulePanel> {
 public:
  using RulesScreen::RulesScreen;

  void OnPostLoad() override {
    GateOpening();
    CloseOn(m_View.BGBut);
    const auto& data = Data<WorldBossRuleData>();
    if (data.PlaneType == WorldBossRuleData::Boss) OpenBossJaingliPlane(data.Decode);
    if (data.PlaneType == WorldBossRuleData::Ladder) OpenJingJiJiangliPlane(data.ArenaData);
  }

 private:
  void AddSection(std::string_view title) { AddRow(m_View.PromptText, m_View.Content).SetText(Tid(title)); }

  // ---- The world boss ----

  void OpenBossJaingliPlane(const tutorial::WorldBossGetRankInfoResponse& places) {
    ShowPlace(m_View.Day, Daily, places.rankday());
    ShowPlace(m_View.Week, Weekly, places.rankweek());
    m_View.Arena.SetText(NumberedRules(BossRules));
    for (const bool isDaily : {false, true}) {
      AddSection(isDaily ? "TID_UI_WorldBossRule_0005" : "TID_UI_WorldBossRule_0006");
      for (const LActivityBossAwardConfig& row : LoadTable<LActivityBossAwardConfig>())
        if (row.AwardListDisplay == 1 && (row.AwardType == Daily) == isDaily)
          ListBracket(BracketTitle(row.Ranking), ItemsOf(row.AwardList));
    }
  }

  void ShowPlace(Standing& block, int type, int place) {
    if (place <= 0) return ShowNoPlace(block);
    block.Num.SetText(Tid("TID_UI_Common_0602", place));
    for (const LActivityBossAwardConfig& row : LoadTable<LActivityBossAwardConfig>()) {
      if (row.AwardType != type || !row.Ranking.Holds(place)) continue;
      block.Text.SetText(BracketHint(row.Ranking));
      if (row.AwardListDisplay == 1) AddItems(block.Corp, ItemsOf(row.AwardList));
    }
  }

  // ---- The ladder ----

  void OpenJingJiJiangliPlane(const tutorial::ArenaLoadDataResponse& state) {
    m_View.Title.SetText(Tid("TID_UI_ArenaRule_0001"));
    m_View.Day.Name.SetText(Tid("TID_UI_LadderRule_Day"));
    m_View.Week.Name.SetText(Tid("TID_UI_LadderRule_Season"));
    if (state.score() > 0)
      HaveIntegral(state.rank(), state.division());
    else
      DontHaveIntegral();
    m_View.Arena.SetText(NumberedRules(LadderRules));
    CreateJaingliShuoMingPlane();
  }

  void DontHaveIntegral() {
    for (Standing* block : {&m_View.Day, &m_View.Week}) {
      ShowNoPlace(*block);
      block->NotFight.SetText(Tid("TID_UI_LadderRule_NoRecord"));
    }
  }

  void HaveIntegral(int rank, int division) {
    m_View.Week.Text.SetText(Tid("TID_UI_LadderRule_SeasonHint"));
    if (rank < 0 && division != Game().m_DefCfg.PVP_LevelLimit) {
      const LPVPStageConfig& stage = Game().GetLPVPStageConfigByID(division);
      m_View.Day.Num.SetText(Tid(stage.StageName, division));
      m_View.Week.Num.SetText(Tid(stage.StageName, division));
      m_View.Day.Text.SetText(Tid("TID_UI_LadderRule_DivisionHint"));
      return ShowAwardsOf(stage);
    }
    m_View.Day.Num.SetText(rank >= 0 ? Tid("TID_UI_ArenaRule_0002", rank) : Tid("TID_UI_LadderRule_Outside"));
    m_View.Week.Num.SetText(rank >= 0 ? Tid("TID_UI_ArenaRule_0002", rank)
                                      : Tid("TID_UI_LadderRule_Division", division));
    m_View.Day.Text.SetText(Tid("TID_UI_LadderRule_PlaceHint"));
    for (const LPVPRankingConfig& row : Game().GetLPVPRankingConfig())
      if (row.Score.Holds(rank)) return ShowAwardsOf(row);
  }

  template <typename Row>
  void ShowAwardsOf(const Row& row) {
    AddItems(m_View.Day.Corp, AwardItems(row.DailyAward));
    AddItems(m_View.Week.Corp, AwardItems(row.SeasonAward));
  }

  void CreateJaingliShuoMingPlane() {
    ListDivisions("TID_UI_LadderRule_List", [](const auto& row) { return row.DailyAward; });
    ListDivisions("TID_UI_LadderRule_SeasonList", [](const auto& row) { return row.SeasonAward; });
    AddSection("TID_UI_LadderRule_PlacesList");
    for (const LPVPRankingConfig& row : Game().GetLPVPRankingConfig())
      if (row.SeasonAwardVisible == 1 && row.Score.First > 0)
        ListBracket(Tid("TID_UI_PVP_0007", RangeText(row.Score)), AwardItems(row.SeasonAward));
  }

  // The section begins with what the top division earns outside the listed places.
  void ListDivisions(std::string_view title, auto awardOf) {
    const int divisions = static_cast<int>(Game().GetLPVPStageConfig().size());
    const auto& outside = Game().GetLPVPRankingConfigByID(static_cast<int>(Game().GetLPVPRankingConfig().size()));
    AddSection(title);
    ListBracket(Tid("TID_UI_PVP_0006", divisions), AwardItems(awardOf(outside)));
    for (int division = divisions; division >= 1; --division) {
      const LPVPStageConfig& stage = Game().GetLPVPStageConfigByID(division);
      if (stage.SeasonAwardVisible == 1)
        ListBracket(stage.Level ? Tid("TID_UI_PVP_0006", stage.Level) : "", AwardItems(awardOf(stage)));
    }
  }
};

}  // namespace

REGISTER_SCREEN(WorldBossRuleCtrl, WorldBossRule);
