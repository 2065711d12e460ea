/*
 * Adds the hunt's name, time, rewards and buttons to the hero picker of the base class, which
 * Start binds first.
 */
#pragma once
#include <array>
#include <string>

#include "UIScripts/TeamPickerPanel.h"

// What a hunt will bring, its team, and the player's heroes.
class HuntingFindPanel : public TeamPickerPanel {
 public:
  void Start() override {
    FindPicker();
    FindName = Find("FindName");
    Time = Find("TimeBut/Time");
    Label("Base/Title", "TID_UI_HuntingFind_Base");
    Label("Extra/Title", "TID_UI_HuntingFind_Extra");
    // Nodes count from 1: BaseRewards[0] is "Base/BaseReward1". The loop follows the array's size,
    // so a longer array needs as many nodes on the screen.
    for (size_t i = 0; i < BaseRewards.size(); ++i) BaseRewards[i] = Find("Base/BaseReward" + std::to_string(i + 1));
    for (size_t i = 0; i < ExtraRewards.size(); ++i)
      ExtraRewards[i] = Find("Extra/ExtraReward" + std::to_string(i + 1));
    Label("Tips", "TID_UI_HuntingFind_Tips");
    CancelBut = Button("CancelBut", "TID_Button_Common_0002");
    DetermineBut = Button("DetermineBut", "TID_Button_Hunting_SetOut");
  }
  Node FindName, Time, CancelBut, DetermineBut;
  std::array<Node, 2> BaseRewards;
  std::array<Node, 4> ExtraRewards;
};
