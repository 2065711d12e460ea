#include "Controller/BattleStatistics/ModeResults.h"

#include <algorithm>

#include "Common/TimeText.h"
#include "Controller/BattleStatistics/ResultScreen.h"
#include "Data/LDataManager.h"
#include "Data/TeamStore.h"
#include "Excels/ArenaTables.h"
#include "Excels/DefaultTable.h"
#include "Excels/LevelTables.h"
#include "UIScripts/HeroCard.h"

namespace {

constexpr int MusicArena = 1053, MusicHunt = 1054, MusicExpedition = 1056;
constexpr int TowerLevelType = 7;

LDataManager& Player() { return LDataManager::Instance(); }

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
    AddFact("TID_UI_PVP_0010", end.Before.division == end.After.division ? after : before + " → " + after);
    ShowTeam(end.data);
    ShowRewards(end.itemlist);
    OfferReport(end.data, HeroCards(end.RobotData), isWon);
    OnTap(m_View.DetermineBut, [this] { Return(MusicArena); });
  }

 private:
  // What a winning streak adds stands apart.
  std::string ScoreChange() const {
    const auto& end = Data<ArenaBattleStatisticsData>();
    const int change = end.After.score - end.Before.score, streak = Player().m_DefCfg.PVP_DoubleKillScore;
    if (change < 0) return "- " + std::to_string(-change);
    if (change == 0 || end.winStreak <= 1) return "+ " + std::to_string(change);
    return "+ " + std::to_string(change - streak) + " " + Tid("TID_UI_ArenaBattleStatistics_0001", streak);
  }
  static std::string DivisionName(int division) {
    return Tid(Player().GetLPVPStageConfigByID(division).StageName, division);
  }
};

// A floor of the tower: what is left of everybody, since they fight on as they are.
class BabelBattleStatisticsCtrl : public ResultScreen {
 public:
  using ResultScreen::ResultScreen;

  void OnPostLoad() override {
    const auto& end = Data<BabelBattleStatisticsData>();
    const bool isWon = end.ResultData.isWin == Enum_Result_Type::Victory;
    Announce(isWon, isWon ? "TID_UI_BabelBattleStatistics_0001" : "TID_UI_BabelBattleStatistics_0002",
             isWon ? "TID_UI_Battle_0031" : "TID_UI_Battle_0032");
    if (isWon) {
      const Duration time = DayToClock(end.ResultData.durationTime);
      AddFact("TID_UI_BabelBattleStatistics_0003", std::to_string(time.hours) + ":" + std::to_string(time.minutes) +
                                                       "'" + std::to_string(time.seconds) + "''000");
      ShowGoods(end.itemlist);
    } else {
      ShowGuards();
    }
    for (const auto& [place, id] : GetCorpData(Player().GetLevelTypeConfig(TowerLevelType)))
      if (const HeroDataPtr hero = Player().GetSaveHeroData(id))
        ShowState(AddOwnHero(m_View.Heroes, id).Obj, true, *hero);
    OfferReport(end.ResultData.damageReport, HeroCards(end.RobotData), isWon);
    OnTap(m_View.DetermineBut, [this] {
      Close();
      TheUI().GoBack();
      PlayMusic(MusicExpedition);
    });
  }

 private:
  void ShowGuards() {
    const auto& end = Data<BabelBattleStatisticsData>();
    m_View.Caption.SetActive(false);
    m_View.Enemies.SetActive(true);
    m_View.Enemies.Find("Title").SetText(Tid("TID_UI_Battle_0032"));
    std::map<int, HeroRecordPtr> guards;
    for (const HeroRecordPtr& guard : end.RobotData) guards[guard->heroId] = guard;
    for (const auto& [id, guard] : guards) {
      const Node card = TakeWidget("SquareCard");
      GetMgr(mgr_name::PrefabManager)
          .SetSquareCard(card, m_View.Enemies.Find("Heroes"), Player().GetHeroConfigJudgmentWakeByID(id).UIHead,
                         guard->level, guard->fc, guard->starLevel, guard->qualityLevel);
      ShowState(card, false, *guard);
    }
  }

  // Who did not fight shows no state.
  void ShowState(Node card, bool isOwn, const HeroRecord& hero) const {
    const HPEnergyInfo& left = Data<BabelBattleStatisticsData>().ResultData.hpEnergyInfo;
    const auto& side = isOwn ? left.OwnInfo : left.EnemyInfo;
    const auto state = std::ranges::find(side, hero.heroId, &HeroHPEnergy::heroId);
    if (state == side.end()) return;
    if (state->currentHp <= 0)
      MarkCard(card, CardMark::Fallen);
    else
      ShowVitality(card, isOwn, ShareOf(state->currentHp, hero.hp), ShareOf(state->currentEnergy, hero.maxEnergy));
  }
};

class ExpeditionFinishCtrl : public ResultScreen {
 public:
  using ResultScreen::ResultScreen;

  void OnPostLoad() override {
    GateOpening();
    const auto& end = Data<ExpeditionFinishData>();
    Announce(true, "TID_UI_ExpeditionFinish_0001", "TID_UI_Battle_0023");
    ShowTeam(end.data);
    ShowRewards(end.itemlist);
    OfferReport(end.data, AllWaves(end.enemyHeros), true);
    OnTap(m_View.DetermineBut, [this] { Return(MusicExpedition); });
  }
};

class HuntingBattleStatisticsCtrl : public ResultScreen {
 public:
  using ResultScreen::ResultScreen;

  void OnPostLoad() override {
    const auto& end = Data<HuntingBattleStatisticsData>();
    const bool isWon = end.isWin == Enum_Result_Type::Victory;
    Announce(isWon, isWon ? "TID_UI_HuntingBattleStatistics_0001" : "TID_UI_HuntingBattleStatistics_0002",
             isWon ? "TID_UI_Battle_0027" : "TID_UI_Battle_0028");
    ShowTeam(end.data);
    ShowRewards(end.itemlist);
    OfferReport(end.data, HeroCards(end.RobotData), isWon);
    OnTap(m_View.DetermineBut, [this] { Return(MusicHunt); });
  }
};

}  // namespace

std::vector<RobotDataRow> AllWaves(const std::vector<std::vector<HeroRecordPtr>>& waves) {
  std::vector<RobotDataRow> cards;
  for (const auto& wave : waves) std::ranges::copy(HeroCards(wave), std::back_inserter(cards));
  return cards;
}

void RegisterModeResults(UIManager& ui) {
  ui.Register<ArenaBattleStatisticsCtrl>(UISessionID::ArenaBattleStatistics);
  ui.Register<BabelBattleStatisticsCtrl>(UISessionID::BabelBattleStatistics);
  ui.Register<ExpeditionFinishCtrl>(UISessionID::ExpeditionFinish);
  ui.Register<HuntingBattleStatisticsCtrl>(UISessionID::HuntingBattleStatistics);
}
