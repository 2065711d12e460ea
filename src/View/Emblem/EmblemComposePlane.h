/*
 * Finds the slots, tabs and list for smelting emblems, and captions the buttons that fill the
 * slots and start it.
 */
#pragma once
#include "Manager/Texts.h"
#include "Manager/UISession.h"

class EmblemComposePlane : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_Gear_EmblemTitle");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    /* This text takes an argument, a line break, so it goes through Tid and SetText instead of
       Label. */
    Find("Frame/Note").SetText(Tid("TID_Gear_MixNote", "\n"));
    Slots = Find("Frame/Slots");
    Tabs = Find("Tabs");
    List = Find("List");
    OneChooseBtn = Button("OneChooseBtn", "TID_Gear_FillSlots");
    ComposeBtn = Button("ComposeBtn", "TID_Gear_Smelt");
  }
  Node LeaveBut, Slots, Tabs, List, OneChooseBtn, ComposeBtn;
};
