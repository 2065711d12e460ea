/*
 * Binds the nodes of the instruction screen in Start and writes the captions that never depend on
 * the instruction. Place, tags, rewards, team and cost are only looked up, and other code fills
 * them through the public fields.
 */
#pragma once
#include "Manager/UISession.h"

// One battle instruction: its place, what it pays, and the team that is to fight it.
class ExpeditionEventPanel : public UIView {
 public:
  void Start() override {
    MapName = Find("MapName");
    Scene = Find("Scenery/Window/Scene");
    Name = Find("Scenery/Name");
    Des = Find("Scenery/Des");
    Label("Effects/Title", "TID_UI_Board_Effects");
    Label("Effects/Hint", "TID_UI_Board_EnemiesHint");
    Tags = Find("Effects/Tags");
    EnemyBut = Button("EnemyBut", "TID_UI_Board_Enemies");
    Label("Rewards/Title", "TID_UI_ZCleaner_0019");
    Reward1 = Find("Rewards/Reward1");
    Reward2 = Find("Rewards/Reward2");
    Label("Recommended/Title", "TID_UI_Board_Recommended");
    Recommended = Find("Recommended/List/Content");
    // Label returns the caption's own node, so its parent is the whole Team block.
    Team = Label("Team/Name", "TID_UI_Level_0015").Parent();
    AdjustmentBut = Button("Team/AdjustmentBut", "TID_Button_Common_0013");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    AbandonBut = Button("AbandonBut", "TID_Button_Board_Abandon");
    FightBut = Button("FightBut", "TID_Button_Board_Fight");
    // Only the number of the price, so it can change without touching the caption of FightBut.
    Cost = Find("FightBut/Cost/Text");
  }
  Node MapName, Scene, Name, Des, Tags, Reward1, Reward2, Recommended, Team, Cost;
  Node EnemyBut, AdjustmentBut, LeaveBut, AbandonBut, FightBut;
};
