#pragma once
#include "Manager/UISession.h"

class GetCardPanel : public UIView {
 public:
  void Start() override {
    Role = Find("Role");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0001");
    Label("Title", "TID_UI_GetCard_0001");
  }
  Node Role;  // where the card stands; its child "lianjinka" is the light behind it
  Node LeaveBut;
};
