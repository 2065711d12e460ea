#pragma once
#include <map>
#include <string>

#include "Manager/UISession.h"

// The bag: tabs, the grid, and the pane of the chosen item.
class BackpackPanel : public UIView {
 public:
  static constexpr int All = -1;

  void Start() override {
    Label("Title", "TID_Bag_Title");
    Label("Empty/Talk/Text", "TID_Des_Bag_0001");
    Label("Detail/Price/Title", "TID_Bag_Price");
    Tabs = {{All, Button("AllBut", "TID_Button_Common_0200")},
            {0, Button("ConsumableBut", "TID_Button_Bag_0001")},
            {1, Button("MaterialBut", "TID_Button_Bag_0002")},
            {2, Button("ChipBut", "TID_Button_Bag_0003")}};
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    SellBut = Button("Detail/SellBut", "TID_Button_TradeInformation_0001");
    UseBut = Button("Detail/UseBut", "TID_Button_TradeInformation_0002");
    ScrollView = Find("Scroll View");
    Filled = Find("Filled");
    Empty = Find("Empty");
    Housekeeper = Find("Empty/Housekeeper");
    Detail = Find("Detail");
    Name = Find("Detail/Name");
    Level = Find("Detail/Level");
    Quality = Find("Detail/Quality");
    Icon = Find("Detail/Quality/Icon");
    Story = Find("Detail/Words/Story");
    Des = Find("Detail/Words/Des");
    PriceTitle = Find("Detail/Price/Title");
    PriceIcon = Find("Detail/Price/Icon");
    Price = Find("Detail/Price/Value");
  }
  std::map<int, Node> Tabs;  // by the items' Type
  Node LeaveBut, ScrollView, Filled, Empty, Housekeeper;
  Node Detail, Name, Level, Quality, Icon, Story, Des, PriceTitle, PriceIcon, Price, SellBut, UseBut;
};
