#pragma once
#include "Manager/UISession.h"

class WorldBossPanel : public UIView {
 public:
  void Start() override {
    BGBut = Label("BGBut/Text", "TID_UI_Common_0003").Parent();
    Label("Frame/Title", "TID_UI_WorldBoss_0001");
    Head = Find("Frame/Boss/Head");
    Label("Frame/Boss/NameTitle", "TID_UI_WorldBoss_0003");
    Name = Find("Frame/Boss/Name");
    Label("Frame/Boss/DesTitle", "TID_UI_WorldBoss_0004");
    Des = Find("Frame/Boss/Des");
    Label("Frame/Skills/Title", "TID_UI_WorldBoss_0006");
    Skills = Find("Frame/Skills/Slots");
    Label("Frame/Damage/Title", "TID_UI_WorldBoss_0008");
    Label("Frame/Damage/Day/Caption", "TID_UI_WorldBoss_0009");
    DayMaxDp = Find("Frame/Damage/Day/Value");
    Label("Frame/Damage/Week/Caption", "TID_UI_WorldBoss_0010");
    WeekTotalDp = Find("Frame/Damage/Week/Value");
    Team = Label("Frame/Team/Name", "TID_UI_WorldBoss_0007").Parent();
    AdjustmentBut = Label("Frame/Team/AdjustmentBut/Text", "TID_Button_Common_0013").Parent();
    RuleBut = Label("Frame/RuleBut/Text", "TID_Button_WorldBoss_0001").Parent();
    DpTopBut = Label("Frame/DpTopBut/Text", "TID_Button_WorldBoss_0002").Parent();
    ContributeTopBut = Label("Frame/ContributeTopBut/Text", "TID_Button_WorldBoss_0003").Parent();
    FightBut = Label("Frame/FightBut/Text", "TID_Button_WorldBoss_0004").Parent();
    Label("Frame/FightBut/Tries/Title", "TID_UI_WorldBoss_0005");
    Num = Find("Frame/FightBut/Tries/Num");
  }
  Node BGBut, Head, Name, Des, Skills, Num, DayMaxDp, WeekTotalDp;
  Node Team, AdjustmentBut, RuleBut, DpTopBut, ContributeTopBut, FightBut;
};
