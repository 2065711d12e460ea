/*
 * Fetches two tabs built alike, plus the mission row and the note for an empty achievement list.
 */
#pragma once
#include <array>

#include "Manager/UISession.h"

// Daily missions and achievements.
class MissionPanel : public UIView {
 public:
  struct Tab {
    Node Button, Dot, ScrollView, Content;
  };

  void Start() override {
    Label("Title", "TID_UI_Mission_0001");
    // Label returns the "Text" node; its parent "Empty" is what has to be shown or hidden.
    NoneLeft = Label("AchievementScroll View/Empty/Text", "TID_UI_Mission_NoneLeft").Parent();
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    MissionItem = Find("MissionItem");
    // The index is the tab: 0 daily, 1 achievements.
    Tabs = {FindTab("Daily", "TID_Button_Mission_0001"), FindTab("Achievement", "TID_Button_Mission_0002")};
  }
  Node LeaveBut, MissionItem, NoneLeft;
  std::array<Tab, 2> Tabs;

 private:
  // Names are built by prefix: "Daily" gives "DailyBut" and "DailyScroll View". The braces follow
  // the field order of Tab.
  Tab FindTab(const std::string& name, std::string_view label) const {
    Label(name + "But/Text", label);
    return {Find(name + "But"), Find(name + "But/Dot"), Find(name + "Scroll View"),
            Find(name + "Scroll View/Viewport/Content")};
  }
};
