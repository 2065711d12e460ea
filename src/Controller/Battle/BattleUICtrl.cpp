#include "Controller/Battle/BattleUICtrl.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <vector>

#include "Battle/BattleState.h"
#include "Battle/LBattleBase.h"
#include "Common/Records/AlertQuitData.h"
#include "Common/Records/BattleUIData.h"
#include "Common/ShowPart.h"
#include "Common/TimeText.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/Table.h"
#include "Manager/LResManager.h"
#include "Manager/LSoundManager.h"
#include "Manager/Widgets.h"
#include "UIScripts/GreyWhileLocked.h"

using host::Clock;

namespace {

constexpr double BelowSides = -126;  // for the pause button, whose corner the enemy's head takes

// Where a fight can be paused: while it runs, and between waves.
bool CanPause() {
  return GlobleBattleState == Enum_Battlefield_Type::Start || GlobleBattleState == Enum_Battlefield_Type::Stop;
}

// The choice outlives a logout, and the next player may not have that speed yet.
void KeepToOpenSpeeds() {
  const double fastest = Game().GetLUpgradeConfigUnlockBool(feature::BattleSpeed)        ? 1
                         : Game().GetLUpgradeConfigUnlockBool(feature::ThirdBattleSpeed) ? 1.5
                                                                                         : 2;
  Game().SetBattleSpeed(std::min(Game().GetBattleSpeed(), fastest));
}

}  // namespace

void BattleUICtrl::OnPostLoad() {
  const auto& open = Data<BattleUIData>();
  KeepToOpenSpeeds();
  m_BattleSpeed = Game().GetBattleSpeed();
  m_AutoFight = m_Counting = false;
  m_View.Root.SetPos({0, 10000});
  m_LevelType = IsReplay() ? &Game().GetLevelTypeConfig(static_cast<int>(LevelType::Arena)) : open.levelCfg;
  if (open.BattleMode == ENUM_BattleMode::PVE && open.levelCfg && open.levelCfg->Type)
    m_LevelType = &Game().GetLevelTypeConfig(Game().GetLevelConfigByID(Game().GetNewLevel()).Type);

  GetMgr(mgr_name::ResManager)
      .GetPrefabByPath("Assets/Res_CN/Prefabs/UI2/BattleUI/ActionSlider",
                       Kept([this](const host::Template& form) { m_SliderForm = form; }));
  ReportReady();
  if (TheGuide().IsGuideForceComplete()) Game().OpenChatPlane();

  SetTopBar();
  SetSettingsButtonByForm();
  ShowSpeed(m_BattleSpeed);
  BindPausePanel();
  m_View.Root.OnFrame([this](double) {
    ShowTime();
    for (const bool own : {true, false}) SpreadHeads(own);
  });

  Listen(EVENT_CREATE_SLIDER, [this](int hero, int pos) { CreateSlider(hero, pos); });
  Listen(EVENT_SLIDER_OVER, [this](int pos, int) {
    for (SliderUICtrl& slider : m_Sliders)
      if (slider.Pos() == pos) slider.Over();
  });
  Listen(EVENT_BATTLE_START, [this](double seconds) {
    StartClock(seconds);
    m_BattleSpeed = Game().GetBattleSpeed();
    ShowSpeed(m_BattleSpeed);
    CurrentBattle().UpdateTimeScale();
  });
  Listen(EVENT_BATTLE_STOP, [this] {
    m_Sliders.clear();
    StopClock();
  });
  Listen(EVENT_BATTLE_STOP_DONE, [this] {
    m_View.PvETimePraent.SetAnimationOn(false);
    for (const Node text : {m_View.PvETime, m_View.PvPTime}) text.ResetTint();
  });
  Listen(EVENT_BATTLE_NEXT, [this] {
    for (const Node text : {m_View.PvETime, m_View.PvPTime})
      text.SetText(m_FightSeconds > 0 ? SecondsToClockMins(m_FightSeconds) : "00:00");
  });
  Listen(EVENT_BATTLEUI_SHOW, [this](bool show) { m_View.m_Panel.SetActive(show); });
  Listen(EVENT_BATTLE_PAUSE, [this](bool paused) { m_StateTimer.SetPaused(paused); });
  Listen(EVENT_BATTLE_AUTOMATIC, [this](bool on) { OnAutomatic(on); });
}

void BattleUICtrl::HideSession(const UICommonHandler* handler) {
  m_Sliders.clear();
  StopClock();
  Game().CloseChatPlane();
  Screen::HideSession(handler);
}

// ---- Top bar and clock ----

void BattleUICtrl::SetTopBar() {
  const auto& open = Data<BattleUIData>();
  const bool snatch = open.levelCfg && open.levelCfg->Id == static_cast<int>(LevelType::IndianaBattle);
  if (open.BattleMode == ENUM_BattleMode::PVPFROMPVE || (open.BattleMode == ENUM_BattleMode::PVP_DUOBAO && snatch)) {
    m_View.Panel_TopPvP.SetActive(true);
    m_View.Suspend.SetPos({m_View.Suspend.Pos().x, BelowSides});
    FillSides();
  } else if (open.BattleMode == ENUM_BattleMode::PVEBoss) {
    m_View.Panel_TopWorldBoss.SetActive(true);
  } else {
    m_View.Panel_TopPvE.SetActive(true);
    m_View.Panel_TopPvE.Find("Checkpoint").SetActive(!IsReplay());
  }
  if (m_LevelType) SetClocks(SecondsToClockMins(m_LevelType->BattleTimeOutSeconds));
  m_View.PvETimePraent.SetAnimationOn(false);
}

void BattleUICtrl::FillSides() {
  const ArenaTeams& teams = Game().GetArenaData();
  const auto fill = [](BattleUIPanel::Side& side, const std::string& name, int level, int64_t power, int head) {
    side.Name.SetText(name);
    side.Lv.SetText(level);
    side.Fc.SetText(power);
    CreatIconPreFer(head, side.Icon);
  };
  int64_t own = 0, enemy = 0;
  for (const int hero : teams.own)
    if (const auto saved = Game().GetSaveHeroData(hero)) own += saved->fc;
  for (const HeroRecordPtr& hero : teams.enemy) enemy += hero->fc;
  fill(m_View.Attacker, Game().GetOwnName(), Game().GetOwnLevel(), own, Game().GetOwnIconID());
  fill(m_View.Defender, teams.enemyName, teams.enemyLevel, enemy, teams.enemyHead);
}

void BattleUICtrl::StartClock(double seconds) {
  m_FightSeconds = seconds;
  m_Counting = true;
  m_DelayTimer.Once(Clock::Game, 0.25);
  m_StateTimer.Once(Clock::Game, seconds);
}

void BattleUICtrl::StopClock() {
  m_Counting = false;
  m_DelayTimer.Cancel();
  m_StateTimer.Cancel();
}

void BattleUICtrl::SetClocks(const std::string& time) {
  for (const Node text : {m_View.PvETime, m_View.PvPTime, m_View.WorldBossTime}) text.SetText(time);
}

void BattleUICtrl::ShowTime() {
  if (!m_Counting || m_DelayTimer.Active()) return;
  const double left = m_StateTimer.Left();
  SetClocks(SecondsToClockMins(left));
  if (left > 30) return;
  m_View.PvETimePraent.SetAnimationOn(true);
  m_View.PvETimePraent.Trigger("GameBegins");  // again and again: it ends whenever an ultimate hides the controls
}

// ---- Buttons ----

void BattleUICtrl::SetSettingsButtonByForm() {
  for (const Node look : {m_View.Automatic_State_Open, m_View.Automatic_State_Open_Start,
                          m_View.Automatic_State_Disable, m_View.Automatic_State_Lock, m_View.StateStart})
    look.SetOpacity(0);
  if (!m_LevelType) return;
  const LLevelTypeConfig& row = *m_LevelType;
  m_View.Speed.SetActive(row.SpeedIsHide == 0);
  GreyWhileLocked(m_View.Speed, feature::BattleSpeed);
  m_View.Suspend.SetActive(row.PauseIsHide == 0 || IsReplay());  // the way out of it
  m_View.Automatic_But.Parent().SetActive(!IsReplay());
  m_AutoButton = AutoButton::Switchable;
  if (row.AutoBattle == 0) {
    m_AutoButton = AutoButton::Locked;
    m_View.Automatic_State_Lock.SetOpacity(1);
  } else if (row.AutoBattle == 2) {
    m_AutoButton = AutoButton::Dead;
  } else {
    if (row.AutoBattleUnlock != 0 && row.Id != 1 && row.Id != 2)
      throw host::GameError("关卡类型错误:" + std::to_string(row.Id));
    if (row.AutoBattleUnlock == 2 && Game().GetMaxStar(Game().GetNewLevel()) != 3) {
      m_AutoButton = AutoButton::NeedsStars;
      m_View.Automatic_State_Disable.SetOpacity(1);
    } else {
      m_View.Automatic_State_Open.SetOpacity(1);
    }
  }
  m_View.Automatic_But.OnPress([this] { PressAutomatic(); });
  m_View.Speed_But.OnPress([this] { PressSpeed(); });
}

void BattleUICtrl::PressAutomatic() {
  if (m_AutoButton == AutoButton::Locked) return Refuse(Tid("TID_Tips_Battle_0002"));
  if (m_AutoButton == AutoButton::NeedsStars) return Refuse(Tid("TID_Tips_Battle_0001"));
  if (m_AutoButton == AutoButton::Dead || m_AutoGuard.Active()) return;
  PlaySound(sound::Press);
  const bool on = !m_AutoFight;
  CurrentBattle().SetAutoFight(on);
  EVENT_BATTLE_AUTOMATIC(on);
  if (m_LevelType->AutoBattleSwitch != -1) Game().SetBattleAuto(m_LevelType->Type.value_or(m_LevelType->Id), on);
}

void BattleUICtrl::OnAutomatic(bool on) {
  m_AutoFight = on;
  m_AutoGuard.Once(Clock::Real, 0.1);
  Reveal(m_View.Automatic_State_Open_Start, on);
}

void BattleUICtrl::PressSpeed() {
  if (Game().GetLUpgradeConfigUnlockBool(feature::BattleSpeed))
    return Refuse(Tid("TID_Battle_SpeedOpensAt", Game().GetLUpgradeConfigUnlockLv(feature::BattleSpeed).value_or(0)));
  PlaySound(sound::Press);
  if (m_BattleSpeed == 1)
    m_BattleSpeed = 1.5;
  else
    m_BattleSpeed = m_BattleSpeed == 1.5 && !Game().GetLUpgradeConfigUnlockBool(feature::ThirdBattleSpeed) ? 2 : 1;
  ShowSpeed(m_BattleSpeed);
  Game().SetBattleSpeed(m_BattleSpeed);
  CurrentBattle().UpdateTimeScale();  // after a pause or freeze, if one holds the battle
}

void BattleUICtrl::ShowSpeed(double speed) {
  Reveal(m_View.Speed_State_Open_Start, speed > 1);
  Reveal(m_View.Speed_State_Open_Normal, speed <= 1);
  if (speed > 1) m_View.SpeedText.SetText(speed == 2 ? "x3" : "x2");
}

void BattleUICtrl::BindPausePanel() {
  ShowPausePanel(false);
  m_View.Suspend_But.OnPress([this] {
    PlaySound(sound::Press);
    if (!CanPause()) return;
    ShowPausePanel(true);
    CurrentBattle().SetGlobleBattlePause(true);
  });
  m_View.ContinueGameBut.OnPress([this] {
    if (!CanPause()) return;
    PlaySound(sound::Confirm);
    ShowPausePanel(false);
    CurrentBattle().SetGlobleBattlePause(false);
  });
  m_View.QuitGameBut.OnPress([this] {
    PlaySound(sound::Back);
    const bool arena = Data<BattleUIData>().BattleMode == ENUM_BattleMode::PVPFROMPVE;
    OpenWindow(AlertQuitData{.strShow = Tid(arena ? "TID_Des_Battle_0010" : "TID_Des_Battle_0001"),
                             .strNothing = Tid("TID_Button_Common_0002"),
                             .strDothing = Tid("TID_Button_Common_0001"),
                             .callbackDothing = Kept([this] { GameOver(); })});
  });
  LSoundManager& sounds = GetMgr(mgr_name::SoundManager);
  BindSound(m_View.Music, "TID_Button_Battle_0001", "TID_Button_Battle_0002", sounds.BackgroundMusic == 1,
            [&sounds](int on) { sounds.SetBoolVolume_BackgroundMusic(on); });
  BindSound(m_View.Effects, "TID_Button_Battle_0003", "TID_Button_Battle_0004", sounds.SpecialEffectsMusic == 1,
            [&sounds](int on) { sounds.SetBoolVolume_SpecialEffectsMusic(on); });
}

void BattleUICtrl::BindSound(BattleUIPanel::Switch& sound, const char* onLabel, const char* offLabel, bool on,
                             std::function<void(int on)> set) {
  auto show = [sound, onLabel, offLabel](bool on) {
    sound.Text.SetText(Tid(on ? onLabel : offLabel));
    Reveal(sound.Open, on);
    Reveal(sound.Shut, !on);
  };
  show(on);
  sound.But.OnPress([show, sound, set = std::move(set)] {
    const bool now = sound.Open.Opacity() == 0;
    PlaySound(now ? sound::Press : sound::Back);
    set(now);
    show(now);
  });
}

void BattleUICtrl::ShowPausePanel(bool show) {
  ShowPart(m_View.SuspendPanel, show);
  if (show) m_View.SuspendPanel.Trigger("Open");
  Reveal(m_View.StateStart, show);
}

void BattleUICtrl::GameOver() {
  if (!is_shown) return;  // a replay runs on in a pause, and may have ended behind the question
  CurrentBattle().SetGlobleBattlePause(false);
  ShowPausePanel(false);
  host::SetTimeScale(1);
  EVENT_BATTLE_HALFWAY_QUIT();
}

// ---- Action bar ----

int BattleUICtrl::HeadOf(int hero, int pos) const {
  const auto& open = Data<BattleUIData>();
  const bool monster =
      !IsOwnPlace(pos) && (open.BattleMode == ENUM_BattleMode::PVE || open.BattleMode == ENUM_BattleMode::PVEBoss);
  return monster ? Game().GetLMonsterConfigByID(hero).Action_Head
                 : Game().GetHeroConfigJudgmentWakeByID(hero).Action_Head;
}

// Heads that would hide each other line up behind the foremost. Their pointers stay at the true places.
void BattleUICtrl::SpreadHeads(bool own) {
  constexpr double Apart = 50;
  std::vector<SliderUICtrl*> heads;
  for (SliderUICtrl& slider : m_Sliders)
    if (IsOwnPlace(slider.Pos()) == own) heads.push_back(&slider);
  std::ranges::stable_sort(heads, std::greater(), &SliderUICtrl::Place);
  double limit = std::numeric_limits<double>::max(), room = Apart * static_cast<double>(heads.size());
  for (SliderUICtrl* head : heads) {
    room -= Apart;  // for those behind it
    const double place = std::max(std::min(head->Place(), limit), room);
    head->ShiftHead(place - head->Place());
    limit = place - Apart;
  }
}

void BattleUICtrl::CreateSlider(int hero, int pos) {
  if (!m_SliderForm) return;
  const int head = HeadOf(hero, pos);  // first: a report may name a hero that the tables lack
  const Node slider = m_SliderForm.Create(m_View.m_ItemPrent);
  slider.InitPos();
  slider.SetPos({slider.Pos().x, IsOwnPlace(pos) ? -37.0 : 35.0});
  slider.Find(IsOwnPlace(pos) ? "Handle/Own" : "Handle/Enemy").SetActive(true);
  slider.Find("Handle/IconForActionBar/Head").SetPicture(TheUI().m_AssetDic.Picture(head));
  m_Sliders.emplace_back(slider, pos, [this, slider] {
    m_Sliders.remove_if([slider](const SliderUICtrl& one) { return one.Slider() == slider; });
  });
}

REGISTER_SCREEN(BattleUICtrl, BattleUI);
