// From the logged-in account into the game: the connection, a new role's name, and the hand-over to the home hub.
#include "Common/Records/LoadOpenData.h"
#include "Common/RoleRecord.h"
#include "Controller/Guide/LGuideCtrl.h"
#include "Controller/Login/LogonCtrl.h"
#include "CreateRoleProto.pb.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"
#include "Debug/Log.h"
#include "EnterGame.pb.h"
#include "Excels/TextTables.h"
#include "Host/Device.h"
#include "Host/Storage.h"
#include "Manager/NetworkManager.h"
#include "ShopNoticeNotReadProto.pb.h"

namespace {

constexpr int StaleToken = result_code::WrongLogin, RoleExists = result_code::AlreadyTaken;

const std::string& Channel() { return host::TheSettings().Channel; }

// Most channels go on with what their SDK's login brought.
bool KeepsItsLogin() { return !HasOwnAccounts() && Channel() != "Zorv"; }

// A request that says who asks, and for which area.
template <typename Request>
Request Signed(const auto& login, int area) {
  Request request;
  request.set_token(login.token);
  request.set_account(login.account);
  request.set_channel(login.channel);
  request.set_areaid(area);
  return request;
}

}  // namespace

void LogonCtrl::SetOut() {
  ++m_Way;
  SocketTimer.Cancel();
  PlaySound(sound::Confirm);
  OpenWindow(LoadOpenData{});
}

void LogonCtrl::StartGame() {
  if (HasOwnAccounts() && !JianCeDengRu(UserName, Password)) return;
  SetOut();
  LoginAgain();
}

// Each road ends in OnServer_data.
void LogonCtrl::LoginAgain() {
  if (KeepsItsLogin()) return OnServer_data(Game().GetLoginText());
  if (HasOwnAccounts()) return Login(UserName, Password, [this](const std::string& text) { OnServer_data(text); });
  const auto& credential = Game().GetLoginInfo();
  SendLogin(credential ? host::Json(*credential) : host::Json::object(), Channel(), [this](const std::string& text) {
    if (LoginAnswer(text).success) ShowToast(Tid("TID_Login_Done"));
    OnServer_data(text);
  });
}

void LogonCtrl::OnServer_data(const std::string& loginText) {
  const LoginAnswer login(loginText);
  if (!login.success) return CloseWindow(UISessionID::Load);
  if (!TheUI().IsShownScene(UISessionID::Load)) OpenWindow(LoadOpenData{});
  NewHeroData = login;
  SendNetWorkByID101();
}

// A connection that comes after the toast still goes on, behind the spinner.
void LogonCtrl::SendSocket(std::function<void()> ready) {
  if (NetworkManager::Instance().Connected()) return ready();
  NetworkManager::Instance().SendConnect(Awaited([this, ready = std::move(ready)] {
    SocketTimer.Cancel();
    OpenWindow(LoadOpenData{});
    ready();
  }));
  SocketTimer.Once(host::Clock::Real, 3, [] {
    ShowToast(Tid("TID_Tips_Logon_0006"));
    CloseWindow(UISessionID::Load);
  });
}

void LogonCtrl::SendNetWorkByID101() {
  SendSocket(Kept([this] {
    auto request = Signed<tutorial::EnterGameRequest>(NewHeroData, Region);
    request.set_handset(host::Handset());
    AskServer(request, Awaited([this](const MessageAnswer& answer) {
                if (answer) return EnterGame(answer);
                CloseWindow(UISessionID::Load);
                if (answer.Result == StaleToken && KeepsItsLogin())
                  Game().LeaveGame(true);  // only the SDK has a new one
                if (answer.Result != result_code::NoRole) return ShowRefusal(answer.Result);
                PlayMusic(music::Naming);
                OpenPanle(Panle::RoleName);
              }));
  }));
}

void LogonCtrl::ShowRefusal(int code) {
  const LErrorDesConfig* row = Game().GetLErrorDesConfigByID(code);
  if (row)
    ShowToast(Tid(row->Description));
  else
    OpenErrorDesPanel(code);
}

// --- A new role ---

void LogonCtrl::CreateRole() {
  const std::string name = m_View.GetName();
  if (name.empty()) return Refuse(Tid("TID_Tips_Logon_0004"));
  if (Game().GetSensitiveWords(name)) return Refuse(Tid("TID_Tips_Common_0003"));
  SetOut();
  SendSocket(Kept([this, name] {
    auto request = Signed<tutorial::CreateRoleRequest>(NewHeroData, Region);
    request.set_nickname(name);
    request.set_deviceid(host::DeviceId());
    AskServer(request, Awaited([this, name](const MessageAnswer& answer) {
                // The role was made though its answer was lost, or the token is old: a new login leads on.
                if (answer.Result == RoleExists || answer.Result == StaleToken) return LoginAgain();
                if (answer) return OnRoleCreated(name, answer);
                CloseWindow(UISessionID::Load);
                ShowRefusal(answer.Result);
              }));
  }));
}

void LogonCtrl::OnRoleCreated(const std::string& name, const MessageAnswer& answer) {
  tutorial::CreateRoleResponse role;
  if ((Channel() == "DAVIVIZADUDO" || Channel() == "orel") && host::TheSdk() && answer.Decode(role))
    host::TheSdk()->ReportRole("create",
                               RoleRecord(role.roleid(), name, 1, role.rolecreatetimemillis(), Region, RegionName));
  LoginAgain();
  PlayMusic({});
}

// --- Into the game ---

void LogonCtrl::EnterGame(const MessageAnswer& answer) {
  LDataManager& data = Game();
  data.SetUserInfo(NewHeroData.token, NewHeroData.account, Region, NewHeroData.partnerId);
  SaveAccount(NewHeroData.account);
  tutorial::EnterGameResponse game;
  if (!answer.Decode(game)) {
    Log::Error("EnterGameResponse _decode is nil");
    CloseWindow(UISessionID::Load);
    return OpenErrorDesPanel(MessageAnswer::Lost);
  }
  const tutorial::Player player = game.player();
  data.SetOwnData(game);
  data.SetRoleId(player.playerid());
  if (host::TheSdk() && KeepsItsLogin())
    host::TheSdk()->ReportRole("enter", RoleRecord(player.playerid(), player.nickname(), player.level(),
                                                   player.createtime() * 1000, Region, RegionName));
  host::storage::SetText("playerId", std::to_string(player.playerid()));
  host::storage::SetText("createTime", std::to_string(player.createtime()));
  LGuideCtrl::Instance().RequestData(Awaited([this] { OnGuideData(); }));
}

void LogonCtrl::OnGuideData() {
  if (!TheGuide().IsGuideForceComplete() && !TheGuide().IsGuideCompleteById(1) && host::TheSettings().GuideMode != 0) {
    CloseForGame();
    return TheGuide().CheckGuideForce(Trigger::Login);
  }
  AskServer(tutorial::ShopNoticeNotReadRequest(), Kept([this](const MessageAnswer& answer) {
              tutorial::ShopNoticeNotReadResponse unread;
              if (answer.Decode(unread)) Game().SetShopRefreshTypeValue(unread.shoptypelist_size() > 0);
              if (!is_shown) return;
              CloseForGame();
              OpenWindow(UISessionID::MainPage);
              OpenWindow(UISessionID::Home);
            }));
}

void LogonCtrl::CloseForGame() {
  CloseWindow(UISessionID::Load);
  Close();
}
