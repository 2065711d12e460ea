#pragma once
#include "UIScripts/RulesScreen.h"

class ArenaRulePanel : public RulesPanel {
 public:
  void Start() override {
    RulesPanel::Start();
    Label("Frame/Title", "TID_UI_ArenaRule_0001");
    Label("Frame/Scroll View/Content/ByMail", "TID_UI_PVP_0008");
    Rules = Content.Find("Rules");
    Own = Content.Find("Own");
  }

  Node Rules, Own;
};
