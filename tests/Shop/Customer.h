#pragma once
#include <gmock/gmock.h>

#include <algorithm>

#include "Host/Device.h"
#include "Kit/Evening.h"
#include "Kit/Wire.h"
#include "server/Call.h"

// An evening on the channel "Practice", with a network that does as it is told.
class Customer : public kit::Evening {
 protected:
  using Call = practice::Call;
  using Frames = std::vector<kit::Wire::Frame>;

  Customer() {
    host::TheSettings().Channel = "Practice";
    m_Toasts = EVENT_MESSAGE_CHANGES.Add([this](int, const std::string& text) { m_Toast = text; });
  }

  int64_t Sent(int key) const { return std::ranges::count(m_Wire->Sent, key); }

  void RefuseAll(int key, int code) {
    m_Wire->ToGame = [=](const kit::Wire::Frame& frame) {
      return Frames{frame.Key == key ? kit::Wire::Frame{key, code} : frame};
    };
  }
  // Changes each answer to such a request on its way.
  template <typename Request, typename Change>
  void Rewrite(Change change) {
    m_Wire->ToGame = [=](kit::Wire::Frame frame) {
      if (frame.Key != Wire<Request>::Key) return Frames{frame};
      typename Wire<Request>::Answer answer;
      answer.ParseFromString(frame.Body);
      change(answer);
      return Frames{{frame.Key, 0, answer.SerializeAsString()}};
    };
  }
  // The server serves that press, but the line is cut before the game hears anything. The game gets in again.
  void PressIntoCut(Node button, int key) {
    bool isServed = false;
    m_Wire->ToGame = [&](const kit::Wire::Frame& frame) {
      isServed |= frame.Key == key;
      return Frames{};
    };
    Advance(0.5);
    Press(button);
    ASSERT_TRUE(Until([&] { return isServed; }));
    m_Wire->ToGame = {};
    const int64_t entries = Sent(101);
    m_Wire->Cut();
    Advance(0.5);
    Game().SendGetNewTime(item_class::Energy);  // any request finds that the line is gone
    ASSERT_TRUE(Until([&] { return Sent(101) > entries; }, 30));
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

  std::string m_Toast;

 private:
  Listener m_Toasts;
};
