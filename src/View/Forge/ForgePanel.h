/*
 * Pairs each kind's name with its scroll view and captions the buttons of SlotPre in Start.
 */
#pragma once
#include <array>

#include "Manager/UISession.h"

// The furnaces of both kinds, each kind in a list under its name.
class ForgePanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_Forge_0001");
    Label("Des", "TID_UI_Forge_0009");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    // The outer two braces are the std::array and the plain array within it, the third opens the
    // first Kind. Label returns the node it captions, which becomes Name.
    Kinds = {{{Label("EquipName", "TID_UI_ForgeOperate_0001"), Find("EquipScroll View")},
              {Label("GemName", "TID_UI_ForgeOperate_0003"), Find("GemScroll View")}}};
    SlotPre = Find("SlotPre");
    // The four captions go on SlotPre itself, so a copy made after Start carries them already.
    Label("SlotPre/UnlockBut/Text", "TID_Button_Forge_0003");
    Label("SlotPre/CreateBut/Text", "TID_Button_Forge_0004");
    Label("SlotPre/AccelerateBut/Text", "TID_Button_Forge_0005");
    Label("SlotPre/AccomplishBut/Text", "TID_Button_Forge_0006");
  }
  struct Kind {
    Node Name, Scroll;
  };
  std::array<Kind, 2> Kinds;  // materials, gems
  Node LeaveBut, SlotPre;
};
