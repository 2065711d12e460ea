#pragma once
#include "View/Backpack/ItemPopupPanel.h"

// The choices of a gift box.
class SelectAwardPanel : public ItemPopupPanel {
 public:
  void Start() override {
    ItemPopupPanel::Start();
    Label("Frame/Title", "TID_Bag_Choose");
    ScrollView = Find("Frame/Scroll View");
  }
  Node ScrollView;
};
