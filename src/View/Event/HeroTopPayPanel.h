/*
 * Adds the featured hero, the player's points and place, two draw buttons and the three leaders to
 * the shared event page. Start captions just the rewards button.
 */
#pragma once
#include <array>
#include <string>

#include "UIScripts/EventPage.h"

class HeroTopPayPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    HeroBtn = Find("Hero");
    // This and the next two are searched from HeroBtn, so they must stay inside the Hero widget.
    HeroImage = HeroBtn.Find("HeroImage");
    HeroItemImage = HeroBtn.Find("HeroItemImage");
    HeroHeadText = HeroBtn.Find("HeroHeadText");
    PointText = Find("Own/PointText");
    TopText = Find("Own/TopText");
    NextText = Find("Own/NextText");
    TopBtn = Button("Own/TopBtn", "TID_UI_HeroTopPay_Rewards");
    Yici = Find("Yici");
    Shici = Find("Shici");
    TopListTitle = Find("TopList/Title");
    // Leaders[0] is No1, so a leader's place is his index plus one.
    Leaders = {Find("TopList/No1"), Find("TopList/No2"), Find("TopList/No3")};
    // The TopListTips fields lie under Tips at the root, not under TopList.
    TopListTips_Text = Find("Tips/Text");
    TopListTips_Icon = Find("Tips/Icon");
    TopListTips_Value = Find("Tips/Value");
    TopListTips_OtherText = Find("Tips/OtherText");
  }
  Node HeroBtn, HeroImage, HeroItemImage, HeroHeadText, PointText, TopText, NextText, TopBtn;
  Node Yici, Shici;  // the single and the tenfold draw
  Node TopListTitle, TopListTips_Text, TopListTips_Icon, TopListTips_Value, TopListTips_OtherText;
  std::array<Node, 3> Leaders;
};
