/*
 * Drives the data store through whole sessions: a login record goes into Data, the requests this
 * causes are answered or refused by hand, and the clock moves only by Advance. Results are read
 * back from the getters of Data, from the requests still waiting and from the windows opened. Much
 * of it concerns what a logout or a second login must wipe and what must go on being repeated. The
 * later tests set guide progress, player level and campaign state directly to see which guides and
 * teams are offered. The running guide and the time scale outlive a single call, so tests that
 * change them put them back.
 */
#include "ActivityListGetProto.pb.h"
#include "Common/Guide.h"
#include "Common/Ids.h"
#include "Common/Records/BattleUIData.h"
#include "Common/UISessionID.h"
#include "Data/DataKit.h"
#include "Data/TeamStore.h"
#include "EmailListGetProto.pb.h"
#include "Excels/GuideTables.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Excels/Table.h"
#include "GetTeamsInfoProto.pb.h"
#include "Host/Storage.h"
#include "Kit/Altered.h"
#include "RaiderTeamsInfoProto.pb.h"
#include "WizardInfoListGetProto.pb.h"
#include "WizardStepSaveProto.pb.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

TEST_F(DataTest, AFetchRepeatsEveryFiveSecondsUntilItSucceeds) {
  Data.SetOwnData(Game);
  // The sum shows three waiting requests in all; the refusal below then picks out one of them.
  EXPECT_EQ(Waiting<tutorial::EmailListGetRequest>() + Waiting<tutorial::GetTeamsInfoRequest>() +
                Waiting<tutorial::ActivityListGetRequest>(),
            3);
  Answer<tutorial::GetTeamsInfoRequest>(result_code::NotAllowed);
  EXPECT_EQ(m_Opened.size(), 1u);  // says why
  EXPECT_EQ(Waiting<tutorial::GetTeamsInfoRequest>(), 0);
  // Just past the five seconds, so exactly one repeat is due.
  Advance(5.1);
  EXPECT_EQ(Waiting<tutorial::GetTeamsInfoRequest>(), 1);
  Answer<tutorial::GetTeamsInfoRequest>();
  // Twenty seconds would hold several more repeats if the success had not ended them.
  Advance(20);
  EXPECT_EQ(Waiting<tutorial::GetTeamsInfoRequest>(), 0);
}

TEST_F(DataTest, AFetchThatWaitedAtTheLogoutIsRepeatedAfterTheNextLogin) {
  Data.SetOwnData(Game);
  Answer<tutorial::EmailListGetRequest>(result_code::NotAllowed);
  Data.LeaveGame();
  // Drops the requests of the login, so anything found after the twenty seconds could only be a
  // repeat left over from the session that ended.
  m_Requests.clear();
  Advance(20);
  EXPECT_THAT(m_Requests, IsEmpty());
  Data.SetOwnData(Game);
  // Refused a second time: a mark left from the first session, saying that a repeat is already
  // planned, would keep the new one from being sent.
  Answer<tutorial::EmailListGetRequest>(result_code::NotAllowed);
  Advance(5.1);
  EXPECT_EQ(Waiting<tutorial::EmailListGetRequest>(), 1);
}

TEST_F(DataTest, AYoungPlayerHasNoMail) {
  const int opens = Data.GetLUpgradeConfigUnlockLv(feature::Mail).value();
  // One level below the threshold and the threshold itself. The lower one goes first, so that its
  // zero is counted before any mail request has been sent.
  for (const int level : {opens - 1, opens}) {
    Game.mutable_player()->set_level(level);
    Data.SetOwnData(Game);
    EXPECT_EQ(Waiting<tutorial::EmailListGetRequest>(), level == opens ? 1 : 0);
  }
}

TEST_F(DataTest, AnAnswerThatCannotBeReadIsAskedForAgain) {
  Data.SetOwnData(Game);
  bool hasProgress = false;
  Data.GetWizardInfoList([&](WizardInfo&) { hasProgress = true; });
  const int keys[] = {604, 803, 1600, 2100};
  // A byte of 0xff announces a further byte that never comes, so protobuf cannot parse it although
  // the result code is 0. Each answer has a Guard of its own, so one failure does not keep the
  // next key from its turn.
  for (const int key : keys) host::Guard([&] { Answer(key, 0, "\xff"); });
  EXPECT_EQ(TakeErrors().size(), 4u);
  Advance(5.1);
  for (const int key : keys) EXPECT_EQ(Waiting(key), 1) << key;
  // The callback handed over before the unreadable answer must still be held, since nobody asks
  // for the progress again.
  Answer<tutorial::WizardInfoListGetRequest>();
  EXPECT_TRUE(hasProgress);
}

TEST_F(DataTest, TheLoginBringsEmblemsAndPresets) {
  for (const int id : {5, 6}) Game.add_tattoolist()->set_id(id);
  Data.SetOwnData(Game);
  Data.RemoveTattooItem(5);
  EXPECT_THAT(Data.GetTattooList(), ElementsAre(testing::Field(&TattooRecord::id, 6)));

  // Preset 2 is added while the request is still open and the answer knows only preset 3. The
  // answer has to be merged into the list; replacing it would lose "Embers".
  Data.AddOneCorpsPreset(2, "Embers", {});  // quicker than the answer
  tutorial::GetTeamsInfoResponse presets;
  presets.add_teams()->set_id(3);
  presets.mutable_teams(0)->set_teamsname("Sparks");
  Answer<tutorial::GetTeamsInfoRequest>(presets);
  const auto named = [](const char* name) { return testing::Field(&TeamsRecord::teamsName, name); };
  EXPECT_THAT(Data.GetCorpsPresetList(), ElementsAre(Pair(2, named("Embers")), Pair(3, named("Sparks"))));
  // This second login gets no answer, so a preset still listed would come from the session before.
  Data.SetOwnData(Game);
  EXPECT_THAT(Data.GetCorpsPresetList(), IsEmpty());
}

TEST_F(DataTest, TheOwnRowOfARankingShowsThePresentName) {
  EnterGame();
  std::vector<RankRecord> rows(2);
  // Only this row carries the player's own role id. Row 0 keeps its default id and must stay
  // untouched, while this one gets the new name and the player's level.
  rows[1].roleId = 77;
  Data.SetOwnName("Bea");
  Data.SetOwnRankInfo(rows);
  EXPECT_EQ(rows[0].nickName, "");
  EXPECT_EQ(rows[1].nickName, "Bea");
  EXPECT_EQ(rows[1].level, 30);
}

TEST_F(DataTest, TheTargetsOfASnatchStayWithTheirPlayer) {
  EnterGame();
  tutorial::RaiderTeamsInfoResponse targets;
  targets.add_teamlist();
  targets.set_sceonds(20);
  Data.SetHuntingData(304101, targets);
  // The time left is worked out from the clock: 20 seconds announced less 5 passed gives 15.
  Advance(5);
  EXPECT_EQ(Data.GetShareHuntingTime(), 15);
  EXPECT_EQ(Data.GetHuntingData(304101)->HuntingData.size(), 1u);
  // The same player comes back, yet both the countdown and the targets are gone: the time reads 0
  // and the lookup gives null.
  Data.LeaveGame();
  EnterGame();
  EXPECT_EQ(Data.GetShareHuntingTime(), 0);
  EXPECT_EQ(Data.GetHuntingData(304101), nullptr);
}

TEST_F(DataTest, SendsLeaveOneByOneAndNoneReachesTheNextLogin) {
  std::string order;
  for (const char* name : {"a", "b"}) Data.SendMessageList([&order, name] { order += name; });
  // The flag puts this send ahead of those already waiting, which is why "E" comes out before "a".
  Data.SendMessageList([&order] { order += "E"; }, true);
  // Nothing has left after 0.15 seconds and one send after 0.17. The next 0.16 seconds let out
  // just one more, so the gap applies between sends as well as before the first.
  Advance(0.15);
  EXPECT_EQ(order, "");
  Advance(0.02);
  EXPECT_EQ(order, "E");
  Advance(0.16);
  EXPECT_EQ(order, "Ea");
  // With the time scale at 0 the queue stands still, and "b" is still in it when the player
  // leaves.
  host::SetTimeScale(0);
  Advance(1);
  EXPECT_EQ(order, "Ea");
  // This send is queued while the logout is running, so the queue has to be emptied after the hook
  // too. If "b" or "closing" survived, the last check would find more than "Ean".
  Data.OnLeaveGame = [&](bool) { Data.SendMessageList([&order] { order += "closing"; }); };
  Data.LeaveGame();
  // The hook refers to locals of this test and must not outlive them.
  Data.OnLeaveGame = {};
  host::SetTimeScale(1);
  Data.SendMessageList([&order] { order += "n"; });
  Advance(1);
  EXPECT_EQ(order, "Ean");
}

TEST_F(DataTest, FeaturesOpenWithThePlayersLevel) {
  EnterGame();
  const int level = Data.GetLUpgradeConfigUnlockLv(52).value();  // third battle speed
  PlayerRecord& player = Data.GetUserData().player;
  int run = 0;
  std::vector<std::string> toasts;
  const Listener toast = EVENT_MESSAGE_CHANGES.Add([&](int, const std::string& text) { toasts.push_back(text); });
  player.level = level - 1;
  // True means still locked here, the opposite sense of IsFeatureOpen.
  EXPECT_TRUE(Data.GetLUpgradeConfigUnlockBool(52));
  // Below the level the callback is dropped and a toast naming the needed level appears instead.
  Data.GetLUpgradeConfigUnlock(52, [&] { ++run; });
  ASSERT_EQ(toasts.size(), 1u);
  EXPECT_THAT(toasts[0], testing::HasSubstr(std::to_string(level)));
  player.level = level;
  EXPECT_TRUE(Data.IsFeatureOpen(52));
  Data.GetLUpgradeConfigUnlock(52, [&] { ++run; });
  EXPECT_EQ(run, 1);
  Data.GetLUpgradeConfigUnlock(0, [&] { ++run; });  // no level lists it
  // An unlisted feature counts as neither locked nor open, so code must not take one answer as the
  // reverse of the other.
  EXPECT_FALSE(Data.GetLUpgradeConfigUnlockBool(0) || Data.IsFeatureOpen(0));
  // One run and one toast were counted before feature 0 was tried. Neither number can shrink, so a
  // sum of 2 proves that it caused neither.
  EXPECT_EQ(run + static_cast<int>(toasts.size()), 2);
  EXPECT_LE(Data.GetLUpgradeCfgPrompt(1).size(), 4u);
  EXPECT_THAT(Data.GetLUpgradeCfgPrompt(60), IsEmpty());
}

TEST_F(DataTest, GuideProgressIsFetchedUntilItComes) {
  EnterGame();
  int calls = 0;
  Data.GetWizardInfoList([&](WizardInfo&) { ++calls; });
  Answer<tutorial::WizardInfoListGetRequest>(result_code::NotAllowed);
  // Guide progress is asked for again after about one second, sooner than the five of the login's
  // fetches. The callback waits through both refusals.
  Advance(1.1);
  Answer<tutorial::WizardInfoListGetRequest>(result_code::NotAllowed);
  Advance(1.1);
  EXPECT_EQ(calls, 0);
  EXPECT_EQ(Data.RetunNextWizardStepId(4).wizardStrongId, 4);  // stands in until it comes
  EXPECT_FALSE(Data.WizardInfoData.has_value());
  tutorial::WizardInfoListGetResponse progress;
  // The strong id is left unset and reads as 0 in the message; the store turns that into 1.
  progress.add_wizardweaklist(101);
  Answer<tutorial::WizardInfoListGetRequest>(progress);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(Data.WizardInfoData->wizardStrongId, 1);  // the server's 0

  // Starts as true so that only the callback can make it false.
  bool saved = true;
  Data.SetWizardStepSave(1, 105, [&](bool success) { saved = success; });
  // The step is noted as soon as the save is sent, before the server has answered.
  EXPECT_THAT(Data.WizardInfoData->wizardWeakList, ElementsAre(101, 105));
  Answer<tutorial::WizardStepSaveRequest>(result_code::NotAllowed);
  EXPECT_FALSE(saved);
}

TEST_F(DataTest, TheHousekeeperOffersUnfinishedGuides) {
  EnterGame();
  // Builds the list anew on each call, because the offers depend on the progress set in between.
  const auto offers = [&] {
    std::vector<int> guides;
    for (const HousekeeperTalkEntry& entry : Data.GetLHousekeeperConfigTalkList())
      if (entry.typevalue == 2) guides.push_back(entry.Id);
    return guides;
  };
  // No progress has come yet, and without it no guide may be offered, since a finished one could
  // not be told apart.
  EXPECT_THAT(offers(), IsEmpty());
  Data.WizardInfoData = WizardInfo{};
  const auto open = offers();
  ASSERT_THAT(open, testing::Contains(100));  // how to level up a hero
  const auto start = Data.ReturnWeakGuide(UISessionID::Home);
  ASSERT_TRUE(start);
  // Marks every guide on offer as finished, which must empty the housekeeper's list and also stop
  // the weak guide of the home screen.
  Data.WizardInfoData->wizardWeakList = open;
  EXPECT_THAT(offers(), IsEmpty());
  EXPECT_FALSE(Data.ReturnWeakGuide(UISessionID::Home));
}

TEST_F(DataTest, AnOfferWaitsForItsLevelItsHourAndItsActivity) {
  constexpr int Materials = 104, Balloons = 105;
  const int opens = LoadTable<LGuideListConfig>().Find(Balloons)->OpenLevel;
  // Each refused case differs from an accepted one in a single condition: one level too low,
  // another activity running, or 04:59 in place of 05:00.
  const struct {
    int guide, level;
    const char* clock;
    ENUM_Event running;
    bool isOffered;
  } cases[] = {
      {Balloons, opens, "12:00:00", ENUM_Event::ActivityBalloon, true},
      {Balloons, opens - 1, "12:00:00", ENUM_Event::ActivityBalloon, false},
      {Balloons, opens, "12:00:00", ENUM_Event::ActivitySignIn, false},
      {Materials, 30, "05:00:00", ENUM_Event::ActivitySignIn, true},
      {Materials, 30, "04:59:00", ENUM_Event::ActivitySignIn, false},
  };
  EnterGame();
  Data.WizardInfoData = WizardInfo{};
  for (const auto& [guide, level, clock, running, isOffered] : cases) {
    Data.GetUserData().player.level = level;
    tutorial::ActivityListGetResponse list;
    tutorial::ActivityListEntry& activity = *list.add_activitylist();
    activity.set_activityid(1), activity.set_resid(0), activity.set_activitystate(2);
    activity.set_activitytype(static_cast<int>(running));
    list.set_currentdate(std::string("2026-03-11 ") + clock);
    // Asks again in every round, so that there is a request for the answer to meet; the answer
    // brings both the activity and the server's clock.
    Data.FirstSendActivityTotalInfo();
    Answer<tutorial::ActivityListGetRequest>(list);
    const auto talk = Data.GetLHousekeeperConfigTalkList();
    const auto offers = [id = guide](const HousekeeperTalkEntry& entry) { return entry.data && entry.Id == id; };
    EXPECT_EQ(std::ranges::any_of(talk, offers), isOffered) << guide << " at level " << level << ", " << clock;
  }
}

TEST_F(DataTest, AGuideStartsAfterItsCampaignLevelAndWhenNoOtherRuns) {
  struct Running : Guide {
    bool isLGuide() const override { return true; }
  };
  EnterGame();
  Data.WizardInfoData = WizardInfo{};
  const auto starting = [&] { return Data.ReturnWeakGuide(UISessionID::Home).value().id; };
  // Taken from the tables rather than written down, so the test follows whatever guide comes
  // first.
  const int first = starting();
  // Ties that guide to campaign level 10101. Until the level is done another guide takes its
  // place, and value() in the lambda relies on there being one.
  const kit::Altered gate(LoadTable<LGuideListConfig>().Find(first)->OpenLevelID, 10101);
  EXPECT_NE(starting(), first);
  Data.UnlockNewLevels(101, 10101, 0);
  Data.SetPVEChapterInfoByFlag(101, 10101, 1);
  EXPECT_EQ(starting(), first);
  SetGuide(std::make_shared<Running>());
  EXPECT_FALSE(Data.ReturnWeakGuide(UISessionID::Home));
  // The guide is shared state, so a plain one replaces the running one before the next test.
  SetGuide(std::make_shared<Guide>());
}

// A guide whose end can be switched by the test; the default team is filled in only while it
// reports completion.
struct FinishedGuide : Guide {
  bool Finished = true;
  bool IsGuideForceComplete() const override { return Finished; }
};

TEST_F(DataTest, TeamsAreKeptForEachRole) {
  AddHero(1016);
  AddHero(1002);
  EnterGame();
  const auto guide = std::make_shared<FinishedGuide>();
  SetGuide(guide);
  const LLevelTypeConfig& campaign = Data.GetLevelTypeConfig(1);
  EXPECT_THAT(GetCorpData(campaign), ElementsAre(Pair(1, 1016), Pair(2, 1002)));  // whom he owns of the default team
  // Works on the installed guide because the test kept its pointer. With nothing saved and the
  // guide unfinished, no default team appears.
  guide->Finished = false;
  EXPECT_THAT(GetCorpData(campaign), IsEmpty());
  // Zeros and the repeated hero are stored as given, slot by slot; saving neither closes gaps nor
  // removes duplicates.
  SetCorpData(campaign, {1002, 0, 1002, 0, 0});
  EXPECT_THAT(GetCorpData(campaign), ElementsAre(Pair(1, 1002), Pair(2, 0), Pair(3, 1002), Pair(4, 0), Pair(5, 0)));
  EXPECT_TRUE(Data.GetSaveTeamsById({1002}, 1));
  EXPECT_FALSE(Data.GetSaveTeamsById({1002, 1016}, 1) && Data.GetSaveTeamsById({1016}, 1));
  // Teams are looked up under the current player id, so another id finds none of those just saved.
  host::storage::SetText("playerId", "other");
  EXPECT_THAT(GetCorpData(campaign), IsEmpty());
  // The place in the text decides the slot. "x" is no number, so slot 2 is left out, but 1021
  // still lands in slot 3 and the zeros stay as slots 4 and 5.
  host::storage::SetText("other//1", "1001/x/1021/0/0");
  EXPECT_THAT(GetCorpData(campaign), ElementsAre(Pair(1, 1001), Pair(3, 1021), Pair(4, 0), Pair(5, 0)));
  SetGuide(std::make_shared<Guide>());
}

}  // namespace
