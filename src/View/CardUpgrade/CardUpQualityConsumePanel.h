#pragma once
#include "Manager/UISession.h"

// The hero at his quality and at the next, above the materials for the step.
class CardUpQualityConsumePanel : public UIView {
 public:
  void Start() override {
    ExitBut = Label("ExitBut/Tips", "TID_UI_Common_0003").Parent();
    Label("Frame/Name", "TID_Hero_BreakTitle");
    Label("Frame/Consume/titleImage/Name", "TID_Hero_BreakCost");
    TupoBtn = Button("Frame/TupoBtn", "TID_Hero_Break");
    Prefab1 = Find("Frame/HeadFrame/Prefab1");
    Prefab2 = Find("Frame/HeadFrame/Prefab2");
    ConsumeItem = Find("Frame/Consume/ConsumeItemList/ConsumeItem");
  }
  Node ExitBut, TupoBtn, Prefab1, Prefab2, ConsumeItem;
};
