#pragma once
#include "Manager/UISession.h"

// How a timed instruction went, with a block for each of its two rewards.
class CleanEventResultPanel : public UIView {
 public:
  void Start() override {
    Sign = Find("Frame/Sign");
    Label("Frame/Title", "TID_UI_EventResult_0001");
    Situation = Find("Frame/Situation");
    Base = Label("Frame/Base/Title", "TID_UI_ZCleaner_0019").Parent();
    Extra = Label("Frame/Extra/Title", "TID_UI_ZCleaner_0020").Parent();
    OKBut = Button("Frame/OKBut", "TID_Button_Common_0001");
  }
  Node Sign, Situation, Base, Extra, OKBut;
};
