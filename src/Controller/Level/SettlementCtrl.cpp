#include <map>
#include <utility>

#include "Controller/Level/Records.h"
#include "Controller/Story/Records.h"
#include "Controller/Story/StoryState.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Manager/LResManager.h"
#include "UIScripts/BattleResults.h"
#include "View/Level/SettlementPanel.h"

namespace {

constexpr int LevelUpEffect = 10101031;  // resource

// The end of a campaign battle. After a victory the stars come first, then the rewards, while the bars of the player
// and his heroes rise; after a defeat there is advice.
class SettlementCtrl : public Screen<SettlementPanel>, public CampaignResult {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    if (const BattleSnapshot* before = Game().GetListenToTheGrand()) m_Before = *before;
    Game().ClearGrand();
    const auto& end = End();
    const bool isWon = IsWon();
    m_View.Win.SetActive(isWon);
    m_View.Lose.SetActive(!isWon);
    m_View.Victory.SetActive(isWon);
    m_View.Failure.SetActive(!isWon);
    PlayTemporarySound(isWon ? sound::ResultWon : sound::ResultLost);
    m_View.Root.Trigger(isWon ? "Victory" : "Fail");
    if (isWon) ShowStars();
    if (end.WinOrLose == Enum_Result_Type::Failure) AfterEvenIfClosed(1.6, [this] { OfferLesson(Trigger::Lesson); });
    Game().HoldsNewsBack = true;
    m_View.AgainBut.SetActive(end.star != 3);
    BindButtons();
    ReportReady();
  }

  void HideSession(const UICommonHandler* handler) override {
    Game().HoldsNewsBack = false;
    m_Bars.Cancel();
    PlayMusic(music::Home);
    Screen::HideSession(handler);
  }

  // The first victory tells how the story goes on.
  void Leave(std::function<void()> next) override {
    Close();
    const LLevelConfig& level = Game().GetLevelConfigByID(Game().GetNewLevel());
    if (!IsWon() || level.Story_Leave.empty() || Game().GetDungeonStoryType(level.Id) >= story_state::LeaveRead)
      return next();
    OpenWindow(StoryData{{level.Story_Leave}, {}, std::move(next)});
    Request(StoryReport(level.Id, story_state::LeaveRead),
            [id = level.Id] { Game().SetDungeonStoryType(id, story_state::LeaveRead); });
  }

 private:
  const SettlementData& End() const { return Data<SettlementData>(); }
  bool IsWon() const { return End().WinOrLose == Enum_Result_Type::Victory; }

  // ---- Victory ----

  void ShowStars() {
    const int stars = End().star;
    for (int i = 0; i < 3; ++i) m_View.Stars[i].SetActive(stars > i);
    if (stars == 3 && End().Oldstar != 3) {
      m_View.StarTips.SetText(Tid("TID_UI_Battle_0043"));
      m_View.StarTips.SetTint({1, 227 / 255.0, 0, 1});
    } else if (stars < 3) {
      m_View.StarTips.SetText(stars == 0 ? "" : Tid("TID_UI_Battle_004" + std::to_string(stars)));
      m_View.StarTips.SetTint({1, 128 / 255.0, 128 / 255.0, 1});
    }
    m_View.Lv.SetText(m_Before.level);
    for (const auto& [pos, row] : End().data) {
      if (!IsOwnPlace(pos)) continue;
      const Node card = AddOwnHero(m_View.Heroes, row.heroId).Obj;
      if (!card) continue;
      card.Find("Exp").SetOpacity(1);
      card.Find("Exp/Gain").SetActive(false);
      m_Cards[row.heroId] = card;
    }
    m_View.Star.OnAnimationEnd([this] { ShowRewards(); });
  }

  void ShowRewards() {
    const BattleRewards rewards = SortRewards(End().GetitemData.value_or(std::vector<ItemInfo>()));
    m_View.Gold.SetText(rewards.Gold);
    m_View.AddEX.SetText(rewards.Experience);
    for (const ItemInfo& item : rewards.Items) AddItem(m_View.Items, item);

    const auto gain = PlayerGain(m_Before.level, m_Before.exp, rewards.PlayerExperience);
    m_Bars.Show(m_View.Ex, gain, 0.24, [this] {
      m_View.LevelUP.SetActive(true);
      m_View.Lv.SetText(Game().GetOwnLevel());
      m_View.LevelUP.OnAnimationEnd([] { Game().HoldsNewsBack = false; });
    });
    if (!gain.IsNewLevel) Game().HoldsNewsBack = false;
    for (const auto& [hero, card] : m_Cards) RaiseHero(hero, card, rewards.HeroExperience);
  }

  void RaiseHero(int id, Node card, int64_t gained) {
    const HeroDataPtr hero = Game().GetSaveHeroData(id);
    const auto found = m_Before.Cards.find(id);
    const auto before =
        found == m_Before.Cards.end() ? BattleSnapshot::Card{hero->level, hero->currentExp} : found->second;
    const Node bar = card.Find("Exp/Bar/Fill");
    const bool isAtTop = before.level >= Game().m_DefCfg.max_role_level;
    card.Find("Exp/Gain").SetActive(true);
    card.Find("Exp/Gain/Caption").SetText(isAtTop ? "" : Tid("TID_Hero_Exp"));
    card.Find("Exp/Gain/Text").SetText(isAtTop ? Tid("TID_UI_Battle_0025") : "+" + std::to_string(gained));
    if (isAtTop) return bar.SetFill(1);
    const auto share = [](int level, double exp) {
      const int need = Game().GetHeroUpgradeConfigByID(level).Need;
      return need == 0 ? 1 : exp / need;
    };
    const bool isNewLevel = hero->level != before.level;
    m_Bars.Show(bar,
                {share(isNewLevel ? hero->level - 1 : hero->level, before.currentExp),
                 share(hero->level, hero->currentExp), share(hero->level, static_cast<double>(gained)), isNewLevel},
                0.5, [this, card] { ShowHeroLevelUp(card); });
  }

  void ShowHeroLevelUp(Node card) {
    const auto show = [this, card](const host::Template& effect) {
      if (!is_shown || !effect) return;
      const Node light = effect.Create(card.Find("Exp/Bar"));
      light.SetScale(0.8);
      light.SetLocalPos({0, -5});
    };
    GetMgr(mgr_name::ResManager).GetPrefabByID(LevelUpEffect, Kept(show));
  }

  // ---- Leaving ----

  void BindButtons() {
    m_View.StatisticsBut.OnPress([this] {
      PlaySound(sound::Press);
      OpenWindow(BattleStatisticsHurtData{End().data, MonsterCards(End().data), IsWon()});
    });
    m_View.AgainBut.OnPress([this] {
      PlaySound(sound::Press);
      Close();
      MoveBack(UISessionID::MainPage);
      OpenWindow(PvELevelInformationData{End().DungeonId});
    });
    m_View.LeaveBut.OnPress([this] {
      PlaySound(sound::Back);
      Leave(Kept([this] { GoBack(); }));
    });
    m_View.OperationGuideBut.OnPress([] { PlaySound(sound::Press); });
    Advise(m_View.EqGuideBut, feature::Equipment, GrowthTab::Equipment);
    Advise(m_View.StarGuideBut, feature::HeroStars, GrowthTab::Star);
  }

  void Advise(Node tip, int feature, GrowthTab tab) {
    const Node text = tip.Find("Text");
    if (Game().GetLUpgradeConfigUnlockBool(feature))
      text.SetText(text.Text() + " · " +
                   Tid("TID_UI_Common_0101", Game().GetLUpgradeConfigUnlockLv(feature).value_or(0)));
    tip.OnPress([this, tab] { GrowHeroes(tab); });
  }

  void GoBack() {
    MoveBack(UISessionID::MainPage);
    TheUI().GoBack();
    if (IsWon()) Game().TellNewGoods();
  }

  BattleSnapshot m_Before;
  std::map<int, Node> m_Cards;  // by hero config id
  ExperienceBars m_Bars;
};

}  // namespace

REGISTER_SCREEN(SettlementCtrl, Settlement);
