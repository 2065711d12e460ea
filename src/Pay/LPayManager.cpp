#include "Pay/LPayManager.h"

#include "Common/Records/PromptTipsData.h"
#include "Common/UISessionID.h"
#include "Debug/Log.h"
#include "EventSystem/EventDefine.h"
#include "Host/Device.h"
#include "Host/Json.h"
#include "Host/Network.h"
#include "Manager/Texts.h"

namespace {

bool IsOrel() { return host::TheSettings().Channel == "orel"; }

void ShowPrompt(const std::string& text) { OpenWindow(PromptTipsData{text, {}}); }
void ShowNoOrder() { ShowPrompt(Tid("TID_Recharge_NoOrder")); }

}  // namespace

LPayManager& LPayManager::Instance() {
  static LPayManager manager;
  return manager;
}

void LPayManager::ToRequestOrder(const PayRequest& request, std::function<void(bool success)> paid) {
  if (m_ChargeUir.empty() || !host::TheSdk()) return ShowNoOrder();
  host::HttpForm form = {{"area", std::to_string(request.Area)},
                         {"roleId", std::to_string(request.RoleId)},
                         {"account", request.Account},
                         {"partnerId", request.PartnerId},
                         {"rechargeId", std::to_string(request.RechargeId)},
                         {"channel", host::TheSettings().PartnerChannel},
                         {"currency", request.Currency}};
  if (IsOrel()) form.emplace_back("chargeUrl", m_ChargeUir);
  Log::Error(IsOrel() ? "chargeUrl " + host::UrlEncode(m_ChargeUir) : "chargeUrl is nil");
  host::HttpPost(host::TheSettings().OrderUrl, form,
                 [this, product = request.SdkProductId, paid = std::move(paid)](const host::HttpAnswer& answer) {
                   if (answer)
                     Pay(answer.text, product, paid);
                   else
                     ShowPrompt(answer.error);
                 });
}

void LPayManager::Pay(const std::string& answer, const std::string& product, std::function<void(bool success)> paid) {
  const host::Json order = host::TryReadJson(answer);
  const host::Json data = order.is_object() && order.contains("data") ? order["data"] : host::Json();
  const std::string id = host::TextOf(data, "orderId"), price = host::TextOf(data, "basePrice"),
                    partner = host::TextOf(data, "partnerTransId");
  if (id.empty() || price.empty() || (IsOrel() && partner.empty())) return ShowNoOrder();
  const host::Json extension = IsOrel() ? host::Json{{"orderid", partner}, {"extension", id}}
                                        : host::Json{{"orderid", id}, {"callback", host::UrlEncode(m_ChargeUir)}};
  const bool taken =
      host::TheSdk() &&
      host::TheSdk()->Pay({{"extension", host::WriteJson(extension)}, {"basePrice", price}, {"productId", product}},
                          [paid](const host::ChannelSdk::Record& outcome) {
                            const auto success = outcome.find("success");
                            if (paid) paid(success != outcome.end() && success->second == "true");
                          });
  if (!taken) ShowNoOrder();
}
