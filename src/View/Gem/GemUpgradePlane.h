/*
 * Binds the upgrade screen, its preview and its gem list, and writes the fixed captions;
 * experience, attributes and gold are left to other code.
 */
#pragma once
#include "Manager/UISession.h"

class GemUpgradePlane : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_Gear_GemUpgradeTitle");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    Icon = Find("Piece/Icon");
    /* SpTips is the text itself, whereas Level on the next line is the block around its caption. */
    SpTips = Label("SpTips", "TID_Gear_SubAttributeHint");
    Level = Label("Preview/Level/Text", "TID_Gear_Level").Parent();
    Exp = Find("Preview/Exp");
    MasterProItem = Find("Preview/MasterProItem");
    Label("Preview/Heading", "TID_Gear_SubAttributes");
    Others = Find("Preview/Others");
    Gold = Find("Gold/Value");
    GoBut = Button("GoBut", "TID_Button_Card_0010");
    SelectBtn = Find("SelectBtn");
    List = Find("List");
  }
  Node LeaveBut, Icon, SpTips, Level, Exp, MasterProItem, Others, Gold, GoBut, SelectBtn, List;
};
