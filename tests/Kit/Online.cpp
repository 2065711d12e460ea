#include "Kit/Online.h"

#include <algorithm>
#include <thread>

#include "Director/Main.h"
#include "Host/Device.h"
#include "Host/Network.h"
#include "Kit/Wire.h"
#include "server/Passwords.h"
#include "server/Server.h"

namespace kit {
namespace {

// Ten seconds of frames are over in a few milliseconds. A busy machine may need longer to carry a web call, so a wait
// that drags on slows down.
auto WebHasAnswered() {
  return [frames = 0]() mutable {
    if (++frames > 60) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    return host::FindAny("UILayer/FixedRoot/Logon/StartGameBut").Visible();
  };
}

}  // namespace

OnlineTest::OnlineTest() {
  practice::HashPasswordsQuickly();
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

OnlineTest::~OnlineTest() {
  if (FWFacade::Instance().FindMgr(mgr_name::UI_MGR)) LDataManager::Instance().LeaveGame();  // unless it never began
  FWFacade::Instance().RemoveAllMgr();
  SetGuide(std::make_shared<Guide>());
}

void OnlineTest::StartServer() {
  m_Server = std::make_unique<practice::Server>(m_Players.Path() + "/players.db", m_GamePort, m_WebPort);
  m_GamePort = m_Server->GamePort();
  m_WebPort = m_Server->WebPort();
}

void OnlineTest::NextFrame() {
  if (m_Wire) m_Wire->Step();
  if (m_Server) m_Server->Step(0);
  if (m_Wire) m_Wire->Step();
  host::NextFrame();
}

void OnlineTest::Advance(double seconds) {
  for (int frames = static_cast<int>(seconds * 60 + 0.5); frames > 0; --frames) NextFrame();
}

void OnlineTest::StartGame() {
  Main();
  HearErrors();
  ASSERT_TRUE(UntilShown(UISessionID::Logon, 60));
}

void OnlineTest::Register(const std::string& user, const std::string& password) {
  ASSERT_TRUE(Until([] { return Seen("RegisterPanle"); }));
  Logon("RegisterPanle/Card/UserName").SetInput(user);
  Logon("RegisterPanle/Card/Password").SetInput(password);
  Advance(1);
  Shot("login-account");
  Press(Logon("RegisterPanle/Card/LeftBut"));
  ASSERT_TRUE(Until(WebHasAnswered()));
  Advance(1);
  Shot("login-notices");
  Press(Logon("NoticePanle/Card/NoticePanle_BGBut"));
}

void OnlineTest::Enter(const std::string& user, const std::string& name) {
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

void OnlineTest::EnterAgain() {
  ASSERT_TRUE(Until([] { return TheUI().IsShownScene(UISessionID::Logon) && Seen("RegisterPanle"); }));
  Press(Logon("RegisterPanle/Card/RightBut_2"));
  ASSERT_TRUE(Until(WebHasAnswered()));
  Press(Logon("NoticePanle/Card/NoticePanle_BGBut"));
  if (m_Wire) UseWire();
  Press(Logon("StartGameBut"));
  ASSERT_TRUE(Until([] { return !TheUI().IsShownScene(UISessionID::Logon); }));
}

int64_t OnlineTest::Sent(int key) const { return std::ranges::count(m_Wire->Sent, key); }

void OnlineTest::UseWire() {
  if (!m_Wire) m_Wire = std::make_unique<Wire>(m_GamePort);
  host::socket::SetAddress("127.0.0.1", m_Wire->Port());
}

}  // namespace kit
