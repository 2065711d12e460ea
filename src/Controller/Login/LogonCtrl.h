#pragma once
#include <functional>
#include <string>

#include "Controller/Login/HttpLogin.h"
#include "UIScripts/Screen.h"
#include "View/Login/LogonPanel.h"

// The login screen: account forms, server areas and notices, then the road into the game with the naming of a new role.
class LogonCtrl : public Screen<LogonPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override;

  // Makes the screen ready once an account is logged in.
  void LoadOver();

 private:
  enum class Panle { Main, Account, Areas, RoleName, FirstAccount };
  struct AreaState {
    std::string Text;
    host::Color Color;
  };
  struct Area {
    int Id = 0;
    std::string Name, Address;
    int Port = 0;
    AreaState State;
  };
  using Answered = std::function<void(const std::string& text)>;

  void OpenPanle(Panle panle);
  void LoadBackdrop();

  // --- Account ---
  void ReadSaved();
  void SaveAccount(const std::string& user);
  bool JianCeDengRu(const std::string& user, const std::string& password);  // refuses empty ones
  void Register();
  void FirstLogin();
  void ChangeAccount();
  // Answers reach the screen only while it is shown: a later login has a screen of its own.
  void Login(const std::string& user, const std::string& password, Answered answered);
  void SendLogin(const host::Json& credential, const std::string& channel, Answered answered);
  void OnNoServer(const std::string& error);

  // --- Areas and notices ---
  static AreaState StateOf(const std::string& serverStatus);
  void RequestAreas();
  void ShowAreas(const host::Json& areas);
  void SetPartition(const Area& area);
  void SelectArea(const Area& area);
  static void FillRow(Node row, const std::string& name, const AreaState& state);
  static void SetButImg(Node row, bool chosen);
  void RequestNotices();

  // --- Entering ---
  void SetOut();  // the press that leads into the game
  // An answer on that way leads on only while the player waits for it. A cut takes the spinner off, so he may have set
  // out anew, and who came by two ways would enter twice.
  template <typename Action>
  auto Awaited(Action action) {
    return Kept([this, way = m_Way, action = std::move(action)](const auto&... answer) {
      if (is_shown && way == m_Way) action(answer...);
    });
  }
  void StartGame();
  void LoginAgain();
  void OnServer_data(const std::string& loginText);
  void SendSocket(std::function<void()> ready);
  void SendNetWorkByID101();
  void ShowRefusal(int code);
  void CreateRole();
  void OnRoleCreated(const std::string& name, const MessageAnswer& answer);
  void EnterGame(const MessageAnswer& answer);
  void OnGuideData();
  void CloseForGame();

  int Region = 1;
  std::string RegionName, UserName, Password;
  LoginAnswer NewHeroData;      // whom the server logged in last
  bool OnRegisterBool = false;  // no account is logged in yet
  int m_Way = 0;                // counts how often he has set out
  host::Timer SocketTimer;
};
