/*
 * Binds the log of a story's lines.
 */
#pragma once
#include "Manager/UISession.h"

class StoryLogPanel : public UIView {
 public:
  void Start() override {
    /* The background is the button and also the parent of the frame. */
    BGBut = Button("BGBut", "TID_Story_Close");
    Lines = Find("BGBut/Frame/Lines");
    Label("BGBut/Frame/Title", "TID_Story_Log");
  }
  Node BGBut, Lines;
};
