#include <map>
#include <set>

#include "Excels/Formulas/Hunt.h"
#include "Kit/ServerTest.h"
#include "RaiderEnterFtProto.pb.h"
#include "RaiderGetLogsProto.pb.h"
#include "RaiderSettleProto.pb.h"
#include "RaiderTeamsInfoProto.pb.h"
#include "TreasureHuntGetInfoProto.pb.h"
#include "TreasureHuntGetLogsProto.pb.h"
#include "TreasureHuntProto.pb.h"
#include "TreasureHuntSettleProto.pb.h"
#include "server/Rules/Deeds.h"

namespace {

using namespace practice;
using testing::ElementsAre, testing::IsEmpty, testing::Pair, testing::SizeIs;

constexpr int Sword = 304101, Second = 304102, Emblem = 307100;

std::map<int, int64_t> Counts(const Rewards& items) {
  std::map<int, int64_t> counts;
  for (const auto& item : items) counts[item.itemid()] += item.itemcount();
  return counts;
}

TEST(HuntFormulas, RewardsAndOddsGrowWithThePower) {
  const struct {
    int64_t Power, Gold;
    std::vector<int> Odds;
  } cases[] = {
      {0, 0, {25, 25, 25, 25}},
      {5003, 12007, {16, 22, 27, 35}},  // the weights are 72, 97, 122 and 147
      {12000, 28800, {15, 21, 28, 36}},
      {50000, 96000, {14, 21, 28, 37}},
  };
  for (const auto& [power, gold, odds] : cases) {
    EXPECT_EQ(formula::HuntRewards(1, 4, power).at(0).Count, gold) << power;
    std::vector<int> shown;
    for (const auto& drawing : formula::HuntOdds(1, 4, power, 16)) shown.push_back(drawing.Percent);
    EXPECT_EQ(shown, odds) << power;
  }
  EXPECT_EQ(formula::HuntOdds(1, 1, 777, 16).at(0).Percent, 100);
}

class HuntServer : public kit::ServerTest {
 protected:
  HuntServer() { SetLevel(40); }
  void SetLevel(int level) {
    Change([=](Call& call) { call.Role().set_level(level); });
  }

  int SetOut(int heroes = 5, int stage = 4, int mode = 1) {
    tutorial::TreasureHuntRequest request;
    Call call = Stored();
    for (int i = 0; i < heroes; ++i) request.add_heroidlist(call.Game().herolist(i % 5).id());
    request.set_stageid(stage);
    request.set_stagetype(mode);
    return Ask(request).Code;
  }
  auto Hunts() { return Ask(tutorial::TreasureHuntGetInfoRequest())->trehuntinfolist(); }
  auto Claim() { return Ask(tutorial::TreasureHuntSettleRequest()); }
  auto Defences() { return Ask(tutorial::TreasureHuntGetLogsRequest())->logs(); }

  auto Batch(int drawing, int flag = 0) {
    tutorial::RaiderTeamsInfoRequest request;
    request.set_picitemid(drawing);
    request.set_flag(flag);
    return Ask(request);
  }
  host::Json Target(int drawing, int row) { return host::ReadJson(Batch(drawing)->teamlist(row).teams()); }
  auto Attack(const host::Json& target) {
    tutorial::RaiderEnterFtRequest request;
    request.set_playerid(target.at("id").get<int64_t>());
    return Ask(request);
  }
  auto Settle(int result) {
    tutorial::RaiderSettleRequest request;
    request.set_result(result);
    return Ask(request);
  }
  std::map<int, int64_t> Snatch(int drawing, int row, int result = 0) {
    Change([](Call& call) { call.Grant(item::Vigour, 10); });
    EXPECT_EQ(Attack(Target(drawing, row)).Code, Done);
    return Counts(Settle(result)->itemlist());
  }
};

TEST_F(HuntServer, OneHuntAtATimeIsPaidOnceAfterItsEnd) {
  EXPECT_NE(Claim().Code, Done);
  for (const int code : {SetOut(0), SetOut(6), SetOut(5, 0), SetOut(5, 5), SetOut(5, 4, 3)}) EXPECT_NE(code, Done);
  EXPECT_THAT(Hunts(), IsEmpty());
  ASSERT_EQ(SetOut(), Done);
  EXPECT_EQ(SetOut(), NotAllowed);
  Change([](Call& call) { EXPECT_EQ(Tally(call, Deed::HuntStarted), 1); });

  SetNow(Now() + 12 * Hour - 1);
  EXPECT_EQ(Hunts().at(0).raidertimeremaining(), 1);
  EXPECT_EQ(Claim().Code, NotAllowed);
  SetNow(Now() + 1);
  const auto promised = Counts(Hunts().at(0).item());
  const int64_t gold = Count(item::Gold);
  EXPECT_EQ(Counts(Claim()->items()), promised);
  EXPECT_EQ(Count(item::Gold), gold + promised.at(item::Gold));
  EXPECT_EQ(Claim().Code, NotAllowed);
  EXPECT_THAT(Hunts(), IsEmpty());
}

TEST_F(HuntServer, RaidsTakeAFifthEachAndAreLoggedWhenTheyHappen) {
  int64_t power = 0;
  Change([&](Call& call) {
    for (const auto& hero : call.Game().herolist()) power += hero.fc();
  });
  const int64_t whole = power * 12 / 5;  // 96000 at a power of 40000
  std::set<int> raids, drawings;
  for (int hunt = 0; hunt < 25; ++hunt) {
    const int logged = Defences().size();
    const int64_t began = Now();
    ASSERT_EQ(SetOut(), Done);
    EXPECT_EQ(Defences().size(), logged);
    SetNow(Now() + 12 * Hour);
    const auto end = Claim();
    auto loot = Counts(end->items());
    EXPECT_NEAR(loot[item::Gold], whole - end->logs_size() * (whole / 5), 1);
    EXPECT_EQ(end->items().rbegin()->itemcount(), 1);
    drawings.insert(end->items().rbegin()->itemid());
    raids.insert(end->logs_size());
    const auto log = Defences();
    const auto isWonNow = [&](const auto& raid) {
      return raid.createtimemills() > began * 1000 && !raid.robitemlist().empty();
    };
    EXPECT_EQ(std::ranges::count_if(log, isWonNow), end->logs_size());
    EXPECT_TRUE(std::ranges::is_sorted(log, std::greater(), &tutorial::RobLogInfo::createtimemills));
  }
  EXPECT_THAT(raids, ElementsAre(0, 1, 2, 3));
  EXPECT_THAT(drawings, ElementsAre(304101, 304102, 304103, 304104));
  EXPECT_THAT(Defences(), SizeIs(20));
}

TEST_F(HuntServer, LevelsOpenTheHuntTheSnatchAndEachDrawing) {
  SetLevel(14);
  EXPECT_EQ(SetOut(), LevelTooLow);
  SetLevel(15);
  EXPECT_EQ(SetOut(), Done);
  EXPECT_EQ(Batch(Sword).Code, LevelTooLow);
  SetLevel(16);
  EXPECT_EQ(Batch(Sword).Code, Done);
  EXPECT_EQ(Batch(Second).Code, LevelTooLow);
  EXPECT_EQ(Batch(item::Gold).Code, Unknown);
}

TEST_F(HuntServer, ABatchStaysUntilANewOneIsAskedForAndAllDrawingsShareTheWait) {
  const host::Json first = Target(Sword, 0), other = Target(Second, 0);
  EXPECT_EQ(Target(Sword, 0), first);
  for (int row = 0; row < 3; ++row) EXPECT_NEAR(Target(Sword, row).at("ll").get<int>(), 36 + 4 * row, 2);
  EXPECT_EQ(Batch(Sword)->upppicitemstr(), "[2,3]");

  EXPECT_EQ(Batch(Sword, 1)->sceonds(), 5);
  EXPECT_EQ(Attack(first).Code, Unknown);
  SetNow(Now() + 3);
  EXPECT_EQ(Batch(Second, 1)->sceonds(), 2) << "asked again after a cut";
  EXPECT_EQ(Target(Second, 0), other);
  SetNow(Now() + 1);
  EXPECT_EQ(Batch(Second, 1)->sceonds(), 5);
  EXPECT_NE(Target(Second, 0), other);
}

TEST_F(HuntServer, ASnatchCostsVigourAndIsSettledOnce) {
  EXPECT_NE(Settle(0).Code, Done);
  const host::Json target = Target(Second, 1), other = Target(Sword, 1);
  Change([](Call& call) { call.Take(item::Vigour, call.Count(item::Vigour) - 10); });
  const auto fight = Attack(target);
  int64_t power = 0;
  for (const auto& hero : fight->herolist()) power += hero.fc();
  EXPECT_EQ(target.at("fc"), power);
  EXPECT_EQ(Count(item::Vigour), 0);
  EXPECT_EQ(Attack(other).Code, NotEnough);

  EXPECT_GE(Counts(Settle(0)->itemlist())[Second], 1);
  EXPECT_NE(Settle(0).Code, Done);
  EXPECT_NE(Target(Second, 1), target);
  EXPECT_EQ(Target(Sword, 1), other);
  EXPECT_EQ(Ask(tutorial::RaiderGetLogsRequest())->logs(0).nickname(), host::TextOf(target, "nn"));
}

TEST_F(HuntServer, TheBootyGoesByRowAndOutcome) {
  EXPECT_THAT(Snatch(Sword, 0), ElementsAre(Pair(item::Gold, 4400), Pair(item::SkillPoints, 13), Pair(Sword, 1)));
  EXPECT_THAT(Snatch(Emblem, 0),
              ElementsAre(Pair(item::SkillPoints, 13), Pair(302003, 1), Pair(Emblem, 1)));  // a tonic
  const std::set<int64_t> possible[] = {{1}, {1, 2, 3}, {1, 2, 3, 4}};
  for (int row = 0; row < 3; ++row) {
    std::set<int64_t> drawings;
    for (int fight = 0; fight < 15; ++fight) drawings.insert(Snatch(Sword, row)[Sword]);
    EXPECT_THAT(drawings, testing::IsSubsetOf(possible[row]));
    EXPECT_EQ(*drawings.rbegin(), *possible[row].rbegin());
  }
  EXPECT_THAT(Snatch(Sword, 2, -1), ElementsAre(Pair(item::Gold, 1800)));
  const auto log = Ask(tutorial::RaiderGetLogsRequest())->logs();
  ASSERT_THAT(log, SizeIs(20));
  EXPECT_THAT(log.at(0).robitemlist(), IsEmpty());
  EXPECT_EQ(log.at(1).robitemlist(0).itemid(), Sword);
}

}  // namespace
