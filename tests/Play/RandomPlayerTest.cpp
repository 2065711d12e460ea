#include <algorithm>
#include <cstdlib>
#include <deque>
#include <iostream>
#include <optional>
#include <random>
#include <set>

#include "Battle/LBattleBase.h"
#include "Common/TextTools.h"
#include "Data/NewAttempts.h"
#include "EventSystem/BattleEvents.h"
#include "HeartBeatProto.pb.h"
#include "Host/Device.h"
#include "Host/Random.h"
#include "Host/Scene/Press.h"
#include "Host/Scene/Record.h"
#include "Host/Scene/Scroll.h"
#include "Kit/Graduates.h"
#include "Kit/MemoryUse.h"
#include "Kit/SceneInWords.h"
#include "Kit/Setting.h"
#include "Kit/Wire.h"
#include "Manager/ReEntry.h"
#include "Play/Curiosity.h"
#include "Play/Moves.h"
#include "Play/OwnState.h"
#include "Play/Revisitor.h"
#include "Play/Veteran.h"
#include "server/Call.h"
#include "server/Clock.h"
#include "server/Dice.h"

namespace {

using host::scene::Record;

constexpr int PressesOfAnEvening = 1000;

// Screens that nothing opens, those behind the emblems' shut tab, and the notice for an outdated client.
const std::set<std::string_view> WithoutEntrance = {"ArenaInstruct",
                                                    "ArenaRule",
                                                    "BabelRevive",
                                                    "CardUpQualityTips",
                                                    "CleanRecording",
                                                    "CleanRule",
                                                    "CleanStageReward",
                                                    "CrownBattleLoading",
                                                    "CrownLog",
                                                    "CrownSweep",
                                                    "EventResult",
                                                    "ExpeditionLoad",
                                                    "HuntingFindSelTime",
                                                    "MinDialog",
                                                    "Prompt",
                                                    "Prop2",
                                                    "StorySkip",
                                                    "Emblem",
                                                    "EmblemCompose",
                                                    "EmblemCtrlSelectType",
                                                    "EmblemUpgrade",
                                                    "EmblemUpgradeFinish",
                                                    "EmblemUpStarFinish",
                                                    "MessagesTypeOne"};

using kit::Setting;

// A full screen that stands in sight beside the battle's own.
std::string ScreenOverTheFight() {
  for (const Node root : TheUI().GetSessionRoot(EnumUISessionType::NORMAL).Children())
    if (root.Visible() && root.ScreenRoot() == root && root.Pos().y < 5000 && root.Name() != "BattleUI" &&
        !root.Name().ends_with("Loading"))
      return root.Name();
  return {};
}

// A screen's rows are named by what they show: one that is there twice stayed when its list was drawn anew.
std::string RowShownTwice() {
  std::set<std::string> rows;
  for (const host::scene::Shown& shown : host::scene::InSight()) {
    const std::string& name = shown.record->name;
    if (name.empty() || name.find_first_not_of("0123456789") != name.npos) continue;
    const std::string path = shown.record->Self().Path();
    if (path.ends_with("/Mail/Scroll View/Viewport/Content/100")) continue;  // the welcome letter, or mail 100
    if (path.starts_with("UILayer") && !rows.insert(path).second) return path;
  }
  return {};
}

bool IsInHub() {
  return TheUI().IsShownScene(UISessionID::Home) && !TheUI().IsShownScene(UISessionID::BattleUI) &&
         !TheUI().IsShownScene(UISessionID::Story);
}

bool IsGuided() { return !TheGuide().IsGuideForceComplete() || TheGuide().isLGuide(); }

size_t NodesOf(Node node) {
  size_t count = 1;
  for (const Node child : node.Children()) count += NodesOf(child);
  return count;
}

// What stands on the layers, each with the number of its nodes.
std::string LayersInWords() {
  std::string words;
  for (const Node layer : host::FindAny("UILayer").Children())
    for (const Node root : layer.Children()) words += host::Format(" %s %s,", root.Name(), NodesOf(root));
  return words;
}

// What would grow if a screen or a battle left something behind.
struct Load {
  size_t Pooled = NodesOf(host::FindAny("ObjectPool"));
  size_t Layers = host::FindAny("UILayer").Children().size();      // each comes with its first screen
  size_t Hub = NodesOf(host::FindAny("UILayer/NormalRoot/Home"));  // made anew, with the day's banners and advice
  size_t Nodes = host::NodeCount() - Pooled - Layers - Hub;
  std::string Where = LayersInWords();
  size_t Timers = host::TimerCount();
  size_t Listeners =
      ListenersOf(UI_EVENT_REFRESH_ITEM, EVENT_DATA_UPDATE, MISSION_DATA_UPDATE, SHOP_DATA_UPDATE, EVENT_VIP_CHANGES,
                  EVENT_CHATDATA_UPDATE, EVENT_WEALTH_CHANGES, EVENT_MESSAGE_CHANGES, EVENT_REENTERED,
                  EVENT_STARS_RESTORED, EVENT_NEW_ATTEMPTS, EVENT_NEW_DATE, EVENT_BATTLE_START, EVENT_BATTLE_PAUSE,
                  EVENT_BATTLE_STOP, EVENT_BATTLE_STOP_DONE, EVENT_BATTLE_FINISH, EVENT_BATTLE_AUTOMATIC,
                  EVENT_SKILL_FREEZE_START, EVENT_HERO_HEALTH, EVENT_HERO_DIE);

  static size_t ListenersOf(const auto&... events) { return (events.Count() + ...); }
};

// A player who presses whatever can be pressed, for as long as anyone likes: PRESSES sets how often, SEED who it is,
// and LEVEL where he begins, with 0 before the tutorial. Now and then his line is cut, or hours pass. Game and server
// move by frames and all luck comes from the seed, so a failure can be played again.
class RandomPlayerTest : public Revisitor, public testing::WithParamInterface<int> {
 protected:
  void Begin(int level) {
    host::TheSettings().Channel = "Practice";
    practice::Luck() = practice::Dice(m_Seed);
    if (level == 0) {
      const kit::Newcomers newcomers;
      EnterWith({});
    } else {
      EnterAs(level, Endow);
    }
    host::SeedRandom(m_Seed);
    Advance(3);
    if (!IsGuided()) m_AtFirst = Load();
  }

  // In the last third the line is sound, for a re-entry would hide what the game itself has miscounted. Then he also
  // takes the time to look for stale parts of the screens.
  void PlayAnEvening(int presses) {
    for (int done = 0; done < presses && !HasFailure(); ++done) {
      m_IsLineSound = done >= PressesOfAnEvening * 2 / 3;
      PressOnce();
    }
    if (!HasFailure()) ComeToRest();
    if (HasFailure()) return;
    const OwnState held = ReadOwnState();
    ExpectNothingLeftBehind();
    LogInAgain();
    Advance(3);
    const std::string lines = Differences(held, ReadOwnState());
    EXPECT_TRUE(lines.empty()) << "a new login brings another state:\n" << lines;
  }

  void TellMemory() const {
    std::cout << m_Presses << " presses, " << m_Fights << " fights, " << kit::MemoryUse().Now << " MB\n";
  }

  void TellLastPresses() const {
    for (const std::string& press : m_Last) std::cout << press << "\n";
    Shot("random-player");
  }

  void TellWhatHeMissed() const {
    std::cout << "not seen:";
    for (const ScreenRow& row : ScreenTable())
      if (!m_Opened.contains(row.Name) && !WithoutEntrance.contains(row.Name)) std::cout << " " << row.Name;
    std::cout << "\n";
  }

 private:
  int Any(size_t count) { return static_cast<int>(m_Choice() % count); }

  // The home hub weighs the same on every evening, unless a lesson has put its marks on it.
  void ExpectNothingLeftBehind() {
    if (IsGuided()) return;
    TheUI().GoBackHome();
    Advance(10);
    if (IsGuided()) return;  // the hub has begun one
    const Load now;
    if (!m_AtFirst) m_AtFirst = now;
    EXPECT_LE(now.Nodes, m_AtFirst->Nodes) << now.Where << " at first:" << m_AtFirst->Where;
    EXPECT_LE(now.Timers, m_AtFirst->Timers);
    EXPECT_LE(now.Listeners, m_AtFirst->Listeners);
    EXPECT_LE(now.Pooled, 4000u);  // ten saved teams alone have shown fifty hero cards
  }

  void PressOnce() {
    if (m_IsLineSound && !IsGuided() && !IsInHub()) EXPECT_EQ(StaleParts(), "");
    const Move button = FindAButton();
    ASSERT_TRUE(button.Widget) << "nothing to press in " << kit::SceneInWords();
    m_Last.push_back(std::to_string(m_Presses++) + ": " + button.Widget.Path() + " in " + kit::SceneInWords());
    if (m_Last.size() > static_cast<size_t>(Setting("TRAIL", 12))) m_Last.pop_front();
    Note(button.Widget.Path());
    Use(button);
    if (std::getenv("DRAW")) host::scene::Draw();

    m_Unchanged = kit::SceneInWords() == m_Scene ? m_Unchanged + 1 : 0;
    m_Scene = kit::SceneInWords();
    EXPECT_LT(m_Unchanged, 700) << "no way on from " << m_Scene;
    if (m_InFight) EXPECT_EQ(ScreenOverTheFight(), "");
    if (IsInHub()) EXPECT_EQ(Music, music::Home);
    EXPECT_EQ(RowShownTwice(), "");
    for (const std::string& error : TakeErrors())
      if (error.find("chargeUrl is nil") == error.npos) ADD_FAILURE() << error;  // every order logs that
  }

  // The line is sound from now on. He leaves a fight or a story, lets the hub greet him with his new level or an offer,
  // and sleeps once more. Not before the hub: it asks for all currencies that grow, which would hide a wrong one. A
  // heartbeat brings what time or a cut still owe him.
  void ComeToRest() {
    m_IsLineSound = true;
    const auto isBusy = [] {
      return Shown(UISessionID::BattleUI) || Shown(UISessionID::Story) || Shown(UISessionID::Logon);
    };
    do {
      while (isBusy() && !HasFailure()) PressOnce();
      Advance(7);  // his last press may begin another
    } while (isBusy() && !HasFailure());
    TheUI().GoBackHome();
    Advance(10);
    // No new day may come between the last heartbeat and the login.
    while (practice::Now() % practice::Hour > practice::Hour - practice::Minute) Advance(10);
    Sleep();
    for (int beats = 0; beats < 2; ++beats) {
      AskServer(tutorial::HeartBeatRequest());
      Advance(3);
    }
  }

  // On his way to it he may slide a row, or wait and see.
  Move FindAButton() {
    for (std::vector<Move> moves; !(moves = AwaitMoves()).empty();) {
      if (std::exchange(m_IsPatient, false)) {
        Watch(200);
        continue;
      }
      const Move move = Choose(moves);
      if (move.Is == Move::Press) return move;
      if (move.Is == Move::Slide)
        for (const int steps : {1000, -move.Steps}) Wheel(*Record::Of(move.Widget), steps);
      if (move.Is == Move::Wait) m_Curiosity.SetCharm(move.Kind, 0.2);
      Pass(move.Is == Move::Wait ? 6 : 0.1);
    }
    return {};
  }

  std::vector<Move> AwaitMoves() {
    if (Shown(UISessionID::Logon) && Seen("RegisterPanle")) {
      m_Wire->ToGame = {};
      EnterAgain();
    }
    std::vector<Move> moves;
    for (int waited = 0; (moves = PossibleMoves()).empty() && waited < 1000; ++waited) Pass(0.2);
    return moves;
  }

  // The most promising of a few, or of all.
  Move Choose(const std::vector<Move>& moves) {
    std::vector<std::string> kinds;
    for (const Move& move : moves) kinds.push_back(move.Kind);
    m_Curiosity.Learn(m_Made, kinds);
    std::vector<size_t> few(1 + Any(Any(3) ? 4 * moves.size() : 4));
    for (size_t& one : few) one = Any(moves.size());
    const Move& chosen = moves[std::ranges::max(few, {}, [&](size_t one) { return m_Curiosity.Promise(kinds[one]); })];
    m_Made = chosen.Kind;
    return chosen;
  }

  void Use(const Move& button) {
    m_Wire->ToGame = [this](const kit::Wire::Frame& frame) { return Carry(frame); };
    host::PressAt(button.Place.x, button.Place.y);
    if (Any(12) == 0) Pass(Any(3) ? 0.5 : 2);
    host::ReleaseAt(button.Place.x, button.Place.y);
    if (host::scene::Focused()) host::TypeText("abc" + std::to_string(Any(100)));
    if (Any(3) == 0) Scroll();
    Pass(m_InFight || Any(4) == 0 ? 1.0 : 0.1);
    if (m_InFight && Any(3) == 0) Watch(Any(20));
    if (Shown(UISessionID::Story) && Any(2) == 0) Read();
    if (Any(400) == 0 && !m_IsLineSound) Cut();
    if (Any(m_InFight ? 20 : 200) == 0 && !Shown(UISessionID::Load)) Sleep();
  }

  // His machine sleeps with him. What was on its way has come by then.
  void Sleep() {
    Pass(3);
    const int hours = 1 + Any(30);
    practice::SetNow(practice::Now() + hours * practice::Hour);
    m_Last.back() += "; hours pass: " + std::to_string(hours);
    Pass(1);
  }

  void Scroll() {
    std::vector<Record*> lists;
    for (const host::scene::Shown& shown : host::scene::InSight())
      if (shown.record->Get<host::scene::ScrollPart>()) lists.push_back(Record::Of(shown.record->Self()));
    if (!lists.empty()) Wheel(*lists[Any(lists.size())], Any(15) - 8);
  }

  // He only fires ultimates and leads his heroes on from wave to wave.
  void Watch(int seconds) {
    for (; seconds > 0 && Shown(UISessionID::BattleUI) && !CurrentBattle().GlobleBattlePause; --seconds) {
      for (const Move& move : PossibleMoves())
        if (move.Widget.Name() == "Clearance" || move.Widget.Name() == "StrokesBut") Press(move.Widget);
      Pass(1);
    }
  }

  // He turns page after page. Else he would skip nearly every story at its beginning.
  void Read() {
    for (int pages = Any(30); pages > 0 && Shown(UISessionID::Story); --pages) {
      Press(On(UISessionID::Story, "BtnNextStep"));
      Pass(0.5);
    }
  }

  void Pass(double seconds) {
    for (int frames = static_cast<int>(seconds * 60); frames > 0; --frames) {
      ++m_Frames % 4 ? host::NextFrame() : NextFrame();  // the line is slow, which spares the test much work
      if (m_IsLosing) Cut();
    }
  }

  // Some requests are served and their answers lost, with the pushes before them or without.
  std::vector<kit::Wire::Frame> Carry(const kit::Wire::Frame& frame) {
    if (std::exchange(m_Requests, m_Wire->Sent.size()) != m_Wire->Sent.size()) m_Fate = Any(60);
    m_IsLosing |= !m_IsLineSound && (m_Fate == 0 || (m_Fate == 1 && frame.Key == m_Wire->Sent.back()));
    return m_IsLosing ? std::vector<kit::Wire::Frame>{} : std::vector{frame};
  }

  void Cut() {
    m_Last.back() += m_IsLosing ? "; lost the answer to " + std::to_string(m_Wire->Sent.back()) : "; cut";
    m_IsLosing = false;
    m_Wire->Cut();
  }

  const int m_Seed = Setting("SEED", 1);
  std::mt19937 m_Choice{static_cast<unsigned>(m_Seed)};
  Curiosity m_Curiosity;
  std::string m_Made, m_Scene;
  std::deque<std::string> m_Last{""};  // presses
  int m_Frames = 0, m_Presses = 0, m_Fights = 0, m_Unchanged = 0;

  std::optional<Load> m_AtFirst;

  size_t m_Requests = 0;
  int m_Fate = 0;  // of the latest request
  bool m_IsLosing = false, m_IsLineSound = false;

  std::set<std::string_view> m_Opened;  // names of screens
  const Listener m_Opens = UI_EVENT_WINDOW_OPEN.Add([this](std::string_view id, const std::any&) {
    const auto row = std::ranges::find(ScreenTable(), id, &ScreenRow::Id);
    if (row == ScreenTable().end()) return;
    m_Opened.insert(row->Name);
    if (id == UISessionID::BattleUI) {
      m_Curiosity.SetCharm(m_Made, 10);
      m_IsPatient = Any(2);
    }
    EXPECT_FALSE(WithoutEntrance.contains(row->Name)) << row->Name << " has an entrance";
  });
  bool m_InFight = false;
  bool m_IsPatient = false;  // for the fight that begins: else he would give up nearly each before its end
  const Listener m_FightBegins = EVENT_BATTLE_START.Add([this](double) { m_InFight = true; });
  const Listener m_FightEnds = EVENT_BATTLE_FINISH.Add([this] {
    m_InFight = false;
    ++m_Fights;
  });
};

TEST_P(RandomPlayerTest, FindsNoFault) {
  Begin(GetParam());
  const int presses = Setting("PRESSES", PressesOfAnEvening);
  for (int done = 0; done < presses && !HasFailure(); done += PressesOfAnEvening) {
    PlayAnEvening(std::min(PressesOfAnEvening, presses - done));
    if (std::getenv("PRESSES")) TellMemory();
  }
  if (HasFailure() || std::getenv("TRAIL")) TellLastPresses();
  if (HasFailure()) return;
  if (std::getenv("PRESSES")) TellWhatHeMissed();
}

INSTANTIATE_TEST_SUITE_P(FromLevel, RandomPlayerTest,
                         testing::ValuesIn(std::getenv("LEVEL") ? std::vector{Setting("LEVEL", 1)}
                                                                : std::vector{0, 1, 20, 60}),
                         testing::PrintToStringParamName());

}  // namespace
