#pragma once
#include "Manager/UISession.h"

class StoryLogPanel : public UIView {
 public:
  void Start() override {
    BGBut = Find("BGBut");
    Lines = Find("BGBut/Frame/Lines");
    Label("BGBut/Text", "TID_Story_Close");
    Label("BGBut/Frame/Title", "TID_Story_Log");
  }
  Node BGBut, Lines;
};
