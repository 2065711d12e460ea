#include <cstdlib>

#include "Excels/ShopTables.h"
#include "Excels/Table.h"
#include "server/Registry.h"
#include "server/WebCalls.h"

namespace practice {
namespace {

std::string PlaceOrder(WebCall& call) {
  const std::string goods = call.Request["rechargeId"];
  const LRechargeConfig* row = LoadTable<LRechargeConfig>().Find(std::atoi(goods.c_str()));
  if (!row) return WebAnswer(false, "商品不存在");
  const std::string order = std::to_string(call.Players.NextId());
  return WebAnswer(true, "",
                   {{"orderId", order},
                    {"rechargeId", goods},
                    {"basePrice", std::to_string(row->Price)},
                    {"partnerTransId", "practice-" + order}});
}

}  // namespace

FAMILY(Recharge) { serve.Web("/order", PlaceOrder); }

}  // namespace practice
