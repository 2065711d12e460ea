#pragma once
#include "Excels/Columns.h"

// Shops, recharge, VIP and draws.

// The pack of a VIP level.
struct VipGift {
  RECORD(VipGift);
  COLUMN(std::vector<ItemCount>, Item);
  COLUMN(ItemCount, Original);  // full price
  COLUMN(ItemCount, OFF);       // price
};

// One shop tab. Key: shop type 1 to 5.
struct LShopShelvesConfig {
  ROW(LShopShelvesConfig);
  COLUMN(int, Id);
  COLUMN(int, RefreshCostType);             // 1 gold, 2 diamonds, 3 arena coins, 4 expedition coins
  COLUMN(std::vector<int>, RefreshPrices);  // of the day's first, second, … refresh; empty: the tab has none
  COLUMN(int, Drawn);                       // goods that a shelf draws by lot, besides those that it always has
};

// One kind of goods. Key: goods id, as shelf records name it; its thousands are the tab.
struct LShopGoodsConfig {
  ROW(LShopGoodsConfig);
  COLUMN(int, Id);
  COLUMN(int, GoodsItems);  // item id of what is sold
  COLUMN(int, Stock);       // purchases; 0 = any number; 0 or 1 never shows a stock count
  // currency item: 200000, 200001, 200002, 200003, 200004, 201002, 201003 or 201007
  COLUMN(int, CostType);
  COLUMN(int, Price);    // of one purchase
  COLUMN(int, Amount);   // what one purchase gives
  COLUMN(int, Always);   // 1 = on every shelf of its tab
  COLUMN(int, Limit);    // the stock lasts for 0 a shelf, 1 a day, 2 a day and is one more than the VIP level
  COLUMN(int, Weekday);  // sold on that day only, 1 Monday to 7 Sunday; 0 on all
  COLUMN(int, VIPLv);    // offered from that VIP level on
};

// One recharge offer or card. Key: goods id.
struct LRechargeConfig {
  ROW(LRechargeConfig);
  COLUMN(int, Id);
  COLUMN(std::optional<int>, Type);       // 0 or absent recharge, 1 time card
  COLUMN(int, Icon);                      // resource id
  COLUMN(std::string, Des);               // text id; recharge: one placeholder for Price
  COLUMN(int, Price);                     // money
  COLUMN(std::optional<int>, Get);        // diamonds that are bought
  COLUMN(std::optional<int>, Gift);       // on top
  COLUMN(std::optional<int>, FirstGift);  // on top of the first purchase
  COLUMN(std::string, GiftDes);           // text ids with one placeholder each, "" none
  COLUMN(std::string, FirstGiftDes);
  COLUMN(int, FirstGiftTips);  // 1 = first-purchase mark
  COLUMN(int, Recommend);      // 2 = recommended badge
  COLUMN(int, Queue);          // place in the list, ascending
  COLUMN(std::vector<ItemCount>, MonthCard_Get);
  COLUMN(std::vector<ItemCount>, MonthCard_DailyMailGift);
  COLUMN(std::optional<int>, MonthCard_Validity);    // hours, 0 permanent
  COLUMN(std::optional<int>, MonthCard_KeepOnTime);  // hours before the end in which the card can be renewed
  COLUMN(std::string, product_id);                   // product id of the channel
};

// One VIP level. Key: 0 to 15.
struct LVIPConfig {
  ROW(LVIPConfig);
  COLUMN(int, Id);
  COLUMN(int, VIPLv);
  COLUMN(int, Need);                               // experience at which this level is left for the next
  COLUMN(std::vector<std::string>, PrivilegeDec);  // text ids, one line each
  COLUMN(VipGift, VIPGift);
};

// One draw pool. Key: draw type 1, 2, 3.
struct LLuckyDrawConfig {
  ROW(LLuckyDrawConfig);
  COLUMN(int, Id);
  COLUMN(ItemCount, OneCost);  // its item pays ten draws too
  COLUMN(ItemCount, TenCost);
  COLUMN(std::optional<ItemCount>, OneCost_Item);  // voucher of one draw
  COLUMN(std::optional<ItemCount>, TenCost_Item);  // voucher of ten draws
  COLUMN(int, Cover);                              // resource id of the cover template
  COLUMN(std::vector<int>, List_SSR);              // hero config ids; an empty list hides its section
  COLUMN(std::vector<int>, List_SR);
  COLUMN(std::vector<int>, List_R);

  // What one draw or ten cost: vouchers where the row has them.
  ItemCount CostOf(int times) const {
    return times == 1 ? OneCost_Item.value_or(OneCost) : TenCost_Item.value_or(ItemCount{OneCost.Id, TenCost.Count});
  }
};
