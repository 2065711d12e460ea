/*
 * Adds two gift buttons and a second scroll list to the base reward page, whose own Start runs
 * first.
 */
#pragma once
#include "UIScripts/RewardListPage.h"

class VipWelfarePanel : public RewardListPanel {
 public:
  void Start() override {
    RewardListPanel::Start();
    DayGiftBtn = Find("DayGiftBtn");
    WeekGiftBtn = Find("WeekGiftBtn");
    Scroll2 = Find("Scroll2");
    Content2 = Scroll2.Find("Content");
  }
  Node DayGiftBtn, WeekGiftBtn, Scroll2, Content2;
};
