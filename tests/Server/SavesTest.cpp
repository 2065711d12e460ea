// What a player has lasts, also through a start with a wrong date and a change of the design tables.
#include <google/protobuf/text_format.h>

#include "ActivityListGetProto.pb.h"
#include "ArenaLoadDataProto.pb.h"
#include "ArenaMatchProto.pb.h"
#include "ArenaSettleProto.pb.h"
#include "ArenaStartBattleProto.pb.h"
#include "ArenaWantedRewardProto.pb.h"
#include "BalloonActivityGetRewardProto.pb.h"
#include "BalloonActivityPlayerRankDataProto.pb.h"
#include "BalloonActivitySettleProto.pb.h"
#include "BalloonActivityStartProto.pb.h"
#include "DarkSpaceSweepAwardProto.pb.h"
#include "DarkSpaceSweepProto.pb.h"
#include "EmailListGetProto.pb.h"
#include "EmailTakePrizeProto.pb.h"
#include "Excels/Formulas/Forge.h"
#include "ExecuteZCleanerEventProto.pb.h"
#include "GetZCleanerEventInfoProto.pb.h"
#include "Kit/ServerTest.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "OperationsActivityGetRewardProto.pb.h"
#include "RaiderTeamsInfoProto.pb.h"
#include "ShopRefreshNotifyProto.pb.h"
#include "SignActivityGetInfoProto.pb.h"
#include "SignActivityProto.pb.h"
#include "SmeltGetRewardProto.pb.h"
#include "SmeltProto.pb.h"
#include "TreasureHuntGetInfoProto.pb.h"
#include "TreasureHuntProto.pb.h"
#include "TreasureHuntSettleProto.pb.h"
#include "WorldBossLoadProto.pb.h"
#include "WorldBossPKProto.pb.h"
#include "WorldBossPKSettleProto.pb.h"
#include "server/Rules/Crown.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Payments.h"
#include "server/Rules/TowerClimber.h"

using namespace practice;
using namespace tutorial;
using testing::UnorderedElementsAre;

namespace {

constexpr int Sword = 304101, MonthCard = 102;

class Saves : public kit::ServerTest {
 protected:
  Saves() { Grow(); }
  void Grow() {
    Change([](Call& call) {
      call.Role().set_level(40);
      call.Grant({{item::Vigour, 500}, {item::Gold, 500000}, {Sword, 5}});
      call.Me.Get<TowerClimber>().BestFloor = 30;
      call.Area().Get<CrownLadder>().Swap(call.Me.Id(), 100);
    });
  }

  template <typename Request>
  auto Send(const std::string& fields = "") {
    Request request;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(fields, &request));
    return Ask(request);
  }
  std::string Hero(int place) { return std::to_string(Stored().Game().herolist(place).id()); }

  int FightBoss(int damage) {
    Send<WorldBossPKRequest>();
    return Send<WorldBossPKSettleRequest>("hurtNum: " + std::to_string(damage) + " heroIdList: " + Hero(0)).Code;
  }
  int PlayBalloons(int score) {
    Send<BalloonActivityStartRequest>();
    return Send<BalloonActivitySettleRequest>("score: " + std::to_string(score)).Code;
  }
  int WinOnLadder() {  // gives the streak
    Send<ArenaMatchRequest>("heroId: " + Hero(0));
    Send<ArenaStartBattleRequest>();
    return Send<ArenaSettleRequest>("isWin: true heroIdList: " + Hero(0))->winstreak();
  }
  std::multiset<std::string> Mails() {
    const auto list = Send<EmailListGetRequest>();
    std::multiset<std::string> titles;
    for (const auto& mail : list->emaillist()) titles.insert(mail.emailtile());
    return titles;
  }
};

class WrongDate : public Saves, public testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(ByDays, WrongDate, testing::Values(-30, 30, 400));

TEST_P(WrongDate, OneStartLosesNothing) {
  Send<SignActivityRequest>("signType: 1");
  Change([](Call& call) {
    Did(call, Deed::Recharge), Did(call, Deed::DiamondsRecharged, 980), Did(call, Deed::MainLevelWon, 3);
    PostMail(call, {"prize", "", {{item::Gold, 5}}});
  });
  FightBoss(500), PlayBalloons(6000);
  for (const int streak : {1, 2}) EXPECT_EQ(WinOnLadder(), streak);
  Send<TreasureHuntRequest>("stageId: 4 stageType: 1 heroIdList: " + Hero(0));

  const int64_t now = Now();
  SetNow(now + GetParam() * Day);
  for (const int window : {1, 2}) Send<SignActivityRequest>("signType: " + std::to_string(window));
  Send<ActivityListGetRequest>(), Mails();
  Change([](Call& call) { Did(call, Deed::MainLevelWon); });
  SetNow(now);

  EXPECT_EQ(Send<SignActivityGetInfoRequest>()->dailysign(), 1);
  Call call = Stored();
  EXPECT_EQ(Tally(call, Deed::MainLevelWon, Today()), 3);
  EXPECT_GE(Tally(call, Deed::LoginDay, ThisWeek(0)), 1);
  for (const int recharged : {2103, 2301})
    EXPECT_EQ(Send<OperationsActivityGetRewardRequest>("actMissionId: " + std::to_string(recharged)).Code, Done);
  const auto boss = Send<WorldBossLoadRequest>();
  EXPECT_EQ(boss->maxhurtnum(), 500);
  EXPECT_EQ(boss->weekhurtsum(), 500);
  EXPECT_EQ(Send<BalloonActivityPlayerRankDataRequest>()->plyaerrank().rankvalue(), 6000);
  EXPECT_EQ(WinOnLadder(), 3);
  EXPECT_EQ(Send<TreasureHuntGetInfoRequest>()->trehuntinfolist(0).raidertimeremaining(), 12 * Hour);
  EXPECT_EQ(Mails().count("prize"), 1u);
  EXPECT_EQ(Mails().count("TID_Mail_Crown_Title"), GetParam() > 0 ? 7u : 0u) << "no day is paid twice";

  SetNow(MomentOf({2026, 4, 2, 12}));
  for (const std::string mail : {"BossDay", "BossWeek", "Balloon"})
    EXPECT_EQ(Mails().count("TID_Mail_" + mail + "_Title"), 1u) << mail;
  EXPECT_EQ(Mails().count("TID_Mail_LadderSeason_Title"), GetParam() > 0 ? 2u : 1u) << "the last fight counts too";
}

TEST_F(Saves, AnOlderFileKeepsOneMonthAlone) {
  std::string bytes;
  host::Json::to_cbor({{"Month", ThisMonth(0).Number}, {"Count", 5}, {"LastDay", 1}, {"BonusTaken", false}}, bytes);
  m_Store.Save(m_Role, "SignIns", bytes);
  Send<SignActivityRequest>("signType: 1");
  EXPECT_EQ(Send<SignActivityGetInfoRequest>()->dailysign(), 6);
}

TEST_F(Saves, WhatAClockAheadBeganHoldsNobodyUp) {
  const int64_t now = Now();
  SetNow(now + 30 * Day);
  const auto newBatch = [&] {
    return Send<RaiderTeamsInfoRequest>("picItemId: " + std::to_string(Sword) + " flag: 1")->teamlist(0).teams();
  };
  const auto errands = [&] { return Send<GetZCleanerEventInfoRequest>("zcleanerType: 1"); };
  const auto claimBalloons = [&] { return Send<BalloonActivityGetRewardRequest>("id: 1").Code; };
  const auto takeBounty = [&] { return Send<ArenaTakeWantedRewardRequest>("fenceId: 1").Code; };
  const auto smelt = [&] {
    return Send<SmeltRequest>("smeltType: 1 smeltSlot: 1 itemId: " + std::to_string(Sword) + " heroIdList: " + Hero(1))
        .Code;
  };
  m_Role = AddPlayer("新人");
  Grow();
  EXPECT_EQ(Send<TreasureHuntRequest>("stageId: 4 stageType: 1 heroIdList: " + Hero(0)).Code, Done);
  EXPECT_EQ(smelt(), Done);
  EXPECT_EQ(Send<ExecuteZCleanerEventRequest>("zcleanerType: 1 eventNumber: 1 heroIdList: " + Hero(0) +
                                              " id: " + std::to_string(errands()->zcleanerevent(0).id()))
                .Code,
            Done);
  EXPECT_EQ(Send<DarkSpaceSweepRequest>("type: 0").Code, Done);
  const std::string batch = newBatch();
  for (int wins = 0; wins < 9; ++wins) WinOnLadder();
  EXPECT_EQ(takeBounty(), Done);
  PlayBalloons(10);
  EXPECT_EQ(claimBalloons(), Done);
  Change([](Call& call) { call.Me.Get<Purchases>().Cards[MonthCard] = {Now() + 30 * Day, Today(0).End}; });

  SetNow(now);
  EXPECT_EQ(Send<TreasureHuntSettleRequest>().Code, Done);
  EXPECT_EQ(Send<SmeltGetRewardRequest>("smeltType: 1 smeltSlot: 1").Code, Done);
  EXPECT_EQ(errands()->zcleanerevent(0).eventdowntime(), 0);
  EXPECT_EQ(Send<DarkSpaceSweepAwardRequest>("type: 0").Code, Done);
  EXPECT_NE(newBatch(), batch);
  EXPECT_GT(Send<ArenaLoadDataRequest>()->wanted(0).taskid(), 0);
  PlayBalloons(10), FightBoss(500), WinOnLadder();
  EXPECT_EQ(claimBalloons(), Done);

  SetNow(now + 7 * Hour);
  Change([](Call&) {});
  EXPECT_FALSE(Pushed<ShopRefreshNotifyResponse>().empty());
  EXPECT_EQ(Mails().count("TID_Mail_Card_Title"), 1u);
  SetNow(now + Day);
  EXPECT_EQ(Send<OperationsActivityGetRewardRequest>("actMissionId: 1602").Code, Done) << "for the second day";
  for (const std::string mail : {"BossDay", "Balloon", "LadderDay", "Crown"})
    EXPECT_EQ(Mails().count("TID_Mail_" + mail + "_Title"), 1u) << mail;
}

TEST_F(Saves, WhatTheTablesHaveLostIsPassedOver) {
  constexpr int Gone = 999999;
  const int64_t gold = Count(item::Gold);
  Call call = Stored();
  PostMail(call, {"prize", "", {{Gone, 3}, {item::Gold, 5}}});
  const int64_t letter = LettersOf(call).back().Id;
  call.Game().mutable_mission(0)->set_missionid(Gone);
  call.Me.Get<Purchases>().Cards[Gone] = {Now() + Day, Now()};
  call.Save();
  EXPECT_EQ(Send<EmailTakePrizeRequest>("emailId: " + std::to_string(letter)).Code, Done);
  EXPECT_EQ(Count(item::Gold), gold + 5);
}

TEST_F(Saves, WhatTheTablesHaveGainedReachesOldOnes) {
  static constexpr int Taken = 2040, Next = Taken + 1;  // steps of an achievement
  const auto difficulties = [this] { return Send<LoadMaterialDungeonRequest>()->chapterdata(0).dungeondata_size(); };
  const int all = difficulties();
  Change([](Call& call) {  // as if both had ended there
    auto& missions = *call.Game().mutable_mission();
    std::ranges::find(missions, Taken, &MissionInfo::missionid)->set_status(mission_status::Claimed);
    call.Me.Get<LoadMaterialDungeonResponse>().mutable_chapterdata(0)->mutable_dungeondata()->RemoveLast();
  });
  EXPECT_EQ(difficulties(), all);
  Call now = Stored();
  EXPECT_EQ(std::ranges::count(now.Game().mission(), Next, &MissionInfo::missionid), 1);
}

}  // namespace
