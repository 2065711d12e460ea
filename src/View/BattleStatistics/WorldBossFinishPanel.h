#pragma once
#include "Manager/UISession.h"

// The damage of a fight against the world boss, and where it brought the player.
class WorldBossFinishPanel : public UIView {
 public:
  void Start() override {
    Label("Frame/Title", "TID_UI_WorldBossFinish_0001");
    HurtNum = Find("Frame/HurtNum");
    Rise = Find("Frame/Rise");
    Label("Frame/Records/Title", "TID_UI_Battle_0029");
    Label("Frame/Records/Day/Caption", "TID_UI_WorldBoss_0009");
    Label("Frame/Records/Week/Caption", "TID_UI_WorldBoss_0010");
    MaxHurtNum = Find("Frame/Records/Day/Value");
    WeekHurtSum = Find("Frame/Records/Week/Value");
    Label("Frame/RankTitle", "TID_UI_Battle_0030");
    Rank = Find("Frame/Rank");
    MyDesign = Find("Frame/MyDesign");
    Label("Frame/MyDesign/Grade/Title", "TID_UI_WorldBoss_0009");
    ReportBut = Button("Frame/ReportBut", "TID_Button_Battle_0007");
    DetermineBut = Button("Frame/DetermineBut", "TID_Button_Common_0001");
  }
  Node HurtNum, Rise, MaxHurtNum, WeekHurtSum, Rank, MyDesign, ReportBut, DetermineBut;
};
