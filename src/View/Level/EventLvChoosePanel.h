/*
 * Binds the list of difficulties and the two numbers of the battle's cost and remaining attempts,
 * which other code fills.
 */
#pragma once
#include "Manager/UISession.h"

// The difficulties of a material dungeon.
class EventLvChoosePanel : public UIView {
 public:
  void Start() override {
    btnExit = Find("btnExit");
    PlaneTitleText = Find("Frame/textTit");
    ScrollViewContent = Find("Content/ScrollView/Content");
    LvItemPre = Find("Content/ScrollView/Content/LvItemPre");
    // The template lies inside the list's content, so without this it would show as a row of its
    // own.
    LvItemPre.SetActive(false);
    Label("Content/Consume/imgFrame/Title/Text", "TID_UI_Level_0002");
    CombatConsumeNumber = Find("Content/Consume/imgFrame/Cousume/Value");
    Label("Content/Consume/imgFrame/Cousume/textCount/Title", "TID_UI_Level_0003");
    CombatResidueNumber = Find("Content/Consume/imgFrame/Cousume/textCount/Value");
  }
  Node btnExit, PlaneTitleText, ScrollViewContent, LvItemPre, CombatConsumeNumber, CombatResidueNumber;
};
