#pragma once
#include "View/CardUpgrade/HeroStepPanel.h"

// The new star among the six, and the skill that comes with it.
class CardStarUpgradePanel : public HeroStepPanel {
 public:
  void Start() override {
    HeroStepPanel::Start();
    Label("Title/Text", "TID_UI_CardStarUpgrade_0001");
    StartPre = Find("StartPre");
    Prompt = Find("Prompt/Text");
    StarSkill = Find("StarSkill");
  }
  Node StartPre, Prompt, StarSkill;
};
