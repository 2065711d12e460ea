#pragma once
#include <cstdint>
#include <string_view>

#include "Common/Ids.h"
#include "Excels/ShopTables.h"

// What the game and the practice server both read from the shop's tables.

constexpr int TopVip = 15;

// The feature that opens a tab; 0 for no tab.
inline int FeatureOfShop(int tab) {
  constexpr int Features[] = {feature::GeneralStore, feature::ArenaShop, feature::ExpeditionShop, feature::NightMarket,
                              feature::Recharge};
  return tab >= shop_tab::General && tab <= shop_tab::Recharge ? Features[tab - 1] : 0;
}

// The item in which a tab's manual refresh is paid; 0 for none.
inline int RefreshCurrency(const LShopShelvesConfig& shelf) {
  constexpr int Currencies[] = {item::Gold, item::Diamonds, item::ArenaCoins, item::ExpeditionCoins};
  return shelf.RefreshCostType >= 1 && shelf.RefreshCostType <= 4 ? Currencies[shelf.RefreshCostType - 1] : 0;
}

inline bool IsCard(const LRechargeConfig& goods) { return goods.Type == 1; }

// What a recharge gives on top.
struct RechargeBonus {
  int Diamonds;
  std::string_view Des;  // text id, or empty
};
inline RechargeBonus BonusOf(const LRechargeConfig& goods, int timesBought) {
  if (timesBought == 0 && goods.FirstGiftTips == 1) return {goods.FirstGift.value_or(0), goods.FirstGiftDes};
  return {goods.Gift.value_or(0), goods.GiftDes};
}

// A running card can be renewed on its last days; one that has begun counts whole.
inline bool CanRenew(const LRechargeConfig& card, int64_t secondsLeft) {
  return (secondsLeft / (24 * 3600) + 1) * 24 <= card.MonthCard_KeepOnTime.value_or(0);
}
