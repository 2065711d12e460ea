#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "server/Call.h"

namespace practice {

// One recharge that was credited. Each is also a Deed::Recharge and a Deed::DiamondsRecharged.
struct Payment {
  std::string Order;
  int Offer = 0;  // LRechargeConfig id
  int Price = 0;
  int64_t Moment = 0;
  STORED(Payment, Order, Offer, Price, Moment)
};

// A time card that was bought at some time.
struct TimeCard {
  int64_t End = 0, NextMail = 0;
  STORED(TimeCard, End, NextMail)

  bool Runs() const { return Now() < End; }
  int64_t SecondsLeft() const { return SecondsByDate(Now(), End) - 1; }  // without the one that has begun
};

// What a player has bought in the mall: call.Me.Get<Purchases>().
struct Purchases {
  std::vector<Payment> Payments;  // the oldest first
  std::map<int, TimeCard> Cards;  // by LRechargeConfig id
  std::set<int> VipPacks;         // by VIP level
  STORED(Purchases, Payments, Cards, VipPacks)
};

}  // namespace practice
