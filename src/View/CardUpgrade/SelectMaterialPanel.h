/*
 * Finds the widgets for picking units of material and for previewing the level, experience and
 * gold that the choice leads to. Start writes the captions but none of the figures.
 */
#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

// Six places for units of material under a preview, and below them the six kinds to choose from.
class SelectMaterialPanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_Hero_ChooseMaterials");
    Label("Preview/LV/Text", "TID_Hero_PieceLevel");
    OldLevel = Find("Preview/LV/OldValue");
    Arrow = Find("Preview/LV/ToImage");
    NewLevel = Find("Preview/LV/NewValue");
    NewEXP = Find("Preview/EXP/NewEXP");
    AddEXP = Find("Preview/EXP/AddEXP");
    EXPValue = Find("Preview/EXP/Value");
    Gold = Find("Preview/Gold/Value");
    for (size_t i = 0; i < Materials.size(); ++i) {
      // The widgets count from one and the arrays from zero: i = 0 finds Material1 and Matter1, i
      // = 5 finds Material6 and Matter6.
      const std::string number = std::to_string(i + 1);
      Materials[i] = Find("Preview/Materials/Material" + number);
      // The caption lies directly inside its kind, so Parent() turns Matters/Matter1/ExpTitle into
      // Matters/Matter1.
      Matters[i] = Label("Matters/Matter" + number + "/ExpTitle", "TID_Hero_Exp").Parent();
    }
    CancelBut = Button("CancelBut", "TID_Hero_Cancel");
    DetermineBut = Button("DetermineBut", "TID_Hero_Confirm");
    Lock = Find("Lock");
  }
  Node OldLevel, Arrow, NewLevel, NewEXP, AddEXP, EXPValue, Gold, CancelBut, DetermineBut, Lock;
  std::array<Node, 6> Materials, Matters;
};
