/*
 * Finds the two counters, the list and the buttons of the screen, and writes their captions. The
 * counts and the rows depend on the player's state, so Start leaves them unset.
 */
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
    // This form for a row lies beside List and not in its Content. Captions written on it here are
    // already in place when a row is made from it.
    ItemPre = Find("ItemPre");
    Label("ItemPre/Time/Label", "TID_UI_Board_Duration");
    // The three buttons of a row are captioned together; which of them suits an instruction's
    // state is not decided here.
    Label("ItemPre/StartBut/Text", "TID_Button_Board_Start");
    Label("ItemPre/SpeedUpBut/Text", "TID_Button_Board_SpeedUp");
    Label("ItemPre/FinishBut/Text", "TID_Button_Board_Finish");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    RuleBut = Button("RuleBut", "TID_Button_ZCleaner_0005");
    LogBut = Button("LogBut", "TID_Button_ZCleaner_0006");
    ShopBut = Button("ShopBut", "TID_Button_ZCleaner_0012");
    StageBut = Button("StageBut", "TID_Button_Board_Quests");
  }
  Node Working, Standby, List, ItemPre;
  Node LeaveBut, RuleBut, LogBut, ShopBut, StageBut;
};
