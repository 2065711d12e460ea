/*
 * Runs one attempt to reconnect: Execute arms a ten-second watchdog and asks for a connection,
 * whose callback cancels the watchdog and sends the re-entry request. When the time runs out
 * unconnected, the socket is closed and the AgainLogin message starts this command anew, which
 * makes the retry loop. The number in the re-entry's answer then picks the windows, the log line
 * or the logout.
 */
#include "Director/FWAgainLogincommand.h"

#include "Common/Records/LoadOpenData.h"
#include "Data/OpenErrorDesPanel.h"
#include "Debug/Log.h"
#include "Host/Network.h"
#include "Manager/NetworkManager.h"
#include "UIScripts/Screen.h"

void FWAgainLogincommand::Execute(const FWMessage&) {
  m_Watchdog.Once(host::Clock::Game, 10, [this] {
    if (NetworkManager::Instance().Connected()) return;
    host::socket::Close();
    OnAgainLogin();
  });
  NetworkManager::Instance().SendConnect([this] {
    m_Watchdog.Cancel();
    OnSocketLogin();
  });
}

// The login screen enters the game by itself.
void FWAgainLogincommand::OnSocketLogin() {
  if (TheUI().IsShownScene(UISessionID::Logon)) return CloseWindow(UISessionID::Load);
  NetworkManager::Instance().SendReEntry([this](const MessageAnswer& answer) { OnAnswer(answer.Result); });
}

void FWAgainLogincommand::OnAnswer(int result) {
  switch (result) {
    case 0:
      if (TheUI().IsShownScene(UISessionID::BattleUI)) return;
      OpenWindow(UISessionID::MainPage);
      CloseWindow(UISessionID::Load);
      CloseWindow(UISessionID::AlertQuit);
      return;
    case 1:
      return Log::Info("账号密码错误");
    case 2:
      return Log::Info("角色不存在");
    case 3:
      return Log::Info("昵称已存在");
    case 4:
      return Log::Info("登录超时，发送失败");
    case 501:
      Log::Info("服务器维护中");
      return NetworkManager::Instance().ForceLogout("TID_Network_ServerClosed");
    default:
      OpenErrorDesPanel(result);
  }
}

void FWAgainLogincommand::OnAgainLogin() {
  // A battle keeps its screen uncovered, which matches the early return for result 0 in OnAnswer.
  if (!TheUI().IsShownScene(UISessionID::BattleUI)) OpenWindow(LoadOpenData{});
  FWFacade::Instance().SendMsgCommand(noti_const::AgainLogin);
}
