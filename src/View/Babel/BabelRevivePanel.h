#pragma once
#include "Manager/UISession.h"

class BabelRevivePanel : public UIView {
 public:
  void Start() override {
    BGBut = Button("BGBut", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_Button_Babel_Revive");
    NotHeroDead = Label("Frame/NotHeroDead", "TID_UI_Babel_NobodyFell");
    Cards = Find("Frame/Scroll View/Content");
  }
  Node BGBut, NotHeroDead, Cards;
};
