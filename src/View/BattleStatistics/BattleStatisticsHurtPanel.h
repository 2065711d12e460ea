#pragma once
#include <array>

#include "Manager/UISession.h"

// Who did how much in a battle: five rows for each side, hidden until they are filled.
class BattleStatisticsHurtPanel : public UIView {
 public:
  void Start() override {
    for (int i = 0; i < 5; ++i) {
      Own[i] = Find("Frame/Own" + std::to_string(i + 1));
      Enemies[i] = Find("Frame/Enemy" + std::to_string(i + 1));
    }
    Icons = {Find("Frame/Icon1"), Find("Frame/Icon2")};
    MVP = Find("Frame/MVP");
    ReturnBut = Button("Frame/ReturnBut", "TID_Button_Common_0004");
    Label("Frame/Title", "TID_Button_Battle_0007");
    Label("Frame/Sum", "TID_UI_Statistics_Sum");
  }
  std::array<Node, 5> Own, Enemies;
  std::array<Node, 2> Icons;
  Node MVP, ReturnBut;
};
