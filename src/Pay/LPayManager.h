#pragma once
#include <cstdint>
#include <functional>
#include <string>

// What the shop wants to buy, and for whom.
struct PayRequest {
  int64_t RoleId = 0;
  int Area = 0;
  std::string Account, PartnerId;
  int RechargeId = 0;        // goods id of the recharge list
  std::string SdkProductId;  // the same product in the channel's own words
  std::string Currency;
};

// Places an order for one recharge product and hands it to the channel's SDK, which pays. What was bought comes from
// the game server.
class LPayManager {
 public:
  static LPayManager& Instance();
  void SetChargeUri(const std::string& uri) { m_ChargeUir = uri; }
  // `paid` learns the outcome from the SDK, if the SDK ever tells one.
  void ToRequestOrder(const PayRequest& request, std::function<void(bool success)> paid);

 private:
  void Pay(const std::string& answer, const std::string& product, std::function<void(bool success)> paid);

  std::string m_ChargeUir;  // where the payment server reports the payment
};
