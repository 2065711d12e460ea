/*
 * Adds three supply windows to the shared event page.
 */
#pragma once
#include <array>
#include <string>

#include "UIScripts/EventPage.h"

class DailySupplyPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    for (size_t i = 0; i < Windows.size(); ++i) {
      const std::string path = "Content/Time" + std::to_string(i + 1);
      Windows[i] = Find(path);
      /* The names' keys start at 2: i = 0 gives TID_UI_DailySupply_0002 and i = 2 gives
         TID_UI_DailySupply_0004. */
      Label(path + "/ItemName", "TID_UI_DailySupply_000" + std::to_string(i + 2));
      /* A window has four buttons, and all are captioned here; Start does not pick the one to
         show. */
      Label(path + "/HelisReceiveBut/Text", "TID_Button_Common_0016");
      Label(path + "/NotStartedBut/Text", "TID_Button_DailySupply_0004");
      Label(path + "/ReceiveBut/Text", "TID_Button_Common_0017");
      Label(path + "/ReplacementBut/Text", "TID_Button_DailySupply_0003");
    }
  }
  std::array<Node, 3> Windows;
};
