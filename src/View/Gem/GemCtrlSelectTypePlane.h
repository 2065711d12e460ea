/*
 * Offers the choice between shape and set; ExitBut is reached as the parent of its hint, which
 * Label captions in the same step.
 */
#pragma once
#include "Manager/UISession.h"

class GemCtrlSelectTypePlane : public UIView {
 public:
  void Start() override {
    ExitBut = Label("ExitBut/Tips", "TID_UI_Common_0003").Parent();
    Label("Frame/Title", "TID_Hero_ChangeGems");
    ShapeBut = Button("ShapeBut", "TID_Gear_ByShape");
    SetBut = Button("SetBut", "TID_Gear_BySet");
  }
  Node ExitBut, ShapeBut, SetBut;
};
