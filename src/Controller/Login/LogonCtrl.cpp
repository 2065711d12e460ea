#include "Controller/Login/LogonCtrl.h"

#include "Common/Records/LoadOpenData.h"
#include "Data/FromServer.h"
#include "Debug/Log.h"
#include "Host/Device.h"
#include "Host/Storage.h"
#include "Manager/LResManager.h"

// The screen itself and the account forms.

namespace {

constexpr int Backdrop = 50100020;

}  // namespace

void LogonCtrl::OnPostLoad() {
  m_View.Root.InitPos();
  LoadBackdrop();
  if (!HasOwnAccounts()) return;  // the login entry calls LoadOver once the SDK has logged the player in

  CloseWindow(UISessionID::Load);
  OnRegisterBool = true;
  ReadSaved();
  m_View.UserName.SetInput(UserName);
  m_View.Password.SetInput(Password);
  OpenPanle(Panle::FirstAccount);
  m_View.LeftBut.OnPress([this] { Register(); });
  m_View.RightBut_2.OnPress([this] { FirstLogin(); });
}

void LogonCtrl::LoadBackdrop() {
  const auto show = [this](const host::Sprite& picture) {
    m_View.LogonGameObject.SetPicture(picture);
    m_View.LogonGameObject.SetActive(true);
  };
  GetMgr(mgr_name::ResManager).GetSpriteByID(Backdrop, Kept(show));
}

void LogonCtrl::LoadOver() {
  if (!is_shown) return;
  CloseWindow(UISessionID::Load);
  OnRegisterBool = false;
  ReadSaved();
  const std::string account = Tid("TID_UI_Login_0020");
  m_View.AccountTxt.SetText(UserName.empty() || Password.empty() ? account : account + UserName);
  m_View.EditionTxt.SetText(Tid("TID_UI_Login_0021") + host::Version());
  RequestAreas();

  const auto press = [](Node button, int sound, std::function<void()> action) {
    button.OnPress([sound, action = std::move(action)] {
      PlaySound(sound);
      action();
    });
  };
  m_View.StartGameBut.OnPress([this] { StartGame(); });
  m_View.CreateBut.OnPress([this] { CreateRole(); });
  press(m_View.RandomNameBut, sound::Press, [this] { m_View.SetName(); });
  m_View.RightBut_2.OnPress([this] { ChangeAccount(); });
  press(m_View.NoticeBut, sound::Press, [this] { m_View.NoticePanle.SetActive(true); });
  press(m_View.Notices.Close, sound::Back, [this] { m_View.NoticePanle.SetActive(false); });
  press(m_View.AccountBut, sound::Press, [this] {
    m_View.UserName.SetInput(UserName);
    m_View.Password.SetInput(Password);
    OpenPanle(Panle::Account);
  });
  press(m_View.RegionChangeBut, sound::Press, [this] { OpenPanle(Panle::Areas); });
  press(m_View.ChangeBut, sound::Press, [this] { OpenPanle(Panle::Areas); });
  press(m_View.RegionPanle_BGBut, sound::Back, [this] { OpenPanle(Panle::Main); });
  press(m_View.RegisterPanle_BGBut, sound::Back, [this] { OpenPanle(Panle::Main); });
}

void LogonCtrl::OpenPanle(Panle panle) {
  const bool main = panle == Panle::Main, naming = panle == Panle::RoleName;
  const bool account = panle == Panle::Account || panle == Panle::FirstAccount;
  m_View.RegisterPanle.SetActive(account);
  m_View.RegisterPanle_BGBut.SetActive(panle == Panle::Account);
  m_View.RegionPanle.SetActive(panle == Panle::Areas);
  m_View.HeroNamePanle.SetActive(naming);
  if (!main && !naming) return;
  for (const Node node : {m_View.NoticeBut, m_View.RegionChangeBut, m_View.ChangeBut, m_View.StartGameBut})
    node.SetActive(main);
  m_View.AccountBut.SetActive(main && HasOwnAccounts());
  if (!main) return;
  m_View.EditionTxt.SetActive(true);
  m_View.AccountTxt.SetActive(HasOwnAccounts());
}

// --- Account ---

void LogonCtrl::ReadSaved() {
  Region = GetLastLoginArea();
  UserName = host::storage::Text("UserName");
  Password = host::Password();
}

void LogonCtrl::SaveAccount(const std::string& user) {
  host::storage::SetNumber("Region", Region);
  host::storage::SetText("UserName", user);
  host::SetPassword(Password);
}

bool LogonCtrl::JianCeDengRu(const std::string& user, const std::string& password) {
  if (!user.empty() && !password.empty()) return true;
  Refuse(Tid(user.empty() ? "TID_Tips_Logon_0002" : "TID_Tips_Logon_0003"));
  return false;
}

void LogonCtrl::Login(const std::string& user, const std::string& password,
                      std::function<void(const std::string&)> answered) {
  m_View.Password.SetInput(password);  // if it is refused, typing replaces it, and a newcomer can register with it
  SendLogin({{"account", user}, {"password", password}}, "Pemmix", std::move(answered));
}

void LogonCtrl::SendLogin(const host::Json& credential, const std::string& channel,
                          std::function<void(const std::string&)> answered) {
  HttpLogin(credential, channel, Awaited([this, answered = std::move(answered)](const host::HttpAnswer& answer) {
              if (!answer) return OnNoServer(answer.error);
              if (const LoginAnswer login(answer.text); login.success) login.SetUserInfo();
              answered(answer.text);
            }));
}

void LogonCtrl::OnNoServer(const std::string& error) {
  CloseWindow(UISessionID::Load);
  ShowToast(Tid("TID_Login_Unreachable"));
  Log::Warning("login:", error);
}

void LogonCtrl::Register() {
  const std::string user = m_View.UserName.Input(), password = m_View.Password.Input();
  if (!JianCeDengRu(user, password)) return;
  m_View.Password.MarkInput(true);  // if it is refused, typing replaces it
  OpenWindow(LoadOpenData{});
  const host::HttpForm form = {{"account", user}, {"password", password}};
  const auto registered = [this, user, password](const host::HttpAnswer& answer) {
    if (!is_shown) return;
    if (!answer) return OnNoServer(answer.error);
    CloseWindow(UISessionID::Load);
    const LoginAnswer login(answer.text);
    if (!login.success) {
      if (!login.msg.empty()) Refuse(InOwnLanguage(login.msg));
      return;
    }
    login.SetUserInfo();
    UserName = user;
    Password = password;
    PlaySound(sound::Confirm);
    m_View.AccountTxt.SetText(Tid("TID_Login_Account") + user);
    ShowToast(Tid("TID_Login_Registered"));
    m_View.RegisterPanle.SetActive(false);
    if (!OnRegisterBool) return OpenPanle(Panle::Main);
    SaveAccount(user);
    LoadOver();
  };
  host::HttpPost(host::TheSettings().RegisterUrl, form, Kept(registered));
}

void LogonCtrl::FirstLogin() {
  const std::string user = m_View.UserName.Input(), password = m_View.Password.Input();
  if (!JianCeDengRu(user, password)) return;
  PlaySound(sound::Confirm);
  OpenWindow(LoadOpenData{});
  Login(user, password, [this, user, password](const std::string& text) {
    CloseWindow(UISessionID::Load);
    const LoginAnswer login(text);
    if (!login.success)
      return ShowToast(login.msg == "该账号限制登录" ? Tid("TID_Login_Barred") : Tid("TID_Login_WrongAccount"));
    UserName = user;
    Password = password;
    m_View.RegisterPanle.SetActive(false);
    SaveAccount(user);
    LoadOver();
  });
}

void LogonCtrl::ChangeAccount() {
  const std::string user = m_View.UserName.Input(), password = m_View.Password.Input();
  if (!JianCeDengRu(user, password)) return;
  OpenWindow(LoadOpenData{});
  Login(user, password, [this, user, password](const std::string& text) {
    CloseWindow(UISessionID::Load);
    const LoginAnswer login(text);
    if (!login.success) return ShowToast(Tid("TID_Login_WrongPassword"));
    NewHeroData = login;
    UserName = user;
    Password = password;
    SaveAccount(user);
    m_View.AccountTxt.SetText(Tid("TID_Login_Account") + user);
    ShowToast(Tid("TID_Login_AccountChanged"));
    OpenPanle(Panle::Main);
  });
}

REGISTER_SCREEN(LogonCtrl, Logon);
