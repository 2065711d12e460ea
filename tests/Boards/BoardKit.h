#pragma once
#include <algorithm>
#include <string>

#include "Kit/Evening.h"
#include "Kit/Wire.h"
#include "server/Call.h"
#include "server/Rules/Robots.h"

// A player of level 20 with eight usual heroes, and a hand on what the server answers.
class BoardEvening : public kit::Evening {
 protected:
  void SetUp() override {
    EnterAs(20, [](practice::Call& call) {
      for (const int hero : {1001, 1002, 1004, 1005, 1010, 1016, 1019, 1021}) {
        tutorial::Hero& own = call.FindHero(hero) ? *call.FindHero(hero) : call.AddHero(hero);
        own = practice::UsualHero(hero, 20, own.id());
      }
      call.Grant(item::Gold, 50000);
    });
  }

  // From now on no battle and no errand that was made for him depends on luck.
  void Outgrow() {
    OnServer([](practice::Call& call) {
      for (tutorial::Hero& hero : *call.Game().mutable_herolist()) {
        hero = practice::UsualHero(hero.heroid(), 50, hero.id());
        call.Changed(hero);
      }
    });
  }

  void GoTo(const std::string& trial) {
    PressOn(UISessionID::Home, "ExpeditionBut");
    PressOn(UISessionID::ZCHome, "ScrollViewInfo/Content/" + trial);
    Settle();
  }
  // Until what a press began has loaded and played its opening.
  void Settle() {
    Advance(0.5);
    UntilAnswered();
  }

  // Does the presses one after the other while the answer to such a request is on its way.
  template <typename Request>
  void PressWhileItTravels(const std::vector<Node>& buttons) {
    std::string held;
    m_Wire->OnAnswer(Wire<Request>::Key, [&held](const kit::Wire::Frame& frame) {
      held += kit::Wire::Write(frame);
      return std::vector<kit::Wire::Frame>();
    });
    for (const Node button : buttons) {
      if (button) Press(button);
      Advance(0.4);
    }
    m_Wire->ToGame = {};
    m_Wire->SendRaw(held);
    Settle();
  }
};
