#include "server/WebCalls.h"

#include <algorithm>
#include <iostream>
#include <set>

#include "Common/TextTools.h"
#include "EventSystem/SharedEnums.h"
#include "Host/Text.h"
#include "server/Registry.h"

namespace practice {
namespace {

using host::Json;

// The server areas, all served by this process.
constexpr const char* Areas[] = {"晨星港", "银月城", "赤岩谷"};
constexpr size_t LongestAccount = 64, LongestPassword = 128;

std::string LoggedIn(Store& store, const std::string& account, const std::string& channel) {
  return WebAnswer(
      true, "",
      {{"token", store.NewToken(account)}, {"account", account}, {"channel", channel}, {"partnerId", channel}});
}

// Those that a player may mean by what he typed.
std::vector<std::string> FindAccounts(Store& store, const std::string& typed) {
  std::vector<std::string> accounts = store.Accounts();
  if (std::ranges::count(accounts, typed) > 0) return {typed};  // older ones may differ in a capital alone
  std::erase_if(accounts, [name = host::Remembered(typed)](const std::string& account) {
    return host::Remembered(account) != name;
  });
  return accounts;
}

// Nobody sees a blank behind the dots, so those around a password don't count. An older one may end with one.
bool Opens(Store& store, const std::string& account, const std::string& typed) {
  const std::string password(Trim(typed));
  return std::ranges::any_of(std::set{password, password + ' ', typed},
                             [&](const std::string& key) { return store.CheckPassword(account, key); });
}

// In UTF-8: Chinese words and signs, and the dot, quotes and dashes that the method makes of those on the keys.
bool IsFromAnInputMethod(const std::string& text) {
  return text.find("\xC2\xB7") != std::string::npos || text.find("\xE2\x80") != std::string::npos ||
         std::ranges::any_of(text, [](unsigned char byte) { return byte >= 0xE3; });
}

std::string Register(const WebRequest& request, Store& store) {
  const std::string account(Trim(request["account"])), password(Trim(request["password"]));
  if (account.empty() || account.size() > LongestAccount || password.empty() || password.size() > LongestPassword)
    return WebAnswer(false, "账号或密码格式错误");
  // Behind the dots nobody sees them, and without the method the same keys are another password.
  if (IsFromAnInputMethod(password)) return WebAnswer(false, "密码里混进了中文字符，请关掉输入法再输一次");
  if (!FindAccounts(store, account).empty() || !store.Register(account, password))
    return WebAnswer(false, "账号已存在");
  return LoggedIn(store, account, "Pemmix");
}

std::string Login(const WebRequest& request, Store& store, const Voucher& vouch) {
  const std::string channel = request["channel"];
  const Json data = host::TryReadJson(request["data"]);
  if (!data.is_object()) return WebAnswer(false, "账号密码错误");
  if (channel != "Pemmix") {
    const auto account = vouch ? vouch(channel, data) : std::nullopt;
    if (!account) return WebAnswer(false, "账号验证失败");
    store.AddChannelAccount(*account);
    return LoggedIn(store, *account, channel);
  }
  std::vector<std::string> accounts = FindAccounts(store, host::TextOf(data, "account"));
  const std::string password = host::TextOf(data, "password");
  std::erase_if(accounts, [&](const std::string& account) {
    return password.size() > LongestPassword || !Opens(store, account, password);
  });
  // Whoever has two alike types the right one in full, or he would play on in the other.
  if (accounts.size() != 1) return WebAnswer(false, "账号密码错误");
  return LoggedIn(store, accounts[0], channel);
}

std::string ListAreas() {
  Json areas = Json::array();
  int id = 0;
  for (const char* name : Areas)
    areas.push_back({{"areaId", ++id},
                     {"name", name},
                     {"ip", OwnAddress().Host},
                     {"port", OwnAddress().GamePort},
                     {"areaStatusInfo", {{"serverStatus", "NORMAL"}}}});
  return WebAnswer(true, "", areas);
}

std::string ListNotices() {
  const Json chinese{
      {"language", Enum_SystemLanguage::Chinese},
      {"title", "欢迎来到练习服务器"},
      {"content",
       "这里的一切都保存在你自己的电脑上。\n充值不花真钱。\n召集五位英雄，出发吧！\n兑换码 PEMMIX 送你一份见面礼。"}};
  const Json english{{"language", Enum_SystemLanguage::English},
                     {"title", "Welcome to the practice server"},
                     {"content",
                      "Everything here is kept on your own computer.\nRecharging costs no real money.\n"
                      "Gather five heroes and set out!\nThe code PEMMIX brings a welcome gift."}};
  return WebAnswer(true, "", Json::array({chinese, english}));
}

std::string ReportError(const WebRequest& request) {
  std::string line = request["playerId"] + ": " + request["log"].substr(0, 2000);
  // A terminal would obey control letters. In UTF-8 some are C2 and a second byte.
  for (unsigned char last = 0; char& letter : line) {
    const unsigned char byte = letter;
    if ((byte < ' ' && byte != '\n') || byte == 0x7F || (last == 0xC2 && byte < 0xA0)) letter = ' ';
    last = byte;
  }
  std::cerr << "client " << line << std::endl;
  return WebAnswer(true, "");
}

}  // namespace

std::string WebAnswer(bool success, const std::string& message, Json data) {
  Json answer{{"success", success}, {"msg", message}};
  if (!data.is_null()) answer["data"] = std::move(data);
  return host::WriteJson(answer);
}

int WebCall::Change(int64_t role, const std::function<void(Call&)>& change) {
  if (!Players.AreaOf(role)) return NoRole;
  try {
    for (Frame& push : Registry::Instance().Change(Players, role, change)) {
      if (push.To == 0) push.To = role;
      Pushes.push_back(std::move(push));
    }
    return Done;
  } catch (const Refusal& refusal) {
    return refusal.Code;
  }
}

std::string AnswerWebCall(WebCall& call) {
  const WebRequest& request = call.Request;
  if (request.Path == "/register") return Register(request, call.Players);
  if (request.Path == "/login") return Login(request, call.Players, call.Vouch);
  if (request.Path == "/areas") return ListAreas();
  if (request.Path == "/notices") return ListNotices();
  if (request.Path == "/error") return ReportError(request);
  const Registry::WebServer* serve = Registry::Instance().FindWebServer(request.Path);
  return serve ? (*serve)(call) : std::string();
}

Address& OwnAddress() {
  static Address address;
  return address;
}

std::string AreaName(int area) { return area >= 1 && area <= std::ssize(Areas) ? Areas[area - 1] : ""; }

}  // namespace practice
