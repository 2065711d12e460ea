/*
 * Shows the end of a tower fight. A victory lists the clear time and the goods, a defeat puts the
 * guards in their place. The player's team appears in both cases, and own heroes and guards alike
 * go through ShowState, which looks up the health and energy left in the result data. The maximum
 * values come from the hero records, since the result carries only the current ones.
 */
#include <algorithm>
#include <map>

#include "Controller/Babel/TowerWidgets.h"
#include "Controller/BattleStatistics/Records.h"
#include "Controller/BattleStatistics/ResultScreen.h"
#include "Data/LDataManager.h"
#include "Data/TeamStore.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "UIScripts/HeroCard.h"

namespace {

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
      AddFact("TID_UI_BabelBattleStatistics_0003", ClearTimeText(end.ResultData.durationTime));
      std::vector<ItemInfo> goods;  // a gem is explained like any item here
      for (const ItemInfo& item : end.itemlist) goods.push_back({item.Id, item.Count});
      ShowGoods(goods);
    } else {
      ShowGuards();
    }
    // The team is read from the store under the tower's level type, not from the result; ids
    // without a saved hero get no card.
    for (const auto& [place, id] : GetCorpData(Game().GetLevelTypeConfig(static_cast<int>(LevelType::BetweenBlack))))
      if (const HeroDataPtr hero = Game().GetSaveHeroData(id))
        ShowState(AddOwnHero(m_View.Heroes, id).Obj, true, *hero);
    OfferReport(end.ResultData.damageReport, HeroCards(end.RobotData), isWon);
    OnTap(m_View.DetermineBut, [this] {
      // This screen closes before the step back, so that GoBack acts on what lies beneath it.
      Close();
      TheUI().GoBack();
    });
  }

 private:
  void ShowGuards() {
    const auto& end = Data<BabelBattleStatisticsData>();
    m_View.Caption.SetActive(false);
    m_View.Enemies.SetActive(true);
    m_View.Enemies.Find("Title").SetText(Tid("TID_UI_Battle_0032"));
    // Keyed by hero id, so a guard recorded twice gets one card, from the later record, and the
    // cards stand in order of id.
    std::map<int, HeroRecordPtr> guards;
    for (const HeroRecordPtr& guard : end.RobotData) guards[guard->heroId] = guard;
    for (const auto& [id, guard] : guards) {
      const Node card = TakeWidget("SquareCard");
      GetMgr(mgr_name::PrefabManager)
          .SetSquareCard(card, m_View.Enemies.Find("Heroes"), Game().GetHeroConfigJudgmentWakeByID(id).UIHead,
                         guard->level, guard->fc, guard->starLevel, guard->qualityLevel);
      ShowState(card, false, *guard);
    }
  }

  // Who did not fight shows no state.
  void ShowState(Node card, bool isOwn, const HeroRecord& hero) const {
    const HPEnergyInfo& left = Data<BabelBattleStatisticsData>().ResultData.hpEnergyInfo;
    const auto& side = isOwn ? left.OwnInfo : left.EnemyInfo;
    // The entries are matched by hero id within one side, so the same hero may stand on both sides
    // without mixing up their values.
    const auto state = std::ranges::find(side, hero.heroId, &HeroHPEnergy::heroId);
    if (state == side.end()) return;
    // A hero at 0 health gets the fallen mark instead of bars; the shares are worked out just for
    // those still standing.
    if (state->currentHp <= 0)
      MarkCard(card, CardMark::Fallen);
    else
      ShowVitality(card, isOwn, ShareOf(state->currentHp, hero.hp), ShareOf(state->currentEnergy, hero.maxEnergy));
  }
};

}  // namespace

REGISTER_SCREEN(BabelBattleStatisticsCtrl, BabelBattleStatistics);
