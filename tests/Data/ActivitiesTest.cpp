#include "ActivityListGetProto.pb.h"
#include "BalloonActivityPlayerRankDataProto.pb.h"
#include "Common/Records/LoadOpenData.h"
#include "Common/UISessionID.h"
#include "Data/DataKit.h"
#include "OperationsActivityGetDataProto.pb.h"
#include "SupplyActivityGetInfoProto.pb.h"
#include "WorldBossLoadProto.pb.h"

using testing::ElementsAre;

namespace {

class ActivitiesTest : public DataTest {
 protected:
  ActivitiesTest() { EnterGame(); }
  Activities::Action Note(const std::string& sign) {
    return [this, sign] { m_Calls += sign; };
  }
  std::string m_Calls;
};

tutorial::ActivityListGetResponse List(const std::vector<int>& orders) {
  tutorial::ActivityListGetResponse list;
  for (const int order : orders) {
    tutorial::ActivityListEntry& entry = *list.add_activitylist();
    entry.set_activityid(order);
    entry.set_resid(0);
    entry.set_activitystate(2);
    entry.set_activitytype(10);
    entry.set_displayorder(order);
    entry.set_activityseconds(2);
  }
  list.set_currentdate("2026-12-26 06:00:00");
  return list;
}

TEST_F(ActivitiesTest, DetailsComeFirstAndThenTheList) {
  Data.SendActivityTotalInfoByEnum(ENUM_Event::ActivitySevenDay, 4, Note("a"), Note("-"));
  Data.SendActivityTotalInfoByEnum(ENUM_Event::ActivitySevenDay, 4, Note("b"));  // joins
  EXPECT_EQ(Waiting<tutorial::OperationsActivityGetDataRequest>(), 1);
  tutorial::OperationsActivityGetDataResponse details;
  for (const auto& [status, place] : std::vector<std::pair<int, int>>{{2, 1}, {0, 3}, {1, 2}}) {
    details.add_actmissionlist()->set_status(status);
    details.mutable_actmissionlist()->rbegin()->set_classid(place);
  }
  Answer<tutorial::OperationsActivityGetDataRequest>(details);
  EXPECT_EQ(Waiting<tutorial::ActivityListGetRequest>(), 1);
  Answer<tutorial::ActivityListGetRequest>(List({3, 1, 2}));
  EXPECT_EQ(m_Calls, "ab");
  std::vector<int> places;
  for (const auto& mission : Data.GetActivityByEnum<OperationsActivity>(4)->actMissionList)
    places.push_back(mission.classId);
  EXPECT_THAT(places, ElementsAre(2, 3, 1));
  EXPECT_EQ(Data.GetActivityTotalInfo()->front().activityId, 1);
  EXPECT_EQ(Data.GetActivityServerCurTime(), "2026-12-26 06:00:00");
  Advance(5);
  EXPECT_EQ(Data.GetActivityTotalInfo()->front().activitySeconds, 0);
  EXPECT_EQ(Data.GetActivityServerCurTime(), "2026-12-26 06:00:05");
  host::MoveDate(9 * 3600.0);  // the machine sleeps
  EXPECT_EQ(Data.GetActivityServerCurTime(), "2026-12-26 15:00:05");
}

TEST_F(ActivitiesTest, EachTypeAsksItsKeyAndOrdersItsMissions) {
  const struct {
    ENUM_Event type;
    int key;
    std::vector<int> places;  // of the missions 3, 1, 2, whose targets are 20, 30, 10
  } cases[] = {
      {ENUM_Event::ActivityCumulativePay, 2500, {1, 2, 3}}, {ENUM_Event::ActivityCumulativeSignIn, 2500, {2, 3, 1}},
      {ENUM_Event::ActivitySinglePay, 2500, {3, 1, 2}},     {ENUM_Event::ActivityBalloon, 2300, {}},
      {ENUM_Event::ActivityRechargeRank, 2503, {}},
  };
  tutorial::OperationsActivityGetDataResponse details;
  for (const auto& [place, target] : {std::pair(3, 20), {1, 30}, {2, 10}}) {
    auto& mission = *details.add_actmissionlist();
    mission.set_classid(place);
    mission.set_targetneed(target);
  }
  int id = 40;
  for (const auto& [type, key, places] : cases) {
    SCOPED_TRACE(static_cast<int>(type));
    m_Requests.clear();
    Data.SendNewWorkByActivity(type, ++id);
    ASSERT_EQ(Waiting(key), 1);
    if (places.empty()) continue;
    tutorial::OperationsActivityGetDataRequest asked;
    asked.ParseFromString(m_Requests[0].body);
    EXPECT_EQ(asked.actid(), id);
    Answer(key, details);
    std::vector<int> shown;
    for (const auto& mission : Data.GetActivityByEnum<OperationsActivity>(id)->actMissionList)
      shown.push_back(mission.classId);
    EXPECT_EQ(shown, places);
  }
}

TEST_F(ActivitiesTest, TheFirstListBringsTheFirstPayOffer) {
  tutorial::ActivityListGetResponse list = List({8});
  list.mutable_activitylist(0)->set_activitytype(static_cast<int>(ENUM_Event::ActivityFirstPay));
  Data.FirstSendActivityTotalInfo();
  Answer<tutorial::ActivityListGetRequest>(list);
  EXPECT_EQ(Waiting<tutorial::OperationsActivityGetDataRequest>(), 1);
}

TEST_F(ActivitiesTest, WhoeverWaitsLearnsThatThereIsNothing) {
  Data.SendNewWorkByActivity(ENUM_Event::ActivityVipGift, 1, Note("x"), Note("a"));  // has no details
  Data.SendNewWorkByActivity(ENUM_Event::ActivitySignIn, 1, Note("x"), Note("b"));
  Answer<tutorial::SignActivityGetInfoRequest>(result_code::ActivityClosed);
  EXPECT_EQ(m_Calls, "ab");
  EXPECT_TRUE(m_Opened.empty());

  // A refusal is told at once to the one, and repeated for the other.
  Data.SendNewWorkByActivity(ENUM_Event::ActivitySignIn, 1, Note("x"), Note("c"));
  Data.SendNewWorkByActivity(ENUM_Event::ActivitySignIn, 1, Note("d"));
  Answer<tutorial::SignActivityGetInfoRequest>(result_code::NotAllowed);
  EXPECT_EQ(m_Calls, "abc");
  EXPECT_EQ(m_Opened.size(), 1u);
  Advance(2.9);
  Data.SendNewWorkByActivity(ENUM_Event::ActivitySignIn, 1, Note("e"));  // joins the repetition
  EXPECT_EQ(Waiting<tutorial::SignActivityGetInfoRequest>(), 0);
  Advance(0.2);
  Answer<tutorial::SignActivityGetInfoRequest>();
  EXPECT_EQ(m_Calls, "abcde");
  EXPECT_EQ(Waiting<tutorial::SignActivityGetInfoRequest>(), 0);
}

TEST_F(ActivitiesTest, ARefusedListRepeatsTheWholeRefresh) {
  Data.SendActivityTotalInfoByEnum(ENUM_Event::ActivitySignIn, 1, Note("a"));
  Answer<tutorial::SignActivityGetInfoRequest>();
  Answer<tutorial::ActivityListGetRequest>(result_code::NotAllowed);
  Advance(5.1);
  Answer<tutorial::SignActivityGetInfoRequest>();
  Answer<tutorial::ActivityListGetRequest>(List({1}));
  EXPECT_EQ(m_Calls, "a");
}

TEST_F(ActivitiesTest, AnUnreadableAnswerKeepsWhatIsHeld) {
  tutorial::SupplyActivityGetInfoResponse supply;
  supply.set_supplytakestate("[1,0,1]");
  Data.SendNewWorkByActivity(ENUM_Event::ActivitySupply, 2);
  Answer<tutorial::SupplyActivityGetInfoRequest>(supply);
  supply.set_supplytakestate("[1,");
  Data.SendNewWorkByActivity(ENUM_Event::ActivitySupply, 2, Note("x"), Note("a"));
  Answer<tutorial::SupplyActivityGetInfoRequest>(supply);
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(m_Calls, "a");
  EXPECT_THAT(Data.GetActivityByEnum<SupplyActivity>(2)->supplyTakeState, ElementsAre(1, 0, 1));
  EXPECT_EQ(Data.GetActivityByEnum<SignActivity>(2), nullptr);
}

TEST_F(ActivitiesTest, AFightWithTheWorldBossCounts) {
  Data.SetWordBossChange(5, 5);
  tutorial::WorldBossLoadResponse boss;
  boss.set_pktimes(3);
  Data.SendNewWorkByActivity(ENUM_Event::ActivityWorldBoss2, 4);
  Answer<tutorial::WorldBossLoadRequest>(boss);
  Data.SetWordBossChange(50, 500);
  EXPECT_EQ(Data.GetActivityByEnum<WorldBossRecord>(4)->pkTimes, 2);
  EXPECT_EQ(Data.GetWordBoss()->weekHurtSum, 500);
}

TEST_F(ActivitiesTest, TheBalloonRankingIsFetchedOnce) {
  int calls = 0;
  const auto count = [&](BalloonRanks* ranks) { calls += ranks ? 1 : 100; };
  Data.GetBalloonActivity(count);
  ASSERT_EQ(m_Opened.back().first, UISessionID::Load);
  std::any_cast<LoadOpenData>(m_Opened.back().second).theCallBack();
  Answer<tutorial::BalloonActivityPlayerRankDataRequest>();
  Data.GetBalloonActivity(count);
  EXPECT_EQ(calls, 2);
  EXPECT_EQ(Waiting<tutorial::BalloonActivityPlayerRankDataRequest>(), 0);
  Data.SetBalloonActivity(4, 900);
  Data.GetBalloonActivity([](BalloonRanks* ranks) { EXPECT_EQ(ranks->plyaerRank.rankValue, 900); });
}

}  // namespace
