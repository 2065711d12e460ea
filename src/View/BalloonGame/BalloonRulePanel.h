#pragma once
#include "UIScripts/RulesScreen.h"

// The rules of the balloon game, the player's place, and the list of what places earn.
class BalloonRulePanel : public RulesPanel {
 public:
  void Start() override {
    RulesPanel::Start();
    Label("Frame/Title", "TID_UI_BalloonRule_Title");
    Label("Frame/Scroll View/Content/Brackets", "TID_UI_BalloonRule_Brackets");
    Arena = Content.Find("Arena");
    Num = Content.Find("Own/Num");
    TopInfo = Content.Find("Own/TopInfo");
    Corp = Content.Find("Own/Corp");
    NotFight = Label("Frame/Scroll View/Content/Own/NotFight", "TID_UI_BalloonRule_NotFight");
  }

  Node Arena, Num, TopInfo, Corp, NotFight;
};
