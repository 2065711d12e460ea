#pragma once
#include <memory>

#include "Data/LDataManager.h"
#include "Director/Main.h"
#include "Host/Device.h"
#include "Host/Network.h"
#include "Kit/Kit.h"
#include "Kit/Wire.h"
#include "UIScripts/Screen.h"
#include "server/Server.h"

namespace kit {

// The whole game with the practice server in the same process. Time passes for both only when the test lets it.
class OnlineTest : public GameTest {
 protected:
  OnlineTest() {
    StartServer();
    auto& settings = host::TheSettings();
    const std::string web = "http://127.0.0.1:" + std::to_string(m_WebPort);
    settings.Channel = "Pemmix";
    settings.LoginUrl = web + "/login";
    settings.RegisterUrl = web + "/register";
    settings.AreaListUrl = web + "/areas";
    settings.NoticeUrl = web + "/notices";
    settings.ErrorReportUrl = "";
    settings.OrderUrl = web + "/order";
  }
  ~OnlineTest() override {
    LDataManager::Instance().LeaveGame();
    FWFacade::Instance().RemoveAllMgr();
  }

  void StartServer() {
    m_Server = std::make_unique<practice::Server>(m_Players.Path() + "/players.db", m_GamePort, m_WebPort);
    m_GamePort = m_Server->GamePort();
    m_WebPort = m_Server->WebPort();
  }

  void NextFrame() {
    if (m_Wire) m_Wire->Step();
    if (m_Server) m_Server->Step(0);
    if (m_Wire) m_Wire->Step();
    host::NextFrame();
  }
  void Advance(double seconds) {
    for (int frames = static_cast<int>(seconds * 60 + 0.5); frames > 0; --frames) NextFrame();
  }
  // Lets time pass until it is so; whether it came true.
  template <typename Condition>
  bool Until(Condition condition, double seconds = 10) {
    for (int frames = static_cast<int>(seconds * 60); frames > 0 && !condition(); --frames) NextFrame();
    return condition();
  }
  bool UntilShown(std::string_view screen, double seconds = 10) {
    return Until([&] { return TheUI().IsShownScene(screen); }, seconds);
  }

  // --- The road into the game ---
  static Node Logon(const std::string& path) { return Find("UILayer/FixedRoot/Logon/" + path); }
  static bool Seen(const std::string& path) { return Logon(path).Visible(); }

  void StartGame() {
    Main();
    HearErrors();
    ASSERT_TRUE(UntilShown(UISessionID::Logon, 60));
  }
  void Register(const std::string& user, const std::string& password) {
    ASSERT_TRUE(Until([] { return Seen("RegisterPanle"); }));
    Logon("RegisterPanle/Card/UserName").SetInput(user);
    Logon("RegisterPanle/Card/Password").SetInput(password);
    Advance(1);
    Shot("login-account");
    Press(Logon("RegisterPanle/Card/LeftBut"));
    ASSERT_TRUE(Until([] { return Seen("StartGameBut"); }));
    Advance(1);
    Shot("login-notices");
    Press(Logon("NoticePanle/Card/NoticePanle_BGBut"));
  }
  // From the first screen to the home hub, as a new player.
  void Enter(const std::string& user = "alice", const std::string& name = "星火") {
    ASSERT_NO_FATAL_FAILURE(StartGame());
    ASSERT_NO_FATAL_FAILURE(Register(user, "secret"));
    UseWire();
    Advance(1);
    Shot("login-main");
    Press(Logon("StartGameBut"));
    ASSERT_TRUE(Until([] { return Seen("HeroNamePanle"); }));
    Advance(1);
    Shot("login-name");
    Logon("HeroNamePanle/CreatePanle/HeroName").SetInput(name);
    Press(Logon("HeroNamePanle/CreatePanle/CreateBut"));
    ASSERT_TRUE(Until([] { return !TheUI().IsShownScene(UISessionID::Logon); }));
  }

  // The same player once more, from the first screen of a new login.
  void EnterAgain() {
    ASSERT_TRUE(Until([] { return TheUI().IsShownScene(UISessionID::Logon) && Seen("RegisterPanle"); }));
    Press(Logon("RegisterPanle/Card/RightBut_2"));
    ASSERT_TRUE(Until([] { return Seen("StartGameBut"); }));
    Press(Logon("NoticePanle/Card/NoticePanle_BGBut"));
    Press(Logon("StartGameBut"));
    ASSERT_TRUE(Until([] { return !TheUI().IsShownScene(UISessionID::Logon); }));
  }

  // Leads the game's connection through the wire.
  void UseWire() {
    if (!m_Wire) m_Wire = std::make_unique<Wire>(m_GamePort);
    host::socket::SetAddress("127.0.0.1", m_Wire->Port());
  }

  TempFolder m_Players;
  int m_GamePort = 0, m_WebPort = 0;
  std::unique_ptr<practice::Server> m_Server;
  std::unique_ptr<Wire> m_Wire;
};

}  // namespace kit
