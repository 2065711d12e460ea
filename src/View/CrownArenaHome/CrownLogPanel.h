/*
 * Titles the log and keeps BGBut; the entries have no field here.
 */
#pragma once
#include "Manager/UISession.h"

class CrownLogPanel : public UIView {
 public:
  void Start() override {
    BGBut = Button("BGBut", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_UI_ArenaRecord_0001");
  }

  Node BGBut;
};
