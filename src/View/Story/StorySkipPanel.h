/*
 * Binds the question before a story is skipped, with its lines and the buttons to cancel or skip.
 */
#pragma once
#include "Manager/UISession.h"

class StorySkipPanel : public UIView {
 public:
  void Start() override {
    Lines = Find("Frame/Lines");
    CancelBut = Button("Frame/CancelBut", "TID_Button_Common_0002");
    SkipBut = Button("Frame/SkipBut", "TID_Story_Skip");
    Label("Frame/Title", "TID_Story_SkipTitle");
  }
  Node Lines, CancelBut, SkipBut;
};
