#pragma once
#include <gmock/gmock.h>

#include "Host/Device.h"
#include "Kit/Evening.h"
#include "Kit/Wire.h"
#include "server/Call.h"

// An evening on the channel "Practice", with a network that does as it is told.
class Customer : public kit::Evening {
 protected:
  using Call = practice::Call;
  using Frames = std::vector<kit::Wire::Frame>;

  Customer() { host::TheSettings().Channel = "Practice"; }

  // The server serves that press, but the line is cut before the game hears anything. The game gets in again.
  template <typename Message>
  void PressIntoCut(Node button) {
    bool isServed = false;
    m_Wire->ToGame = [&](const kit::Wire::Frame& frame) {
      isServed |= frame.Key == Wire<Message>::Key;
      return Frames{};
    };
    Advance(0.5);
    Press(button);
    ASSERT_TRUE(Until([&] { return isServed; }));
    m_Wire->ToGame = {};
    const int64_t entries = Sent<tutorial::EnterGameRequest>();
    m_Wire->Cut();
    Advance(0.5);
    Game().SendGetNewTime(item_class::Energy);  // any request finds that the line is gone
    ASSERT_TRUE(Until([&] { return Sent<tutorial::EnterGameRequest>() > entries; }, 30));
    Advance(5);
  }
  void PressTwice(Node button) {
    Advance(0.5);
    Press(button);
    Press(button);
    UntilAnswered();
  }

  void CloseAwards() { PressOn(UISessionID::AwardBox, "BGBut/Tips"); }
  void OpenMail() {
    PressOn(UISessionID::Home, "MoreBut");
    PressOn(UISessionID::Home, "MoreFrame/MailBut");
    ASSERT_TRUE(UntilShown(UISessionID::Mail));
    Advance(1);
  }
};
