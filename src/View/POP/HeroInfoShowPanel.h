/*
 * Ties the widgets of a hero sheet to public nodes: Start looks up the layout paths once and sets
 * the two texts that stay the same for all heroes, and the hero's own data is left for the code
 * that holds the panel.
 */
#pragma once
#include <array>

#include "Manager/UISession.h"

class HeroInfoShowPanel : public UIView {
 public:
  void Start() override {
    Button_Exit = Find("Button_Exit");
    Effect = Find("Effect");
    Image_Body = Find("Image_Body");
    Name = Find("Frame/Head/Name");
    // The order fixes the index: S is 0, SR is 1 and SSR is 2, so a reordered list would light the
    // wrong mark.
    Marks = {Find("Frame/Head/Marks/S"), Find("Frame/Head/Marks/SR"), Find("Frame/Head/Marks/SSR")};
    TypeIcon = Find("Frame/Head/TypeIcon");
    Des = Find("Frame/Des");
    BgDes = Find("Frame/BgDes");
    SkillIcon = Find("Frame/Skill/IconBG/Icon");
    SkillName = Find("Frame/Skill/Words/Name");
    SkillDes = Find("Frame/Skill/Words/Des");
    GetWay = Find("Frame/GetWay");
    Label("Frame/GetWay/Title", "TID_UI_Card_0032");
    Label("Button_Exit/Tips", "TID_UI_Common_0003");
  }
  Node Button_Exit, Effect, Image_Body;
  Node Name, TypeIcon, Des, BgDes, SkillIcon, SkillName, SkillDes;
  std::array<Node, 3> Marks;  // by aptitude
  Node GetWay;                // with the child "GetList"
};
