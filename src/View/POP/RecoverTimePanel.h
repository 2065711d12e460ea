/*
 * Binds a tip with four recovery lines and a summary row.
 */
#pragma once
#include <array>

#include "Manager/UISession.h"

class RecoverTimePanel : public UIView {
 public:
  struct Line {
    Node Point, Text, Value;
  };
  void Start() override {
    for (size_t i = 0; i < Lines.size(); ++i) {
      // The layout counts from 1 and the array from 0, so Lines[0] is Content/1 and Lines[3] is
      // Content/4.
      const Node point = Find("Content/" + std::to_string(i + 1));
      Lines[i] = {point, point.Find("Text"), point.Find("Value")};
    }
    Tips = Find("Content/Tips");
    ValueTips = Find("Content/Tips/Value");
    Label("Content/Tips/Text", "TID_UI_RecoverTime_0001");
  }
  std::array<Line, 4> Lines;  // two for each currency: the next point, and all of them
  Node Tips, ValueTips;
};
