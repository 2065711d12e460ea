#pragma once
#include "Kit/Evening.h"
#include "Kit/Wire.h"
#include "server/Call.h"
#include "server/Rules/Robots.h"

// An evening of a player of level 30 with heroes far beyond that, whose connection the test can spoil.
class StrongEvening : public kit::Evening {
 protected:
  static constexpr int Heroes[] = {1001, 1016, 1021, 1004, 1002};

  void EnterStrong(int heroLevel) {
    EnterAs(30, [heroLevel](practice::Call& call) {
      for (const int id : Heroes) {
        tutorial::Hero& hero = call.FindHero(id) ? *call.FindHero(id) : call.AddHero(id);
        hero = practice::UsualHero(id, heroLevel, hero.id());
        call.Changed(hero);
      }
    });
    ASSERT_TRUE(m_Wire);
  }

  template <typename Request>
  void CutBeforeAnswer() {
    EXPECT_TRUE(Until(m_Wire->CutOnceServed<Request>()));
  }

  void QuitTheFight() {
    PressOn(UISessionID::BattleUI, "Panel/Panel_Middle/Suspend/But");
    PressOn(UISessionID::BattleUI, "SuspendPanel/QuitGameBut/But");
    PressOn(UISessionID::AlertQuit, "Frame/Multi/btnDothing");
  }

  bool Toasts(const char* textId) { return std::exchange(Toast, {}) == Tid(textId); }
  void UntilErrorIsGone() {
    ASSERT_TRUE(UntilShown(UISessionID::PromptTips));
    ASSERT_TRUE(Until([] { return !Shown(UISessionID::PromptTips); }));
  }
  static bool IsInPlace(std::string_view screen) { return On(screen).Pos().y == 0; }
};
