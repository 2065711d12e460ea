#pragma once
#include "Manager/UISession.h"

class BabelExploreFinishPanel : public UIView {
 public:
  void Start() override {
    BGBut = Button("BGBut", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_UI_Babel_SweepDone");
    Report = Find("Frame/Report");
    ItemList = Find("Frame/ItemList");
  }
  Node BGBut, Report, ItemList;
};
