/*
 * Binds the ranking of an event, with its scroll area and a background node for closing.
 */
#pragma once
#include "Manager/UISession.h"

class ActivityHeroTopPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    Scroll = Find("Frame/Scroll View");
    Label("Frame/Title", "TID_UI_ActivityHeroTop_0001");
    Label("CloseHint", "TID_UI_Common_0003");
  }
  Node BGBut, Scroll;
};
