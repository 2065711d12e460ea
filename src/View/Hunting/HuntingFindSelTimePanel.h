/*
 * Binds four duration buttons in order, Times[0] being Time1, and leaves their captions to other
 * code.
 */
#pragma once
#include <array>

#include "Manager/UISession.h"

// A button for each duration of a hunt.
class HuntingFindSelTimePanel : public UIView {
 public:
  void Start() override {
    btnExit = Find("btnExit");
    Label("CloseHint", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_UI_HuntingFind_HowLong");
    Times = {Find("Frame/Time1"), Find("Frame/Time2"), Find("Frame/Time3"), Find("Frame/Time4")};
  }
  Node btnExit;
  std::array<Node, 4> Times;
};
