// The rules of both instruction boards, and the odds that game and server share.
#include "Kit/ServerTest.h"

#include <set>

#include "CheckZCEventProto.pb.h"
#include "Controller/Expedition/Records.h"
#include "CreateZCleanerEventProto.pb.h"
#include "DeleteZCleanerEventProto.pb.h"
#include "Excels/Formulas/Boards.h"
#include "ExecuteZCleanerEventProto.pb.h"
#include "GetZCleanerEventInfoProto.pb.h"
#include "Kit/Altered.h"
#include "ResultZCleanerEventProto.pb.h"
#include "UseToolZCleanerEventProto.pb.h"
#include "ZCleanerLogProto.pb.h"
#include "ZCleanerTakeQuestProto.pb.h"
#include "server/Rules/Deeds.h"
#include "server/Tables.h"

namespace {

using namespace practice;
using namespace tutorial;
using Instruction = ZCleanerEventInfo;

TEST(ErrandOdds, HeroesSeekTreasureOnlyOnceTheWinIsCertain) {
  // 1002 is a woman of category 2, 1016 a man of category 3.
  const struct {
    std::vector<EventCondition> Conditions;
    std::vector<std::pair<int, int>> Heroes;  // with their power
    double Win, Treasure;
  } cases[] = {
      {{}, std::vector(5, std::pair(1002, 12000)), 1.2, 0},
      {{}, std::vector(3, std::pair(1002, 30000)), 1.2, 0.6},
      {{}, {{1002, 50000}, {1016, 5000}}, 1, 0.1},
      {{{wish::Category, {2}, 1.5}}, {{1002, 10000}, {1016, 10000}}, 0.5, 0},
      {{{wish::Sex, {1, 2}, 2}}, {{1002, 10000}, {1016, 5000}}, 0.4, 0},
      {{{wish::Hero, {1001, 1016}, 3}}, {{1002, 10000}, {1016, 10000}}, 0.8, 0},
      {{{wish::Category, {}, 3}, {4, {2}, 3}}, {{1002, 10000}}, 0.4, 0},
  };
  for (const auto& each : cases) {
    const LZCleanerEventConfig row{.EventFightingPower = 10000, .ExtraCondition = each.Conditions};
    ErrandOdds odds(row);
    for (const auto& [hero, power] : each.Heroes) odds.Add(hero, power);
    EXPECT_NEAR(odds.Win(), each.Win, 1e-9) << "case " << &each - cases;
    EXPECT_NEAR(odds.Treasure(), each.Treasure, 1e-9) << "case " << &each - cases;
  }
}

class BoardServer : public kit::ServerTest {
 protected:
  BoardServer() {
    Change([this](Call& call) {
      call.Role().set_level(20);
      call.Grant(item::Gold, 1000000);
      for (const int hero : {1001, 1002, 1004, 1016, 1021})
        m_Heroes.push_back(call.FindHero(hero) ? call.FindHero(hero)->id() : call.AddHero(hero).id());
    });
  }

  auto Load(int type) {
    GetZCleanerEventInfoRequest request;
    request.set_zcleanertype(type);
    return Ask(request);
  }
  Instruction Errand(int place) { return Load(board::Timed)->zcleanerevent(place); }
  Instruction Accept() { return Ask(CreateZCleanerEventRequest())->zcleanerevent(); }
  template <typename Request>
  auto About(const Instruction& instruction) {
    return Ask(RequestAbout<Request>(instruction));
  }
  int Execute(const Instruction& instruction, const std::vector<int64_t>& heroes) {
    auto request = RequestAbout<ExecuteZCleanerEventRequest>(instruction);
    request.set_zcleanertype(instruction.has_battleteam() ? board::Battle : board::Timed);
    for (const int64_t hero : heroes) request.add_heroidlist(hero);
    return Ask(request).Code;
  }
  auto Report(const Instruction& instruction, int result) {
    auto request = RequestAbout<ResultZCleanerEventRequest>(instruction);
    request.set_result(result);
    return Ask(request);
  }
  auto Log(std::optional<int> type) {
    ZCleanerLogRequest request;
    if (type) request.set_zcleanertype(*type);
    return Ask(request)->cleanerlog();
  }
  int TakeQuest(int quest) {
    ZCleanerTakeQuestRequest request;
    request.set_questid(quest);
    return Ask(request).Code;
  }
  void SetPower(int power) {
    Change([=](Call& call) {
      for (Hero& hero : *call.Game().mutable_herolist()) hero.set_fc(power);
    });
  }
  int64_t Counted(Deed deed) {
    Call call = Stored();
    return Tally(call, deed);
  }

  std::vector<int64_t> m_Heroes;
};

TEST_F(BoardServer, EachBoardNeedsItsLevel) {
  for (const auto& [level, battles, errands] :
       {std::tuple(17, false, false), std::tuple(18, true, false), std::tuple(20, true, true)}) {
    Change([level = level](Call& call) { call.Role().set_level(level); });
    EXPECT_EQ(Load(board::Battle).Code == Done, battles) << level;
    EXPECT_EQ(Ask(CreateZCleanerEventRequest()).Code == Done, battles) << level;
    EXPECT_EQ(Load(board::Timed).Code == Done, errands) << level;
  }
}

TEST_F(BoardServer, AcceptsGrowDearerUntilTheMorningAndPaidOnesStay) {
  std::set<int> places;
  for (const int price : {1000, 1000, 1000, 3000, 3000, 3000}) {
    const int64_t gold = Count(item::Gold);
    places.insert(Accept().eventnumber());
    EXPECT_EQ(gold - Count(item::Gold), price);
  }
  EXPECT_EQ(places.size(), 6u);
  EXPECT_EQ(Ask(CreateZCleanerEventRequest()).Code, NotAllowed);

  const int64_t gold = Count(item::Gold);
  const Instruction first = Load(board::Battle)->zcleanerevent(0);
  EXPECT_EQ(About<DeleteZCleanerEventRequest>(first).Code, Done);
  EXPECT_EQ(About<DeleteZCleanerEventRequest>(first).Code, Unknown);
  EXPECT_EQ(Count(item::Gold), gold);
  EXPECT_EQ(Load(board::Battle)->searchtimes(), 6);
  EXPECT_EQ(Load(board::Battle)->sysdowntime(), 17 * Hour);

  SetNow(Now() + 17 * Hour);
  EXPECT_EQ(Load(board::Battle)->searchtimes(), 0);
  EXPECT_EQ(Load(board::Battle)->zcleanerevent_size(), 5);
}

TEST_F(BoardServer, AnOpenBattleKeepsItsEffectsWhenTheTablesNumberThemAnew) {
  const Instruction battle = Accept();
  const std::vector<EventEffect>& effects = RowOf<LZCleanerEventConfig>(battle.id()).BattleEffects;
  const kit::Altered number(effects.at(0).Buff, 7);
  EXPECT_EQ(host::ReadJson(Load(board::Battle)->zcleanerevent(0).battleteam().buffstr()).at(0).at(0), 7);
}

TEST_F(BoardServer, AResultCountsOnceAndOnlyAfterItsOwnEntry) {
  const Instruction battle = Accept(), other = Accept();
  EXPECT_EQ(Report(battle, 0).Code, NotAllowed);
  EXPECT_NE(Execute(battle, {}), Done);
  EXPECT_NE(Execute(battle, {m_Heroes[0], m_Heroes[0]}), Done);

  const int64_t axis = Count(item::Axis);
  ASSERT_EQ(Execute(battle, m_Heroes), Done);
  EXPECT_EQ(Count(item::Axis), axis - 2);
  EXPECT_EQ(Report(other, 0).Code, NotAllowed);
  EXPECT_EQ(Report(battle, -1).Code, Done);
  EXPECT_EQ(Report(battle, 0).Code, NotAllowed);
  EXPECT_EQ(Count(item::ExpeditionCoins), 0);
  EXPECT_EQ(Load(board::Battle)->zcleanerevent_size(), 2);

  ASSERT_EQ(Execute(battle, m_Heroes), Done);
  EXPECT_EQ(Report(battle, 0)->baseitems(0).itemid(), item::ExpeditionCoins);
  EXPECT_EQ(Report(battle, 0).Code, Unknown);
  EXPECT_EQ(Count(item::ExpeditionCoins), battle.baseitems(0).itemcount());
  EXPECT_EQ(Counted(Deed::ExpeditionWon), 1);
  EXPECT_EQ(Load(board::Battle)->zcleanerevent_size(), 1);
}

TEST_F(BoardServer, ErrandsSuitTheHeroes) {
  for (const int power : {1200, 3500, 12000}) {
    m_Role = AddPlayer(std::to_string(power));
    Change([](Call& call) {
      call.Role().set_level(20);
      for (const int hero : {1005, 1006, 1007, 1008, 1009}) call.AddHero(hero);
    });
    SetPower(power);
    const auto answer = Load(board::Timed);
    std::set<std::string> names;
    for (const Instruction& errand : answer->zcleanerevent()) {
      const auto& row = RowOf<LZCleanerEventConfig>(errand.id());
      names.insert(row.EventName);
      EXPECT_LE(row.EventFightingPower, power) << "five of them must be sure of it";
      EXPECT_GE(row.EventFightingPower, power / 5);
      EXPECT_EQ(errand.eventstate(), event_state::Idle);
    }
    EXPECT_EQ(names.size(), 6u);
  }
}

TEST_F(BoardServer, AnErrandPaysOnceWhenItsTimeIsOver) {
  const Instruction errand = Errand(0), other = Errand(1);
  SetPower(100000);
  EXPECT_EQ(About<CheckZCEventRequest>(errand).Code, NotAllowed);
  const int64_t power = Count(item::ActionPower), gold = Count(item::Gold);
  ASSERT_EQ(Execute(errand, {m_Heroes[0], m_Heroes[1]}), Done);
  EXPECT_EQ(Count(item::ActionPower), power - 2);
  EXPECT_EQ(Execute(errand, {m_Heroes[2]}), NotAllowed);
  EXPECT_EQ(Execute(other, {m_Heroes[2], m_Heroes[1]}), NotAllowed);
  SetPower(0);  // the outcome stands

  SetNow(Now() + errand.eventdowntime() - 1);
  EXPECT_EQ(Errand(0).eventstate(), event_state::UnderWay);
  EXPECT_EQ(Errand(0).eventdowntime(), 1);
  EXPECT_EQ(About<CheckZCEventRequest>(errand).Code, NotAllowed);
  EXPECT_EQ(About<GetRewardZCleanerEventRequest>(errand).Code, NotAllowed);

  SetNow(Now() + 61);
  EXPECT_EQ(Errand(0).eventstate(), event_state::Finished);
  EXPECT_EQ(About<CheckZCEventRequest>(errand)->extraitems(0).itemid(), item::HeroExperience);
  EXPECT_EQ(Count(item::Gold), gold);
  EXPECT_EQ(About<GetRewardZCleanerEventRequest>(errand).Code, Done);
  EXPECT_EQ(About<GetRewardZCleanerEventRequest>(errand).Code, Unknown);
  EXPECT_EQ(Count(item::Gold), gold + errand.baseitems(0).itemcount());
  for (const int64_t hero : m_Heroes)
    EXPECT_EQ(Stored().Hero(hero).level() > 1, hero == m_Heroes[0] || hero == m_Heroes[1]) << "who went has learnt";
  EXPECT_EQ(Counted(Deed::ErrandSucceeded), 1);
  EXPECT_EQ(Log(board::Timed).at(0).timediff(), 60);

  SetPower(0);
  ASSERT_EQ(Execute(other, {m_Heroes[1]}), Done);  // he is back, and too weak now
  SetNow(Now() + Day);
  EXPECT_TRUE(About<CheckZCEventRequest>(other)->baseitems().empty());
  EXPECT_EQ(About<GetRewardZCleanerEventRequest>(other).Code, Done);
  EXPECT_EQ(Counted(Deed::ErrandSucceeded), 1);
  EXPECT_FALSE(Log(board::Timed).at(0).issuccess());
  EXPECT_EQ(Execute(Errand(1), {m_Heroes[1]}), Done);
}

TEST_F(BoardServer, ASpeedUpCostsByTheTimeThatIsReallyLeft) {
  const auto errands = Load(board::Timed)->zcleanerevent();
  const Instruction longest = *std::ranges::max_element(errands, {}, &Instruction::eventdowntime);
  ASSERT_GE(longest.eventdowntime(), Hour);
  Change([](Call& call) { call.Take(item::SpeedUpTool, call.Count(item::SpeedUpTool)); });
  EXPECT_EQ(About<UseToolZCleanerEventRequest>(longest).Code, NotAllowed);
  ASSERT_EQ(Execute(longest, m_Heroes), Done);
  const int asked = SpeedUpCost(Errand(longest.eventnumber() - 1).eventdowntime());
  EXPECT_EQ(asked, SpeedUpCost(longest.eventdowntime() - 1)) << "he answers a second later";
  Change([](Call& call) { call.Grant(item::SpeedUpTool, 2); });

  SetNow(Now() + longest.eventdowntime() - Hour);
  EXPECT_EQ(About<UseToolZCleanerEventRequest>(longest).Code, NotEnough);
  SetNow(Now() + 1);
  const int64_t gold = Count(item::Gold);
  EXPECT_FALSE(About<UseToolZCleanerEventRequest>(longest)->baseitems().empty());
  EXPECT_EQ(Count(item::SpeedUpTool), 0);
  EXPECT_EQ(Count(item::Gold), gold);
  EXPECT_EQ(Errand(longest.eventnumber() - 1).eventstate(), event_state::Finished);
  EXPECT_EQ(About<UseToolZCleanerEventRequest>(longest).Code, Done) << "nothing left, nothing to pay";
}

TEST_F(BoardServer, TheLogKeepsThirtyOfEachBoard) {
  const Instruction errand = Errand(0), battle = Accept();
  Execute(errand, m_Heroes);
  SetNow(Now() + errand.eventdowntime());
  About<GetRewardZCleanerEventRequest>(errand);
  EXPECT_EQ(Log({}).size(), 1);
  for (int fight = 1; fight <= 31; ++fight) {
    SetNow(Now() + Hour);
    Execute(battle, m_Heroes);
    ASSERT_EQ(Report(battle, fight == 31 ? 0 : -1).Code, Done);
  }
  const auto log = Log(board::Battle);
  ASSERT_EQ(log.size(), 30);
  EXPECT_EQ(host::ReadJson(log[0].reward()).at(0).at("id"), item::ExpeditionCoins);
  EXPECT_EQ(log[29].timediff(), 29 * Hour);
  EXPECT_EQ(Log(board::Timed).size(), 1);
  EXPECT_EQ(Log({}).size(), 30);
}

TEST_F(BoardServer, AStageQuestPaysOnceADay) {
  for (int day = 0; day < 2; ++day) {
    Change([](Call& call) { Did(call, Deed::ExpeditionWon, 2); });
    EXPECT_EQ(TakeQuest(201), NotAllowed);
    Change([](Call& call) { Did(call, Deed::ExpeditionWon); });
    EXPECT_EQ(TakeQuest(101), NotAllowed) << "it counts errands";
    EXPECT_EQ(TakeQuest(201), Done);
    EXPECT_EQ(TakeQuest(201), AlreadyTaken);
    EXPECT_EQ(Count(item::ExpeditionCoins), 90 * (day + 1));
    const auto answer = Ask(ZCleanerLoadQuestRequest());
    for (const auto& quest : answer->quest()) EXPECT_EQ(quest.istake(), quest.questid() == 201);
    SetNow(Today().End);
  }
}

}  // namespace
