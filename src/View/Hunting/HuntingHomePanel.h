/*
 * Binds two faces of one screen, Hunt and Snatch. Hunt holds a part for each state: None with
 * StartBut, Running with its progress, and Finished with the rewards. Start switches none of
 * these, so other code has to show the part that fits the state.
 */
#pragma once
#include "Manager/UISession.h"

// The hunt in its three states, or the drawings that can be snatched, whose slots are named by their item ids.
class HuntingHomePanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_HuntingHome_0001");
    Label("Des", "TID_UI_HuntingHome_0002");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    RuleBut = Button("RuleBut", "TID_Button_Hunting_Rules");
    ShopBut = Button("ShopBut", "TID_Button_Hunting_Shop");
    FindRecordBut = Button("FindRecordBut", "TID_Button_Hunting_Log");
    // Both record buttons read the same, but they are separate nodes, one for each face.
    SnatchRecordBut = Button("SnatchRecordBut", "TID_Button_Hunting_Log");

    Hunt = Find("Hunt");
    // None is the text itself, while Finished below is the block around its text, so that it
    // covers rewards and ClaimBut too.
    None = Label("Hunt/None", "TID_UI_HuntingHome_None");
    StartBut = Button("Hunt/StartBut", "TID_Button_Hunting_Start");
    Running = Find("Hunt/Running");
    Progress = Find("Hunt/Running/Des");
    Time = Find("Hunt/Running/Time");
    Bar = Find("Hunt/Running/Bar/Fill");
    Finished = Label("Hunt/Finished/Text", "TID_UI_HuntingHome_Finished").Parent();
    Rewards = Find("Hunt/Finished/Rewards");
    ClaimBut = Button("Hunt/Finished/ClaimBut", "TID_Button_Hunting_Claim");

    Snatch = Find("Snatch");
    // Just the titles are set here; the slots below them get no fields.
    Label("Snatch/Equipment/Title", "TID_UI_HuntingHome_Equipment");
    Label("Snatch/Emblems/Title", "TID_UI_HuntingHome_Emblems");
  }
  Node LeaveBut, RuleBut, ShopBut, FindRecordBut, SnatchRecordBut;
  Node Hunt, None, StartBut, Running, Progress, Time, Bar, Finished, Rewards, ClaimBut;
  Node Snatch;
};
