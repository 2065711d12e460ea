#pragma once
#include "Manager/UISession.h"

class StorySkipPanel : public UIView {
 public:
  void Start() override {
    Lines = Find("Frame/Lines");
    CancelBut = Find("Frame/CancelBut");
    SkipBut = Find("Frame/SkipBut");
    Label("Frame/Title", "TID_Story_SkipTitle");
    Label("Frame/CancelBut/Text", "TID_Button_Common_0002");
    Label("Frame/SkipBut/Text", "TID_Story_Skip");
  }
  Node Lines, CancelBut, SkipBut;
};
