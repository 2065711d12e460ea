/*
 * Finds the widgets of a hero's screen once and writes the fixed captions; Start puts in no hero's
 * data. Values is filled in the order of StatLines, the same order in which StatValues gives a
 * hero's numbers, so one index serves both.
 */
#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"
#include "View/CardUpgrade/StatLines.h"

// A hero's card, his nine numbers, his level and the list of his skills.
class RoleAttributePanel : public UIView {
 public:
  void Start() override {
    // Label gives the text's own node, so Parent() is needed to keep the button around it.
    BGBut = Label("BGBut/Tips", "TID_UI_Common_0003").Parent();
    Card = Find("Role/SquareHero2");
    for (size_t i = 0; i < StatLines.size(); ++i) {
      // For i = 0 the caption is Attribute/Life and the number Attribute/Life_value, so a name in
      // StatLines must match both widgets.
      const std::string line = std::string("Attribute/") + StatLines[i].Name;
      Label(line, StatLines[i].Label);
      Values[i] = Find(line + "_value");
    }
    HeroLV = Find("SkillAndEquipment/HeroLV");
    Label("SkillAndEquipment/EXPTitle", "TID_Hero_ExpNeeded");
    EXPtxt = Find("SkillAndEquipment/EXPtxt");
    EXPImg = Find("SkillAndEquipment/EXPImgPrent/EXPImg");
    Label("SkillAndEquipment/Scroll View/Viewport/Content/Skills/Text", "TID_Button_Card_0102");
    Content = Find("SkillAndEquipment/Scroll View/Viewport/Content");
    Skill = Content.Find("Skill");
  }
  Node BGBut, Card, HeroLV, EXPtxt, EXPImg, Content, Skill;
  std::array<Node, StatLines.size()> Values;
};
