#include <algorithm>
#include <set>

#include "ActivityNoticeProto.pb.h"
#include "Common/Ids.h"
#include "FundBuyingDataProto.pb.h"
#include "GiftsBuyingActivityProto.pb.h"
#include "HeartBeatProto.pb.h"
#include "HerosPointsActivityProto.pb.h"
#include "Kit/ServerTest.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "OperationsActivityGetDataProto.pb.h"
#include "OperationsActivityGetRewardProto.pb.h"
#include "RankLoadingProto.pb.h"
#include "RechargeRankActivityDataProto.pb.h"
#include "SignActivityGetInfoProto.pb.h"
#include "SignActivityProto.pb.h"
#include "SupplyActivityTakeProto.pb.h"
#include "server/Rules/Calendar.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"

namespace practice {
namespace {

using namespace tutorial;
using testing::ElementsAre;
using testing::IsEmpty;

// The role is made on Wednesday 11 March 2026 at noon.
class CalendarTest : public kit::ServerTest {
 protected:
  CalendarTest() { Enrich(); }

  static void GoTo(int dayOfMarch, int hour, int minute = 0, int second = 0) {
    SetNow(MomentOf({2026, 3, dayOfMarch, hour, minute, second}));
  }
  void Enrich() {
    Change([](Call& call) { call.Grant(item::Diamonds, 20000), call.Role().set_level(4); });
  }
  void Recharge(int price) {
    Change([&](Call& call) { Did(call, Deed::Recharge), Did(call, Deed::DiamondsRecharged, price * 10); });
  }

  tutorial::ActivityListEntry Entry(int id) {
    const auto list = Ask(ActivityListGetRequest())->activitylist();
    const auto found = std::ranges::find(list, id, &tutorial::ActivityListEntry::activityid);
    return found == list.end() ? tutorial::ActivityListEntry() : *found;
  }
  bool HasDot(int id) { return Entry(id).activitygetrewardstate() == 1; }
  auto Details(int id) {
    OperationsActivityGetDataRequest request;
    request.set_actid(id);
    return Ask(request);
  }
  auto Missions(int id) { return Details(id)->actmissionlist(); }
  std::vector<int> Statuses(int id, int first = 3) {
    std::vector<int> statuses;
    for (const auto& mission : Missions(id)) statuses.push_back(mission.status());
    statuses.resize(first);
    return statuses;
  }
  int Claim(int mission) {
    OperationsActivityGetRewardRequest request;
    request.set_actmissionid(mission);
    return Ask(request).Code;
  }
  int Buy(int activity, int mission) {
    GiftsBuyingActivityRequest request;
    request.set_actid(activity);
    request.set_actmnid(mission);
    return Ask(request).Code;
  }
  int Sign(int type) {
    SignActivityRequest request;
    request.set_signtype(type);
    return Ask(request).Code;
  }
  int Eat(int window, bool isMakeUp) {
    SupplyActivityTakeRequest request;
    request.set_takenum(window);
    request.set_taketype(isMakeUp);
    return Ask(request).Code;
  }
  auto Draw(int times) {
    HerosPointsActivityRequest request;
    request.set_num(times);
    return Ask(request)->datalist();
  }
  std::vector<Letter> RankMails() {
    Ask(HeartBeatRequest());
    Call call = Stored();
    std::vector<Letter> letters = LettersOf(call);
    std::erase_if(letters, [](const Letter& letter) { return !letter.Title.starts_with("TID_Event_"); });
    return letters;
  }
  std::vector<int> Notices() const {
    std::vector<int> named;
    for (const auto& notice : Pushed<ActivityNoticeResponse>()) named.push_back(notice.activityid());
    return named;
  }
};

TEST_F(CalendarTest, SuitsWhatHomeHubAndTutorialRelyOn) {
  std::set<int> missions;
  std::vector<int> limited;
  int banners = 0, first = 0;
  for (const Activity& activity : Calendar()) {
    for (const EventMission& mission : activity.Missions) EXPECT_TRUE(missions.insert(mission.Id).second) << mission.Id;
    if (activity.Tab == 1) limited.push_back(activity.Id());
    banners += activity.Tab == 1 && activity.Banner != 0;
    if (banners == 1 && !first) first = activity.Id();
  }
  EXPECT_LE(banners, 5);
  EXPECT_EQ(limited[0], first) << "the hub's first picture shows where it leads";
  EXPECT_LT(std::ranges::find(limited, 7) - limited.begin(), 5);

  EXPECT_LT(Entry(8).displayorder(), Entry(1).displayorder());
  Recharge(6);
  EXPECT_EQ(Claim(801), Done);
  EXPECT_GT(Entry(8).displayorder(), Entry(13).displayorder());
}

TEST_F(CalendarTest, DaysEndAtMidnightAndWeeksOnSunday) {
  GoTo(14, 23, 59, 59);
  Recharge(30);
  for (const int mission : {801, 2401, 1101}) EXPECT_EQ(Claim(mission), Done);
  EXPECT_EQ(Buy(29, 2901), Done);

  GoTo(15, 0);
  EXPECT_THAT(Statuses(24, 1), ElementsAre(0));
  GoTo(15, 23, 59, 59);
  EXPECT_THAT(Statuses(11), ElementsAre(2, 1, 0));
  EXPECT_EQ(Buy(29, 2901), AlreadyTaken);
  EXPECT_EQ(Entry(11).starthourstr(), "2026-03-09 00:00:00");
  EXPECT_EQ(Entry(11).endhourstr(), "2026-03-15 23:59:59");

  GoTo(16, 0);
  EXPECT_THAT(Statuses(11), ElementsAre(0, 0, 0));
  EXPECT_EQ(Claim(1102), NotAllowed);
  EXPECT_EQ(Buy(29, 2901), Done);
  Recharge(6);
  EXPECT_EQ(Claim(2401), Done);
  EXPECT_EQ(Claim(1101), Done);
  EXPECT_EQ(Claim(801), AlreadyTaken);
}

TEST_F(CalendarTest, SignInsCountByDayAndStartAnewEachMonth) {
  for (int day = 24; day <= 31; ++day) {
    GoTo(day, day % 2 ? 0 : 23, day % 2 ? 0 : 59);
    if (day <= 30) EXPECT_EQ(Sign(2), NotAllowed);
    EXPECT_EQ(Sign(1), Done);
    EXPECT_EQ(Sign(1), AlreadyTaken);
    EXPECT_EQ(HasDot(1), day >= 30) << day;
  }
  const auto march = Ask(SignActivityGetInfoRequest());
  EXPECT_EQ(march->dailysign(), 8);
  EXPECT_EQ(march->monthlysign(), 7);
  const int64_t stones = Count(301015);
  EXPECT_EQ(Sign(2), Done);
  EXPECT_EQ(Sign(2), AlreadyTaken);
  EXPECT_EQ(Count(301015), stones + 2);

  GoTo(32, 0);
  const auto april = Ask(SignActivityGetInfoRequest());
  EXPECT_EQ(april->dailysign() + april->dailysigntake() + april->monthlysign() + april->monthlysigntake(), 0);
  EXPECT_EQ(Sign(1), Done);

  for (const int year : {2077, 2020}) {  // long after the table's end, and before its beginning
    SetNow(MomentOf({year, 2, 29, 12}));
    EXPECT_EQ(Sign(1), Done) << year;
  }
}

TEST_F(CalendarTest, AMealIsFreeInItsHoursAndCostsMoreWithEachMakeUp) {
  const struct {
    int day, hour, minute, window;
    bool isMakeUp;
    int code, cost;
  } steps[] = {
      {12, 11, 59, 1, false, NotAllowed, 0}, {12, 11, 59, 1, true, NotAllowed, 0},
      {12, 14, 0, 1, true, NotAllowed, 0},   {12, 14, 0, 1, false, Done, 0},
      {12, 15, 0, 1, true, AlreadyTaken, 0}, {13, 14, 1, 1, false, NotAllowed, 0},
      {13, 23, 1, 3, true, Done, 50},        {13, 23, 1, 1, true, Done, 100},
      {14, 0, 0, 2, true, NotAllowed, 0},    {14, 15, 0, 1, true, Done, 50},
      {14, 15, 0, 4, true, Unknown, 0},
  };
  for (const auto& step : steps) {
    SCOPED_TRACE(&step - steps);
    GoTo(step.day, step.hour, step.minute, 30);
    const int64_t before = Count(item::Diamonds);
    EXPECT_EQ(Eat(step.window, step.isMakeUp), step.code);
    EXPECT_EQ(before - Count(item::Diamonds), step.cost);
  }
}

TEST_F(CalendarTest, TheFirstDaysOpenOneByOneAndTheSevenDaysEnd) {
  Change([](Call& call) { call.Role().set_level(30); });
  auto rows = Missions(10);
  std::ranges::sort(rows, {}, &tutorial::ActivityMission::classid);
  const auto isFree = [](const tutorial::ActivityMission& mission) { return mission.shopgiftstr().empty(); };
  EXPECT_TRUE(std::ranges::is_partitioned(rows, isFree)) << "a claimed goal leaves its place to a price";
  EXPECT_EQ(Claim(1601), Done);
  EXPECT_EQ(Claim(1001), Done);
  GoTo(11, 23, 59, 59);
  EXPECT_EQ(Claim(1602), NotAllowed);
  EXPECT_EQ(Claim(1004), NotAllowed);
  EXPECT_EQ(Buy(10, 1006), NotAllowed);
  EXPECT_FALSE(HasDot(10) || HasDot(16));
  GoTo(12, 0, 0, 1);
  EXPECT_TRUE(HasDot(10) && HasDot(16));
  EXPECT_EQ(Claim(1602), Done);
  EXPECT_EQ(Claim(1004), Done);
  EXPECT_EQ(Claim(1006), NotAllowed) << "a gift is not for free";
  EXPECT_EQ(Buy(10, 1005), Unknown) << "nor is a goal for sale";

  GoTo(17, 23, 59, 59);
  EXPECT_EQ(Claim(1001), AlreadyTaken) << "Monday changes nothing here";
  EXPECT_EQ(Claim(1019), Done);
  GoTo(18, 0);
  EXPECT_FALSE(Entry(10).has_activityid());
  EXPECT_EQ(Details(10).Code, ActivityClosed);
  EXPECT_EQ(Claim(1016), NotOpenYet);
}

TEST_F(CalendarTest, RechargesCountSinglyAndAsAStreak) {
  EXPECT_THAT(Statuses(23), ElementsAre(4, 5, 0));
  for (const int price : {98, 98, 98, 12}) Recharge(price);
  EXPECT_THAT(Statuses(21), ElementsAre(0, 0, 1));
  EXPECT_EQ(Claim(2103), Done);
  EXPECT_EQ(Missions(21)[2].donenum(), 1);
  EXPECT_EQ(Claim(2103), Done);
  EXPECT_EQ(Claim(2103), AlreadyTaken);
  Recharge(6);
  EXPECT_EQ(Claim(2101), Done);
  EXPECT_EQ(Claim(2101), NotAllowed);

  EXPECT_THAT(Statuses(23), ElementsAre(1, 5, 0));
  GoTo(12, 0);
  EXPECT_THAT(Statuses(23), ElementsAre(1, 4, 5));
  Recharge(6);
  EXPECT_EQ(Claim(2302), Done);
  EXPECT_THAT(Statuses(23), ElementsAre(1, 2, 5));
  GoTo(16, 0);
  EXPECT_THAT(Statuses(23), ElementsAre(4, 5, 0));
  EXPECT_THAT(Statuses(21), ElementsAre(0, 0, 0));
  GoTo(22, 0);
  EXPECT_THAT(Statuses(23), ElementsAre(4, 0, 0)) << "Monday starts it over";
}

TEST_F(CalendarTest, FundAndBenefitsFollowTheVipLevel) {
  Change([](Call& call) { call.Role().set_level(15), call.Role().set_viplevel(1); });
  EXPECT_THAT(Statuses(15), ElementsAre(1, 1, 0));
  EXPECT_EQ(Claim(1501), NotAllowed);
  EXPECT_FALSE(HasDot(15));
  EXPECT_EQ(Ask(FundBuyingDataRequest()).Code, NotAllowed);
  EXPECT_THAT(Statuses(25), ElementsAre(3, 1, 0));
  EXPECT_EQ(Claim(2501), NotAllowed);
  EXPECT_EQ(Buy(25, 2518), NotAllowed);

  Change([](Call& call) { call.Role().set_viplevel(2); });
  EXPECT_EQ(Buy(25, 2518), Done);
  const int64_t diamonds = Count(item::Diamonds);
  for (const int code : {Done, AlreadyTaken}) EXPECT_EQ(Ask(FundBuyingDataRequest()).Code, code);
  EXPECT_TRUE(Entry(15).actboolflag());
  EXPECT_EQ(Claim(1501), Done);
  EXPECT_EQ(Count(item::Diamonds), diamonds - 500 + 200);
}

TEST_F(CalendarTest, TasksGivePointsAndOnlyChestsAreClaimed) {
  EXPECT_EQ(Missions(18)[0].step(), 10);  // for logging in
  EXPECT_EQ(Claim(1804), NotAllowed);
  EXPECT_FALSE(HasDot(18));
  Change([](Call& call) { Did(call, Deed::MainLevelWon, 6), Did(call, Deed::EliteLevelWon, 4); });
  EXPECT_THAT(Statuses(18), ElementsAre(1, 0, 0));
  EXPECT_EQ(Claim(1801), Done);
}

TEST_F(CalendarTest, TheLimitedEventsPromiseNothingBeforeTheyOpen) {
  Change([](Call& call) { call.Role().set_level(3), Did(call, Deed::MainLevelWon, 10); });
  Recharge(98);
  const auto hasReward = [this] { return HasDot(11) || HasDot(18) || Statuses(18)[0] == mission_status::Claimable; };
  EXPECT_FALSE(hasReward());
  EXPECT_TRUE(HasDot(16)) << "the daily ones are open to all";
  Change([](Call& call) { call.Role().set_level(4); });
  EXPECT_THAT(Notices(), ElementsAre(18));
  EXPECT_TRUE(hasReward());
}

TEST_F(CalendarTest, OneNoticeTellsOfANewDotOrEntry) {
  GoTo(11, 17, 59);
  Change([](Call& call) { call.Role().set_level(11); });
  EXPECT_THAT(Notices(), IsEmpty()) << "he has not seen the list";
  Entry(1);
  Claim(1601);
  EXPECT_THAT(Notices(), IsEmpty());
  GoTo(11, 18);
  Ask(HeartBeatRequest());
  EXPECT_THAT(Notices(), ElementsAre(2));
  Ask(HeartBeatRequest());
  EXPECT_THAT(Notices(), IsEmpty());
  Change([](Call& call) { call.Take(item::Diamonds, 200), Did(call, Deed::Recharge); });  // lights four
  EXPECT_THAT(Notices(), ElementsAre(18));
  Change([](Call& call) { call.Role().set_level(12); });
  EXPECT_THAT(Notices(), ElementsAre(17));
  GoTo(17, 23);
  Ask(HeartBeatRequest());
  GoTo(18, 0);  // the seven days are over, and another world boss has come
  Ask(HeartBeatRequest());
  EXPECT_THAT(Notices(), ElementsAre(18, 3));
  Ask(HeartBeatRequest());
  EXPECT_THAT(Notices(), IsEmpty());
}

TEST_F(CalendarTest, EachWeekAnotherDungeonIsOpenDaily) {
  Change([](Call& call) { call.Role().set_level(12); });
  std::set<int> opened;
  for (const int day : {15, 16, 23}) {
    GoTo(day, 12);
    const int chapter = host::ReadJson(Entry(17).effecttypeparamstr()).at("OpenChapter").at(0);
    opened.insert(chapter);
    const auto progress = Ask(LoadMaterialDungeonRequest());
    for (const auto& each : progress->chapterdata())
      EXPECT_EQ(each.status(), each.chapterid() == chapter || each.chapterid() == 403 ? 1 : 2);
  }
  EXPECT_THAT(opened, ElementsAre(401, 402, 404));
}

TEST_F(CalendarTest, TheLotteryGivesAPointAndAPrizeForEachDraw) {
  const int64_t diamonds = Count(item::Diamonds), gold = Count(item::Gold);
  EXPECT_THAT(Draw(5), IsEmpty());
  RankLoadingRequest ranking;
  ranking.set_ranktype(12);
  const auto isListed = [&] { return std::ranges::count(Ask(ranking)->rankdata(), "艾达", &RankInfo::nickname) > 0; };
  EXPECT_EQ(Draw(1).size(), 2);
  EXPECT_FALSE(isListed());
  EXPECT_EQ(Ask(ranking)->myvalue(), 1);
  const auto ten = Draw(10);
  ASSERT_EQ(ten.size(), 11);
  EXPECT_EQ(ten[0].itemcount(), 20000);
  EXPECT_TRUE(isListed());
  EXPECT_EQ(diamonds - Count(item::Diamonds), 1000);
  EXPECT_EQ(Count(item::Gold) - gold, 22000);
}

TEST_F(CalendarTest, RankRewardsComeOnceAlsoToWhoWasAway) {
  Recharge(6);
  EXPECT_EQ(Ask(RechargeRankActivityDataRequest())->playerrank().rank(), 0);
  Recharge(648), Recharge(98);
  const int64_t ada = std::exchange(m_Role, AddPlayer("bob"));
  Enrich();
  Recharge(648), Recharge(648);
  for (int i = 0; i < 16; ++i) Draw(10);
  const auto ranks = Ask(RechargeRankActivityDataRequest());
  EXPECT_EQ(ranks->playerrank().rank(), 1);
  EXPECT_EQ(ranks->ranklist(1).rankvalue(), 7520);
  EXPECT_LT(ranks->ranklist_size(), 10);

  GoTo(15, 23, 59, 59);
  EXPECT_THAT(RankMails(), IsEmpty());
  GoTo(16, 0);
  EXPECT_EQ(RankMails().size(), 2u);
  EXPECT_EQ(RankMails().size(), 2u);
  EXPECT_EQ(Ask(RechargeRankActivityDataRequest())->playerrank().rankvalue(), 0);
  m_Role = ada;
  GoTo(80, 12);
  const auto mails = RankMails();
  ASSERT_EQ(mails.size(), 1u);
  EXPECT_THAT(mails[0].Content, testing::EndsWith(";2"));
  EXPECT_EQ(mails[0].Attachment[0].Count, 40);
}

}  // namespace
}  // namespace practice
