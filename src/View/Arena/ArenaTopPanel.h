#pragma once
#include <array>

#include "Manager/UISession.h"

class ArenaTopPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    Title = Find("Frame/Title");
    MyDesign = Find("Frame/MyDesign");
    Label("Frame/MyDesign/Grade/Title", "TID_UI_PVP_0009");
    Tabs = {Button("Frame/CurveBut", "TID_Button_ArenaTop_0001"), Button("Frame/LastBut", "TID_Button_ArenaTop_0002")};
    Lists = {Find("Frame/Current"), Find("Frame/Last")};
    Label("CloseHint", "TID_UI_Common_0003");
  }

  Node BGBut, Title, MyDesign;
  std::array<Node, 2> Tabs, Lists;  // this season, the last one
};
