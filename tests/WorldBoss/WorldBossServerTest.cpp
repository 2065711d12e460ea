// The world boss's rules on the server.
#include <set>

#include "Excels/ActivityTables.h"
#include "Excels/LevelTables.h"
#include "Kit/ServerTest.h"
#include "WorldBossContributionRankProto.pb.h"
#include "WorldBossGetRankInfoProto.pb.h"
#include "WorldBossHurtRankProto.pb.h"
#include "WorldBossLoadProto.pb.h"
#include "WorldBossPKProto.pb.h"
#include "WorldBossPKSettleProto.pb.h"
#include "server/Rules/Mail.h"
#include "server/Tables.h"

using namespace practice;
using namespace tutorial;
using testing::ElementsAre;

namespace {

constexpr int BossIsAway = 1500, Wednesday = 11, Sunday = 15;  // of March

class BossServer : public kit::ServerTest {
 protected:
  BossServer() { GrowUp(); }
  void GrowUp() {
    Change([](Call& call) {
      call.Role().set_level(20);
      for (const int hero : {1001, 1002}) call.AddHero(hero);
    });
  }
  static void SetTime(int day, int hour, int second = 0) { SetNow(MomentOf({2026, 3, day, hour}) + second); }

  WorldBossLoadResponse State() { return *Ask(WorldBossLoadRequest()); }
  int Enter() { return Ask(WorldBossPKRequest()).Code; }
  auto Settle(int64_t damage, int hero = 1001) {
    WorldBossPKSettleRequest request;
    request.set_hurtnum(damage);
    request.add_heroidlist(Stored().FindHero(hero)->id());
    return Ask(request);
  }
  WorldBossPKSettleResponse Fight(int64_t damage, int hero = 1001) {
    EXPECT_EQ(Enter(), Done);
    return *Settle(damage, hero);
  }
  std::vector<Letter> BossMail() {
    Change([](Call&) {});
    Call player = Stored();
    std::vector<Letter> letters = LettersOf(player);
    std::erase_if(letters, [](const Letter& letter) { return !letter.Title.starts_with("TID_Mail_Boss"); });
    return letters;
  }
  static auto Pays(int bracket) {
    std::vector<testing::Matcher<Goods>> goods;
    for (const Goods prize : RowOf<LActivityBossAwardConfig>(bracket).AwardList)
      goods.push_back(testing::FieldsAre(prize.Item, prize.Count));
    return testing::Field(&Letter::Attachment, testing::ElementsAreArray(goods));
  }
};

TEST_F(BossServer, AllBossesTakeTurnsAlsoOverTheWeekend) {
  SetTime(Sunday - 1, 12);
  const auto saturday = State();
  EXPECT_EQ(saturday.weekday(), 6);
  int weekday = 6;
  std::set<int> levels;
  for (const tutorial::WorldBossInfo& boss : saturday.worldbossinfolist()) {
    EXPECT_EQ(boss.opentime(), std::exchange(weekday, weekday % 7 + 1));
    levels.insert(boss.dungenoid());
    EXPECT_THAT(RowOf<LLevelConfig>(boss.dungenoid()).Enemys1ID, testing::Contains(boss.bossinfo()));
    EXPECT_EQ(boss.bosscoverid() - 60500601, boss.dungenoid() - 80001);
  }
  EXPECT_EQ(levels.size(), std::ranges::count(LoadTable<LLevelConfig>(), 8, &LLevelConfig::Type));
  SetTime(Sunday + 1, 12);
  EXPECT_EQ(State().worldbossinfolist(0).dungenoid(), saturday.worldbossinfolist(2).dungenoid());
}

TEST_F(BossServer, FiveFreeTriesADayWithinItsHoursAndFromLevel20) {
  const int64_t energy = Count(item::Energy);
  for (int tries = 0; tries < 5; ++tries) EXPECT_EQ(Enter(), Done);
  EXPECT_EQ(Enter(), LimitReached);
  EXPECT_EQ(State().pktimes(), 0);
  EXPECT_EQ(Count(item::Energy), energy);
  for (const auto& [hour, second, code] :
       {std::tuple<int, int, int>(12, -1, BossIsAway), {12, 0, Done}, {22, -1, Done}, {22, 0, BossIsAway}}) {
    SetTime(Wednesday + 1, hour, second);
    EXPECT_EQ(Enter(), code) << hour << " " << second;
  }
  EXPECT_EQ(State().pktimes(), 3);
  SetTime(Wednesday + 2, 12);
  Change([](Call& call) { call.Role().set_level(19); });
  EXPECT_EQ(Enter(), LevelTooLow);
}

TEST_F(BossServer, AResultCountsOnceAndNoHigherThanTheBossesHealth) {
  EXPECT_EQ(Settle(100).Code, NotAllowed);
  EXPECT_EQ(Fight(-100).ranknum(), 0);
  const double health = RowOf<LMonsterConfig>(State().worldbossinfolist(0).bossinfo()).HealthMax;
  EXPECT_EQ(Fight(INT64_MAX).weekhurtsum(), health);
  EXPECT_EQ(Settle(100).Code, NotAllowed);
  Enter();
  SetTime(Wednesday + 1, 12);
  EXPECT_EQ(Settle(100).Code, NotAllowed) << "a try can't be kept for tomorrow's boss";
}

TEST_F(BossServer, TheDayKeepsTheBestFightWithItsTeamAndTheWeekTheSum) {
  const auto told = [](const WorldBossPKSettleResponse& answer) {
    return std::array{answer.hurtnum(), answer.maxhurtnum(), answer.weekhurtsum()};
  };
  EXPECT_THAT(told(Fight(500)), ElementsAre(0, 500, 500));
  EXPECT_THAT(told(Fight(800, 1002)), ElementsAre(300, 800, 1300));
  EXPECT_THAT(told(Fight(200)), ElementsAre(-600, 800, 1500));
  EXPECT_EQ(Ask(WorldBossHurtRankRequest())->ranklist(0).heros(0).heroid(), 1002);
  SetTime(Sunday, 12);
  EXPECT_THAT(told(Fight(100)), ElementsAre(0, 100, 1600));
  SetTime(Sunday + 1, 12);
  EXPECT_EQ(State().weekhurtsum(), 0);
}

TEST_F(BossServer, RankingsBeginWithTheOwnRowAndHoldRobotsAndNeighbours) {
  const int64_t first = m_Role;
  const int place = Fight(INT64_MAX).ranknum();
  m_Role = AddPlayer("新人");
  const auto day = *Ask(WorldBossHurtRankRequest());
  EXPECT_EQ(std::pair(day.ranklist(0).roleid(), day.ranklist(0).rank()), std::pair(m_Role, -1));
  EXPECT_EQ(day.ranklist(place).roleid(), first);
  ASSERT_GT(day.ranklist_size(), 20);
  EXPECT_TRUE(
      std::ranges::is_sorted(day.ranklist().begin() + 1, day.ranklist().end(), std::greater(), &RankInfo::rankvalue));
  EXPECT_EQ(Ask(WorldBossHurtRankRequest())->SerializeAsString(), day.SerializeAsString());
  EXPECT_EQ(Ask(WorldBossGetRankInfoRequest())->rankday(), 0);

  m_Role = first;
  const auto places = *Ask(WorldBossGetRankInfoRequest());
  EXPECT_EQ(places.rankday(), place);
  EXPECT_EQ(places.rankweek(), Ask(WorldBossContributionRankRequest())->ranklist(0).rank());
  EXPECT_GT(places.rankweek(), 0);
}

TEST_F(BossServer, NobodyIsRankedForAFightBeforeTheBossComes) {
  const auto listed = [](const auto& answer) { return answer->ranklist_size() - 1; };  // without the own row
  const auto most = [this] { return Ask(WorldBossContributionRankRequest())->ranklist(1).rankvalue(); };
  const int64_t yesterday = most();
  SetTime(Wednesday + 1, 12, -1);
  EXPECT_EQ(listed(Ask(WorldBossHurtRankRequest())), 0);
  EXPECT_EQ(most(), yesterday);
  SetTime(Wednesday + 1, 12);
  EXPECT_GT(listed(Ask(WorldBossHurtRankRequest())), 0);
  EXPECT_GT(most(), yesterday);
  SetTime(Sunday + 1, 12, -1);
  EXPECT_EQ(listed(Ask(WorldBossContributionRankRequest())), 0);
}

TEST_F(BossServer, TheDaysRewardIsMailedOnceAlsoForAFightThatEndsLate) {
  const int64_t first = m_Role;
  ASSERT_EQ(Fight(INT64_MAX).ranknum(), 1);
  m_Role = AddPlayer("迟到");
  GrowUp();
  SetTime(Wednesday, 22, -1);
  Enter();
  const int64_t late = std::exchange(m_Role, first);
  EXPECT_TRUE(BossMail().empty());
  SetTime(Wednesday, 22);
  EXPECT_THAT(BossMail(), ElementsAre(Pays(1)));
  EXPECT_THAT(BossMail().at(0).Content, testing::MatchesRegex("TID_Mail_BossDay_Content;[0-9]+,[0-9,]+;1"));
  m_Role = late;
  EXPECT_EQ(Settle(1).Code, Done);
  EXPECT_THAT(BossMail(), ElementsAre(Pays(5)));  // behind all robots
  SetTime(Wednesday + 1, 23);
  m_Role = first;
  EXPECT_EQ(BossMail().size(), 1u);
}

TEST_F(BossServer, TheWeeksRewardComesOnSundayNightOrWheneverSomebodyAsksNext) {
  Fight(1);
  SetTime(Sunday, 22, -1);
  EXPECT_THAT(BossMail(), ElementsAre(Pays(5)));
  Fight(1);
  SetTime(Sunday + 3, 9);
  EXPECT_THAT(BossMail(), ElementsAre(Pays(5), Pays(5), Pays(104)));
  EXPECT_EQ(BossMail().size(), 3u);
}

}  // namespace
