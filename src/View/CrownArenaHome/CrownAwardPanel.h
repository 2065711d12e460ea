/*
 * Adds the player's own standing to the shared rules screen.
 */
#pragma once
#include "UIScripts/RulesScreen.h"

class CrownAwardPanel : public RulesPanel {
 public:
  void Start() override {
    /* Content is inherited and not set here, so the base must run first. */
    RulesPanel::Start();
    NotFight = Label("Frame/Scroll View/Content/Own/NotFight", "TID_UI_Crown_NotFought");
    TopInfo = Content.Find("Own/TopInfo");
    Rules = Content.Find("Rules");
  }

  Node NotFight, TopInfo, Rules;
};
