/*
 * Opens the login screens and, on channels with an SDK flow, runs a chain of callbacks: the
 * partner channel where needed, the SDK's login, then an HTTP login that is repeated until it
 * succeeds. The answer is stored in the game data, and shortly after the Logon screen is told
 * through LoadOver. LeaveGame tears the running game down and ends in Login again. Both raise
 * m_Login, and the SDK and HTTP callbacks compare the number they started with, so late answers
 * from an earlier login are dropped.
 */
#include "Director/LLoginEnter.h"

#include "Battle/LBattleBase.h"
#include "Controller/Guide/LGuideCtrl.h"
#include "Controller/Login/HttpLogin.h"
#include "Controller/Login/LogonCtrl.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Host/Device.h"
#include "Manager/ComponentManager.h"
#include "Manager/NetworkManager.h"
#include "Manager/ObjectPoolManager.h"
#include "UIScripts/Screen.h"

namespace {

const std::string& Channel() { return host::TheSettings().Channel; }
bool IsRumel() { return Channel() == "DAVIVIZADUDO" || Channel() == "orel"; }

// What the login server wants to know of an SDK's login; nothing when that login failed.
host::Json CredentialOf(const host::ChannelSdk::Record& answer) {
  // A field that the SDK left out becomes an empty string.
  const auto value = [&](const char* name) {
    const auto found = answer.find(name);
    return found == answer.end() ? std::string() : found->second;
  };
  if (answer.empty()) return nullptr;
  if (Channel() == "Zorv") return {{"sid", value("sid")}};
  // On orel the value is read from uid but still sent as userId.
  return {{"userId", value(IsRumel() ? "uid" : "userId")}, {"token", value("token")}};
}

}  // namespace

LLoginEnter& LLoginEnter::Instance() {
  static LLoginEnter entry;
  return entry;
}

void LLoginEnter::Login() {
  ++m_Login;
  OpenWindow(UISessionID::Logon);
  OpenWindow(UISessionID::BgSprite);
  if (!TheUI().Return(UISessionID::Alert)) OpenWindow(UISessionID::Alert);
  if (host::TheSdk()) StartSdk();
}

void LLoginEnter::StartSdk() {
  // These two ask for no partner channel; a channel in neither group starts no SDK login here.
  if (Channel() == "Zorv" || Channel() == "CBT") return LoginBySdk();
  if (!IsRumel()) return;
  host::ChannelSdk& sdk = *host::TheSdk();
  // The login sends the partner channel, so the SDK has to name it first.
  sdk.RequestChannel([this, login = m_Login](const std::string& code) {
    if (login != m_Login) return;
    host::TheSettings().PartnerChannel = code;
    Log::Info("partner channel", code);
    LoginBySdk();
  });
  sdk.OnLogout([] { NetworkManager::Instance().GameSDKChange(); });
  sdk.OnAccountChange([](const auto&) { NetworkManager::Instance().GameSDKChange(); });
}

void LLoginEnter::LoginBySdk() {
  host::TheSdk()->Login([this, login = m_Login](const host::ChannelSdk::Record& answer) {
    const host::Json credential = CredentialOf(answer);
    if (login == m_Login && !credential.is_null()) WaitForRequestAfterLogin(credential);
  });
}

void LLoginEnter::WaitForRequestAfterLogin(const host::Json& credential) {
  Log::Info("login at", host::TheSettings().LoginUrl);
  if (Channel() == "DAVIVIZADUDO") host::TheSdk()->Log(host::TheSettings().LoginUrl);
  HttpLogin(credential, host::TheSettings().PartnerChannel,
            [this, credential, login = m_Login](const host::HttpAnswer& answer) {
              if (login != m_Login) return;
              // Carries no login number of its own: a pending retry ends with DestroyAllTimers in
              // LeaveGame.
              const auto again = [this, credential] { WaitForRequestAfterLogin(credential); };
              if (!answer) {
                ShowToast(answer.error);
                if (Channel() == "DAVIVIZADUDO") host::TheSdk()->Log(answer.error);
                return m_Next.Once(host::Clock::Real, 3, again);
              }
              const LoginAnswer user(answer.text);
              // A refused login waits 1 s of game time, a failed request 3 s of real time; neither
              // has a limit of tries.
              if (!user.success) return m_Next.Once(host::Clock::Game, 1, again);
              user.SetUserInfo();
              Game().SetLoginText(answer.text);
              Game().SetLoginInfo(credential.get<LoginRecord::LoginInfo>());
              m_Next.Once(host::Clock::Game, 0.2, [] {
                if (const auto screen = TheUI().Return<LogonCtrl>(UISessionID::Logon)) screen->LoadOver();
              });
            });
}

void LLoginEnter::LeaveGame(bool isChange) {
  ++m_Login;
  LGuideCtrl::Instance().Reset();  // first: a story that closes would complete its step
  LeaveCurrentBattle();
  TheUI().HideAllShownSessions();
  GetMgr(mgr_name::ObjPool).DestoryAllGroupObj();
  GetMgr(mgr_name::ComMag).ClearBuffComponent();
  // With isChange the SDK has already switched the account itself, so it is not told to log out.
  if (!isChange && IsRumel() && host::TheSdk()) host::TheSdk()->Logout();
  NetworkManager::Instance().RemoveSocket();
  host::DestroyAllTimers();
  // Some of the login's waits run on the game clock, so a pause or time scale left by a battle
  // must be undone before Login.
  host::HoldGameTime(false);
  host::SetTimeScale(1);
  Login();
}
