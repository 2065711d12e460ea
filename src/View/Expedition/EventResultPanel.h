#pragma once
#include "Manager/UISession.h"

// The long report of a timed instruction: who went, and a block for each of the two rewards.
class EventResultPanel : public UIView {
 public:
  void Start() override {
    Label("Frame/Title", "TID_UI_EventResult_0001");
    Label("Frame/Tip", "TID_UI_ZCleaner_0039");
    Plain = Find("Frame/Plain");
    Wished = Find("Frame/Wished");
    Base = Label("Frame/Base/Title", "TID_UI_ZCleaner_0019").Parent();
    Extra = Label("Frame/Extra/Title", "TID_UI_ZCleaner_0020").Parent();
    ClaimBut = Find("Frame/ClaimBut");
  }
  Node Plain, Wished;  // for instructions without a condition, and with one
  Node Base, Extra, ClaimBut;
};
