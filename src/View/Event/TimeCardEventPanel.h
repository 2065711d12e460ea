/*
 * Adds three time cards and one common button to the shared event page.
 */
#pragma once
#include <array>
#include <string>

#include "UIScripts/EventPage.h"

class TimeCardEventPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    BtnGo = Button("BtnGo", "TID_UI_TimeCardEvent_Go");
    for (size_t slot = 0; slot < Items.size(); ++slot) {
      /* Slot 0 gives number 1, and so Content/Item1 and the name TID_UI_TimeCardEvent_Card1. */
      const std::string number = std::to_string(slot + 1), path = "Content/Item" + number;
      Items[slot] = Find(path);
      Label(path + "/Name", "TID_UI_TimeCardEvent_Card" + number);
      Label(path + "/Award/Text", "TID_UI_TimeCardEvent_Daily");
      /* The renewal tip is split into two texts, Before and After; Start sets nothing else in
         TimeTips. */
      Label(path + "/TimeTips/Before", "TID_UI_TimeCardEvent_RenewBefore");
      Label(path + "/TimeTips/After", "TID_UI_TimeCardEvent_RenewAfter");
    }
  }
  Node BtnGo;
  std::array<Node, 3> Items;
};
