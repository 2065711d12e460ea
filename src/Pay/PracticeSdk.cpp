#include "Pay/PracticeSdk.h"

#include "Common/TextTools.h"
#include "Host/Json.h"
#include "Host/Network.h"

bool PracticeSdk::Pay(const Record& order, std::function<void(const Record& outcome)> done) {
  const host::Json extension = host::TryReadJson(order.at("extension"));
  const std::string id = host::TextOf(extension, "orderid"), address = urlDecode(host::TextOf(extension, "callback"));
  if (id.empty() || address.empty()) return false;
  host::HttpPost(address, {{"orderid", id}}, [done = std::move(done)](const host::HttpAnswer& answer) {
    done({{"success", answer ? host::TextOf(host::TryReadJson(answer.text), "success") : "false"}});
  });
  return true;
}
