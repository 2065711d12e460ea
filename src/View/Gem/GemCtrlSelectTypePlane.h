#pragma once
#include "Manager/UISession.h"

class GemCtrlSelectTypePlane : public UIView {
 public:
  void Start() override {
    ExitBut = Label("ExitBut/Tips", "TID_UI_Common_0003").Parent();
    Label("Frame/Title", "TID_Hero_ChangeGems");
    ShapeBut = Label("ShapeBut/Text", "TID_Gear_ByShape").Parent();
    SetBut = Label("SetBut/Text", "TID_Gear_BySet").Parent();
  }
  Node ExitBut, ShapeBut, SetBut;
};
