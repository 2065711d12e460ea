#include <cstdlib>
#include <iostream>

#include "Excels/ShopTables.h"
#include "Excels/Table.h"
#include "server/Login.h"

namespace practice {
namespace {

using host::Json;

// The server areas, all served by this process.
constexpr const char* Areas[] = {"晨星港", "银月城", "赤岩谷"};
constexpr size_t LongestAccount = 32, LongestPassword = 128;

std::string Answer(bool success, const std::string& message, Json data = nullptr) {
  Json answer{{"success", success}, {"msg", message}};
  if (!data.is_null()) answer["data"] = std::move(data);
  return host::WriteJson(answer);
}

std::string LoggedIn(Store& store, const std::string& account, const std::string& channel) {
  return Answer(
      true, "",
      {{"token", store.NewToken(account)}, {"account", account}, {"channel", channel}, {"partnerId", channel}});
}

std::string Register(const WebRequest& request, Store& store) {
  const std::string account = request["account"], password = request["password"];
  if (account.empty() || account.size() > LongestAccount || password.empty() || password.size() > LongestPassword)
    return Answer(false, "账号或密码格式错误");
  if (!store.Register(account, password)) return Answer(false, "账号已存在");
  return LoggedIn(store, account, "Pemmix");
}

std::string Login(const WebRequest& request, Store& store, const Voucher& vouch) {
  const std::string channel = request["channel"];
  const Json data = host::TryReadJson(request["data"]);
  if (!data.is_object()) return Answer(false, "账号密码错误");
  if (channel != "Pemmix") {
    const auto account = vouch ? vouch(channel, data) : std::nullopt;
    if (!account) return Answer(false, "账号验证失败");
    store.AddChannelAccount(*account);
    return LoggedIn(store, *account, channel);
  }
  const std::string account = host::TextOf(data, "account"), password = host::TextOf(data, "password");
  if (password.size() > LongestPassword || !store.CheckPassword(account, password))
    return Answer(false, "账号密码错误");
  return LoggedIn(store, account, channel);
}

std::string ListAreas(int gamePort) {
  Json areas = Json::array();
  int id = 0;
  for (const char* name : Areas)
    areas.push_back({{"areaId", ++id},
                     {"name", name},
                     {"ip", "127.0.0.1"},
                     {"port", gamePort},
                     {"areaStatusInfo", {{"serverStatus", "NORMAL"}}}});
  return Answer(true, "", areas);
}

std::string ListNotices() {
  return Answer(
      true, "",
      Json::array({{{"title", "欢迎来到练习服务器"},
                    {"content",
                     "这里的一切都保存在你自己的电脑上。\n召集五位英雄，出发吧！\n兑换码 PEMMIX 送你一份见面礼。"}}}));
}

std::string ReportError(const WebRequest& request) {
  std::string line = request["playerId"] + ": " + request["log"].substr(0, 2000);
  for (char& letter : line)
    if (static_cast<unsigned char>(letter) < ' ' && letter != '\n') letter = ' ';
  std::cerr << "client " << line << std::endl;
  return Answer(true, "");
}

std::string PlaceOrder(const WebRequest& request, Store& store) {
  const std::string goods = request["rechargeId"];
  const LRechargeConfig* row = LoadTable<LRechargeConfig>().Find(std::atoi(goods.c_str()));
  if (!row) return Answer(false, "商品不存在");
  const std::string order = std::to_string(store.NextId());
  return Answer(true, "",
                {{"orderId", order},
                 {"rechargeId", goods},
                 {"basePrice", std::to_string(row->Price)},
                 {"partnerTransId", "practice-" + order}});
}

}  // namespace

std::string AnswerWebCall(const WebRequest& request, Store& store, int gamePort, const Voucher& vouch) {
  if (request.Path == "/register") return Register(request, store);
  if (request.Path == "/login") return Login(request, store, vouch);
  if (request.Path == "/areas") return ListAreas(gamePort);
  if (request.Path == "/notices") return ListNotices();
  if (request.Path == "/error") return ReportError(request);
  if (request.Path == "/order") return PlaceOrder(request, store);
  return {};
}

}  // namespace practice
