#pragma once
#include <list>

#include "Common/Records/BattleUIData.h"
#include "Controller/Battle/SliderUICtrl.h"
#include "UIScripts/Screen.h"
#include "View/Battle/BattleUIPanel.h"

// The controls of a battle: clock, auto mode, speed, pause, and the action bar on which every fighter's head runs. It
// opens out of sight; the battle view moves it in when the fight can begin.
class BattleUICtrl : public Screen<BattleUIPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override;
  void HideSession(const UICommonHandler* handler = nullptr) override;

 private:
  enum class AutoButton { Switchable, Locked, NeedsStars, Dead };

  bool IsReplay() const { return Data<BattleUIData>().BattleMode == ENUM_BattleMode::PVP; }

  // Top bar and clock
  void SetTopBar();
  void FillSides();
  void StartClock(double seconds);
  void StopClock();
  void ShowTime();
  void SetClocks(const std::string& time);

  // Buttons
  void SetSettingsButtonByForm();
  void PressAutomatic();
  void OnAutomatic(bool on);
  void PressSpeed();
  void ShowSpeed(double speed);
  void BindPausePanel();
  void BindSound(BattleUIPanel::Switch& sound, const char* onLabel, const char* offLabel, bool on,
                 std::function<void(int on)> set);
  void ShowPausePanel(bool show);
  void GameOver();

  // Action bar
  void CreateSlider(int hero, int pos);
  void SpreadHeads(bool own);
  int HeadOf(int hero, int pos) const;

  const LLevelTypeConfig* m_LevelType = nullptr;  // whose columns rule the buttons
  AutoButton m_AutoButton = AutoButton::Switchable;
  double m_BattleSpeed = 1;
  bool m_AutoFight = false;
  host::Timer m_AutoGuard, m_DelayTimer, m_StateTimer;
  double m_FightSeconds = 0;
  bool m_Counting = false;
  host::Template m_SliderForm;
  std::list<SliderUICtrl> m_Sliders;
};
