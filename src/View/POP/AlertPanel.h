#pragma once
#include <array>

#include "Manager/UISession.h"

class AlertPanel : public UIView {
 public:
  void Start() override {
    for (int i = 0; i < 3; ++i) Slots[i] = Find("Alert" + std::to_string(i + 1));
    WorldText = Find("WorldMessage/Text");
  }
  std::array<Node, 3> Slots;  // each pops up by itself, with its child "Text"
  Node WorldText;
};
