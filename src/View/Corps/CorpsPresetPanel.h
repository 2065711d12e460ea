#pragma once
#include <array>
#include <string>

#include "Excels/Formulas/Presets.h"
#include "Manager/UISession.h"

// The ten positions for saved teams, each a block of Level/Team, and how many are taken.
class CorpsPresetPanel : public UIView {
 public:
  void Start() override {
    Label("Title", "TID_UI_Team_0011");
    Label("Des", "TID_UI_Team_0005");
    Count = Find("Count/Text");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    for (size_t position = 0; position < Corps.size(); ++position) {
      const std::string row = "Scroll View/Content/Corp" + std::to_string(position);
      Corps[position] = Find(row);
      Label(row + "/Name", "TID_UI_Team_0012").SetMarkup(false);
      Label(row + "/AdjustmentBut/Text", "TID_Button_Team_0007");
    }
  }
  Node Count, LeaveBut;
  std::array<Node, formula::Presets> Corps;
};
