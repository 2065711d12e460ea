#include <cstdlib>
#include <iostream>
#include <map>
#include <random>

#include "Data/LDataManager.h"
#include "Host/Device.h"
#include "Kit/Online.h"
#include "Kit/Wire.h"
#include "server/Rules/Campaign.h"

namespace {

// A player who presses whatever can be pressed, for as long as anyone likes: PRESSES sets how often, SEED who it is,
// and LEVEL lets him begin later, where more is open.
class RandomPlayerTest : public kit::OnlineTest {
 protected:
  static int Setting(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
  }

  // All that is in sight and takes a press, in drawing order.
  static void Collect(Node node, std::vector<Node>& buttons) {
    if (!node.Active() || node.Pos().y >= 10000) return;  // moved out of the screen: nobody can reach it
    if (node.HasPress() && node.Enabled()) buttons.push_back(node);
    for (const Node child : node.Children()) Collect(child, buttons);
  }
  static std::vector<Node> Buttons() {
    std::vector<Node> buttons;
    for (const char* root : {"BattleCanvas", "UILayer"}) Collect(Find(root), buttons);
    return buttons;
  }
  // What is shown, in words.
  static std::string Scene() {
    std::string scene;
    for (const std::string_view screen : TheUI().ReturnNowScene())
      scene += std::string(screen.substr(screen.rfind('/') + 1)) + " ";
    return scene;
  }

  // Back with that level, and with all stars on the way to it.
  void EnterAs(int level) {
    LDataManager::Instance().LeaveGame();
    practice::Store store(m_Players.Path() + "/players.db");
    for (const int64_t role : store.Roles(1)) {
      practice::Call call(store, role);
      call.Role().set_level(level);
      for (int levels = 0; levels < level; ++levels) {
        for (auto* track : {call.Game().mutable_pvenormalinfo(), call.Game().mutable_pveeliteinfo()})
          for (auto& dungeon : *track->mutable_dungeons()) dungeon.set_flag(3);
        practice::OpenReachedLevels(call);
      }
      call.Me.Save();
    }
    ASSERT_NO_FATAL_FAILURE(EnterAgain());
  }

  int Any(int count) { return std::uniform_int_distribution<>(0, count - 1)(m_Choice); }

  std::map<std::string, int> m_Seen;  // how often after a press each screen was there
  std::mt19937 m_Choice{static_cast<unsigned>(Setting("SEED", 1))};
};

TEST_F(RandomPlayerTest, FindsNoErrorAndNoDeadEnd) {
  host::TheSettings().Channel = "Practice";
  ASSERT_NO_FATAL_FAILURE(Enter());
  if (const int level = Setting("LEVEL", 1); level > 1) ASSERT_NO_FATAL_FAILURE(EnterAs(level));
  ASSERT_TRUE(UntilShown(UISessionID::Home));
  Advance(3);
  const size_t nodes = host::NodeCount(), timers = host::TimerCount();

  std::string scene, last;
  int unchanged = 0;
  const int presses = Setting("PRESSES", 1500);
  for (int i = 0; i < presses; ++i) {
    if (TheUI().IsShownScene(UISessionID::Logon) && Seen("RegisterPanle")) {
      ASSERT_NO_FATAL_FAILURE(EnterAgain()) << "after " << scene;
    }
    std::vector<Node> buttons;
    ASSERT_TRUE(Until([&] { return !(buttons = Buttons()).empty(); }, 60)) << "nothing to press in " << scene;
    const Node button = buttons[Any(static_cast<int>(buttons.size()))];
    last = button.Path();
    Press(button);
    Advance(Any(4) == 0 ? 1.0 : 0.1);
    if (Any(400) == 0) m_Wire->Cut();

    const std::string now = Scene();
    for (const std::string_view screen : TheUI().ReturnNowScene())
      ++m_Seen[std::string(screen.substr(screen.rfind('/') + 1))];
    unchanged = now == scene ? unchanged + 1 : 0;
    scene = now;
    const int patience = TheUI().IsShownScene(UISessionID::BattleUI) ? 4000 : 500;
    ASSERT_LT(unchanged, patience) << "no way on from " << scene;
    for (const std::string& error : TakeErrors())
      if (error.find("chargeUrl is nil") == std::string::npos)  // every order logs it
        ADD_FAILURE() << "press " << i << " on " << last << " in " << scene << "\n" << error;
    if (HasFailure()) break;
  }

  if (std::getenv("PRESSES"))
    for (const auto& [screen, count] : m_Seen) std::cout << screen << ": " << count << "\n";

  // Home again: nothing has been left behind.
  LDataManager::Instance().LeaveGame();
  ASSERT_NO_FATAL_FAILURE(EnterAgain());
  ASSERT_TRUE(UntilShown(UISessionID::Home));
  Advance(3);
  EXPECT_LT(host::NodeCount(), nodes + 1000);  // pooled widgets stay
  EXPECT_LT(host::TimerCount(), timers + 10);
}

}  // namespace
