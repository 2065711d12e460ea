/*
 * Checks the picker in which a player puts together a team of five, first by the two functions
 * that add and remove a member, then through its window. The fixture opens the window with
 * callbacks that store the outcome, taps hero cells, reads the marks on them and confirms. Tests
 * go from m_Heroes, the saved heroes' ids, to the cells and at last to the team that the callback
 * got. A 0 in a team is an empty place.
 */
#include "Common/Records/RoleAttributeData.h"
#include "Controller/BattleOptions/Records.h"
#include "Controller/Level/Records.h"
#include "Data/TeamStore.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/Table.h"
#include "Kit/Altered.h"
#include "Kit/PlayerTest.h"
#include "UIScripts/LineUp.h"

namespace {

using testing::ElementsAre;

// The rank here is the id divided by ten, so 21, 22 and 23 are equals of rank 2, and 23 joins
// behind the other two. Adding also sorts the whole team and drops its zeros: {0, 30, 0, 10, 40}
// with 50 becomes {10, 30, 40, 50}.
TEST(LineUp, KeepsTheOrderOfPriorityAndLosesNobody) {
  struct {
    const char* what;
    LineUp before;
    int newcomer;
    LineUp after;
  } const cases[] = {
      {"the first", {}, 20, {20}},
      {"between", {10, 30, 40}, 20, {10, 20, 30, 40}},
      {"last", {10, 20, 30, 40}, 50, {10, 20, 30, 40, 50}},
      {"behind his equals", {21, 22, 30}, 23, {21, 22, 23, 30}},
      {"out of order", {30, 10, 40}, 20, {10, 20, 30, 40}},
      {"closes gaps", {0, 30, 0, 10, 40}, 50, {10, 30, 40, 50}},
      {"a gap in front of a greater one", {10, 0, 0, 30, 40}, 20, {10, 20, 30, 40}},
  };
  for (const auto& [what, before, newcomer, after] : cases) {
    LineUp team = before;
    AddRanks(team, newcomer, [](int hero) { return hero / 10; });
    EXPECT_EQ(team, after) << what;
  }
}

// Removing, unlike adding, neither sorts nor closes gaps. Without 1, {1, 0, 3, 0, 5} becomes {0,
// 3, 0, 5}, each later place moving forward by one, zeros included. A leaver who is not in the
// team changes nothing.
TEST(LineUp, ThoseBehindMoveUpByOne) {
  struct {
    LineUp before;
    int leaver;
    LineUp after;
  } const cases[] = {
      {{1, 2, 3, 4}, 2, {1, 3, 4}},
      {{1, 2, 3, 4, 5}, 5, {1, 2, 3, 4}},
      {{1, 0, 3, 0, 5}, 1, {0, 3, 0, 5}},  // a gap stays between its neighbours
      {{1, 2}, 3, {1, 2}},
  };
  for (const auto& [before, leaver, after] : cases) {
    LineUp team = before;
    RemoveRanks(team, leaver);
    EXPECT_EQ(team, after);
  }
}

class PvEOptionsTest : public kit::PlayerTest {
 protected:
  PvEOptionsTest() {
    for (const auto& [id, hero] : Data.GetSaveHeroList()) m_Heroes.push_back(id);
  }
  // Both callbacks are set here and replace those that a caller put into the options; the other
  // options pass through as given.
  void OpenPicker(PvEOptionsData options = {}) {
    options.theCallBackDetermine = [this](const LineUp& team) { m_Chosen = team; };
    options.theCallBackCancel = [this] { m_Cancelled = true; };
    OpenWindow(options);
    Advance(1.2);
    ASSERT_TRUE(TheUI().IsShownScene(UISessionID::PvEOptions));
  }

  static Node View(const std::string& path) { return Find("UILayer/NormalRoot/PvEOptions/" + path); }
  // A cell's name is made of category and id, so a hero is found whichever tab or order the grid
  // has.
  static Node Cell(int hero) {
    const int category = LDataManager::Instance().GetHeroConfigByID(hero).category;
    return View("AllHero/All/" + std::to_string(category) + "@" + std::to_string(hero));
  }
  // The wait lets the card's flight end before the next press. Tests of quicker taps press the
  // cells themselves.
  static void Tap(int hero) {
    Press(Cell(hero));
    Advance(1.2);
  }
  // An overlay that is not fully opaque counts as no mark, so a fade that is still running also
  // gives an empty text.
  static std::string Mark(int hero) {
    const Node overlay = Cell(hero).Find("SquareCard/Determine");
    return overlay.Opacity() == 1 ? overlay.Find("DetermineText").Text() : "";
  }
  // Saved places count from 1 and the array from 0. Places without a saved hero stay 0.
  LineUp Saved(int levelType) const {
    LineUp team{};
    for (const auto& [place, hero] : GetCorpData(Data.GetLevelTypeConfig(levelType))) team[place - 1] = hero;
    return team;
  }
  // The window must be gone right after the press, without a frame between. value() throws if the
  // callback has never come.
  LineUp Confirm() {
    Press(View("DetermineBut"));
    EXPECT_FALSE(TheUI().IsShownScene(UISessionID::PvEOptions));
    return m_Chosen.value();
  }
  // As the picker lines them up.
  LineUp Ranked(std::vector<int> heroes) const {
    // The sort must be stable: heroes of equal priority keep the order in which they were tapped,
    // as AddRanks puts a newcomer behind his equals. The list must not be longer than a LineUp.
    std::ranges::stable_sort(heroes, {}, [this](int id) { return Data.GetHeroConfigByID(id).Priority; });
    LineUp team{};
    std::ranges::copy(heroes, team.begin());
    return team;
  }

  std::vector<int> m_Heroes;
  // Empty until a team is confirmed, which tells a cancelled choice from a team without members.
  std::optional<LineUp> m_Chosen;
  bool m_Cancelled = false;
};

TEST_F(PvEOptionsTest, TapsMakeATeamOfFive) {
  OpenPicker();
  for (int i = 0; i < 5; ++i) Tap(m_Heroes[i]);
  int power = 0;
  for (int i = 0; i < 5; ++i) power += Data.GetSaveHeroData(m_Heroes[i])->fc;
  EXPECT_EQ(View("FC/FC").Text(), std::to_string(power));
  Tap(m_Heroes[5]);  // no room
  EXPECT_EQ(Mark(m_Heroes[5]), "");

  Tap(m_Heroes[1]);  // again: he leaves
  // Worked out before the press, because the card in the first place belongs to the hero of the
  // lowest Priority value, not to the first one tapped.
  const LineUp four = Ranked({m_Heroes[0], m_Heroes[2], m_Heroes[3], m_Heroes[4]});
  Press(View("NewCorps/Hero1"));  // the card of the front-most: he leaves too
  Advance(1.2);
  EXPECT_EQ(Mark(four[0]), "");
  EXPECT_EQ(Mark(four[1]), Tid("TID_UI_Team_0007"));
  // The next card has moved up and stands exactly in the first place.
  EXPECT_EQ(View("NewCorps/Hero1").Find("SquareCard").WorldPos().x, View("NewCorps/Hero1").WorldPos().x);
  EXPECT_EQ(View("NewCorps/Hero4").ChildCount(), 1);  // its caption
  EXPECT_THAT(Confirm(), ElementsAre(four[1], four[2], four[3], 0, 0));
  EXPECT_TRUE(TheUI().BackStack().empty());
}

TEST_F(PvEOptionsTest, QuickTapsChooseTheirHeroes) {
  const struct {
    const char* Taps;
    std::vector<int> Cells;  // from the first line's first one on
    double Pause;
    int Chosen;
  } cases[] = {
      {"one, and the one above him: the first one's card flies over that", {5, 0}, 0.4, 2},
      {"a double click", {0, 0}, 0.2, 1},
      {"once more, to let him go", {0, 0}, 0.6, 0},
  };
  for (const auto& each : cases) {
    OpenPicker();
    std::vector<Node> cells = View("AllHero/All").Children();
    // Inactive children are dropped, so that the indices in the table count only cells on show.
    std::erase_if(cells, [](Node cell) { return !cell.Active(); });
    for (const int cell : each.Cells) {
      Press(cells[cell]);
      Advance(each.Pause);
    }
    EXPECT_EQ(MembersOf(Confirm()), each.Chosen) << each.Taps;
  }
}

// A saved hero who is no longer there leaves his place empty, and nobody moves up or is sorted:
// places 1, 3 and 5 stay as they were saved.
TEST_F(PvEOptionsTest, TheLastTeamComesBackAsItWas) {
  const int type = 1, missing = 999;
  SetCorpData(Data.GetLevelTypeConfig(type), {m_Heroes[4], missing, m_Heroes[1], 0, m_Heroes[2]});
  OpenPicker({.LevelType = type});
  EXPECT_THAT(Confirm(), ElementsAre(m_Heroes[4], 0, m_Heroes[1], 0, m_Heroes[2]));
}

TEST_F(PvEOptionsTest, ALevelKeepsTheTeamAndComesBack) {
  const int level = Data.GetPVEProgress(campaign::Main).dungeonId;
  OpenWindow(NLevelData{});
  Advance(1.2);
  for (const bool confirmed : {true, false}) {
    // Closed at the start of each round, so that the last check sees the list brought back by the
    // leave button.
    CloseWindow(UISessionID::NLevel);
    OpenWindow(PvELevelInformationData{level});
    Advance(1.2);
    Press(Find("UILayer/NormalRoot/LevelInformation/Team/AdjustmentBut"));
    Advance(1.2);
    EXPECT_FALSE(TheUI().IsShownScene(UISessionID::PvELevelInformation));
    // Both rounds take out the front-most hero. The first saves four of five; the second is
    // cancelled, so the saved team must still have four, not three.
    Press(View("NewCorps/Hero1"));
    Press(View(confirmed ? "DetermineBut" : "CancelBut"));
    Advance(1.2);
    EXPECT_TRUE(TheUI().IsShownScene(UISessionID::PvELevelInformation));
    EXPECT_EQ(TheUI().BackStack().back()->GetSessionId(), UISessionID::PvELevelInformation);
    EXPECT_EQ(MembersOf(Saved(1)), 4);  // the default team but one
    Press(Find("UILayer/NormalRoot/LevelInformation/TopPanle/LeaveBut"));
    EXPECT_TRUE(TheUI().IsShownScene(UISessionID::NLevel));
  }
}

TEST_F(PvEOptionsTest, ALevelAdmitsOnlyHeroesOfItsLevelAndQuality) {
  const LLevelConfig& level = Data.GetLevelConfigByID(10101);
  const kit::Altered leastLevel(level.CardLv, 20), leastQuality(level.CardQuality, 3);
  // The first hero just meets both limits, the second is one level short and the third one quality
  // short. So the limits themselves are admitted, and each shortfall alone keeps a hero out.
  for (const auto& [hero, heroLevel, quality] : {std::tuple(1001, 20, 3), {1002, 19, 3}, {1004, 20, 2}}) {
    Data.GetSaveHeroData(hero)->level = heroLevel;
    Data.GetSaveHeroData(hero)->qualityLevel = quality;
  }
  OpenPicker({.LevelId = level.Id});
  for (const int hero : {1001, 1002, 1004}) Tap(hero);
  EXPECT_EQ(Mark(1002), Tid("TID_UI_Team_0008"));
  EXPECT_THAT(Confirm(), ElementsAre(1001, 0, 0, 0, 0));
}

TEST_F(PvEOptionsTest, APresetLeavesOutTheFallen) {
  const int fallen = m_Heroes[1];
  Data.AddOneCorpsPreset(3, "星火", {m_Heroes[5], fallen, 0, m_Heroes[0], 999});
  // The fallen are given by the id in their save record, not by the key that names cells and
  // presets.
  OpenPicker({.DeadHeroes = {Data.GetSaveHeroData(fallen)->id}});
  EXPECT_EQ(Mark(fallen), Tid("TID_UI_Team_0009"));
  EXPECT_EQ(Cell(fallen).Order(), static_cast<int>(m_Heroes.size()));  // behind all others
  Tap(m_Heroes[2]);
  Press(View("CorpsBut"));
  Press(View("Corps/List/Corp3/UseBut"));
  EXPECT_EQ(Mark(m_Heroes[2]), "");
  // A preset replaces the team chosen so far and closes its gaps: the fallen, the 0 and the
  // unknown 999 drop out, and the two who are left stand in the first two places.
  EXPECT_THAT(Confirm(), ElementsAre(m_Heroes[5], m_Heroes[0], 0, 0, 0));
}

TEST_F(PvEOptionsTest, AHeldHeroIsExplainedAndNotChosen) {
  std::optional<RoleAttributeData> explained;
  // Windows with other records are passed over, as the pointer form of any_cast gives null for
  // them. The variable is declared before the listener and so outlives it.
  const Listener opens = UI_EVENT_WINDOW_OPEN.Add([&](std::string_view, const std::any& record) {
    if (const auto* data = std::any_cast<RoleAttributeData>(&record)) explained = *data;
  });
  OpenPicker();
  const host::Vec2 place = Cell(m_Heroes[0]).WorldPos() * 100;
  // Press and release are separate calls at the same point, which keeps the finger down for 1.6
  // seconds between them.
  host::PressAt(place.x + 360, place.y + 640);
  Advance(1.6);
  host::ReleaseAt(place.x + 360, place.y + 640);
  ASSERT_TRUE(explained);
  EXPECT_EQ(explained->HeroId, m_Heroes[0]);
  EXPECT_FALSE(View("DetermineBut").Visible());
  Press("UILayer/PopUpRoot/RoleAttribute/BGBut/Tips");
  EXPECT_EQ(Mark(m_Heroes[0]), "");

  Tap(m_Heroes[0]);
  EXPECT_EQ(Mark(m_Heroes[0]), Tid("TID_UI_Team_0007"));
  Press(View("CancelBut"));
  EXPECT_TRUE(m_Cancelled);
  EXPECT_FALSE(m_Chosen);
}

TEST_F(PvEOptionsTest, TheGridHasWholeLines) {
  // Fills the list up to 17 heroes, so that the last line is incomplete: 17 and three blank cells
  // make four lines of five.
  OnServer([this](practice::Call& call) {
    for (const LHeroConfig& row : Data.GetHeroTable())
      if (row.Display != hero_display::Never && m_Heroes.size() < 17 && !std::ranges::count(m_Heroes, row.Id)) {
        call.Changed(call.AddHero(row.Id));
        m_Heroes.push_back(row.Id);
      }
  });
  OpenPicker();
  // An empty name is the start of every name, so shown("") counts heroes and blanks together.
  const auto shown = [](std::string_view name) {
    return std::ranges::count_if(View("AllHero/All").Children(),
                                 [&](Node cell) { return cell.Active() && cell.Name().starts_with(name); });
  };
  EXPECT_EQ(shown("0@0"), 3);
  const char* tabs[] = {"WholeBut", "TenacityBut", "SlaughterBut", "MagicBut"};
  for (const int category : {2, 3, 1, 0}) {
    Press(View(tabs[category]));
    const auto heroes = std::ranges::count_if(
        m_Heroes, [&](int id) { return category == 0 || Data.GetHeroConfigByID(id).category == category; });
    EXPECT_EQ(shown("") - shown("0@0"), heroes) << tabs[category];
    // There are at least three lines: seven heroes of a category would get eight blanks to make 15
    // cells, while more than 15 heroes need the fourth line.
    EXPECT_EQ(shown(""), heroes > 15 ? 20 : 15) << tabs[category];
  }
}

}  // namespace
