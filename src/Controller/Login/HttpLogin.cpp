#include "Controller/Login/HttpLogin.h"

#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "EventSystem/EventDefine.h"
#include "Host/Device.h"
#include "Host/Storage.h"
#include "Manager/Texts.h"
#include "Manager/UISession.h"

LoginAnswer::LoginAnswer(const std::string& text) {
  const host::Json answer = host::TryReadJson(text);
  msg = host::TextOf(answer, "msg");
  if (!answer.is_object() || !answer.contains("data")) return;
  const host::Json& data = answer["data"];
  success = answer.contains("success") && answer["success"] == true;
  token = host::TextOf(data, "token");
  account = host::TextOf(data, "account");
  channel = host::TextOf(data, "channel");
  partnerId = host::TextOf(data, "partnerId");
}

void LoginAnswer::SetUserInfo() const { Game().SetUserInfo(token, account, GetLastLoginArea(), partnerId); }

bool HasOwnAccounts() {
  const std::string& channel = host::TheSettings().Channel;
  return channel == "Pemmix" || channel == "Practice";
}

void HttpLogin(const host::Json& credential, const std::string& channel,
               std::function<void(const host::HttpAnswer&)> answered) {
  host::HttpPost(host::TheSettings().LoginUrl, {{"data", host::WriteJson(credential)}, {"channel", channel}},
                 std::move(answered));
}

int GetLastLoginArea() { return static_cast<int>(host::storage::Number("Region", 1)); }

namespace {

host::Json DataOf(const host::Json& answer) {
  const bool list = answer.is_object() && answer.contains("data") && answer["data"].is_array();
  return list ? answer["data"] : host::Json::array();
}

}  // namespace

void RequestAreaList(UISession& caller, ListAnswered answered) {
  const auto& settings = host::TheSettings();
  const std::string url = settings.AreaListUrl + "?account=" + host::UrlEncode(Game().GetUserInfo().m_Account) +
                          "&channel=" + host::UrlEncode(settings.PartnerChannel);
  host::HttpGet(url,
                [caller = caller.shared_from_this(), answered = std::move(answered)](const host::HttpAnswer& answer) {
                  if (!caller->is_shown) return;
                  const host::Json list = host::TryReadJson(answer.text);
                  if (host::TextOf(list, "success") == "true") {
                    const host::Json areas = DataOf(list);
                    return answered(&areas);
                  }
                  if (!answer) Log::Warning("areas:", answer.error);
                  ShowToast(Tid(answer ? "TID_Tips_Logon_0001" : "TID_Tips_Logon_0005"));
                  answered(nullptr);
                });
}

void RequestNoticeList(UISession& caller, ListAnswered answered) {
  const auto& settings = host::TheSettings();
  const std::string url = settings.NoticeUrl + "?channel=" + host::UrlEncode(settings.PartnerChannel);
  host::HttpGet(url,
                [caller = caller.shared_from_this(), answered = std::move(answered)](const host::HttpAnswer& answer) {
                  if (!caller->is_shown) return;
                  if (answer) {
                    const host::Json notices = DataOf(host::TryReadJson(answer.text));
                    return answered(&notices);
                  }
                  Log::Warning("notices:", answer.error);
                  ShowToast(Tid("TID_Tips_Notice_0001"));
                  answered(nullptr);
                });
}
