#include <algorithm>

#include "Common/LevelData.h"
#include "Common/TimeText.h"
#include "Controller/Level/MaterialResult.h"
#include "Data/LDataManager.h"
#include "Manager/Widgets.h"
#include "View/Level/MaterialViews.h"

namespace {

constexpr int SoundPress = 5000;
constexpr int MusicAtHome = 1051;
constexpr int LevelUpEffect = 10101030;  // resource

LDataManager& Player() { return LDataManager::Instance(); }

// The end of a material battle: the damage done, and what it paid.
class EventBattleEndCtrl : public Screen<EventBattleEndPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& end = Data<EventBattleEndData>();
    if (const BattleSnapshot* before = Player().GetListenToTheGrand()) m_Level = before->level, m_Exp = before->exp;
    for (int i = 0; i < 3; ++i) m_View.Stars[i].SetActive(end.star > i);
    m_View.FirstGetStar.SetActive(end.Oldstar != 3 && end.star == 3);
    m_View.GoldIcon.SetOpacity(0);
    m_View.Star.OnAnimationEnd([this] { Fill(); });

    m_View.BattleStatisticsBut.OnPress([this] {
      PlaySound(SoundPress);
      const auto& end = Data<EventBattleEndData>();
      OpenWindow(
          UISessionID::BattleStatisticsHurt,
          BattleStatisticsHurtData{end.data, MonsterCards(end.data), end.WinOrLose == Enum_Result_Type::Victory});
    });
    m_View.LeaveBut.OnPress([this] { Leave(); });
  }

  void HideSession(const UICommonHandler* handler) override {
    m_Bars.Cancel();
    PlayMusic(MusicAtHome);
    Screen::HideSession(handler);
  }

 private:
  void Fill() {
    const auto& end = Data<EventBattleEndData>();
    m_View.Lv.SetText(m_Level);
    m_View.DamageValue.SetText(IntToText(static_cast<int64_t>(getIntPart(end.hurtNum))));
    m_View.ProgressValue.SetText(std::to_string(std::min(end.percent, 100)) + "%");
    const BattleRewards rewards = SortRewards(end.GetitemData);
    m_View.Gold.SetText(rewards.Gold);
    m_View.GoldIcon.SetOpacity(rewards.Gold.empty() ? 0 : 1);
    m_View.AddEX.SetText(rewards.Experience);
    for (const ItemInfo& item : rewards.Items) AddItem(m_View.Goods, item);
    m_Bars.Show(m_View.Ex, PlayerGain(m_Level, m_Exp, rewards.PlayerExperience), 0.24, [this] {
      newObjectSetParent(LevelUpEffect, m_View.Ex.Parent());
      m_View.Lv.SetText(Player().GetOwnLevel());
    });
  }

  void Leave() {
    PlaySound(SoundPress);
    const int chapter = Data<EventBattleEndData>().chapterId;
    Close();
    MoveBack(UISessionID::MainPage);
    MoveBack(UISessionID::NLevel);
    TheUI().GoBack();
    if (Player().GetHuoDongEliteInfoAll()) OpenWindow(UISessionID::EventLvChoose, EventLvChooseData{chapter});
  }

  ExperienceBars m_Bars;
  int m_Level = 1, m_Exp = 0;  // before the battle
};

}  // namespace

void RegisterMaterialResult(UIManager& ui) { ui.Register<EventBattleEndCtrl>(UISessionID::EventBattleEnd); }
