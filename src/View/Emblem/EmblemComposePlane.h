#pragma once
#include "Manager/Texts.h"
#include "Manager/UISession.h"

class EmblemComposePlane : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_Gear_EmblemTitle");
    LeaveBut = Label("LeaveBut/Text", "TID_Button_Common_0004").Parent();
    Find("Frame/Note").SetText(Tid("TID_Gear_MixNote", "\n"));
    Slots = Find("Frame/Slots");
    Tabs = Find("Tabs");
    List = Find("List");
    OneChooseBtn = Label("OneChooseBtn/Text", "TID_Gear_FillSlots").Parent();
    ComposeBtn = Label("ComposeBtn/Text", "TID_Gear_Smelt").Parent();
  }
  Node LeaveBut, Slots, Tabs, List, OneChooseBtn, ComposeBtn;
};
