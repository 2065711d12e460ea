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
    m_Toasts = EVENT_MESSAGE_CHANGES.Add([this](int, const std::string& text) { m_Toast = text; });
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
  int Sent(int key) const { return static_cast<int>(std::ranges::count(m_Wire->Sent, key)); }

  // From now on the answers of that key reach the game changed.
  void OnAnswer(int key, std::function<std::vector<kit::Wire::Frame>(kit::Wire::Frame)> change) {
    m_Wire->ToGame = [=](const kit::Wire::Frame& frame) {
      return frame.Key == key ? change(frame) : std::vector{frame};
    };
  }
  template <typename Request>
  void Rewrite(std::function<void(typename Wire<Request>::Answer&)> change) {
    OnAnswer(Wire<Request>::Key, [=](kit::Wire::Frame frame) {
      typename Wire<Request>::Answer answer;
      answer.ParseFromString(frame.Body);
      change(answer);
      frame.Body = answer.SerializeAsString();
      return std::vector{frame};
    });
  }
  void RefuseAll(int key) {
    OnAnswer(key, [key](const auto&) { return std::vector{kit::Wire::Frame{key, practice::Unknown}}; });
  }
  // Does the presses one after the other while the answer of that key is on its way.
  void PressWhileItTravels(int key, const std::vector<Node>& buttons) {
    std::string held;
    OnAnswer(key, [&held](const kit::Wire::Frame& frame) {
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

  std::string m_Toast;

 private:
  Listener m_Toasts;
};
