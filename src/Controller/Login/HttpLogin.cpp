#include "Controller/Login/HttpLogin.h"

#include "Data/LDataManager.h"
#include "Host/Device.h"
#include "Host/Storage.h"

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

void LoginAnswer::SetUserInfo() const {
  LDataManager::Instance().SetUserInfo(token, account, GetLastLoginArea(), partnerId);
}

void HttpLogin(const host::Json& credential, const std::string& channel,
               std::function<void(const host::HttpAnswer&)> answered) {
  host::HttpPost(host::TheSettings().LoginUrl, {{"data", host::WriteJson(credential)}, {"channel", channel}},
                 std::move(answered));
}

int GetLastLoginArea() { return static_cast<int>(host::storage::Number("Region", 1)); }
