/*
 * Extends the shared emblem page with two operations, raising the level and raising the stars.
 * Both sets of widgets are bound at once, and Start does not choose between them.
 */
#pragma once
#include "View/Emblem/EmblemPlane.h"

class EmblemUpgradePlane : public EmblemPagePlane {
 public:
  void Start() override {
    EmblemPagePlane::Start();
    Label("Title", "TID_Gear_EmblemUpgradeTitle");
    UpgradeBtn = Button("UpgradeBtn", "TID_Gear_LevelTab");
    UpStarBtn = Button("UpStarBtn", "TID_Button_Card_0104");
    ProFrame = Find("ProFrame");
    /* The field keeps the whole line, one step above its caption, so the line's other parts can be
       reached from it. Limit and SelectTips are kept the same way. */
    Level = Label("ProFrame/Level/Text", "TID_Gear_Level").Parent();
    Exp = Find("ProFrame/Exp");
    AddPro = Find("ProFrame/AddPro");
    ProFrame1 = Find("ProFrame1");
    Stars = Find("ProFrame1/Stars");
    Limit = Label("ProFrame1/Limit/Text", "TID_Gear_LevelLimit").Parent();
    Label("ProFrame1/Heading", "TID_Gear_Needed");
    Requirement = Find("ProFrame1/Requirement");
    SelectTips = Label("SelectTips/Text", "TID_Gear_Picked").Parent();
    SelectCount = Find("SelectTips/SelectCount");
    Gold = Find("Gold/Value");
    /* Not to be confused with UpgradeBtn, which carries the level tab's caption: both are plain
       nodes, so a mix-up would still compile. */
    UpgradeGoBtn = Button("UpgradeGoBtn", "TID_Button_Card_0010");
    UpStarGoBtn = Button("UpStarGoBtn", "TID_Button_Card_0006");
  }
  Node UpgradeBtn, UpStarBtn, ProFrame, Level, Exp, AddPro, ProFrame1, Stars, Limit, Requirement, SelectTips,
      SelectCount, Gold, UpgradeGoBtn, UpStarGoBtn;
};
