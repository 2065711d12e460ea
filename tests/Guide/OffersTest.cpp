#include <algorithm>
#include <cstdlib>

#include "ActivityListGetProto.pb.h"
#include "Controller/Guide/Anchors.h"
#include "Controller/Level/Records.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/DefaultTable.h"
#include "Excels/GuideTables.h"
#include "Excels/HeroTables.h"
#include "Gear/Pieces.h"
#include "Host/Pointing.h"
#include "Kit/LevelUpLesson.h"
#include "Kit/Pupil.h"
#include "SmeltGetInfoProto.pb.h"
#include "UIScripts/Activity.h"
#include "server/Rules/Campaign.h"
#include "server/Rules/Robots.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using namespace UISessionID;

// The weak guides, for a player who is through the forced chain.
class Offers : public Pupil {
 protected:
  // All but this one are done.
  static void Leave(practice::Call& call, int guide) {
    Progress& progress = call.Me.Get<Progress>();
    progress.clear_wizardweaklist();
    for (const LGuideListConfig& row : LoadTable<LGuideListConfig>())
      if (row.Type == 1 && row.Id != guide) progress.add_wizardweaklist(row.Id);
  }
  static void GrowTo(practice::Call& call, int level) {
    call.Game().mutable_pvenormalinfo()->clear_dungeons();
    practice::OpenReachedLevels(call);
    kit::PlayUpTo(call, level < 5 ? level : level + 3);  // in the campaign he gets ahead of his own level
    call.Role().set_level(level);
    if (level < 8) return;  // the early guides are about heroes who have not grown yet
    for (tutorial::Hero& hero : *call.Game().mutable_herolist())
      hero = practice::UsualHero(hero.heroid(), level + 5, hero.id());
  }
  void EnterFor(int guide, int level, const kit::Change& more = {}) {
    EnterAs(level, [&](practice::Call& call) {
      Leave(call, guide);
      if (more) more(call);
    });
  }
  static bool IsOffered(int guide) {
    return std::ranges::any_of(Game().GetLHousekeeperConfigTalkList(),
                               [&](const HousekeeperTalkEntry& line) { return line.data && line.Id == guide; });
  }
  // A lesson that was done becomes due anew, while he is on another screen than the home hub.
  void Forget(int guide) {
    BehindHisBack([&](practice::Call& call) { Leave(call, guide); });
    std::erase(Game().WizardInfoData->wizardWeakList, guide);
  }
  void LoseABattle() {
    PressOn(Home, "JnstanceBut");
    PressOn(NLevel, "Content/ScrollViewInfo/Content/10102/Card");
    PressOn(PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut");
    UntilFighting();
    EVENT_BATTLE_HALFWAY_QUIT();
  }
  void FollowToTheEnd(int guide) {
    Follow([&] { return Step() / 100 == guide; }, 20);
    Follow([] { return Step() == 0; }, 300);
    EXPECT_FALSE(IsLocked());
    EXPECT_FALSE(Ring() || Bubble());
  }
};

// The player's level from which it can be offered, when he wins no more than one campaign level for each of his own.
int FirstLevelOf(const LGuideListConfig* guide) {
  constexpr int PerChapter = 5;
  const int level = guide->OpenLevelID;
  return std::max(guide->OpenLevel, level ? (level / 100 - 101) * PerChapter + level % 100 : 0);
}

// As early as it is offered; and once more, when all its templates are cached. GUIDE=105 follows only that one.
TEST_F(Offers, EachIsFollowedToItsEnd) {
  constexpr int AfterADefeat = 119, Boss = 109;
  std::vector<const LGuideListConfig*> guides;
  const char* only = std::getenv("GUIDE");
  for (const LGuideListConfig& guide : LoadTable<LGuideListConfig>())
    if (guide.Type == 1 && (!only || guide.Id == std::atoi(only))) guides.push_back(&guide);
  std::ranges::stable_sort(guides, {}, FirstLevelOf);

  EnterAs(1);
  for (const LGuideListConfig* guide : guides) {
    SCOPED_TRACE(guide->GuideName);
    for (const bool isFirst : {true, false}) {
      LogInAgain([&](practice::Call& call) {
        Leave(call, guide->Id);
        GrowTo(call, FirstLevelOf(guide));
      });
      if (isFirst && guide->Id == AfterADefeat) {
        LoseABattle();
      } else if (guide->Open_TriggerUI != Home) {
        Advance(1);
        ASSERT_TRUE(IsOffered(guide->Id));
        TheGuide().CheckGuideForce(Trigger::Lesson, Home, guide->Id);
      }
      FollowToTheEnd(guide->Id);
      if (guide->Id != Boss) EXPECT_THAT(Missed(guide->Id), IsEmpty());  // his entry is skipped while he is about
      EXPECT_THAT(Saved().wizardweaklist(), Contains(guide->Id));
      EXPECT_NE(host::TimeScale(), 0);
    }
  }
}

TEST_F(Offers, TheCrownArenaIsExplainedToWhoeverEntersItFirst) {
  EnterFor(0, 10);
  PressOn(Home, "ExpeditionBut");
  Forget(120);
  PressOn(ZCHome, "ScrollViewInfo/Content/Wrestling");
  FollowTo(12008);
  FollowToTheEnd(120);
  EXPECT_TRUE(Shown(CrownArenaHome));
  EXPECT_THAT(Saved().wizardweaklist(), Contains(120));
}

// The practice server's boss is always about. Another server may list him before his time.
TEST_F(Offers, ABossWhoIsStillToComeIsPointedAt) {
  EnterFor(109, 20);
  m_Wire->Rewrite<tutorial::ActivityListGetRequest>([](auto& answer) {
    for (auto& activity : *answer.mutable_activitylist()) activity.set_activitystate(activity_state::Coming);
  });
  LogInAgain();
  Advance(1);
  TheGuide().CheckGuideForce(Trigger::Lesson, Home, 109);
  FollowToTheEnd(109);
  EXPECT_THAT(m_Met, Contains(10905));
  EXPECT_THAT(Missed(109), ElementsAre(10908)) << "his page is open then";
}

TEST_F(Offers, TheForgeLessonWaitsForFurnacesThatComeLate) {
  EnterFor(111, 17);
  FollowTo(11107);
  TapRingAndWaitFor<tutorial::SmeltGetInfoRequest>(3);
  EXPECT_EQ(Step(), 11108);
  FollowToTheEnd(111);
  EXPECT_THAT(Saved().wizardweaklist(), Contains(111));
}

TEST_F(Offers, OneTapCompletesOneStep) {
  EnterAs(2);
  PressOn(Home, "HeroBut");
  PressOn(StudentsRegister, "Content/ScrollView/Content/1001/Button");
  ASSERT_TRUE(UntilShown(CardUpgrade));  // from now on it opens inside the tap
  LogInAgain([](practice::Call& call) { Leave(call, 100); });
  FollowTo(10007);
  TapRing();
  Advance(1);
  EXPECT_EQ(Step(), 10008);
  EXPECT_TRUE(Ring());
  EXPECT_THAT(Saved().wizardweaklist(), Not(Contains(100)));
}

TEST_F(Offers, TheRosterIsScrolledToTheCardAndStandsStill) {
  EnterFor(100, 20, [](practice::Call& call) {
    for (const LHeroConfig& row : LoadTable<LHeroConfig>()) {
      if (row.Display != hero_display::Always || row.Id == 1001) continue;
      tutorial::Hero& hero = call.FindHero(row.Id) ? *call.FindHero(row.Id) : call.AddHero(row.Id);
      hero.set_level(20);
      call.Changed(hero);
    }
  });
  FollowTo(10007);
  const Node card = anchor::Find(2001001), list = host::ListAround(card);
  const host::Vec2 scrolled = list.ScrollPos(), finger = host::RectOf(card).Middle() + host::Vec2{360, 640};
  EXPECT_GT(scrolled.y, 500);
  EXPECT_NEAR(host::RectOf(card).bottom, host::RectOf(list).bottom, 1);
  const auto drag = [&] {
    host::PressAt(finger.x, finger.y);
    host::DragTo(finger.x, finger.y - 300);
    host::ReleaseAt(finger.x, finger.y - 300);
  };
  drag();
  EXPECT_EQ(list.ScrollPos(), scrolled);

  // Its anchor goes: the guide ends, and the list is free again.
  card.SetActive(false);
  Advance(0.1);
  EXPECT_EQ(Step(), 0);
  drag();
  EXPECT_LT(list.ScrollPos().y, scrolled.y);
}

TEST_F(Offers, OneThatIsBrokenOffRestsUntilTheNextLogin) {
  EnterFor(116, 5, [](practice::Call& call) { call.Take(item::Gold, call.Count(item::Gold)); });
  FollowTo(11610);
  TapRing();
  Advance(2.5);
  EXPECT_EQ(Step(), 0);
  EXPECT_FALSE(IsLocked());
  EXPECT_FALSE(IsOffered(116));
  EXPECT_THAT(Saved().wizardweaklist(), Not(Contains(116)));
  LogInAgain();
  FollowTo(11604);
}

// Or it would hold back the housekeeper, the "+" buttons and all other lessons.
TEST_F(Offers, OneThatWaitsForAnotherScreenEndsAtHome) {
  EnterFor(122, 8);
  TheGuide().CheckGuideForce(Trigger::Lesson, Home, 122);
  FollowTo(12209);
  BehindHisBack([](practice::Call& call) { call.Take(item::Energy, call.Count(item::Energy)); });
  TapRing();
  Advance(3);
  ASSERT_EQ(Step(), 12210);
  TheUI().GoBackHome();
  Advance(1);
  EXPECT_EQ(Step(), 0);
}

TEST_F(Offers, OneThatWaitsForHomeRestsOnAnotherScreen) {
  EnterFor(119, 3);
  PressOn(Home, "HeroBut");
  PressOn(StudentsRegister, "Content/ScrollView/Content/1001/Button");
  Advance(1);
  OpenWindow(NLevelData{1, 101, 10102});  // as a hero's item names its source
  CloseWindow(CardUpgrade);
  PressOn(NLevel, "Content/ScrollViewInfo/Content/10102/Card");
  PressOn(PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut");
  UntilFighting();
  EVENT_BATTLE_HALFWAY_QUIT();
  FollowTo(11904);  // the way home, on the map
  TapRing();
  Advance(1);
  ASSERT_TRUE(Shown(CardUpgrade));
  EXPECT_EQ(Step(), 0);
}

TEST_F(Offers, OneThatIsOvertakenRests) {
  EnterFor(100, 2);
  FollowTo(10004);
  TapRing();
  PressOn(StudentsRegister, "Content/ScrollView/Content/1001/Button");  // before he is told to
  ASSERT_TRUE(UntilShown(CardUpgrade));
  Advance(1);
  EXPECT_EQ(Step(), 0);
  EXPECT_EQ(On(MainPage, "Wealth/Gold/GoldAdd").Opacity(), 1);
}

TEST_F(Offers, TheShardsOfTheFirstLetterRaiseTheFirstStar) {
  constexpr int Odo = 1002;
  EnterFor(103, 6, [](practice::Call& call) {
    for (const ItemCount& gift : Game().m_DefCfg.LogInMail.at(0).ItemList) call.Give(gift.Id, gift.Count);
  });
  FollowToTheEnd(103);
  EXPECT_EQ(Game().GetSaveHeroData(Odo)->starLevel, 2);
}

TEST_F(Offers, TheGemLessonPassesAHeroWhoWearsOne) {
  EnterFor(107, 28, [](practice::Call& call) {
    pieces::Add(call, pieces::Gem{.Wearer = 1001});
    for (const int hero : {1003, 1005, 1006}) call.AddHero(hero);
  });
  FollowToTheEnd(107);
  EXPECT_THAT(Missed(107), IsEmpty());

  // The row of heroes, out of sight when the lesson ends, moves again.
  PressOn(Gem, "Frame/Hero");
  const Node strip = On(OwnDownCard, "Own");
  const host::Vec2 stood = strip.ScrollPos(), finger = host::RectOf(strip).Middle() + host::Vec2{360, 640};
  host::PressAt(finger.x, finger.y);
  host::DragTo(finger.x + 50, finger.y);
  host::ReleaseAt(finger.x + 50, finger.y);
  EXPECT_GT(strip.ScrollPos().x, stood.x) << stood.x;
}

TEST_F(Offers, WhoHasTheStarsForTwoBoxesTakesBoth) {
  EnterFor(115, 4);
  TheGuide().CheckGuideForce(Trigger::Lesson, Home, 115);
  FollowTo(11507);
  TapRing();
  PressOn(AwardBox, "BGBut/Tips");
  EXPECT_EQ(Step(), 11508);  // which waits for him to leave
  PressOn(NLevelJiangLi, "Content/GameObject/ExpeditionStageRewardItem2/Button");
  PressOn(AwardBox, "BGBut/Tips");
  EXPECT_FALSE(IsLocked());
  TapAt({0, -600});  // beside the boxes
  FollowToTheEnd(115);
}

TEST_F(Offers, WhoLeavesALessonForTheHubFindsItsShortcuts) {
  EnterFor(118, 6, [](practice::Call& call) { GrowTo(call, 6); });
  TheGuide().CheckGuideForce(Trigger::Lesson, Home, 118);
  FollowTo(11810);
  PressOn(NLevel, "Content/btnFanHui");
  Advance(1);
  ASSERT_TRUE(Shown(Home));
  EXPECT_EQ(On(MainPage, "Wealth/Gold/GoldAdd").Opacity(), 1);
}

TEST_F(Offers, AMarkedButtonThatDoesNothingHoldsNobody) {
  EnterFor(100, 2);
  FollowTo(10004);
  On(Home, "HeroBut").SetEnabled(false);
  Advance(2.5);
  EXPECT_EQ(Step(), 0);
  EXPECT_FALSE(IsLocked());
}

TEST_F(Offers, ItsMarksStepBackForTheChat) {
  EnterFor(100, 2);
  FollowTo(10004);
  PressOn(Chat, "ChatBut");
  Advance(0.1);
  Shot("guide-chat");
  EXPECT_FALSE(Ring() || Bubble());
  Advance(3);
  PressOn(Chat, "Content/BGBut/Tips");
  Advance(0.1);
  EXPECT_EQ(Step(), 10004);
  EXPECT_TRUE(Ring() && Bubble());
}

TEST_F(Offers, HerOfferLeadsIntoABattleWhichGoesOnWhenItIsBrokenOff) {
  EnterFor(122, 8);
  ASSERT_TRUE(Until([] { return Shown(Home) && On(Home, "Talk/StartBut").Visible(); }, 4000));
  PressOn(Home, "Talk/StartBut");
  FollowTo(12210);
  EXPECT_EQ(host::TimeScale(), 0);
  anchor::Find(620).SetActive(false);
  Advance(0.1);
  EXPECT_NE(host::TimeScale(), 0);
  EXPECT_FALSE(IsLocked());
}

TEST_F(Offers, ANewLevelLeavesHimWhereHeIs) {
  EnterFor(100, 1);
  PressOn(Home, "TaskBut");
  OnServer([](practice::Call& call) { call.Give(item::PlayerExperience, 7); });
  PressOn(TeamsUpgrade, "Frame/Exit");
  Advance(1);
  EXPECT_TRUE(Shown(Mission));
  PressOn(Mission, "LeaveBut");
  FollowTo(10004);
}

TEST_F(Offers, AnotherTableMayStartItFromTheLevelUpPopup) {
  EnterFor(100, 1);
  const kit::LevelUpLesson lesson(100);
  PressOn(Home, "TaskBut");
  OnServer([](practice::Call& call) { call.Give(item::PlayerExperience, 7); });
  PressOn(TeamsUpgrade, "Frame/Exit");
  ASSERT_TRUE(Until([] { return static_cast<bool>(Ring()); }, 0.4));  // the hub is quicker than the pop-up
  TapRing();
  Advance(0.6);
  EXPECT_EQ(Step(), 10006);
}

TEST_F(Offers, ItGoesOnWhenTheLevelUpPopupComesOverTheHub) {
  EnterFor(100, 1);
  PressOn(Home, "TaskBut");
  OnServer([](practice::Call& call) { call.Give(item::PlayerExperience, 7); });
  Advance(0.8);  // it takes a second, and comes while the hub opens
  Press(On(Mission, "LeaveBut"));
  ASSERT_TRUE(Until([] { return Step() == 10003; }));
  PressOn(TeamsUpgrade, "Frame/Exit");
  EXPECT_TRUE(Until([] { return Step() == 10004 && Ring(); }, 1));
}

TEST_F(Offers, WhoAcceptsALessonNeedNotWaitForTheBattleBeforeIt) {
  EnterFor(101, 3);
  Advance(2);
  ASSERT_EQ(Step(), 0);
  ASSERT_TRUE(Until([] { return Shown(Home) && On(Home, "Talk/StartBut").Visible(); }, 4000));
  EXPECT_EQ(On(Home, "JnstanceBut/GuideTips").Opacity(), 1);
  PressOn(Home, "Talk/StartBut");
  FollowTo(10104);
  EXPECT_EQ(On(Home, "JnstanceBut/GuideTips").Opacity(), 0) << "it would beckon elsewhere";
}

TEST_F(Offers, NoneOutlivesTheLogout) {
  EnterFor(100, 2);
  FollowTo(10004);
  const kit::Newcomers newcomers;
  EnterAsAnother("bob");
  EXPECT_TRUE(UntilShown(Story));
  EXPECT_EQ(Step(), 102);
  EXPECT_FALSE(IsLocked());
}

}  // namespace
