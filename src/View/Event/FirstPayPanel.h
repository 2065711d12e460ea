/*
 * Adds two tips and three check buttons to the shared offer page.
 */
#pragma once
#include <array>
#include <string>

#include "UIScripts/OfferPage.h"

class FirstPayPanel : public OfferPanel {
 public:
  void Start() override {
    OfferPanel::Start();
    Tips = Find("Tips");
    CheckTips = Find("CheckTips");
    /* The order fixes the index: CheckBtn[0] is CheckBtn1. */
    CheckBtn = {Find("CheckBtn1"), Find("CheckBtn2"), Find("CheckBtn3")};
  }
  Node Tips, CheckTips;
  std::array<Node, 3> CheckBtn;
};
