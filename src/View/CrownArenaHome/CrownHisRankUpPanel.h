/*
 * Shows the old and the new best rank with the gain; Start writes captions and keeps the nodes for
 * the values and items.
 */
#pragma once
#include "Manager/UISession.h"

class CrownHisRankUpPanel : public UIView {
 public:
  void Start() override {
    BGBut = Button("BGBut", "TID_UI_Common_0003");
    Label("Frame/Title", "TID_UI_Crown_NewBest");
    Label("Frame/Gain/Caption", "TID_UI_Crown_Gained");
    Old = Find("Frame/Old");
    New = Find("Frame/New");
    Gain = Find("Frame/Gain/Value");
    Items = Find("Items");
  }

  Node BGBut, Old, New, Gain, Items;
};
