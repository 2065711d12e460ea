#pragma once
#include "UIScripts/TeamPickerPanel.h"

// One saved team with its name, and the player's heroes.
class CorpsFormationPanel : public TeamPickerPanel {
 public:
  void Start() override {
    FindPicker();
    Name = Find("Name");
    NameBut = Label("NameBut/Text", "TID_Button_Team_0001").Parent();
    Label("FC/Text", "TID_UI_Team_0010");
    FC = Find("FC/FC");
    Label("Tips", "TID_UI_Common_0007");
    CancelBut = Label("CancelBut/Text", "TID_Button_Common_0002").Parent();
    DetermineBut = Label("DetermineBut/Text", "TID_Button_Common_0001").Parent();
  }
  Node Name, NameBut, FC, CancelBut, DetermineBut;
};
