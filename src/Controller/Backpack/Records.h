#pragma once
#include "Common/UISessionID.h"

// TradeInformation: the item to sell or to use.
struct TradeInformationData {
  static constexpr auto Id = UISessionID::TradeInformation;
  int ItemId = 0;
  bool isSell = false;
};

// SelectAward: the gift box to open.
struct SelectAwardData {
  static constexpr auto Id = UISessionID::SelectAward;
  int ItemId = 0;
};
