#pragma once
#include "Manager/UISession.h"

// The map of the battle instructions, and the search for a new one that plays over it.
class ExpeditionHomePanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_ZCleaner_0016");
    Label("Des", "TID_UI_ZCleaner_0017");
    Count = Find("Count");
    Map = Find("Map");
    Empty = Label("Chart/Empty", "TID_UI_Board_NoOrders");
    Large = Find("Large");
    Label("Large/Countdown", "TID_UI_Board_UnderWay");
    Label("Large/Over", "TID_UI_ZCleaner_0018");
    Small = Find("Small");
    Label("Cost/Caption", "TID_UI_ZCleaner_0002");
    Cost = Find("Cost/Text");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    AcceptBut = Button("AcceptBut", "TID_Button_ZCleaner_0004");
    RuleBut = Button("RuleBut", "TID_Button_ZCleaner_0005");
    LogBut = Button("LogBut", "TID_Button_ZCleaner_0006");
    CorpsBut = Button("CorpsBut", "TID_Button_ZCleaner_0007");
    ShopBut = Button("ShopBut", "TID_Button_ZCleaner_0012");
    Scan = Find("Scan");
    Search = Label("Scan/Search/Text", "TID_UI_Board_Searching").Parent();
  }
  Node Count, Map, Empty, Cost, Scan, Search;
  Node Large, Small;  // the forms of an instruction's pin
  Node LeaveBut, AcceptBut, RuleBut, LogBut, CorpsBut, ShopBut;
};
