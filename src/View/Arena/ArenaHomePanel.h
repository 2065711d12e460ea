/*
 * Collects the nodes of the arena's home screen, so that its controller can fill and bind them
 * without knowing their paths. Start has to run before the members are used. Captions get their
 * text ids here, while nodes whose content changes are kept as members.
 */
#pragma once
#include "Manager/UISession.h"

class ArenaHomePanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_PVP_0001");
    Label("Subtitle", "TID_UI_PVP_0100");
    /* Has a text id from the line above and is kept as well, so the text can be replaced later. */
    Subtitle = Find("Subtitle");
    Season = Find("Season");
    DivisionMark = Find("Division/Mark");
    DivisionName = Find("Division/Name");
    DivisionTitle = Find("Division/Title");
    Next = Find("Division/Next");
    Label("Division/Next/Caption", "TID_UI_ArenaHome_ToNext");
    Score = Find("Score/Value");
    Label("Score/Caption", "TID_UI_PVP_0009");
    Rank = Find("Rank");
    Label("Rank/Caption", "TID_Button_PVP_0006");

    Team = Find("Team");
    /* The block is kept whole and its button apart, the shape that TeamCtrl::ShowTeam describes
       for its block. */
    Label("Team/Name", "TID_UI_Level_0015");
    AdjustmentBut = Button("Team/AdjustmentBut", "TID_Button_Common_0013");
    RecordBut = Button("RecordBut", "TID_Button_PVP_0007");
    RuleBut = Button("RuleBut", "TID_Button_PVP_0005");
    ShopBut = Button("ShopBut", "TID_Button_PVP_0008");
    LevelTopBut = Button("TopBut/LevelTopBut", "TID_UI_ArenaHome_LevelTop");
    PeakTopBut = Button("TopBut/PeakTopBut", "TID_UI_ArenaHome_PeakTop");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    MatchBut = Button("MatchBut", "TID_Button_PVP_0003");
    Cost = Find("MatchBut/Cost/Text");

    /* Start neither shows nor hides this part; that is left to whoever holds the view. */
    Matching = Find("Matching");
    MatchState = Find("Matching/State");
    MatchName = Find("Matching/Plate/Name");
    RunningBar = Find("Matching/Bar/Running");
    FinishedBar = Find("Matching/Bar/Finished");
    CancelBut = Button("Matching/CancelBut", "TID_UI_ArenaMatching_Cancel");
  }

  Node Subtitle, Season, DivisionMark, DivisionName, DivisionTitle, Next, Score, Rank;
  Node Team, AdjustmentBut, RecordBut, RuleBut, ShopBut, LevelTopBut, PeakTopBut, LeaveBut, MatchBut, Cost;
  Node Matching, MatchState, MatchName, RunningBar, FinishedBar, CancelBut;
};
