/*
 * Adds a name, the FC figure and two buttons to the shared picker of heroes.
 */
#pragma once
#include "UIScripts/TeamPickerPanel.h"

// One saved team with its name, and the player's heroes.
class CorpsFormationPanel : public TeamPickerPanel {
 public:
  void Start() override {
    // The inherited widgets are bound by this call and not by a base Start, so it must stay.
    FindPicker();
    Name = Find("Name");
    NameBut = Button("NameBut", "TID_Button_Team_0001");
    Label("FC/Text", "TID_UI_Team_0010");
    FC = Find("FC/FC");
    Label("Tips", "TID_UI_Common_0007");
    CancelBut = Button("CancelBut", "TID_Button_Common_0002");
    DetermineBut = Button("DetermineBut", "TID_Button_Common_0001");
  }
  Node Name, NameBut, FC, CancelBut, DetermineBut;
};
