// The tower's rules on the server, and its numbers.
#include <set>

#include "DarkSpaceLoadDataProto.pb.h"
#include "DarkSpaceMemoryProto.pb.h"
#include "DarkSpacePortalProto.pb.h"
#include "DarkSpaceReliveHeroProto.pb.h"
#include "DarkSpaceResetProto.pb.h"
#include "DarkSpaceSettleProto.pb.h"
#include "DarkSpaceSweepAwardProto.pb.h"
#include "DarkSpaceSweepProto.pb.h"
#include "Excels/Formulas/Tower.h"
#include "Kit/Kit.h"
#include "Kit/ServerTest.h"
#include "Tower/Measures.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Rewards.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

using namespace practice;
using namespace tutorial;

namespace {

constexpr int Top = 40;

DarkSpaceHeroStatus Left(int64_t id, int hp, int energy = 0) {
  DarkSpaceHeroStatus status;
  status.set_heroid(id);
  status.set_hp(hp);
  status.set_energy(energy);
  status.set_isalive(hp > 0);
  return status;
}

class TowerServer : public kit::ServerTest {
 protected:
  TowerServer() { GrowUp(); }
  void GrowUp() {
    Change([this](Call& call) {
      call.Role().set_level(30);
      m_First = call.AddHero(1001);
      m_Second = call.AddHero(1002);
    });
  }
  void Hold(int item, int64_t count) {
    Change([&](Call& call) {
      call.Take(item, call.Count(item));
      if (count) call.Grant(item, count);
    });
  }

  DarkSpaceLoadDataResponse State() { return *Ask(DarkSpaceLoadDataRequest()); }
  DarkSpaceSettleRequest Chest() {
    DarkSpaceSettleRequest request;
    request.set_floor(State().currentfloor());
    return request;
  }
  DarkSpaceSettleRequest Fight(bool isWon, const std::vector<DarkSpaceHeroStatus>& own,
                               const std::vector<DarkSpaceHeroStatus>& guards = {}, int seconds = 30) {
    DarkSpaceSettleRequest request = Chest();
    request.set_issuccess(isWon);
    request.set_timecost(seconds);
    request.mutable_herostatus()->Add(own.begin(), own.end());
    request.mutable_enermystatus()->Add(guards.begin(), guards.end());
    return request;
  }
  DarkSpaceSettleRequest Win(int seconds = 30) { return Fight(true, {Left(m_First.id(), 1)}, {}, seconds); }
  void ClearUpTo(int last) {
    for (int floor = State().currentfloor(); floor <= last; ++floor) {
      ASSERT_EQ(Ask(floor % 5 ? Win() : Chest()).Code, Done) << floor;
      if (floor < last) ASSERT_EQ(Portal(), Done) << floor;
    }
  }
  int Portal() { return Ask(DarkSpacePortalRequest()).Code; }
  int Reset() { return Ask(DarkSpaceResetRequest()).Code; }
  template <typename Request>
  auto OfType(int type) {
    Request request;
    request.set_type(type);
    return Ask(request);
  }
  auto Sweep(int type) { return OfType<DarkSpaceSweepRequest>(type); }
  auto Finish(int type) { return OfType<DarkSpaceSweepAwardRequest>(type); }
  int Revive(int64_t hero) {
    DarkSpaceReliveHeroRequest request;
    request.set_heroid(hero);
    return Ask(request).Code;
  }
  DarkSpaceMemoryResponse Memory() {
    DarkSpaceMemoryRequest request;
    request.set_floor(1);
    return *Ask(request);
  }

  Hero m_First, m_Second;
};

TEST_F(TowerServer, OpensAtLevel30) {
  Change([](Call& call) { call.Role().set_level(29); });
  EXPECT_EQ(Ask(DarkSpaceLoadDataRequest()).Code, LevelTooLow);
  EXPECT_EQ(Reset(), LevelTooLow);
}

TEST_F(TowerServer, EachFloorHasItsRewardAndFiveDifferentGuardsOfItsLevel) {
  for (int floor = 1; floor <= Top; ++floor) {
    EXPECT_FALSE(AwardAt(RowOf<LDarkSpaceConfig>(floor).Award, 30).empty()) << floor;
    std::set<int> kinds;
    for (const Hero& guard : GuardsOf(floor)) {
      kinds.insert(guard.heroid());
      EXPECT_EQ(guard.level(), 29 + floor);
    }
    EXPECT_EQ(kinds.size(), floor % 5 ? 5u : 0u) << floor;
  }
}

TEST_F(TowerServer, WoundsAreKeptAsFarAsTheyCanBeBelieved) {
  const Hero guard = State().enermy(0), other = State().enermy(1);
  const auto lost = Ask(Fight(false, {Left(m_First.id(), INT32_MAX, INT32_MAX), Left(m_Second.id(), 0)},
                              {Left(guard.heroid(), 17, 250), Left(other.heroid(), -5)}));
  ASSERT_EQ(lost.Code, Done);
  EXPECT_TRUE(lost->item().empty());
  Ask(Fight(false, {Left(m_First.id(), INT32_MAX, INT32_MAX), Left(m_Second.id(), 9)}, {Left(other.heroid(), 9)}));

  const auto state = State();
  EXPECT_FALSE(state.iscurrentpass());
  ASSERT_EQ(state.hero_size(), 2);
  EXPECT_EQ(state.hero(0).SerializeAsString(),
            Left(m_First.id(), m_First.hp(), m_First.maxenergy()).SerializeAsString());
  EXPECT_FALSE(state.hero(1).isalive());
  EXPECT_EQ(state.enermy(0).currenthp(), 17);
  EXPECT_EQ(state.enermy(0).currentenergy(), 250);
  EXPECT_EQ(state.enermy(1).currenthp(), 0);
  EXPECT_EQ(state.enermy(2).currenthp(), state.enermy(2).hp());
  EXPECT_EQ(Ask(Fight(true, {Left(m_Second.id(), 9)})).Code, NotAllowed) << "the dead win nothing";
}

TEST_F(TowerServer, AHeroWhoHasShrunkCarriesNoMoreThanHisFullHealth) {
  Change([this](Call& call) { call.Changed(call.Hero(m_First.id()) = UsualHero(1001, 30, m_First.id())); });
  ASSERT_EQ(Ask(Fight(false, {Left(m_First.id(), m_First.hp() + 1)})).Code, Done);
  ASSERT_EQ(State().hero(0).hp(), m_First.hp() + 1);
  Change([this](Call& call) { call.Changed(call.Hero(m_First.id()) = m_First); });
  EXPECT_EQ(State().hero(0).hp(), m_First.hp());
}

TEST_F(TowerServer, AFloorIsSettledOnceAndInItsOwnWay) {
  auto elsewhere = Win();
  elsewhere.set_floor(2);
  for (const auto& wrong : {elsewhere, Chest(), Fight(true, {}), Fight(true, {Left(123456, 1)}),
                            Fight(true, {Left(m_First.id(), 1)}, {Left(77, 0)})})
    EXPECT_NE(Ask(wrong).Code, Done) << wrong.ShortDebugString();
  EXPECT_EQ(Portal(), NotAllowed);

  const int64_t gold = Count(item::Gold);
  EXPECT_FALSE(Ask(Win())->item().empty());
  EXPECT_GT(Count(item::Gold), gold);
  EXPECT_NE(Ask(Win()).Code, Done);
  ASSERT_EQ(Portal(), Done);
  ClearUpTo(4);
  ASSERT_EQ(Portal(), Done);
  EXPECT_EQ(Ask(Win()).Code, NotAllowed) << "a chest is not fought";
  EXPECT_EQ(Ask(Chest()).Code, Done);
  EXPECT_NE(Ask(Chest()).Code, Done);
}

TEST_F(TowerServer, ThePortalBringsFreshGuardsAndEndsAtTheTop) {
  std::vector<DarkSpaceHeroStatus> beaten;
  for (const Hero& guard : GuardsOf(1)) beaten.push_back(Left(guard.heroid(), 0));
  Ask(Fight(true, {Left(m_First.id(), 5)}, beaten));
  for (int floor = 2; floor <= Top; ++floor) {
    ASSERT_EQ(Portal(), Done);
    const auto state = State();
    for (const Hero& guard : state.enermy()) ASSERT_EQ(guard.currenthp(), guard.hp()) << floor;
    ASSERT_EQ(state.hero_size(), 1) << "his wounds go with him";
    ClearUpTo(floor);
  }
  EXPECT_EQ(Portal(), NotAllowed);
  EXPECT_EQ(State().maxfloor(), Top);
}

TEST_F(TowerServer, AResetADayHealsAllAndKeepsTheBestFloor) {
  ClearUpTo(3);
  ASSERT_EQ(Reset(), Done);
  const auto state = State();
  EXPECT_EQ(std::tuple(state.currentfloor(), state.maxfloor(), state.hero_size(), state.resetcount()),
            std::tuple(1, 3, 0, 0));
  EXPECT_EQ(Reset(), NoResetsLeft);
  ClearUpTo(4);
  Call player = Stored();
  EXPECT_EQ(Tally(player, Deed::NewTowerFloor), 4) << "missions count each floor once";
  SetNow(Today().End - 1);
  EXPECT_EQ(Reset(), NoResetsLeft);
  SetNow(Now() + 1);
  EXPECT_EQ(Reset(), Done);
}

TEST_F(TowerServer, ASweepNeedsAnUntouchedFirstFloorAndABestOneAboveTheFifth) {
  ClearUpTo(5);
  Reset();
  EXPECT_EQ(Sweep(0).Code, NotAllowed);
  ClearUpTo(6);
  SetNow(Now() + Day);
  Reset();
  EXPECT_EQ(Sweep(2).Code, Unknown);
  ClearUpTo(1);
  EXPECT_EQ(Sweep(0).Code, NotAllowed);
  Portal();
  EXPECT_EQ(Sweep(0).Code, NotAllowed);
  EXPECT_EQ(Finish(0).Code, NotAllowed);
}

TEST_F(TowerServer, ATimedSweepHoldsTheTowerAndPaysWhatTheClimbPaid) {
  int64_t gold = Count(item::Gold);
  ClearUpTo(10);
  const int64_t climbed = Count(item::Gold) - gold;
  Portal();
  ClearUpTo(11);
  Reset();
  SetNow(Now() + Day);
  gold = Count(item::Gold);
  ASSERT_EQ(Sweep(0).Code, Done);
  EXPECT_EQ(State().sweepcountdown(), 30 * Minute);
  SetNow(Now() + 30 * Minute - 1);
  for (const int code : {Ask(Win()).Code, Reset(), Sweep(0).Code, Finish(0).Code}) EXPECT_EQ(code, NotAllowed);
  SetNow(Now() + 1);
  Hold(item::SpeedUpTool, 0);
  EXPECT_EQ(Finish(1).Code, Done) << "free when it has run out";
  EXPECT_EQ(State().status(), 1);
  EXPECT_EQ(Finish(0).Code, Done);
  EXPECT_EQ(Count(item::Gold) - gold, climbed);
  EXPECT_EQ(std::pair(State().currentfloor(), State().status()), std::pair(11, 0));
  EXPECT_EQ(Finish(0).Code, NotAllowed);
}

TEST_F(TowerServer, HasteCostsTheWholeSweepsHourglasses) {
  ClearUpTo(16);  // 45 minutes
  Reset();
  Hold(item::SpeedUpTool, 1);
  EXPECT_EQ(Sweep(1).Code, NotEnough);
  Hold(item::SpeedUpTool, 2);
  Sweep(0);
  SetNow(Now() + 44 * Minute);
  EXPECT_TRUE(Finish(1)->item().empty());
  EXPECT_EQ(Count(item::SpeedUpTool), 0);
  EXPECT_EQ(std::pair(State().status(), State().sweepcountdown()), std::pair(1, 0));
  Finish(0);

  SetNow(Now() + Day);
  Reset();
  Hold(item::SpeedUpTool, 2);
  const auto swept = Sweep(1);
  const auto found = std::ranges::find(swept->item(), item::SpeedUpTool, &ItemChild::itemid);
  ASSERT_NE(found, swept->item().end());
  EXPECT_EQ(Count(item::SpeedUpTool), found->itemcount());
  EXPECT_EQ(State().currentfloor(), 16);
}

TEST_F(TowerServer, NoSweepShowsAFloorThatDoesNotExist) {
  for (int best = Constants().DarkSpace_AutoParam_Need + 1; best <= Top; ++best) {
    const formula::TowerSweep sweep = formula::BabelHomeCen(best);
    EXPECT_EQ(sweep.FloorAt(static_cast<int>(sweep.minutes * 60)), 1) << best;
    EXPECT_EQ(sweep.FloorAt(0), sweep.floors + 1) << best;
    EXPECT_LE(sweep.shownFloor, best);
  }
}

TEST_F(TowerServer, OnlyTheDeadAreRevivedAndOnlyThreeTimesADay) {
  Hold(item::Diamonds, 220);
  for (int times = 1; times <= 4; ++times) {
    Ask(Fight(false, {Left(m_First.id(), 1), Left(m_Second.id(), 0)}));
    EXPECT_EQ(Revive(m_First.id()), NotAllowed);
    EXPECT_EQ(Revive(m_Second.id()), times <= 3 ? Done : LimitReached);
  }
  EXPECT_EQ(Count(item::Diamonds), 70);
  SetNow(Now() + Day);
  EXPECT_EQ(Revive(m_Second.id()), Done);
  EXPECT_EQ(State().hero_size(), 1);
}

TEST_F(TowerServer, TheAreasFastestClearIsTheRecord) {
  EXPECT_TRUE(Memory().herolist().empty());
  Ask(Win(40));
  for (const auto& [name, area, seconds] : {std::tuple("远方", 2, 5), {"更快", 1, 20}, {"较慢", 1, 25}}) {
    m_Role = AddPlayer(name, area);
    GrowUp();
    Ask(Win(seconds));
  }
  const auto memory = Memory();
  EXPECT_EQ(memory.rolebaseinfo().nickname(), "更快");
  EXPECT_EQ(std::tuple(memory.passsecond(), memory.mypasssecond(), memory.fc()), std::tuple(20, 25, m_First.fc()));

  Reset();
  std::vector<DarkSpaceHeroStatus> beaten;
  for (const Hero& guard : GuardsOf(1)) beaten.push_back(Left(guard.heroid(), 0));
  Ask(Fight(false, {Left(m_Second.id(), 0)}, beaten, 2));
  EXPECT_EQ(Ask(Win(1)).Code, Done);
  EXPECT_EQ(Memory().passsecond(), 20) << "neither a defeat nor a walk past the dead";
}

using TowerBalance = kit::GameTest;

TEST_F(TowerBalance, Level30ClearsTheFirstFloorsAndLevel60CanReachTheTop) {
  EXPECT_THAT(Climb(EarlyTeam, 30, 1), testing::AllOf(testing::Ge(3), testing::Le(20)));
  EXPECT_TRUE(std::ranges::any_of(std::array{1, 2, 3, 4}, [](int seed) { return Climb(LateTeam, 60, seed) == Top; }));
}

TEST_F(TowerBalance, AWorldBossIsNotBurntDown) {  // the team has a hero who burns a share of the health
  for (const int boss : WorldBosses()) EXPECT_LT(ShareOfBoss(boss, LateTeam, 60, 1), 0.5) << boss;
}

}  // namespace
