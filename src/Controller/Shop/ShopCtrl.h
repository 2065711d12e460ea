#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "Controller/Shop/ShopRecords.h"
#include "UIScripts/Screen.h"
#include "View/Shop/ShopUIPanel.h"

// One place on a shelf. -1 stands for no limit in the stock and in both times.
struct ShelfEntry {
  const LShopGoodsConfig* Row;
  int stock, numCost, goodsNum;
  int64_t presellTime;  // when the sale starts
  int64_t downTime;     // seconds until it ends
  int64_t createTime;
};

// What the server last said of a tab.
struct ShelfRecord {
  int refreshNum = -1;  // manual refreshes left today; -1: the tab has none
  int costNum = 0, costItemId = 0;
  std::string refreshTimePoint;
  std::vector<ShelfEntry> goods;
  std::vector<RechargeEntry> offers;  // of the mall
};

// The shop: four tabs with shelves (ShopShelves.cpp) and the mall with recharge and VIP (ShopMall.cpp).
class ShopCtrl : public Screen<ShopUIPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override;
  void SendChange();  // enters the current tab
  void SetVipPlane();

  std::map<int, ShelfRecord> ProductList;  // by tab

 private:
  // --- The frame ---
  void FakeInit();
  void TipsPoint();
  void OnPostLoadOver();
  void Leave();
  void ChooseTab(int tab);
  void SetRefresh();
  void OnShop_DATA_UPDATE();
  void GetShopItemInfo();
  void EndRefreshSoon();
  // For a refusal: shows it, and takes the step again after a while.
  std::function<void(int)> Again(void (ShopCtrl::*step)());

  // --- Shelves ---
  void FetchShelf();
  void SetTypeGoods(bool theRefresh);
  void ShowRefresh(const ShelfRecord& shelf);
  void AskRefresh();
  void RefreshShelf();
  void CreateItem(Node list, const ShelfEntry& entry, bool theRefresh);
  void AskPurchase(const ShelfEntry& entry);
  void Buy(const ShelfEntry& entry);
  void ShowRefusal(int result);

  // --- The mall ---
  void FetchOffers();
  void ShowOffers(std::vector<RechargeEntry> offers);
  void CreateRechargePlaneItem(Node list, const RechargeEntry& entry);
  void ShowVipFace(bool shown);
  void OpenPrivileges();
  void TurnPage(int by);
  void SetVipView();

  int m_Type = 0;
  bool isRefreshState = false;   // the server has renewed the shelves, and the new one isn't there yet
  std::optional<int> isRefresh;  // the tab that was shown then
  bool m_Listens = false;
  ScreenTimer m_Retry{*this};
  int vipCount = 0;           // the level of the VIP page
  std::set<int> VipInfoData;  // the levels whose pack was bought
};
