/*
 * Binds the drawing, the list of teams and the player's own team, and captions the template for a
 * target before any copy is made from it.
 */
#pragma once
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Manager/Texts.h"
#include "Manager/UISession.h"

// The teams that carry one drawing, and the player's own.
class HuntingSnatchPanel : public UIView {
 public:
  void Start() override {
    Drawing = Find("Drawing");
    Title = Find("Title");
    // The price comes from the config and is written once; no field is kept, as it stays the same
    // while the panel is open.
    Find("Cost").SetText(Tid("TID_UI_HuntingSnatch_Cost", Game().m_DefCfg.Treasure_RobCost));
    Label("Hint", "TID_UI_HuntingSnatch_Hint");
    List = Find("List/Content");
    TargetPre = Find("TargetPre");
    Label("TargetPre/FCText", "TID_UI_Card_0007");
    Label("TargetPre/FightBut/Text", "TID_Button_Hunting_Snatch");
    Team = Find("Team");
    Label("Team/Name", "TID_UI_Level_0015");
    AdjustmentBut = Button("Team/AdjustmentBut", "TID_Button_Team_0007");
    CancelBut = Button("CancelBut", "TID_Button_Common_0004");
    RefreshBut = Find("RefreshBut");
    // The caption shares the Label node with the countdown, so it is set by its own path.
    Label("RefreshBut/Label/Text", "TID_Button_Hunting_NewBatch");
    Countdown = Find("RefreshBut/Label/Time");
  }
  Node Drawing, Title, List, TargetPre, Team, AdjustmentBut, CancelBut, RefreshBut, Countdown;
};
