#include "Weeks/Hands.h"

#include <algorithm>
#include <optional>

#include "Common/TextTools.h"
#include "Excels/GuideTables.h"
#include "Host/Pointing.h"
#include "Host/Scene/Press.h"
#include "Kit/SceneInWords.h"

using namespace UISessionID;
using host::scene::Record;

namespace {

constexpr int GlanceFrames = 10;
const std::string Controls = "Panel/Panel_Middle/";

// What is only read, the foremost first.
constexpr std::string_view Notices[] = {Story,         HeroDebut,          HeroInfoShow,  TeamsUpgrade,   AwardBox,
                                        SweepAwardBox, CardStarUpgrade,    CardUpQuality, CrownHisRankUp, GetCard,
                                        FindFinish,    BabelExploreFinish, GemUpFinish};

// What leads out of a screen, the most harmless first.
constexpr std::string_view WaysOut[] = {
    "BtnSkip", "BtnNextStep", "btnBack",   "LeaveBut",  "btnFanHui",  "BackBut",      "CleanEventLeaveButton",
    "Exit",    "Button_Exit", "btnExit",   "ExitBut",   "RetureBut",  "CancelBut",    "btnNothing",
    "BGBut",   "BgBtn",       "CloseHint", "PoPbutSue", "btnDothing", "DetermineBut", "Back"};

// Where a finger reaches it. A backdrop is covered in its middle.
std::optional<host::Vec2> SpotOf(Node button) {
  if (!button.Visible()) return {};
  const auto reaches = [&](host::Vec2 spot) {
    const Record* taker = ActsFor(host::scene::Touched(spot));
    for (Node node = taker ? taker->Self() : Node(); node; node = node.Parent())
      if (node == button) return true;
    return taker && taker == ActsFor(Record::Of(button));
  };
  const host::Rect area = host::RectOf(button);
  for (const host::Vec2 spot : {area.Middle(), host::Vec2{std::max(area.left + 5, -355.0), area.Middle().y}})
    if (host::WholeScreen.Holds(host::Rect::Around(spot, {})) && reaches(spot)) return spot;
  return {};
}

bool TryToTap(Node button) {
  const auto spot = SpotOf(button);
  if (!spot) return false;
  host::PressAt(spot->x + 360, spot->y + 640);
  host::ReleaseAt(spot->x + 360, spot->y + 640);
  return true;
}

bool IsListening(std::string_view screen) {
  const auto shown = TheUI().Shown<ScreenBase>(screen);
  return shown && shown->Opened() && !TheUI().IsShownScene(Load);
}

// A last step that leaves his hands free only suggests something.
bool IsInALesson() {
  const LGuideCtrl& guide = LGuideCtrl::Instance();
  if (!guide.isLGuide() || !guide.GuideCanAction()) return guide.isLGuide();
  const auto& steps = Game().GetLGuideStepsByID(Game().GetLGuideListConfigByID(guide.CurrentGuide()).GuideName);
  return steps.Find(guide.CurrentStep()->Id + 1) != nullptr;
}

}  // namespace

void Hands::FromHome(const std::function<void()>& errand) {
  for (int lessons = 0; lessons < 20; ++lessons) {
    try {
      GoHome();
      errand();
      return GoHome();
    } catch (const LedAstray&) {
    }
  }
  throw host::GameError("the lessons have no end");
}

void Hands::GoHome() {
  int quiet = 0;  // a lesson or an offer comes within half a second of its opening
  const auto isHome = [&] {
    if (Shown(BattleUI)) return LeadTheHeroes(), false;
    if (Shown(Home) && SpotOf(On(Home, "HeroBut"))) return On(Home) == m_Hub || (IsListening(Home) && ++quiet > 40);
    if (quiet = 0; m_Frame % GlanceFrames == 0) TakeWayOut();
    return false;
  };
  Await(isHome, "the home hub", 600);
  m_Hub = On(Home);
}

// ---- Presses ----

void Hands::Do(std::string_view screen, const std::string& path) {
  Await([&] { return IsListening(screen) && On(screen).TryFind(path).Visible(); }, path);
  Do(On(screen, path));
}

void Hands::Do(Node button) {
  const auto isPressed = [&] {
    if (host::ListAround(button) && !SpotOf(button)) host::ScrollIntoView(button);
    return !Shown(Load) && TryToTap(button);
  };
  Await(isPressed, button.Path());
  UntilAnswered();
}

void Hands::Reach(std::string_view screen) {
  int quiet = 0;
  Await([&] { return (quiet = IsListening(screen) ? quiet + 1 : 0) > GlanceFrames; }, GetSessionNameByID(screen));
}

void Hands::Leave(std::string_view screen) {
  const auto isGone = [&] {
    if (Shown(screen) && m_Frame % GlanceFrames == 0) TakeWayOut(screen);
    return !Shown(screen);
  };
  Await(isGone, "the way out of " + GetSessionNameByID(screen));
}

void Hands::TakeWayOut(std::string_view screen) {
  std::vector<std::pair<ptrdiff_t, Node>> ways;
  for (const host::scene::Shown& shown : host::scene::InSight()) {
    const Node node = shown.record->Self();
    const auto way = std::ranges::find(WaysOut, node.Name());
    if (way != std::end(WaysOut) && (screen.empty() || node.ScreenRoot() == On(screen)))
      ways.emplace_back(way - std::begin(WaysOut), node);
  }
  std::ranges::stable_sort(ways, {}, [](const auto& way) { return way.first; });
  for (const auto& [rank, node] : ways)
    if (TryToTap(node)) return;
}

bool Hands::Sees(std::string_view screen, const std::string& path) { return On(screen).TryFind(path).Visible(); }

Node Hands::FirstInSight(Node below, std::string_view name) {
  for (const Node node : below.FindAll(name))
    if (node.Visible()) return node;
  return {};
}

// ---- What comes between ----

void Hands::Await(const std::function<bool()>& isSo, const std::string& what, double seconds) {
  for (int frames = static_cast<int>(seconds * 60); frames > 0; --frames, ++m_Frame, NextFrame())
    if (!IsHeldUp() && isSo()) return;
  Shot("stuck");
  throw host::GameError("he waits in vain for " + what + " in " + kit::SceneInWords());
}

bool Hands::IsHeldUp() {
  if (IsInALesson()) {
    Follow([] { return !IsInALesson(); });
    throw LedAstray();
  }
  if (Shown(PromptTips)) {  // he asks only for what his screens allow
    Shot("refused");
    throw host::GameError("he is refused in " + kit::SceneInWords());
  }
  const auto notice = std::ranges::find_if(Notices, Shown);
  if (notice == std::end(Notices)) return false;
  if (m_Frame % GlanceFrames == 0) TakeWayOut();
  return true;
}

// ---- Battles ----

void Hands::Fight() {
  Await([] { return Shown(BattleUI); }, "the battle", 60);
  const auto isOver = [this] {
    if (Shown(BattleUI)) LeadTheHeroes();
    return !Shown(BattleUI);
  };
  Await(isOver, "the end of the battle", 600);
}

// They fight by themselves, as fast as he may have it.
void Hands::LeadTheHeroes() {
  if (m_Frame % (3 * GlanceFrames) != 0) return;
  const double fastest = Game().IsFeatureOpen(feature::ThirdBattleSpeed) ? 2
                         : Game().IsFeatureOpen(feature::BattleSpeed)    ? 1.5
                                                                         : 1;
  const auto part = [](const std::string& path) { return On(BattleUI, Controls + path); };
  if (Game().GetBattleSpeed() < fastest) TryToTap(part("Speed/But"));
  if (part("Automatic/State_Open").Opacity() > 0 && part("Automatic/State_Open/Start").Opacity() == 0)
    TryToTap(part("Automatic/But"));
  TryToTap(part("Clearance"));
}
