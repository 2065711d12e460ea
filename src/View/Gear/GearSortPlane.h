#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

// The four orders of a list of gems or of emblems.
class GearSortPlane : public UIView {
 public:
  void Start() override {
    ExitBut = Find("ExitBut");
    Label("ExitBut/Tips", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_Gear_Sort");
    for (size_t i = 0; i < Types.size(); ++i) Types[i] = Find("Frame/Type" + std::to_string(i + 1));
  }
  Node ExitBut;
  std::array<Node, 4> Types;
};
