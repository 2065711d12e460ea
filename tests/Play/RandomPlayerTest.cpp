#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <deque>
#include <iostream>
#include <map>
#include <random>

#include "Common/TextTools.h"
#include "EventSystem/BattleEvents.h"
#include "Host/Device.h"
#include "Host/Random.h"
#include "Host/Scene/Press.h"
#include "Host/Scene/Scroll.h"
#include "Kit/Evening.h"
#include "Kit/Graduates.h"
#include "Kit/Wire.h"
#include "server/Call.h"
#include "server/Clock.h"

namespace {

using host::scene::Record;

int Setting(const char* name, int otherwise) {
  const char* text = std::getenv(name);
  return text ? std::atoi(text) : otherwise;
}

// What takes a press, and a place where a finger reaches it, from the screen's lower left corner.
struct Button {
  Node Widget;
  host::Vec2 Place;
};

// All that a finger can reach now, in drawing order.
std::vector<Button> Buttons() {
  std::vector<Button> buttons;
  for (const host::scene::Shown& shown : host::scene::InSight()) {
    const Record& record = *shown.record;
    const auto* press = record.Get<host::scene::PressPart>();
    const bool acts = press && (press->action || (press->hasHook && press->hookOn));
    if (!acts && !record.Get<host::scene::TogglePart>() && !record.Get<host::scene::InputPart>()) continue;
    if (record.dimmed) continue;
    const host::scene::Area area = shown.Around().Cut(shown.clip).Cut({-360, -640, 360, 640});
    if (area.Empty()) continue;
    for (const double share : {0.5, 0.03, 0.97}) {  // a backdrop is covered in its middle
      const host::Vec2 point{std::lerp(area.left, area.right, share), std::lerp(area.bottom, area.top, share)};
      if (ActsFor(host::scene::Touched(point)) != &record) continue;
      buttons.push_back({record.Self(), point + host::Vec2{360, 640}});
      break;
    }
  }
  return buttons;
}

// What is shown, in words.
std::string Scene() {
  std::string scene;
  for (const std::string_view screen : TheUI().ReturnNowScene()) scene += GetSessionNameByID(screen) + " ";
  return scene;
}

// A full screen that stands in sight beside the battle's own.
std::string ScreenOverTheFight() {
  for (const Node root : TheUI().GetSessionRoot(EnumUISessionType::NORMAL).Children())
    if (root.Visible() && root.ScreenRoot() == root && root.Pos().y < 5000 && root.Name() != "BattleUI" &&
        !root.Name().ends_with("Loading"))
      return root.Name();
  return {};
}

// A player who presses whatever can be pressed, for as long as anyone likes: PRESSES sets how often, SEED who it is,
// and LEVEL lets him begin later, where more is open, or with 0 before the tutorial. Now and then his line is cut, or
// hours pass. Game and server move by frames and all luck comes from the seed, so a failure can be played again.
class RandomPlayerTest : public kit::Evening {
 protected:
  void Play(int level);
  int Any(size_t count) { return static_cast<int>(m_Choice() % count); }

  // Of a few, one that is new to him or led where he has seldom been: so he gets to the far ends of the game.
  Button Choose(const std::vector<Button>& buttons) {
    std::vector<Button> few(1 + Any(8));
    for (Button& button : few) button = buttons[Any(buttons.size())];
    return std::ranges::min(few, {}, [&](const Button& button) {
      const auto known = m_LedTo.find(button.Widget.Path());
      return known == m_LedTo.end() ? 0 : m_Visits[known->second];
    });
  }

  void Use(const Button& button) {
    host::PressAt(button.Place.x, button.Place.y);
    if (Any(12) == 0) Advance(0.5);
    host::ReleaseAt(button.Place.x, button.Place.y);
    if (host::scene::Focused()) host::TypeText("abc" + std::to_string(Any(100)));
    if (Record* list = ScrollAbove(Record::Of(button.Widget)); list && Any(3) == 0) Wheel(*list, Any(9) - 5);
    Advance(m_InFight || Any(4) == 0 ? 1.0 : 0.1);
    if (Any(400) == 0) m_Wire->Cut();
    if (Any(300) == 0) practice::SetNow(practice::Now() + (1 + Any(30)) * practice::Hour);
  }

  void PressOnce(int number) {
    if (Shown(UISessionID::Logon) && Seen("RegisterPanle")) ASSERT_NO_FATAL_FAILURE(EnterAgain());
    std::vector<Button> buttons;
    for (int waited = 0; (buttons = Buttons()).empty(); ++waited) {
      ASSERT_LT(waited, 1000) << "nothing to press in " << m_Scene;
      Advance(0.2);
    }
    const Button button = Choose(buttons);
    const std::string path = button.Widget.Path();
    m_Last.push_back(std::to_string(number) + ": " + path + " in " + Scene());
    if (m_Last.size() > 12) m_Last.pop_front();
    Use(button);

    for (const std::string_view screen : TheUI().ReturnNowScene()) ++m_Seen[screen];
    m_Unchanged = Scene() == m_Scene ? m_Unchanged + 1 : 0;
    m_Scene = m_LedTo[path] = Scene();
    ++m_Visits[m_Scene];
    EXPECT_LT(m_Unchanged, 700) << "no way on from " << m_Scene;
    if (m_InFight) EXPECT_EQ(ScreenOverTheFight(), "");
    for (const std::string& error : TakeErrors())
      if (error.find("chargeUrl is nil") == error.npos) ADD_FAILURE() << error;  // every order logs that
  }

  void TellWhatHeSaw() const {
    std::cout << "the last press was " << m_Last.back() << "\nnot seen:";
    for (const ScreenRow& row : ScreenTable())
      if (TheUI().CanOpen(row.Id) && !m_Seen.contains(row.Id)) std::cout << " " << row.Name;
    std::cout << "\n";
  }

  std::mt19937 m_Choice{static_cast<unsigned>(Setting("SEED", 1))};
  std::map<std::string, std::string> m_LedTo;  // the scene after a press, by its path
  std::map<std::string, int> m_Visits;         // by scene
  std::map<std::string_view, int> m_Seen;      // how often after a press each screen was there
  std::deque<std::string> m_Last;              // presses
  std::string m_Scene;
  int m_Unchanged = 0;
  bool m_InFight = false;
  const Listener m_FightBegins = EVENT_BATTLE_START.Add([this](double) { m_InFight = true; });
  const Listener m_FightEnds = EVENT_BATTLE_FINISH.Add([this] { m_InFight = false; });
};

void RandomPlayerTest::Play(int level) {
  host::TheSettings().Channel = "Practice";
  if (level == 0) {
    const kit::Newcomers newcomers;
    EnterWith({});
  } else {
    EnterAs(level);
  }
  host::SeedRandom(Setting("SEED", 1));
  Advance(3);
  const size_t nodes = host::NodeCount(), timers = host::TimerCount();

  const int presses = Setting("PRESSES", 1000);
  for (int i = 0; i < presses && !HasFailure(); ++i) PressOnce(i);
  if (HasFailure()) {
    for (const std::string& press : m_Last) std::cout << press << "\n";
    return Shot("random-player");
  }
  if (std::getenv("PRESSES")) TellWhatHeSaw();

  // Home again: nothing has been left behind.
  LogInAgain();
  Advance(3);
  EXPECT_LT(host::NodeCount(), nodes + 5000);  // pooled widgets stay
  EXPECT_LT(host::TimerCount(), timers + 10);
}

TEST_F(RandomPlayerTest, FindsNoErrorAndNoDeadEnd) { Play(Setting("LEVEL", 1)); }

TEST_F(RandomPlayerTest, NorInTheTutorial) {
  if (std::getenv("LEVEL")) GTEST_SKIP();
  Play(0);
}

}  // namespace
