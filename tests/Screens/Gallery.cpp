#include "Screens/Gallery.h"

#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <iostream>
#include <map>

#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Controller/Level/Records.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Host/Device.h"
#include "Host/Frame.h"
#include "Kit/Evening.h"
#include "Kit/MemoryUse.h"
#include "Kit/SceneInWords.h"
#include "Kit/ScreenTest.h"
#include "Kit/Setting.h"
#include "Kit/Wire.h"
#include "Screens/Anchors.h"
#include "Screens/Flaws.h"
#include "server/Rules/Campaign.h"
#include "server/Server.h"

namespace gallery {
namespace {

// How many exhibits each wing has of a screen.
std::map<std::string_view, std::map<std::string_view, int>>& Exhibited() {
  static std::map<std::string_view, std::map<std::string_view, int>> screens;
  return screens;
}

// The wing that shows a screen most often has to show its anchors too.
bool IsAtHome(std::string_view screen) {
  const auto most = std::ranges::max_element(Exhibited().at(screen), {}, [](const auto& wing) { return wing.second; });
  return most->first == testing::UnitTest::GetInstance()->current_test_info()->name();
}

void MakeVeteran(practice::Call& call) {
  call.Role().set_level(45);
  call.Role().set_viplevel(5);
  for (const LHeroConfig& hero : Game().GetHeroTable()) {
    if (hero.Display == hero_display::Never || hero.Id % 3 == 0) continue;  // some are still to be found
    tutorial::Hero& own = call.AddHero(hero.Id);
    own.set_level(20 + hero.Id % 25);
    own.set_qualitylevel(1 + hero.Id % 10);
    call.Changed(own);
  }
  for (const LItemConfig& item : Game().GetItemTable())
    if (item.IsGet == 1 && item.Class == 0) call.Give(item.Id, 1 + item.Id % 150);
  call.Give(item::Diamonds, 8888);
  call.Give(item::Gold, 1234567);
  for (int levels = 0; levels < 30; ++levels) {
    for (auto* track : {call.Game().mutable_pvenormalinfo(), call.Game().mutable_pveeliteinfo()})
      if (track->dungeons_size() > 0 && track->dungeons().rbegin()->flag() == 0)
        track->mutable_dungeons(track->dungeons_size() - 1)->set_flag(levels % 4 ? 3 : 1 + levels % 3);
    practice::OpenReachedLevels(call);
  }
}

// They are decoded and mixed as with a device.
void PlaySoundsToNobody() {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  host::frame::OpenSound();
}

std::vector<std::string> WantedNames() {
  const char* names = std::getenv("SCREENS");
  return StringSplit(names ? names : "", ",");
}

std::string TitleOf(const Exhibit& exhibit) {
  return GetSessionNameByID(exhibit.Opens.Id) + (exhibit.Name.empty() ? "" : "-" + exhibit.Name);
}

// By the name of its picture, of all pictures of its screen, or of the identifier.
bool IsNamed(const Exhibit& exhibit, std::string_view name) {
  const std::string_view screen = exhibit.Opens.Id;
  return name == TitleOf(exhibit) || name == GetSessionNameByID(screen) ||
         std::ranges::any_of(ScreenTable(), [&](const ScreenRow& row) { return row.Id == screen && row.Name == name; });
}

bool IsWanted(const Exhibit& exhibit) {
  const std::vector<std::string> names = WantedNames();
  return names.empty() || std::ranges::any_of(names, [&](const std::string& name) { return IsNamed(exhibit, name); });
}

struct WingPlan {
  std::vector<Exhibit> Exhibits;
  kit::Change Prepare;  // of a new player
};

// Those with a wanted exhibit.
std::vector<WingPlan>& Wings() {
  static std::vector<WingPlan> wings;
  return wings;
}

// Ends the run on a wanted name that no exhibit has: else nothing would be left to fail.
class NameCheck : public testing::EmptyTestEventListener {
  void OnTestProgramStart(const testing::UnitTest&) override {
    for (const std::string& name : WantedNames()) {
      const auto isNamed = [&](const Exhibit& exhibit) { return IsNamed(exhibit, name); };
      if (std::ranges::any_of(Wings(),
                              [&](const WingPlan& wing) { return std::ranges::any_of(wing.Exhibits, isNamed); }))
        continue;
      std::cerr << "SCREENS: no exhibit is named \"" << name << "\"" << std::endl;
      std::exit(1);
    }
  }
};
const bool s_ChecksNames = (testing::UnitTest::GetInstance()->listeners().Append(new NameCheck), true);

// A player who is shown exhibits.
class Visitor : public kit::Evening {
 public:
  Visitor() { s_Now = this; }

  using Evening::Advance;
  using Evening::PressOn;
  static inline Visitor* s_Now = nullptr;
  std::string_view m_Screen;

 protected:
  void WalkThrough(const WingPlan& wing) {
    Advance(2);
    for (const Exhibit& exhibit : wing.Exhibits) {
      if (exhibit.Prepare) {
        LogInAgain(exhibit.Prepare);
        Advance(2);
      }
      if (IsWanted(exhibit)) Show(exhibit);
    }
  }

  static void CloseAll() {
    for (const std::string_view shown : TheUI().ReturnNowScene())
      if (shown != UISessionID::BgSprite && shown != UISessionID::MainPage) CloseWindow(shown);
  }

  bool m_English = false;
  AnchorSearch m_Anchors;

 private:
  virtual void Show(const Exhibit& exhibit) {
    m_Screen = exhibit.Opens.Id;
    const std::string title = TitleOf(exhibit);
    SCOPED_TRACE(title);
    CloseAll();
    host::Guard([&] {
      if (exhibit.Before) exhibit.Before();
      Open(exhibit.Opens.Make(), title);
      Advance(1.5);
      if (exhibit.Then) exhibit.Then();
      Advance(1);
    });
    Shot(title + (m_English ? ".en" : ""));
    std::string flaws;
    for (const std::string& flaw : FlawsInSight()) flaws += "\n" + flaw;
    if (!flaws.empty()) ADD_FAILURE() << flaws;
    m_Anchors.Look();
    for (const std::string& error : TakeErrors()) ADD_FAILURE() << error;
  }

  void Open(const Destination& screen, const std::string& title) {
    const bool timed = std::getenv("TIMES");
    if (timed) host::scene::Draw();  // what stands already
    const auto began = std::chrono::steady_clock::now();
    OpenWindow(screen);
    EXPECT_TRUE(Until([&] { return TheUI().Return(screen.Screen()) != nullptr; })) << "did not open";
    if (!timed) return;
    host::scene::Draw();
    std::cout << title << ": " << (std::chrono::steady_clock::now() - began) / std::chrono::milliseconds(1) << " ms\n";
  }
};

// The test of one wing.
class Visit : public Visitor {
 public:
  Visit(WingPlan wing, bool english) : m_Wing(std::move(wing)) { m_English = english; }

  void TestBody() override {
    if (m_English) host::TheSettings().Language = static_cast<int>(Enum_SystemLanguage::English);
    if (std::getenv("TIMES")) PlaySoundsToNobody();
    EnterWith(m_Wing.Prepare);
    for (const Exhibit& exhibit : m_Wing.Exhibits)
      if (IsShownWhole(exhibit.Opens.Id) && IsAtHome(exhibit.Opens.Id)) m_Anchors.Add(exhibit.Opens.Id);
    WalkThrough(m_Wing);
    m_Anchors.ExpectAllFound();
  }

 private:
  // One picture of a screen needn't hold all its anchors.
  bool IsShownWhole(std::string_view screen) const {
    return std::ranges::all_of(m_Wing.Exhibits,
                               [&](const Exhibit& exhibit) { return exhibit.Opens.Id != screen || IsWanted(exhibit); });
  }

  WingPlan m_Wing;
};

// Clocks run, so numbers don't count.
std::string WordsInSight() {
  std::string words = kit::WordsInSight();
  std::erase_if(words, [](unsigned char letter) { return std::isdigit(letter); });
  return words;
}

// Opens each screen of a wing, and again while the line is cut before its first and before its second answer. After the
// re-entry it shows what it shows afresh.
class BrokenLine : public Visitor {
 public:
  explicit BrokenLine(WingPlan wing) : m_Wing(std::move(wing)) {}

  void TestBody() override {
    EnterWith(m_Wing.Prepare);
    WalkThrough(m_Wing);
  }

 private:
  void Show(const Exhibit& exhibit) override {
    SCOPED_TRACE(TitleOf(exhibit));
    std::string afresh;
    for (const int lost : {0, 1, 2}) {
      CloseAll();
      if (exhibit.Before) exhibit.Before();
      const Destination screen = exhibit.Opens.Make();
      m_Wire->Sent.clear();
      const auto isCut = m_Wire->CutBefore([this, lost, answers = 0](const kit::Wire::Frame& frame) mutable {
        return frame.Key != Wire<tutorial::HeartBeatRequest>::Key && Sent(frame.Key) > 0 && ++answers == lost;
      });
      OpenWindow(screen);
      if (!Until(isCut, 1.5) && lost > 0) break;  // it asks for no more
      Advance(4);
      if (lost == 0)
        afresh = WordsInSight();
      else
        EXPECT_EQ(WordsInSight(), afresh) << "without answer " << lost;
    }
    m_Wire->ToGame = {};
    TakeErrors();
  }

  WingPlan m_Wing;
};

// One run of the game, drawn and with sound, in which all wings are seen and ten battles fought, again and again.
class Memory : public Visitor {
 protected:
  Memory() {
    PlaySoundsToNobody();
    Node::Create("Eye").OnFrame([frames = 0](double) mutable {
      if (++frames % 5 == 0) host::scene::Draw();
    });
    EnterWith({});
    m_Server.reset();
    std::filesystem::copy(m_Players.Path(), m_AtFirst.Path());
    StartServer();
  }

  void PlayARound() {
    for (const WingPlan& wing : Wings()) {
      BeginAnew(wing.Prepare);
      WalkThrough(wing);
    }
    for (int chapter = 1; chapter <= 10; ++chapter) Fight(10002 + 100 * chapter);
  }

 private:
  // The game goes on running, while the server forgets all that the player has done.
  void BeginAnew(const kit::Change& prepare) {
    m_Server.reset();
    std::filesystem::remove_all(m_Players.Path());
    std::filesystem::copy(m_AtFirst.Path(), m_Players.Path());
    practice::SetNow(m_Began);
    StartServer();
    LogInAgain(prepare);
  }

  void Fight(int level) {
    BeginAnew([](practice::Call& call) {
      MakeVeteran(call);
      kit::PlayUpTo(call, 60);
    });
    CloseWindow(UISessionID::Home);
    OpenWindow(PvELevelInformationData{level});
    PressOn(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut");
    UntilFighting();
    FightToTheEnd();
    ASSERT_TRUE(UntilShown(UISessionID::Settlement));
    Advance(3);
  }

  const kit::TempFolder m_AtFirst;
  const int64_t m_Began = practice::Now();
};

TEST_F(Memory, StaysSmallAndFlat) {
  const int rounds = kit::Setting("ROUNDS", 0);
  if (rounds == 0) GTEST_SKIP() << "takes minutes: ROUNDS=3";
  kit::MemoryUse first;
  for (int round = 1; round <= rounds; ++round) {
    PlayARound();
    malloc_trim(0);  // what the allocator keeps differs from round to round
    const kit::MemoryUse use;
    if (round == 1) first = use;
    std::cout << "round " << round << ": " << use.Now << " MB, at most " << use.Most << " MB" << std::endl;
    EXPECT_LT(use.Most, 400);
    EXPECT_LT(use.Now, first.Now * 1.1);
  }
  EXPECT_GT(host::scene::WorkDone().pictures, 1000u) << "the screens were not drawn";
}

class GalleryList : public kit::ScreenTest {};

TEST_F(GalleryList, HoldsEveryScreenOfTheTable) {
  for (const ScreenRow& row : ScreenTable()) {
    if (row.Id == UISessionID::BattleUI) continue;  // opens with a battle: see the tests of the battle view
    EXPECT_TRUE(Exhibited().contains(row.Id)) << row.Name << " is in no wing";
  }
}

}  // namespace

Wing::Wing(const char* name, std::vector<Exhibit> exhibits, std::function<void(practice::Call&)> prepare) {
  for (const Exhibit& exhibit : exhibits) ++Exhibited()[exhibit.Opens.Id][name];
  if (std::ranges::none_of(exhibits, IsWanted)) return;
  const auto& wing = Wings().emplace_back(std::move(exhibits), [prepare](practice::Call& call) {
    MakeVeteran(call);
    if (prepare) prepare(call);
  });
  for (const bool english : {false, true})
    testing::RegisterTest(english ? "GalleryInEnglish" : "Gallery", name, nullptr, nullptr, __FILE__, __LINE__,
                          [=] { return new Visit(wing, english); });
  testing::RegisterTest("BrokenLine", name, nullptr, nullptr, __FILE__, __LINE__, [=] { return new BrokenLine(wing); });
}

void Wait(double seconds) { Visitor::s_Now->Advance(seconds); }
void Tap(std::string_view screen, const std::string& path) { Visitor::s_Now->PressOn(screen, path); }
void Tap(const std::string& path) { Tap(Visitor::s_Now->m_Screen, path); }

std::function<void()> Taps(std::vector<std::string> paths) {
  return [paths = std::move(paths)] {
    for (const std::string& path : paths) Tap(path);
  };
}

}  // namespace gallery
