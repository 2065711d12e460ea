/*
 * Adds a hero's picture, star and skill, a description and a button to the shared event page.
 */
#pragma once
#include "UIScripts/EventPage.h"

class AlchemyTimePanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    HeadImage = Find("Hero/HeadImage");
    SSR = Find("Hero/SSR");
    Star = Find("Hero/Star");
    Skill = Find("Hero/Skill");
    SkillDes = Find("Hero/SkillDes");
    /* Keeps the text inside the block, not the block itself. */
    PlayDes = Find("PlayDes/Text");
    BtnGo = Button("BtnGo", "TID_Button_Common_0302");
  }
  Node HeadImage, SSR, Star, Skill, SkillDes, PlayDes, BtnGo;
};
