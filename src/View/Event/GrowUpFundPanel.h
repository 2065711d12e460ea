/*
 * Adds the fund's top block, with its purchase buttons and gem count, to the shared list of
 * rewards.
 */
#pragma once
#include "UIScripts/RewardListPage.h"

class GrowUpFundPanel : public RewardListPanel {
 public:
  void Start() override {
    RewardListPanel::Start();
    MyTop_Tips1_Text1 = Find("MyTop/Tips1/Text1");
    MyTop_Tips1_Value = Find("MyTop/Tips1/Value");
    /* Tips2 has a changing first text and a fixed second one, captioned below; in Tips3 it is the
       value that changes. */
    MyTop_Tips2_Text1 = Find("MyTop/Tips2/Text1");
    MyTop_Tips3_Value = Find("MyTop/Tips3/Value");
    MyTop_GotGem = Find("MyTop/GotGem");
    MyTop_GotGem_Value = MyTop_GotGem.Find("Value");
    MyTop_BtnGo = Button("MyTop/BtnGo", "TID_UI_Event_Buy");
    /* BtnGo and BtnGot are separate widgets, both bound whether or not the fund has been bought. */
    MyTop_BtnGot = Button("MyTop/BtnGot", "TID_UI_Event_Bought");
    Label("MyTop/Tips1/Text2", "TID_UI_GrowUpFund_Return");
    Label("MyTop/Tips2/Text2", "TID_UI_GrowUpFund_From");
    Label("MyTop/Tips3/Text", "TID_UI_GrowUpFund_Now");
    Label("Line", "TID_UI_GrowUpFund_Line");
  }
  Node MyTop_Tips1_Text1, MyTop_Tips1_Value, MyTop_Tips2_Text1, MyTop_Tips3_Value;
  Node MyTop_GotGem, MyTop_GotGem_Value, MyTop_BtnGo, MyTop_BtnGot;
};
