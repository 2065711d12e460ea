/*
 * Adds a row of chests with its points, and a list of tasks, to the shared event page.
 */
#pragma once
#include "UIScripts/EventPage.h"

class EnergyRewardPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    Label("Chests/EnergyBG/Text1", "TID_UI_EnergyReward_Points");
    Label("Chests/EnergyBG/Text2", "TID_UI_EnergyReward_Needed");
    Value1 = Find("Chests/EnergyBG/Value1");
    Value2 = Find("Chests/EnergyBG/Value2");
    /* The percentages are parts of the widgets' names; nothing is calculated from them. */
    StartMark = Find("Chests/EnergyContent/Start/1%");
    EndMark = Find("Chests/EnergyContent/End/100%");
    AwardContent = Find("Chests/AwardContent");
    /* Searched from AwardContent, so it must stay inside it in the layout. */
    AwardItem = AwardContent.Find("AwardItem");
    TaskContent = Find("Tasks/TaskContent");
  }
  Node Value1, Value2, StartMark, EndMark, AwardContent, AwardItem, TaskContent;
};
