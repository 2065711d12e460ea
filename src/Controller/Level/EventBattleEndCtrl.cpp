/*
 * Shows the end of a battle in two steps: the stars at once, and the damage, the rewards and the
 * experience bar when the star animation ends. The level and experience from before the battle are
 * kept in the screen, so that the bar can run from there. Leaving moves the screens beneath back
 * and reopens the chapter's level choice if its data is there.
 */
#include <algorithm>

#include "Common/ShowPart.h"
#include "Common/TimeText.h"
#include "Controller/Level/Records.h"
#include "Data/LDataManager.h"
#include "Manager/Widgets.h"
#include "View/Level/EventBattleEndPanel.h"

namespace {

constexpr int LevelUpEffect = 10101030;  // resource

// The end of a material battle: the damage done, and what it paid.
class EventBattleEndCtrl : public Screen<EventBattleEndPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& end = Data<EventBattleEndData>();
    // Without a snapshot the bar starts from level 1 with no experience.
    if (const BattleSnapshot* before = Game().GetListenToTheGrand()) m_Level = before->level, m_Exp = before->exp;
    for (int i = 0; i < 3; ++i) m_View.Stars[i].SetActive(end.star > i);
    // Shown only when this battle brought the third star: 2 before and 3 now shows it, 3 and 3
    // doesn't.
    m_View.FirstGetStar.SetActive(end.Oldstar != 3 && end.star == 3);
    m_View.GoldIcon.SetOpacity(0);
    m_View.Star.OnAnimationEnd([this] { Fill(); });

    m_View.BattleStatisticsBut.OnPress([this] {
      PlaySound(sound::Press);
      const auto& end = Data<EventBattleEndData>();
      OpenWindow(
          BattleStatisticsHurtData{end.data, MonsterCards(end.data), end.WinOrLose == Enum_Result_Type::Victory});
    });
    m_View.LeaveBut.OnPress([this] { Leave(); });
  }

  void HideSession(const UICommonHandler* handler) override {
    // The bars are stopped before the screen is hidden, because their callback still writes to the
    // view.
    m_Bars.Cancel();
    PlayMusic(music::Home);
    Screen::HideSession(handler);
  }

 private:
  void Fill() {
    const auto& end = Data<EventBattleEndData>();
    m_View.Lv.SetText(m_Level);
    m_View.DamageValue.SetText(IntToText(static_cast<int64_t>(getIntPart(end.hurtNum))));
    // Anything above 100 is shown as 100%.
    m_View.ProgressValue.SetText(std::to_string(std::min(end.percent, 100)) + "%");
    const BattleRewards rewards = SortRewards(end.GetitemData);
    m_View.Gold.SetText(rewards.Gold);
    Reveal(m_View.GoldIcon, !rewards.Gold.empty());
    m_View.AddEX.SetText(rewards.Experience);
    for (const ItemInfo& item : rewards.Items) AddItem(m_View.Goods, item);
    if (rewards.HeroExperience) AddItem(m_View.Goods, {item::HeroExperience, rewards.HeroExperience});
    m_Bars.Show(m_View.Ex, PlayerGain(m_Level, m_Exp, rewards.PlayerExperience), 0.24, [this] {
      const Node bar = m_View.Ex.Parent();
      // The offset counts from the pivot. On a bar 200 wide it is 100 for a pivot at 0 and nothing
      // for one at 0.5.
      newObjectSetParent(LevelUpEffect, bar).SetLocalPos({(0.5 - bar.Pivot().x) * bar.Size().x, 0});  // its middle
      m_View.Lv.SetText(Game().GetOwnLevel());
    });
  }

  void Leave() {
    PlaySound(sound::Press);
    // Read before Close, because the level choice is opened with it afterwards.
    const int chapter = Data<EventBattleEndData>().chapterId;
    Close();
    MoveBack(UISessionID::MainPage);
    MoveBack(UISessionID::NLevel);
    TheUI().GoBack();
    if (Game().GetHuoDongEliteInfoAll()) OpenWindow(EventLvChooseData{chapter});
  }

  ExperienceBars m_Bars;
  int m_Level = 1, m_Exp = 0;  // before the battle
};

}  // namespace

REGISTER_SCREEN(EventBattleEndCtrl, EventBattleEnd);
