#include <algorithm>
#include <map>

#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattleBase.h"
#include "Common/Records/PromptTipsData.h"
#include "Controller/Guide/Anchors.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/HeroTables.h"
#include "Host/Device.h"
#include "Host/Pointing.h"
#include "Host/Random.h"
#include "Kit/Altered.h"
#include "Kit/Pupil.h"
#include "WizardStepSaveProto.pb.h"
#include "server/Registry.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using namespace UISessionID;

constexpr int PipsChips = 511016;

// The forced chain, played by a new player.
class Chain : public Pupil {
 protected:
  void BeginAt(int module, const kit::Change& more = {}) {
    EnterWith([&](practice::Call& call) {
      call.Me.Get<Progress>().set_wizardstrongid(module);
      if (more) more(call);
    });
  }
  void GiveUpTheBattle() {
    UntilFighting();
    Advance(0.5);
    EVENT_BATTLE_HALFWAY_QUIT();
  }

  kit::Newcomers m_Newcomers;
};

TEST_F(Chain, TheFirstEveningLeadsFromTheStoryToTheFirstWeakGuides) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  EXPECT_THAT(OwnHeroes(), ElementsAre(1001, 1002));
  EXPECT_TRUE(UntilShown(Story));
  EXPECT_FALSE(Shown(Home));

  Follow([] { return Module() == 8; });
  EXPECT_THAT(OwnHeroes(), ElementsAre(1001, 1002, 1004, 1016));
  EXPECT_EQ(Saved().wizardstrongid(), 8);
  LogInAgain();
  FollowTo(801);
  EXPECT_FALSE(On(Home, "Housekeeper").Visible());

  FollowTo(10004);
  EXPECT_THAT(OwnHeroes(), ElementsAre(1001, 1002, 1004, 1016, 1021));
  EXPECT_GT(Game().GetMaxStar(10103), 0);
  EXPECT_TRUE(On(Home, "Housekeeper").Visible());
  EXPECT_TRUE(On(Home, "Event").Visible());
  FollowTo(10012);
  EXPECT_EQ(Game().GetSaveHeroList().at(1001)->level, 2);
  Follow([] { return Step() == 0; });
  EXPECT_EQ(Game().GetSaveHeroList().at(1001)->level, 3) << "the lesson's tonic shows what it is for";
  EXPECT_THAT(Saved().wizardweaklist(), ElementsAre(100));

  // The next one leaves him time for a battle.
  LogInAgain();
  Advance(3);
  EXPECT_EQ(Step(), 0);
  LogInAgain([](practice::Call& call) {
    kit::PlayUpTo(call, 1);  // one level more
    call.Role().set_level(3);
  });
  FollowTo(11604);
}

TEST_F(Chain, HerLetterComesWhenSheLeadsToIt) {
  BeginAt(6, [](practice::Call& call) { kit::PlayUpTo(call, 1); });
  PressOn(Home, "MoreBut");
  PressOn(Home, "MoreFrame/MailBut");
  ASSERT_TRUE(UntilShown(Mail));
  Advance(1);
  EXPECT_TRUE(Game().GetEmails().empty()) << "he would be led to a letter that he knows";

  LogInAgain([](practice::Call& call) {
    kit::PlayUpTo(call, 2);
    call.Me.Get<Progress>().set_wizardstrongid(7);
  });
  FollowTo(709);
}

TEST_F(Chain, WithTheForcedGuideSwitchedOffANewPlayerStandsInTheHomeHub) {
  const kit::Altered off(host::TheSettings().GuideMode, 0);
  ASSERT_NO_FATAL_FAILURE(Enter());
  Advance(3);
  EXPECT_TRUE(Shown(Home));
  EXPECT_FALSE(Shown(Story));
  EXPECT_EQ(Step(), 0);
}

// The second time all templates are cached, and screens report inside the press that opens them.
TEST_F(Chain, TwoPlayersOfOneRunMeetEveryMark) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  for (const bool isSecond : {false, true}) {
    if (isSecond) EnterAsAnother("bob");
    m_Met.clear();
    m_Alone.clear();
    m_Led.clear();
    Follow(IsChainOver);
    std::vector<int> missed;
    for (int module = 1; module <= 9; ++module) std::ranges::copy(Missed(module), std::back_inserter(missed));
    EXPECT_THAT(missed, ElementsAre(607, 608, 906, 907, 908, 909)) << "only the cards of those who are in the team";
    EXPECT_THAT(m_Alone, ElementsAre("HeroInfoShow", "AwardBox", "GetCard", "Home", "TeamsUpgrade", "AwardBox",
                                     "GetCard", "TeamsUpgrade"));
    EXPECT_THAT(m_Led, ElementsAre("StudentsRegister/btnFanHui", "Mail/LeaveBut", "StudentsRegister/btnFanHui"));
    EXPECT_EQ(Saved().wizardstrongid(), -1);
  }
}

TEST_F(Chain, ANewLoginAfterEachSaveGoesOnWithTheNextModule) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  for (const int next : {2, 3, 4, 5, 6, 7, 8, 9, -1}) {
    Follow([&] { return Game().WizardInfoData->wizardStrongId == next; });
    ASSERT_EQ(Saved().wizardstrongid(), next);
    LogInAgain();
    EXPECT_EQ(Step(), next < 0 ? 0 : next * 100 + 1);
  }
  EXPECT_THAT(OwnHeroes(), ElementsAre(1001, 1002, 1004, 1016, 1021));
}

TEST_F(Chain, WhoGivesUpAndGoesHomeIsLedBack) {
  BeginAt(6, [](practice::Call& call) { kit::PlayUpTo(call, 1); });
  Follow([] { return Step() == 613; });
  GiveUpTheBattle();
  PressOn(UISessionID::Settlement, "LeaveBut");
  PressOn(NLevel, "Content/btnFanHui");
  FollowTo(602);
}

TEST_F(Chain, WhoLosesIsShownTheWayToTheNextTry) {
  BeginAt(2);
  Follow([] { return Step() == 222; });
  GiveUpTheBattle();
  Follow([] { return Module() == 3; });
  EXPECT_THAT(m_Led, ElementsAre("SettlementPanel/LeaveBut", "nLevel/10101", "LevelInformation/ChallengeBut"));
}

TEST_F(Chain, WhoLooksAtAHeroBeforeTheNextLessonIsShownTheWayBack) {
  BeginAt(8, [](practice::Call& call) { kit::PlayUpTo(call, 2); });
  Follow([] { return Module() == 9; });
  PressOn(StudentsRegister, "Content/ScrollView/Content/1001/Button");
  ASSERT_TRUE(UntilShown(CardUpgrade));
  Follow([] { return Shown(Home); });
  EXPECT_THAT(m_Led, ElementsAre("CardUpgrade/LeaveBut", "StudentsRegister/btnFanHui"));
}

TEST_F(Chain, WhoOpensTheRosterInsteadOfTheCampaignIsShownTheWayBack) {
  BeginAt(6, [](practice::Call& call) { kit::PlayUpTo(call, 1); });
  PressOn(Home, "HeroBut");
  Follow([] { return Shown(Home); }, 10);
  EXPECT_THAT(m_Led, ElementsAre("StudentsRegister/btnFanHui"));
}

// The map's button stands where the settlement's was.
TEST_F(Chain, WhoLeavesABattleWithTwoClicksIsShownTheWayOutOfTheShop) {
  BeginAt(2);
  FollowTo(226);
  TapRing();
  PressOn(NLevel, "Content/btnShop");
  Follow([] { return Module() == 3 && Shown(Home); }, 20);
  EXPECT_THAT(m_Led, ElementsAre("Shop/LeaveBut"));
}

TEST_F(Chain, LostBattlesDoNotHoldItUp) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  Follow([] { return Step() == 104; });
  GiveUpTheBattle();
  FollowTo(202);

  Follow([] { return Step() == 222; });
  GiveUpTheBattle();
  PressOn(UISessionID::Settlement, "AgainBut");
  EXPECT_EQ(Saved().wizardstrongid(), 2);

  // Nor does a victory count of which the server has not heard.
  m_Wire->Refuse<tutorial::DungeonSettleRequest>(practice::NotAllowed);
  PressOn(PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut");
  Follow([] { return Shown(UISessionID::Settlement) && Step() == 222; });
  EXPECT_EQ(Saved().wizardstrongid(), 2);
  m_Wire->ToGame = {};
  PressOn(UISessionID::Settlement, "LeaveBut");
  PressOn(NLevel, "Content/ScrollViewInfo/Content/10101/Card");
  PressOn(PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut");
  FollowTo(301);
}

TEST_F(Chain, WhoLeavesTheMapBeforeItsLastMarkMeetsTheNextModuleAtHome) {
  BeginAt(2);
  FollowTo(226);
  TapRing();
  PressOn(NLevel, "Content/btnFanHui");
  ASSERT_FALSE(m_Met.contains(228));
  FollowTo(301);
}

TEST_F(Chain, OnlyTheMarkedButtonTakesPresses) {
  BeginAt(3);
  FollowTo(301);
  Press(On(Home, "HeroBut"));
  Advance(0.3);
  EXPECT_EQ(Step(), 301);
  EXPECT_TRUE(Shown(Home));
  EXPECT_TRUE(host::FindActive("UILayer/NormalRoot/Guide_TapFlash"));

  // Nor does anything on the next screen take presses, until its mark is there.
  FollowTo(304);
  TapRing();
  Until([] { return Shown(LiangJin) && TheUI().Shown<ScreenBase>(LiangJin)->Opened(); });
  ASSERT_FALSE(Ring());
  EXPECT_TRUE(host::FindActive("UILayer/NormalRoot/GuideBlackScreen"));
}

TEST_F(Chain, WhoHoldsTheMarkedHeroForHerDetailsGoesOnWithThatStep) {
  BeginAt(2);
  FollowTo(212);
  Hold(anchor::Find(3001001));
  ASSERT_TRUE(UntilShown(RoleAttribute));
  LetGo();
  Advance(3);
  EXPECT_FALSE(Ring());
  Press(On(RoleAttribute, "BGBut/Tips"));
  Advance(0.1);
  EXPECT_EQ(Step(), 212);
  FollowTo(221);
  EXPECT_TRUE(Game().GetSaveTeamsById({1001, 1002}, 1));
}

TEST_F(Chain, ARefusedDrawUnlocksTheGameAndTheLessonBeginsAnewAtHome) {
  BeginAt(3, [](practice::Call& call) { call.Take(301014, 1); });
  FollowTo(305);
  TapRing();
  Advance(1.5);
  EXPECT_TRUE(IsLocked());
  Advance(1);
  EXPECT_FALSE(IsLocked());
  EXPECT_EQ(Step(), 301);
  EXPECT_EQ(Saved().wizardstrongid(), 3);
  Follow([] { return Shown(Home) && Ring(); }, 20);
  EXPECT_EQ(Step(), 301);
}

TEST_F(Chain, ARefusedSummonSavesNothing) {
  BeginAt(5, [](practice::Call& call) {
    kit::PlayUpTo(call, 1);
    call.Give(PipsChips, 10);
  });
  FollowTo(505);
  BehindHisBack([](practice::Call& call) { call.Take(PipsChips, 10); });
  TapRing();
  EXPECT_TRUE(UntilShown(PromptTips));
  Advance(4);
  EXPECT_EQ(Step(), 505);
  EXPECT_TRUE(Ring());
  EXPECT_EQ(Saved().wizardstrongid(), 5);

  // Without the chips the lesson is passed over, and the next one does not ask for him.
  LogInAgain();
  FollowTo(612);
  EXPECT_THAT(OwnHeroes(), ElementsAre(1001, 1002));
}

TEST_F(Chain, AStepWaitsForRowsThatComeLate) {
  BeginAt(7, [](practice::Call& call) { kit::PlayUpTo(call, 2); });
  FollowTo(703);
  TapRingAndWaitFor<tutorial::EmailListGetRequest>(3);
  EXPECT_EQ(Step(), 705);

  // The mask of a pop-up lets the player answer what comes after it.
  FollowTo(709);
  OpenWindow(PromptTipsData{"?", [] {}});
  PressOn(PromptTips, "Frame/btnDothing");
  EXPECT_EQ(Step(), 709);
  Follow([] { return Module() == 8; });
}

TEST_F(Chain, TheHeroesOfTheFirstBattleSpeakWithTheirVoices) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  std::vector<int> voices;
  const Listener ears = EVENT_PLAYER_TEMPORARYMUSIC.Add([&](int voice) { voices.push_back(voice); });
  FollowTo(109);
  voices.clear();
  FollowTo(111);
  EXPECT_THAT(voices, testing::Contains(Game().GetHeroConfigByID(3007).IntroductionSound.at(0)));
}

TEST_F(Chain, AHeroGlowsWhileItTellsOfUltimates) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  host::SeedRandom(1);
  FollowTo(114);
  EXPECT_TRUE(std::ranges::any_of(CurrentBattle().m_Heros, [](const auto& hero) {
    return hero && hero->IsOwn() && hero->m_Energy == hero->GetAttribute(Enum_AttributeType::MaxEnergy);
  }));

  // The first tap closes the explanation, the second one counts for the hero.
  int released = 0;
  const Listener ears = EVENT_HERO_ENERGY_REMOVE.Add([&](int) { ++released; });
  const std::vector<Node> buttons = host::FindAny("BattleCanvas").FindAll("StrokesBut");
  const auto glowing = std::ranges::find_if(buttons, &Node::Visible);
  ASSERT_NE(glowing, buttons.end());
  const host::Vec2 hero = host::RectOf(*glowing).Middle();
  TapAt(hero);
  Advance(0.1);
  EXPECT_EQ(released, 0);
  TapAt(hero);
  Advance(0.1);
  EXPECT_EQ(released, 1);
}

TEST_F(Chain, ALogoutInTheOpeningStoryStartsNoBattle) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  ASSERT_TRUE(UntilShown(Story));
  Game().LeaveGame();
  Advance(3);
  EXPECT_FALSE(Shown(BattleUI));
  EXPECT_EQ(Step(), 0);
  EnterAsAnother("bob");
  EXPECT_TRUE(UntilShown(Story));
}

TEST_F(Chain, AnUnknownModuleCostsOneErrorAndCountsAsTheEnd) {
  BeginAt(77);
  PressOn(Home, "TaskBut");
  EXPECT_TRUE(UntilShown(Mission));
  EXPECT_TRUE(IsChainOver());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("77")));
  EXPECT_EQ(Saved().wizardstrongid(), 77);
}

TEST_F(Chain, AMissingAnchorCostsOneErrorAndLeavesNoLock) {
  BeginAt(4);
  FollowTo(404);
  On(Mission, "AchievementBut").SetName("Gone");
  Follow([] { return Step() == 401; }, 5);
  EXPECT_FALSE(IsLocked());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("AchievementBut")));
}

TEST_F(Chain, TheServerSavesOnlyWhatTheTablesKnow) {
  BeginAt(-1);
  const std::map<std::pair<int, int>, bool> isTaken = {
      {{0, 0}, false}, {{0, 1}, false},   {{0, 2}, true},  {{0, 9}, true},   {{0, 10}, false},
      {{0, -1}, true}, {{0, 100}, false}, {{1, 5}, false}, {{1, 100}, true}, {{1, 113}, false},
  };
  for (const auto& [save, expected] : isTaken) {
    tutorial::WizardStepSaveRequest request;
    request.set_wizardtype(save.first);
    request.set_wizardstepid(save.second);
    std::optional<bool> taken;
    AskServer(request, [&](const auto& answer) { taken = static_cast<bool>(answer); });
    Until([&] { return taken.has_value(); });
    EXPECT_EQ(taken, expected) << save.first << " " << save.second;
  }
}

}  // namespace
