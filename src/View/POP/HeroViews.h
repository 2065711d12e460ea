/*
 * Gathers the bindings of five pop-up panels, four about heroes or their skills and one about
 * another player's team. The panels don't depend on each other; they share one pattern, in which
 * Start turns layout paths into nodes and writes the texts that never change. The nodes are unset
 * until Start has run, so nothing may be filled in before that. Names, pictures and descriptions
 * are left to the code that holds the panel.
 */
#pragma once
#include <array>

#include "Manager/UISession.h"

class GetCardPanel : public UIView {
 public:
  void Start() override {
    Role = Find("Role");
    LeaveBut = Find("LeaveBut");
    Label("Title", "TID_UI_GetCard_0001");
    // The caption belongs to the child Text, while LeaveBut above is the whole button.
    Label("LeaveBut/Text", "TID_Button_Common_0001");
  }
  Node Role;  // where the card stands; its child "lianjinka" is the light behind it
  Node LeaveBut;
};

class HeroInfoShowPanel : public UIView {
 public:
  void Start() override {
    Button_Exit = Find("Button_Exit");
    Effect = Find("Effect");
    Image_Body = Find("Image_Body");
    Name = Find("Frame/Head/Name");
    // Stored from S at 0 to SSR at 2, so the index follows the rarity upwards.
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

class SkillIntroducePanel : public UIView {
 public:
  void Start() override {
    // Content is the parent of the two texts, so moving it moves the whole tip.
    Content = Find("Content");
    Name = Find("Content/Name");
    Des = Find("Content/Des");
  }
  Node Content, Name, Des;
};

class NPlayTeamInfoPanel : public UIView {
 public:
  void Start() override {
    btnExit = Find("btnExit");
    m_Content = Find("Content");
    Name = Find("Content/Name");
    FC = Find("Content/FC");
    Corp = Find("Content/Corp");
  }
  Node btnExit, m_Content, Name, FC, Corp;
};

class HeroDebutPanel : public UIView {
 public:
  void Start() override {
    BtnExit = Find("BtnExit");
    Body = Find("Body");
    // Front and Behind are two separate widgets under one Name node, so both need filling.
    NameFront = Find("Frame/Name/Front");
    NameBehind = Find("Frame/Name/Behind");
    Country = Find("Frame/Country");
    CountryEn = Find("Frame/CountryEn");
    Title = Find("Frame/Title");
    Des = Find("Frame/Des");
    Label("BtnExit/Tips", "TID_UI_Common_0003");
  }
  Node BtnExit, Body, NameFront, NameBehind, Country, CountryEn, Title, Des;
};
