// The campaign on the practice server: what opens, what it costs and pays, and what it refuses.
#include <gmock/gmock.h>

#include "DungeonResetPKTimesProto.pb.h"
#include "DungeonSetStoryProto.pb.h"
#include "DungeonSettleProto.pb.h"
#include "DungeonSweepProto.pb.h"
#include "EnterDungeonProto.pb.h"
#include "EnterMaterialDungeonProto.pb.h"
#include "Excels/HeroTables.h"
#include "Kit/ServerTest.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "MaterialDungeonSettleProto.pb.h"
#include "PushSinglePropertyProto.pb.h"
#include "TakePreciousBoxProto.pb.h"
#include "UnLockDungeonProto.pb.h"
#include "server/Rules/Campaign.h"
#include "server/Rules/Deeds.h"
#include "server/Tables.h"

using namespace practice;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int Energy = 201002, Gold = 200001, PlayerExperience = 201000;
constexpr int First = 10101, FirstElite = 20101;

class CampaignTest : public kit::ServerTest {
 protected:
  // Sends a request; keeps the levels that were opened, and gives the code.
  template <typename Answer, typename Request>
  int Ask(int key, const Request& request, Answer& answer) {
    Opened.clear();
    const auto frames = Registry::Instance().Answer(m_Store, m_Role, key, request.SerializeAsString());
    for (const Frame& frame : frames)
      if (frame.Key == Wire<tutorial::UnLockDungeonNotify>::Key) {
        tutorial::UnLockDungeonNotify notify;
        notify.ParseFromString(frame.Body);
        Opened.push_back(notify.dungeonid());
      }
    answer.ParseFromString(frames.back().Body);
    return frames.back().Code;
  }

  template <typename Request>
  Request Team(Request request) {
    Call call(m_Store, m_Role);
    for (const auto& hero : call.Game().herolist()) request.add_heroid(hero.id());
    return request;
  }
  int Enter(int level) {
    tutorial::EnterDungeonRequest request;
    request.set_dungeonid(level);
    tutorial::EnterDungeonResponse answer;
    return Ask(550, Team(request), answer);
  }
  int Settle(int level, int stars) {
    tutorial::DungeonSettleRequest request;
    request.set_dungeonid(level);
    request.set_star(stars);
    return Ask(551, request, Settled);
  }
  int Sweep(int level, int runs) {
    tutorial::DungeonSweepRequest request;
    request.set_dungeonid(level);
    request.set_sweepnum(runs);
    tutorial::DungeonSweepResponse answer;
    return Ask(556, request, answer);
  }

  std::vector<int> Opened;
  tutorial::DungeonSettleResponse Settled;
};

}  // namespace

TEST_F(CampaignTest, AWinPaysAndOpensTheNextLevels) {
  const int64_t energy = Count(Energy), gold = Count(Gold);
  EXPECT_EQ(Enter(10102), NotAllowed) << "it is still locked";
  ASSERT_EQ(Enter(First), Done);
  EXPECT_EQ(Count(Energy), energy - 1);
  ASSERT_EQ(Settle(First, 2), Done);
  EXPECT_THAT(Opened, ElementsAre(10102));
  EXPECT_EQ(Count(Energy), energy - 6);
  EXPECT_GT(Count(Gold), gold);
  EXPECT_FALSE(Settled.item().empty());
  EXPECT_EQ(Settle(First, 3), Unknown) << "a battle is settled once";

  ASSERT_EQ(Enter(First), Done);
  ASSERT_EQ(Settle(First, 1), Done);
  EXPECT_THAT(Opened, IsEmpty());
  Change([](Call& call) { EXPECT_EQ(call.Game().pvenormalinfo().dungeons(0).flag(), 2) << "the best result stays"; });
}

// "Raise heroes' levels" counts what they learn in battle as well.
TEST_F(CampaignTest, LevelsThatABattleTeachesAreCounted) {
  int before = 0, after = 0;
  const auto sum = [](Call& call) {
    int levels = 0;
    for (const auto& hero : call.Game().herolist()) levels += hero.level();
    return levels;
  };
  Change([&](Call& call) {
    call.Role().set_level(5);
    before = sum(call);
  });
  for (int run = 0; run < 4; ++run) Enter(First), Settle(First, 3);
  Change([&](Call& call) {
    after = sum(call);
    EXPECT_EQ(Tally(call, Deed::HeroLevelUp), after - before);
  });
  EXPECT_GT(after, before);
}

TEST_F(CampaignTest, StoriesAfterALevelNeedItsStarAndAHeroStoryPaysOnce) {
  constexpr int Rival = 10203, Diamonds = 200000;
  const auto read = [this](int level, int story) {
    tutorial::DungeonSetStoryRequest request;
    request.set_dungeonid(level);
    request.set_story(story);
    tutorial::DungeonSetStoryResponse answer;
    return Ask(554, request, answer);
  };
  Change([](Call& call) { call.Role().set_level(30); });
  for (const int level : {10101, 10102, 10103, 10104, 10105, 10201, 10202}) Enter(level), Settle(level, 3);
  const int64_t diamonds = Count(Diamonds);
  EXPECT_EQ(read(Rival, 1), Done);
  EXPECT_EQ(read(Rival, 2), NotAllowed);
  EXPECT_EQ(read(Rival, 3), NotAllowed);
  EXPECT_EQ(Count(Diamonds), diamonds);
  Enter(Rival), Settle(Rival, 1);
  const int64_t afterTheWin = Count(Diamonds);
  for (const int story : {3, 2, 3}) EXPECT_EQ(read(Rival, story), Done);
  EXPECT_EQ(Count(Diamonds), afterTheWin + 20);
}

TEST_F(CampaignTest, ALossPaysNothingAndCostsOnlyTheEntry) {
  const int64_t energy = Count(Energy), gold = Count(Gold);
  ASSERT_EQ(Enter(First), Done);
  ASSERT_EQ(Settle(First, 0), Done);
  EXPECT_THAT(Opened, IsEmpty());
  EXPECT_THAT(Settled.item(), IsEmpty());
  EXPECT_EQ(Count(Energy), energy - 1);
  EXPECT_EQ(Count(Gold), gold);
}

TEST_F(CampaignTest, EliteLevelsHaveAttemptsThatDiamondsGiveBack) {
  Change([](Call& call) { call.Role().set_level(30); });
  Enter(First), Settle(First, 3);
  EXPECT_THAT(Opened, ElementsAre(10102, FirstElite));
  EXPECT_EQ(Sweep(FirstElite, 1), NotAllowed) << "three stars first";
  ASSERT_EQ(Enter(FirstElite), Done);
  ASSERT_EQ(Settle(FirstElite, 3), Done);
  EXPECT_EQ(Sweep(FirstElite, -1), Unknown);
  EXPECT_EQ(Sweep(FirstElite, 3), LimitReached);
  EXPECT_EQ(Sweep(FirstElite, 2), Done);
  EXPECT_EQ(Enter(FirstElite), LimitReached);
  tutorial::DungeonResetPKTimesRequest reset;
  reset.set_dungeonid(FirstElite);
  tutorial::DungeonResetPKTimesResponse answer;
  const int64_t diamonds = Count(200000);
  ASSERT_EQ(Ask(555, reset, answer), Done);
  EXPECT_EQ(diamonds - Count(200000), 20);
  EXPECT_EQ(Ask(555, reset, answer), NotAllowed) << "attempts are left";
  EXPECT_EQ(Enter(FirstElite), Done);

  Sweep(FirstElite, 3);
  EXPECT_EQ(Enter(FirstElite), LimitReached);
  SetNow(Today().End - 1);
  EXPECT_EQ(Enter(FirstElite), LimitReached);
  SetNow(Today().End);
  EXPECT_EQ(Enter(FirstElite), Done) << "a new day brings new attempts";
}

TEST_F(CampaignTest, WinsSweepsAndEnergyAreCounted) {
  Enter(First), Settle(First, 0);
  Enter(First), Settle(First, 3);
  ASSERT_EQ(Sweep(First, 2), Done);
  Call call = Stored();
  EXPECT_EQ(Tally(call, Deed::MainLevelWon), 3);
  EXPECT_EQ(Tally(call, Deed::EliteLevelWon), 0);
  EXPECT_EQ(Tally(call, Deed::EnergySpent), 1 + 3 * 6);
}

TEST_F(CampaignTest, ALevelsEnergyIsToldApartFromTheCostThatEarnedIt) {
  Change([](Call& call) {
    call.Take(Energy, call.Count(Energy) - 7);
    call.Give(PlayerExperience, RowOf<LUpgradeConfig>(1).Need);
  });
  std::vector<int64_t> told;
  for (const auto& push : Pushed<tutorial::PushSinglePropertyResponse>()) told.push_back(push.count());
  EXPECT_THAT(told, ElementsAre(7, 27));
}

TEST_F(CampaignTest, StarBoxesOpenOnce) {
  tutorial::TakePreciousBoxRequest request;
  request.set_chapterid(101);
  request.set_id(1);
  tutorial::TakePreciousBoxResponse answer;
  EXPECT_EQ(Ask(553, request, answer), NotAllowed);
  Enter(First), Settle(First, 3);
  Enter(10102), Settle(10102, 2);
  ASSERT_EQ(Ask(553, request, answer), Done);
  EXPECT_FALSE(answer.item().empty());
  EXPECT_EQ(Ask(553, request, answer), AlreadyTaken);
}

TEST_F(CampaignTest, AChapterWaitsForThePlayersLevel) {
  for (int level = 10101; level <= 10105; ++level) {
    Change([](Call& call) { call.Role().set_level(1), call.Role().set_exp(0), call.Give(Energy, 100); });
    ASSERT_EQ(Enter(level), Done) << level;
    ASSERT_EQ(Settle(level, 3), Done);
  }
  EXPECT_EQ(Enter(10201), NotAllowed);
  Change([](Call& call) { call.Give(PlayerExperience, 10000); });
  EXPECT_EQ(Pushed<tutorial::UnLockDungeonNotify>().at(0).dungeonid(), 10201);

  Change([](Call& call) { call.Role().set_level(1), call.Role().set_exp(0); });  // as if the chapter asked for more now
  ASSERT_EQ(Enter(10201), Done);
  ASSERT_EQ(Settle(10201, 3), Done);
  EXPECT_EQ(Enter(10202), Done);
}

TEST_F(CampaignTest, MaterialDungeonsShareTheirAttemptsAndOpenOneByOne) {
  tutorial::LoadMaterialDungeonResponse dungeons;
  const tutorial::LoadMaterialDungeonRequest load;
  EXPECT_EQ(Ask(570, load, dungeons), 106);
  Change([](Call& call) { call.Role().set_level(60); });
  ASSERT_EQ(Ask(570, load, dungeons), Done);
  ASSERT_GE(dungeons.weekday(), 1);

  tutorial::EnterMaterialDungeonRequest enter;
  enter.set_chapterid(403);  // open every day
  enter.set_dungeonid(40302);
  tutorial::EnterMaterialDungeonResponse entered;
  EXPECT_EQ(Ask(571, Team(enter), entered), NotAllowed);
  enter.set_dungeonid(40301);
  tutorial::MaterialDungeonSettleRequest settle;
  settle.set_chapterid(403);
  settle.set_dungeonid(40301);
  tutorial::MaterialDungeonSettleResponse settled;
  const int unlocked[] = {0, 40302, 0};
  for (int run = 0; run < 3; ++run) {
    Change([](Call& call) { call.Give(Energy, 100); });
    ASSERT_EQ(Ask(571, Team(enter), entered), Done);
    settle.set_star(run + 1);
    settle.set_percent(60);
    ASSERT_EQ(Ask(572, settle, settled), Done);
    EXPECT_EQ(settled.times(), 2 - run);
    EXPECT_EQ(settled.unlockdungeonid(), unlocked[run]);
  }
  EXPECT_EQ(Ask(571, Team(enter), entered), LimitReached);
}

TEST_F(CampaignTest, AMaterialBattleIsPaidThoughItsDungeonHasShutMeanwhile) {
  Change([](Call& call) { call.Role().set_level(60); });
  tutorial::EnterMaterialDungeonRequest enter;
  enter.set_chapterid(402);
  enter.set_dungeonid(40201);
  tutorial::MaterialDungeonSettleRequest settle;
  settle.set_chapterid(402);
  settle.set_dungeonid(40201);
  settle.set_star(3);
  settle.set_percent(100);
  SetNow(MomentOf({2026, 3, 13, 4, 59}));  // still Thursday, by the dungeons
  EXPECT_EQ(ServerTest::Ask(Team(enter)).Code, Done);
  SetNow(MomentOf({2026, 3, 13, 5, 1}));
  EXPECT_EQ(ServerTest::Ask(settle).Code, Done);
  EXPECT_EQ(ServerTest::Ask(Team(enter)).Code, NotOpenYet);
}
