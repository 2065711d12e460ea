#pragma once
#include <array>
#include <string>
#include <vector>

#include "Manager/UISession.h"

// One timed instruction, the row of those who go, and the player's heroes to pick them from.
class CleanEventPanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_ZCHome_TitleCH_PuriftAction");
    Name = Find("Errand/Name");
    Des = Find("Errand/Des");
    Time = Find("Errand/Time/Value");
    Demand = Find("Errand/Demand");
    Label("Errand/BaseTitle", "TID_UI_ZCleaner_0019");
    Base = {Find("Errand/Base1"), Find("Errand/Base2")};
    Label("Errand/ExtraTitle", "TID_UI_ZCleaner_0020");
    Extra = {Find("Errand/Extra1"), Find("Errand/Extra2")};
    Label("Party/Win/Caption", "TID_UI_Board_WinRate");
    WinRate = Find("Party/Win/Value");
    Label("Party/Treasure/Caption", "TID_UI_Board_TreasureRate");
    TreasureRate = Find("Party/Treasure/Value");
    Slots = Find("Party/Slots");
    Slot = Find("Slot");
    // A button's place gives its category and its label, not its name.
    const std::string names[] = {"Whole", "Tenacity", "Magic", "Slaughter"};
    for (size_t i = 0; i < Filters.size(); ++i)
      Filters[i] = Button("CleanEvent" + names[i] + "Btn", "TID_Button_Common_020" + std::to_string(i));
    Heroes = Find("Heroes");
    Cell = Find("Cell");
    Label("Legend/Text", "TID_UI_Board_Remind");
    CleanEventLeaveButton = Button("CleanEventLeaveButton", "TID_Button_Common_0004");
    DetermineBut = Button("DetermineBut", "TID_Button_Board_Execute");
    Cost = Find("DetermineBut/Cost/Text");
  }
  Node Name, Des, Time, Demand, WinRate, TreasureRate, Slots, Heroes, Cost, CleanEventLeaveButton, DetermineBut;
  Node Slot, Cell;  // forms
  std::vector<Node> Base, Extra;
  std::array<Node, 4> Filters;  // all heroes, then the three categories
};
