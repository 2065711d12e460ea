#pragma once
#include "View/CardUpgrade/HeroStepPanel.h"

// The hero's word on his new quality, and his name and power before and after.
class CardUpQualityPanel : public HeroStepPanel {
 public:
  void Start() override {
    HeroStepPanel::Start();
    Label("Title/Text", "TID_UI_CardUpQuality_0001");
    Talk = Find("TalkImg/Text");
    Name = Find("Name");
    FC = Label("FC/Text", "TID_UI_Card_0011").Parent();
  }
  Node Talk, Name, FC;
};
