#pragma once
#include "Manager/UISession.h"

// A bare row of materials.
class CardUpQualityTipsPanel : public UIView {
 public:
  void Start() override {
    Label("Frame/Title/Text", "TID_Hero_BreakNeeds");
    ConsumeItem = Find("Frame/Consume/ConsumeItemList/ConsumeItem");
  }
  Node ConsumeItem;
};
