/*
 * Binds a gem's catalogue details; only the close hint and the button to its sources get their
 * text here.
 */
#pragma once
#include "Manager/UISession.h"

class GemPokedexInfoPlane : public UIView {
 public:
  void Start() override {
    BGBut = Label("BGBut/Tips", "TID_UI_Common_0003").Parent();
    Frame = Find("Frame");
    ProText = Find("Frame/ProText");
    Branches = Find("Frame/Branches");
    /* These three lie under Branch, a node beside Branches and not inside it. */
    SelectTypeIcon = Find("Frame/Branch/SelectTypeIcon");
    Name = Find("Frame/Branch/Name");
    MasterInfo = Find("Frame/Branch/MasterInfo");
    GetWay_Btn = Button("Frame/GetWay_Btn", "TID_Gear_WhereToGet");
  }
  Node BGBut, Frame, ProText, Branches, SelectTypeIcon, Name, MasterInfo, GetWay_Btn;
};
