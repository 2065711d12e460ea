/*
 * Binds the shop's widgets and hands them out, by tab number or as public nodes. Start first fills
 * the tabs in a loop, then the VIP header and the VIP page, which exist on the last shelf only.
 * Tabs are counted from 1 in the layout, the text ids and TabOf, while the array behind them
 * starts at 0.
 */
#pragma once
#include <array>
#include <string>

#include "Common/Ids.h"
#include "Manager/UISession.h"

// The five tabs of the shop. The last one is the mall: the VIP header over the recharge list or the VIP pages.
class ShopUIPanel : public UIView {
 public:
  struct Tab {
    Node Button, Dot, Lock, Shelf, Content, RefreshBut, RefreshTime;
  };
  // Tab 2 gives TID_Button_Shop_0002. The three zeros are fixed, so the id has four digits only
  // for tabs 1 to 9.
  static std::string NameOf(int tab) { return "TID_Button_Shop_000" + std::to_string(tab); }  // a text id

  void Start() override {
    Label("Title", "TID_UI_ShopPanel_0001");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    for (int tab = shop_tab::General; tab <= shop_tab::Recharge; ++tab) FindTab(tab);
    FindHeader();
    FindVipPage();
  }
  // Tab 1 is element 0. A number outside 1 to 5 makes at() throw std::out_of_range instead of
  // reading past the array.
  Tab& TabOf(int tab) { return m_Tabs.at(tab - 1); }

  Node LeaveBut;
  Node VipLevel, NextBlock, NextLevel, NeedValue, ExpFill, ExpText, PrivilegeBut, RechargeBut;
  Node RechargeFace, VipFace;
  Node PageTitle, Privileges, LeftBut, RightBut, GiftTitle, GiftItems, FullPrice, Price, GiftBut;

 private:
  void FindTab(int number) {
    Tab& tab = TabOf(number);
    const std::string button = "Tab" + std::to_string(number), shelf = "Shelf" + std::to_string(number);
    Label(button + "/Text", NameOf(number));
    // Replaces the whole Tab and leaves the members not listed here empty, so Content and the
    // refresh widgets have to be assigned afterwards.
    tab = {Find(button), Find(button + "/Dot"), Find(button + "/Lock"), Find(shelf)};
    // The recharge list lies one level deeper and has no refresh, so this tab's RefreshBut and
    // RefreshTime stay empty nodes.
    if (number == shop_tab::Recharge) {
      tab.Content = Find(shelf + "/Recharge/Scroll View/Content");
      return;
    }
    tab.Content = Find(shelf + "/Scroll View/Content");
    tab.RefreshBut = Button(shelf + "/RefreshBut", "TID_Shop_Refresh");
    tab.RefreshTime = Find(shelf + "/RefreshTime");
  }

  void FindHeader() {
    // The shelf number is written out in this method and the next, so moving the mall to another
    // tab means changing these paths too.
    VipLevel = Find("Shelf5/Header/Level/Number");
    NextBlock = Find("Shelf5/Header/Next");
    NextLevel = NextBlock.Find("Level");
    NeedValue = NextBlock.Find("Value");
    Label("Shelf5/Header/Next/Need", "TID_Vip_Need");
    Label("Shelf5/Header/Next/Reach", "TID_Vip_Reach");
    ExpFill = Find("Shelf5/Header/Exp/Fill");
    ExpText = Find("Shelf5/Header/Exp/Text");
    PrivilegeBut = Button("Shelf5/Header/PrivilegeBut", "TID_Vip_Privileges");
    // Reuses the caption of the tab, so both change together.
    RechargeBut = Button("Shelf5/Header/RechargeBut", NameOf(shop_tab::Recharge));
    RechargeFace = Find("Shelf5/Recharge");
  }

  void FindVipPage() {
    // VipFace and RechargeFace are siblings on the same shelf, the two contents that share the
    // space below the header.
    VipFace = Find("Shelf5/Vip");
    PageTitle = VipFace.Find("Page/Title");
    Privileges = VipFace.Find("Page/Privileges/Text");
    LeftBut = VipFace.Find("Page/LeftBut");
    RightBut = VipFace.Find("Page/RightBut");
    GiftTitle = VipFace.Find("Gift/Title/Level");
    GiftItems = VipFace.Find("Gift/Items");
    FullPrice = VipFace.Find("Gift/FullPrice/Value");
    Price = VipFace.Find("Gift/Price/Value");
    // Label takes the path from the panel's root, unlike VipFace.Find, hence the full path.
    Label("Shelf5/Vip/Gift/Title/Text", "TID_Vip_Gift");
    Label("Shelf5/Vip/Gift/FullPrice/Text", "TID_Vip_FullPrice");
    Label("Shelf5/Vip/Gift/Price/Text", "TID_Vip_Price");
    GiftBut = Button("Shelf5/Vip/Gift/BuyBut", "TID_Vip_Buy");
  }

  std::array<Tab, 5> m_Tabs;
};
