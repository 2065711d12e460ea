#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace host {

std::string Handset();   // the system's own name for the device; may be empty
std::string DeviceId();  // made once, then kept
std::string Version();
std::string DataPath();  // folder for log and storage
int Language();          // a number of Enum_SystemLanguage
void SetLanguage(int language);

// What is set outside the game, read from settings.xml in the data folder and then in the home folder.
// Channel "Pemmix" is the maker's own; "Practice" is the same with free recharges. Some are written at run time.
struct Settings {
  std::string Channel = "Pemmix";
  std::string PartnerChannel;
  std::string LoginUrl, RegisterUrl, AreaListUrl, NoticeUrl, ErrorReportUrl, OrderUrl;
  int Language = 6;   // 6: Chinese, 10: English
  int GuideMode = 1;  // 0: no forced guide
  std::map<std::string, std::string> Others;
};
Settings& TheSettings();

// A distribution channel's SDK. Callbacks come at any time, or never. An empty answer to Login means that it failed.
class ChannelSdk {
 public:
  using Record = std::map<std::string, std::string>;
  virtual ~ChannelSdk() = default;
  // Some channels name a partner channel, under which the game's own login knows them.
  virtual void RequestChannel(std::function<void(const std::string& code)> done) { done({}); }
  virtual void Log(const std::string& /*text*/) {}
  virtual void Login(std::function<void(const Record& answer)> done) { done({}); }
  virtual void Logout() {}
  virtual void OnLogout(std::function<void()> /*action*/) {}
  virtual void OnAccountChange(std::function<void(const Record& answer)> /*action*/) {}
  virtual void ReportRole(const std::string& /*occasion*/, const Record& /*role*/) {}  // "create", "enter" or "levelUp"
  virtual void Products(std::function<void(std::vector<Record> products)> done) { done({}); }
  virtual bool Pay(const Record& order, std::function<void(const Record& outcome)> done) = 0;  // false: cannot pay
};
// None on the maker's own channel.
ChannelSdk* TheSdk();
void SetSdk(std::shared_ptr<ChannelSdk> sdk);

}  // namespace host
