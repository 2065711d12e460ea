/*
 * Binds the sheet's texts and its two buttons for buying and renewing; the caller fills in the
 * offer.
 */
#pragma once
#include "Manager/UISession.h"

// The purchase sheet of diamonds or a card.
class TimeCardPanel : public UIView {
 public:
  void Start() override {
    // This heading is the same for whatever is sold, while DailyTitle is kept as a node for the
    // caller.
    Label("Frame/PurchaseTitle", "TID_Recharge_Gives");
    Title = Find("Frame/Title");
    Price = Find("Frame/Price");
    Purchase = Find("Frame/Purchase");
    DailyTitle = Find("Frame/DailyTitle");
    Daily = Find("Frame/Daily");
    BuyInfo = Find("Frame/BuyInfo");
    BuyBut = Button("Frame/BuyBut", "TID_Vip_Buy");
    RenewBut = Button("Frame/RenewBut", "TID_Recharge_Renew");
    ExitBut = Find("Frame/ExitBut");
  }
  Node Title, Price, Purchase, DailyTitle, Daily, BuyInfo, BuyBut, RenewBut, ExitBut;
};
