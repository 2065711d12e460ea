#include <optional>

#include "Controller/Guide/Anchors.h"
#include "Excels/GuideTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "HeroEquipQualityUpProto.pb.h"
#include "Host/Pointing.h"
#include "Kit/Altered.h"
#include "Kit/Pupil.h"
#include "UIScripts/OwnHeroes.h"

namespace {

using namespace UISessionID;
using Steps = std::vector<LGuideStepConfig>;

constexpr int Lesson = 100, SpareAnchor = 150, HeroBut = 103, TaskBut = 104, EquipmentBut = 1303;
constexpr int Tavi = 1001;

// The kinds of skips, locks, actions and finishes that no lesson of ours uses, each in a small table of its own.
class Kinds : public Pupil {
 protected:
  static LGuideStepConfig Row(Finish finish, int lock = guide_lock::None, std::optional<int> anchor = {}) {
    LGuideStepConfig step{.LockScreen = lock, .AnchorButton = anchor, .Finish{.ID = static_cast<int>(finish)}};
    if (anchor) step.Aperture = GuideAperture{.ResID = 70700000, .Scale = 1};
    return step;
  }
  static LGuideStepConfig Rest() { return Row(Finish::MailTaken); }

  // Each step follows the one before it at once.
  void Begin(Steps steps) {
    for (int id = 0; LGuideStepConfig& step : steps) step.Id = ++id, step.AutoNext = 1;
    steps[0].Trigger = static_cast<int>(Trigger::Lesson);
    bool isFetched = false;
    Game().WizardInfoData.reset();                                  // or it would come twice
    LGuideCtrl::Instance().RequestData([&] { isFetched = true; });  // ends the lesson before
    ASSERT_TRUE(Until([&] { return isFetched; }));
    Advance(0.5);
    m_Table.reset();
    m_Table.emplace(Game().GetLGuideStepsByID(Game().GetLGuideListConfigByID(Lesson).GuideName),
                    Table(std::move(steps)));
    TheGuide().CheckGuideForce(Trigger::Lesson, Home, Lesson);
  }
  static int Number() { return Step() % 100; }
  void Spare(const std::string& path) { m_Anchor.emplace(anchor::PathOf(SpareAnchor), "UILayer/" + path); }
  void OpenHero() {
    PressOn(Home, "HeroBut");
    PressOn(StudentsRegister, "Content/ScrollView/Content/1001/Button");
    UntilShown(OwnDownCard);
    Advance(1);
  }

 private:
  std::optional<kit::Altered<Table<LGuideStepConfig>>> m_Table;
  std::optional<kit::Altered<std::string>> m_Anchor;
};

TEST_F(Kinds, AStepIsSkippedForItemsHeldOrAnOpenDungeon) {
  constexpr int Ore = 300001, Sand = 300006;
  EnterAs(1, [](practice::Call& call) {
    call.Give(Ore, 50 - call.Count(Ore));
    call.Give(Sand, 50 - call.Count(Sand));
  });
  Game().SaveResourceData({{.chapterId = 301, .status = 1}, {.chapterId = 302, .status = 2}});
  const std::pair<GuideSkip, bool> cases[] = {
      {{.ID = 8, .Item = {{Ore, 50}}}, true},
      {{.ID = 8, .Item = {{Ore, 51}}}, false},
      {{.ID = 8, .Item = {{Ore, 51}, {Sand, 1}}}, true},
      {{.ID = 3, .InstancingType = {302, 301}}, true},
      {{.ID = 3, .InstancingType = {302, 303}}, false},
  };
  for (const auto& [rule, skips] : cases) {
    Steps steps(3, Rest());
    steps[0].Skip = rule;
    steps[0].Skip->StepID = 3;
    Begin(steps);
    EXPECT_EQ(Number(), skips ? 3 : 1) << "case " << &rule - &cases[0].first;
  }
}

TEST_F(Kinds, AStepThatAsksForTheDungeonsBeforeTheyAreKnownWaitsForItsTrigger) {
  EnterAs(12);
  const kit::Altered unknown(Game().GetResourceData(), std::nullopt);
  LGuideStepConfig asks = Row(Finish::BackgroundTap, guide_lock::All, 220);
  asks.Skip = GuideSkip{.ID = 3, .InstancingType = {999}};
  asks.Trigger = static_cast<int>(Trigger::Redrawn);
  asks.TriggerUI = NLevel;
  Begin({Row(Finish::MarksMade), asks});
  EXPECT_EQ(Number(), 2);
  EXPECT_FALSE(IsLocked());
  PressOn(Home, "JnstanceBut");
  PressOn(NLevel, "Content/btnHuoDong");
  Advance(1);
  EXPECT_TRUE(Ring());
}

TEST_F(Kinds, AMissingStoryCostsOneErrorAndItsStepIsOver) {
  EnterAs(1);
  LGuideStepConfig story = Row(Finish::StoryEnded, guide_lock::Block);
  story.Performed = {{.ID = 1, .Story = "LStory_Nowhere"}};
  Begin({story, Row(Finish::CardShown)});
  Advance(0.5);
  EXPECT_EQ(Number(), 2);
  EXPECT_FALSE(IsLocked() || Shown(Story));
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("LStory_Nowhere")));
}

TEST_F(Kinds, TheLockThatRaisesItsAnchorLetsOnlyThatBePressed) {
  EnterAs(1);
  Begin({Row(Finish::Tap, guide_lock::ButAnchor, TaskBut), Row(Finish::MailTaken, guide_lock::All), Rest()});
  Press(anchor::Find(HeroBut));
  EXPECT_TRUE(Shown(Home));
  TapRing();
  EXPECT_EQ(Number(), 2);
  EXPECT_TRUE(UntilShown(Mission));

  // It is raised for its own step only.
  TheUI().GoBackHome();
  Begin({Row(Finish::MarksMade, guide_lock::ButAnchor, TaskBut), Row(Finish::CardShown, guide_lock::All)});
  Advance(1);
  Press(anchor::Find(TaskBut));
  EXPECT_EQ(Number(), 2);
  EXPECT_TRUE(Shown(Home));
}

TEST_F(Kinds, TheHeroStripIsScrolledToACardWhichAloneCanBeChosen) {
  EnterAs(20, [](practice::Call& call) {
    for (const LHeroConfig& row : LoadTable<LHeroConfig>())
      if (row.Display == hero_display::Always && !call.FindHero(row.Id)) call.AddHero(row.Id);
    call.Teach(*call.FindHero(Tavi), 100'000);  // the first in roster and strip
  });
  OpenHero();
  const int weakest = RetrueTableSort(Game().GetSaveHeroList()).back()->heroId;
  Spare("FixedRoot/OwnDownCard/Own/Own/" + std::to_string(weakest));
  ASSERT_FALSE(anchor::Find(SpareAnchor));
  LGuideStepConfig scroll = Row(Finish::MarksMade);
  scroll.Performed = {{.ID = 15, .Button = SpareAnchor}};
  Begin({scroll, Row(Finish::Tap, guide_lock::Hole, SpareAnchor), Row(Finish::Tap, guide_lock::Hole, EquipmentBut)});
  FollowTo(10002);
  EXPECT_TRUE(host::WholeScreen.Holds(host::RectOf(anchor::Find(SpareAnchor))));

  // A later step on another button takes its tap as ever.
  Follow([] { return Step() == 0; }, 5);
  EXPECT_EQ(TheUI().Shown<HeroScreen>(CardUpgrade)->ShownHero(), weakest);
  EXPECT_FALSE(Game().isGuidOwnDown);
}

TEST_F(Kinds, AStepWaitsForARaisedQualityButNotForARefusedOne) {
  EnterAs(20, [](practice::Call& call) {
    tutorial::Hero& hero = *call.FindHero(Tavi);
    hero.set_level(20);
    call.Give(item::Gold, 1'000'000);
    for (const LItemConfig& item : LoadTable<LItemConfig>())
      if (item.Id / 1000 == 300) call.Grant(item.Id, 99);
  });
  OpenHero();
  PressOn(CardUpgrade, "EquipmentBut");
  PressOn(CardUpgrade, "EquipmentDataPlane/Down/UpDown/LeftBut");
  Advance(2);
  Spare("NormalRoot/CardUpgrade/EquipmentDataPlane/Down/MaterialsDown/MiddleBut");
  const Steps steps{Row(Finish::Tap, guide_lock::Hole, SpareAnchor), Row(Finish::EquipmentQualityUp, guide_lock::Block),
                    Row(Finish::CardShown)};

  Begin(steps);
  TapRing();
  Advance(3);
  EXPECT_EQ(Number(), 3);

  // The next piece lacks its gold.
  Begin({Row(Finish::MarksMade)});
  PressOn(CardUpgrade, "Equipment1/2/But");
  PressOn(CardUpgrade, "EquipmentDataPlane/Down/UpDown/LeftBut");
  OnServer([](practice::Call& call) { call.Take(item::Gold, call.Count(item::Gold)); });
  Advance(2);
  Begin(steps);
  TapRing();
  EXPECT_EQ(Number(), 2);
  Advance(3);
  EXPECT_EQ(Step(), 0);
  EXPECT_FALSE(IsLocked());
}

}  // namespace
