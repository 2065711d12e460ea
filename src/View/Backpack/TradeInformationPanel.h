#pragma once
#include "View/Backpack/ItemPopupPanel.h"

// Selling or using an item.
class TradeInformationPanel : public ItemPopupPanel {
 public:
  void Start() override {
    ItemPopupPanel::Start();
    Label("Frame/Sale/Des", "TID_UI_TradeInformation_0002");
    Label("Frame/Sale/Value/Title", "TID_UI_TradeInformation_0001");
    Name = Find("Frame/Name");
    Use = Find("Frame/Use");
    UseDes = Find("Frame/Use/Des");
    Sale = Find("Frame/Sale");
    Value = Find("Frame/Sale/Value/Text");
  }
  Node Name, Use, UseDes, Sale, Value;
};
