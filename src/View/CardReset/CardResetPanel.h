#pragma once
#include "Manager/UISession.h"

// The hero before and after a reset, what comes back and what it costs; and in their place the success.
class CardResetPanel : public UIView {
 public:
  void Start() override {
    TopPanle = Find("TopPanle");
    Label("TopPanle/Name/Text", "TID_Hero_ResetTitle");
    LeaveBut = Button("TopPanle/LeaveBut", "TID_Button_Common_0004");
    Frame = Find("Frame");
    Prefab1 = Find("Frame/HeadFrame/Prefab1");
    Prefab2 = Find("Frame/HeadFrame/Prefab2");
    Label("Frame/GetItemTitle/Frame/Name", "TID_Hero_ResetReturns");
    GetItemList = Find("Frame/GetItem/ScrollView/GetItemList");
    Label("Frame/GetItem/ScrollView/GetItemList/GetItem/NumBg/Full", "TID_Hero_ResetFull");
    GetItem = GetItemList.Find("GetItem");
    Label("Frame/Consume/HuoBi/Text", "TID_Hero_ResetCost");
    CostIcon = Find("Frame/Consume/HuoBi/Icon");
    CostValue = Find("Frame/Consume/Value");
    Label("Frame/Bottom/TipsBG/Tips", "TID_Hero_ResetShare");
    TupoBtn = Button("Frame/Bottom/Frame/TupoBtn", "TID_Hero_ResetConfirm");
    Animation = Label("Animation/Title", "TID_Hero_ResetDone").Parent();
    BgBtn = Label("Animation/BgBtn/Tips", "TID_UI_Common_0004").Parent();
    Body = Find("Animation/HeroPre/Body");
  }
  Node TopPanle, LeaveBut, Frame, Prefab1, Prefab2, GetItemList, GetItem, CostIcon, CostValue, TupoBtn;
  Node Animation, BgBtn, Body;
};
