#pragma once
#include "Manager/UISession.h"

// The hunt in its three states, or the drawings that can be snatched, whose slots are named by their item ids.
class HuntingHomePanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_HuntingHome_0001");
    Label("Des", "TID_UI_HuntingHome_0002");
    LeaveBut = Label("LeaveBut/Text", "TID_Button_Common_0004").Parent();
    RuleBut = Label("RuleBut/Text", "TID_Button_Hunting_Rules").Parent();
    ShopBut = Label("ShopBut/Text", "TID_Button_Hunting_Shop").Parent();
    FindRecordBut = Label("FindRecordBut/Text", "TID_Button_Hunting_Log").Parent();
    SnatchRecordBut = Label("SnatchRecordBut/Text", "TID_Button_Hunting_Log").Parent();

    Hunt = Find("Hunt");
    None = Label("Hunt/None", "TID_UI_HuntingHome_None");
    StartBut = Label("Hunt/StartBut/Text", "TID_Button_Hunting_Start").Parent();
    Running = Find("Hunt/Running");
    Progress = Find("Hunt/Running/Des");
    Time = Find("Hunt/Running/Time");
    Bar = Find("Hunt/Running/Bar/Fill");
    Finished = Label("Hunt/Finished/Text", "TID_UI_HuntingHome_Finished").Parent();
    Rewards = Find("Hunt/Finished/Rewards");
    ClaimBut = Label("Hunt/Finished/ClaimBut/Text", "TID_Button_Hunting_Claim").Parent();

    Snatch = Find("Snatch");
    Label("Snatch/Equipment/Title", "TID_UI_HuntingHome_Equipment");
    Label("Snatch/Emblems/Title", "TID_UI_HuntingHome_Emblems");
  }
  Node LeaveBut, RuleBut, ShopBut, FindRecordBut, SnatchRecordBut;
  Node Hunt, None, StartBut, Running, Progress, Time, Bar, Finished, Rewards, ClaimBut;
  Node Snatch;
};
