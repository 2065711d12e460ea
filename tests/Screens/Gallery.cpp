#include "Screens/Gallery.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <map>

#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Host/Device.h"
#include "Kit/Evening.h"
#include "Kit/ScreenTest.h"
#include "Screens/Anchors.h"
#include "Screens/Flaws.h"
#include "server/Rules/Campaign.h"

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
    if (hero.Display == 2 || hero.Id % 3 == 0) continue;  // some are still to be found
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

bool IsWanted(const Exhibit& exhibit) {
  const char* names = std::getenv("SCREENS");
  return !names || std::ranges::count(StringSplit(names, ","), GetSessionNameByID(exhibit.Opens.Id));
}

// The test of one wing.
class Visit : public kit::Evening {
 public:
  Visit(std::vector<Exhibit> exhibits, kit::Change prepare, bool english)
      : m_Exhibits(std::move(exhibits)), m_Prepare(std::move(prepare)), m_English(english) {
    s_Now = this;
  }

  void TestBody() override {
    if (m_English) host::TheSettings().Language = static_cast<int>(Enum_SystemLanguage::English);
    EnterWith([this](practice::Call& call) {
      MakeVeteran(call);
      if (m_Prepare) m_Prepare(call);
    });
    Advance(2);
    for (const Exhibit& exhibit : m_Exhibits)
      if (IsWanted(exhibit) && IsAtHome(exhibit.Opens.Id)) m_Anchors.Add(exhibit.Opens.Id);
    for (const Exhibit& exhibit : m_Exhibits) {
      if (exhibit.Prepare) {
        LogInAgain(exhibit.Prepare);
        Advance(2);
      }
      if (IsWanted(exhibit)) Show(exhibit);
    }
    m_Anchors.ExpectAllFound();
  }

  using Evening::Advance;
  using Evening::PressOn;
  static inline Visit* s_Now = nullptr;
  std::string_view m_Screen;

 private:
  void Show(const Exhibit& exhibit) {
    m_Screen = exhibit.Opens.Id;
    const std::string title = GetSessionNameByID(m_Screen) + (exhibit.Name.empty() ? "" : "-" + exhibit.Name);
    SCOPED_TRACE(title);
    for (const std::string_view shown : TheUI().ReturnNowScene())
      if (shown != UISessionID::BgSprite && shown != UISessionID::MainPage) CloseWindow(shown);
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

  std::vector<Exhibit> m_Exhibits;
  kit::Change m_Prepare;
  bool m_English;
  AnchorSearch m_Anchors;
};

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
  for (const bool english : {false, true})
    testing::RegisterTest(english ? "GalleryInEnglish" : "Gallery", name, nullptr, nullptr, __FILE__, __LINE__,
                          [=] { return new Visit(exhibits, prepare, english); });
}

void Wait(double seconds) { Visit::s_Now->Advance(seconds); }
void Tap(std::string_view screen, const std::string& path) { Visit::s_Now->PressOn(screen, path); }
void Tap(const std::string& path) { Tap(Visit::s_Now->m_Screen, path); }

std::function<void()> Taps(std::vector<std::string> paths) {
  return [paths = std::move(paths)] {
    for (const std::string& path : paths) Tap(path);
  };
}

}  // namespace gallery
