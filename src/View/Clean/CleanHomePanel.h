#pragma once
#include "Manager/UISession.h"

// The list of the timed instructions, and how many heroes are away on them.
class CleanHomePanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_ZCHome_TitleCH_PuriftAction");
    Label("Counters/Working/Caption", "TID_UI_Board_Working");
    Working = Find("Counters/Working/Value");
    Label("Counters/Standby/Caption", "TID_UI_Board_Standby");
    Standby = Find("Counters/Standby/Value");
    List = Find("List/Content");
    ItemPre = Find("ItemPre");
    Label("ItemPre/Time/Label", "TID_UI_Board_Duration");
    Label("ItemPre/StartBut/Text", "TID_Button_Board_Start");
    Label("ItemPre/SpeedUpBut/Text", "TID_Button_Board_SpeedUp");
    Label("ItemPre/FinishBut/Text", "TID_Button_Board_Finish");
    LeaveBut = Label("LeaveBut/Text", "TID_Button_Common_0004").Parent();
    RuleBut = Label("RuleBut/Text", "TID_Button_ZCleaner_0005").Parent();
    LogBut = Label("LogBut/Text", "TID_Button_ZCleaner_0006").Parent();
    ShopBut = Label("ShopBut/Text", "TID_Button_ZCleaner_0012").Parent();
    StageBut = Label("StageBut/Text", "TID_Button_Board_Quests").Parent();
  }
  Node Working, Standby, List, ItemPre;
  Node LeaveBut, RuleBut, LogBut, ShopBut, StageBut;
};
