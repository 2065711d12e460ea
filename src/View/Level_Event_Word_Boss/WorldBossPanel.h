/*
 * Fetches the widgets of the world boss screen: the boss with its skills, the damage of the day
 * and the week, the team, and the buttons. Start() writes titles and captions once and keeps no
 * node for most of them; the fields are mainly the places whose content changes.
 */
#pragma once
#include "Manager/UISession.h"

class WorldBossPanel : public UIView {
 public:
  void Start() override {
    BGBut = Button("BGBut", "TID_UI_Common_0003");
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
    /* Label hands back the node it wrote to, "Frame/Team/Name", so its parent is the whole
       "Frame/Team". */
    Team = Label("Frame/Team/Name", "TID_UI_WorldBoss_0007").Parent();
    AdjustmentBut = Button("Frame/Team/AdjustmentBut", "TID_Button_Common_0013");
    RuleBut = Button("Frame/RuleBut", "TID_Button_WorldBoss_0001");
    DpTopBut = Button("Frame/DpTopBut", "TID_Button_WorldBoss_0002");
    ContributeTopBut = Button("Frame/ContributeTopBut", "TID_Button_WorldBoss_0003");
    FightBut = Button("Frame/FightBut", "TID_Button_WorldBoss_0004");
    /* The count of tries hangs below the fight button, not beside it; its title is fixed and only
       Num is kept. */
    Label("Frame/FightBut/Tries/Title", "TID_UI_WorldBoss_0005");
    Num = Find("Frame/FightBut/Tries/Num");
  }
  Node BGBut, Head, Name, Des, Skills, Num, DayMaxDp, WeekTotalDp;
  Node Team, AdjustmentBut, RuleBut, DpTopBut, ContributeTopBut, FightBut;
};
