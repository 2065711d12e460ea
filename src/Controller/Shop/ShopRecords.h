#pragma once
#include <cstdint>
#include <string>

#include "Common/UISessionID.h"
#include "Excels/ShopTables.h"

// One offer of the mall, as it stands for this player.
struct RechargeEntry {
  int goodsId = 0;
  int times = 0;  // bought so far
  bool isMonthCardActive = false;
  int64_t remainTime = 0;  // seconds of a running card
  std::string productId;   // where the channel's SDK lists the products
};

// TimeCard: the offer to buy.
struct TimeCardData {
  static constexpr auto Id = UISessionID::TimeCard;
  RechargeEntry Data;
  const LRechargeConfig* GoodsCfg = nullptr;
};

// "30 days" or "for ever".
std::string ValidityText(const LRechargeConfig& card);
