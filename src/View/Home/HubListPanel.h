#pragma once
#include "Manager/UISession.h"

// A list of places to go, and the way back.
class HubListPanel : public UIView {
 public:
  void Start() override {
    Title = Find("Title");
    Content = Find("ScrollViewInfo/Content");
    BackBut = Button("BackBut", "TID_Button_Common_0020");
  }
  Node Title, Content, BackBut;
};
