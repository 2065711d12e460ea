/*
 * Adds four day widgets to the shared event page.
 */
#pragma once
#include <array>
#include <string>

#include "UIScripts/EventPage.h"

class ActivityByWorldBossPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    /* Days[0] is Content/Day1_event and Days[3] is Content/Day4_event. */
    for (size_t i = 0; i < Days.size(); ++i) Days[i] = Find("Content/Day" + std::to_string(i + 1) + "_event");
  }
  std::array<Node, 4> Days;
};
