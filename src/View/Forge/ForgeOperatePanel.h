/*
 * Extends the hero picker of the base class with the furnace's own parts: target, possible
 * rewards, two prices and three buttons. Start binds the picker first and then the rest; amounts
 * and pictures are left for other code to set.
 */
#pragma once
#include "UIScripts/TeamPickerPanel.h"

// What goes into a furnace, what may come out, the player's heroes, and the two ways to start with their prices.
class ForgeOperatePanel : public TeamPickerPanel {
 public:
  void Start() override {
    // This panel hands the picker three text ids of its own, while the hunt's panel calls it with
    // none.
    FindPicker({"TID_Button_Common_0204", "TID_Button_Common_0205", "TID_Button_Common_0206"});
    Title = Find("Title");
    Des = Find("Des");
    Label("Target/Title", "TID_UI_ForgeOperate_0005");
    Reserve = Find("Target/Reserve");
    Label("Target/Drawing", "TID_UI_ForgeOperate_0010");
    Label("Target/Team", "TID_UI_ForgeOperate_0009");
    TargetBut = Find("TargetBut");
    Drawing = Find("TargetBut/Drawing");
    Label("Rewards/Title", "TID_UI_ForgeOperate_0006");
    Rewards = Find("Rewards/List");
    // Rewards and its empty notice are siblings, and Start switches neither.
    NoRewards = Find("Rewards/Empty");
    Label("Tips", "TID_UI_ForgeOperate_0007");
    Label("Cost/Text", "TID_UI_Common_0300");
    // Only the normal cost keeps its icon node; the instant price keeps just a number.
    CostIcon = Find("Cost/Icon");
    Cost = Find("Cost/Value");
    Label("Instant/Text", "TID_UI_ForgeOperate_0008");
    Instant = Find("Instant/Value");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    InstantBut = Button("InstantBut", "TID_Button_ForgeOperate_0001");
    StartBut = Button("StartBut", "TID_Button_ForgeOperate_0002");
  }
  Node Title, Des, Reserve, TargetBut, Drawing, Rewards, NoRewards, CostIcon, Cost, Instant;
  Node LeaveBut, InstantBut, StartBut;
};
