// What all families build on: the clock, hooks, lasting state, rewards, deeds, mail and robots.
#include <set>

#include "EmailListGetProto.pb.h"
#include "EmailNewNotifyProto.pb.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "GemstoneGetStonesProto.pb.h"
#include "HeartBeatProto.pb.h"
#include "Kit/ServerTest.h"
#include "Kit/SummerTime.h"
#include "PushSinglePropertyProto.pb.h"
#include "TakePackCodeProto.pb.h"
#include "TattooGetItemsProto.pb.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

using namespace practice;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using testing::SizeIs;

namespace {

struct Diary {
  int Mornings = 0;
  int64_t Draws = 0;
  std::vector<tutorial::ItemChild> Finds;
  STORED(Diary, Mornings, Draws, Finds)
};

FAMILY(Diary) {
  serve.CatchUp([](Call& call) { call.Me.Get<Diary>().Mornings += call.FirstToday("diary"); });
  serve.OnDeed([](Call& call, Deed deed, int64_t count) {
    if (deed == Deed::Draw) call.Me.Get<Diary>().Draws += count;
  });
}

class GroundTest : public kit::ServerTest {
 protected:
  int RefusalOf(const Registry::Hook& change) {
    try {
      Change(change);
      return Done;
    } catch (const Refusal& refusal) {
      return refusal.Code;
    }
  }
  std::vector<std::pair<int, int>> Give(int item, int64_t count) {
    std::vector<std::pair<int, int>> given;
    Change([&](Call& call) {
      for (const auto& entry : call.Give(item, count)) given.emplace_back(entry.itemid(), entry.itemcount());
    });
    return given;
  }
  std::vector<tutorial::EmailInfo> Mails(const std::string& title) {
    std::vector<tutorial::EmailInfo> mails;
    const auto list = Ask(tutorial::EmailListGetRequest());
    for (const auto& mail : list->emaillist())
      if (mail.emailtile() == title) mails.push_back(mail);
    return mails;
  }
};

}  // namespace

TEST(ClockTest, PeriodsFollowTheCalendarFromTheirOwnHour) {
  const kit::SummerTime zone;
  const struct {
    Period (*Of)(int64_t, int);
    Date When;
    int Hour;
    const char *Begin, *End;
  } cases[] = {
      {DayOf, {2026, 1, 1, 4, 59, 59}, 5, "2025-12-31 05:00:00", "2026-01-01 05:00:00"},
      {DayOf, {2026, 1, 1, 4, 59, 59}, 0, "2026-01-01 00:00:00", "2026-01-02 00:00:00"},
      {DayOf, {2026, 3, 29, 4, 30}, 5, "2026-03-28 05:00:00", "2026-03-29 05:00:00"},
      {DayOf, {2026, 3, 29, 5}, 5, "2026-03-29 05:00:00", "2026-03-30 05:00:00"},
      {WeekOf, {2026, 3, 30, 4}, 5, "2026-03-23 05:00:00", "2026-03-30 05:00:00"},
      {WeekOf, {2026, 3, 30, 4}, 0, "2026-03-30 00:00:00", "2026-04-06 00:00:00"},
      {MonthOf, {2027, 1, 1, 22}, 23, "2026-12-01 23:00:00", "2027-01-01 23:00:00"},
  };
  for (const auto& one : cases) {
    const Period period = one.Of(MomentOf(one.When), one.Hour);
    EXPECT_EQ(DateText(period.Begin), one.Begin);
    EXPECT_EQ(DateText(period.End), one.End);
    EXPECT_EQ(one.Of(period.End, one.Hour).Number, period.Number + 1) << one.Begin;
  }
  {
    const kit::SummerTime cuba("CST5CDT,M3.2.0/0,M11.1.0/1");
    const Period day = DayOf(MomentOf({2026, 11, 1, 12}), 0);
    EXPECT_EQ(day.End - day.Begin, 25 * Hour) << "it begins when midnight comes first";
  }
  EXPECT_EQ(Weekday(DayOf(MomentOf({2026, 3, 30, 4}), 5)), 7);
  EXPECT_EQ(Weekday(DayOf(MomentOf({2026, 3, 30, 4}), 0)), 1);
}

TEST_F(GroundTest, TimeIsCaughtUpOnceAtTheNextServedRequest) {
  const auto mornings = [&] { return Stored().Me.Get<Diary>().Mornings; };
  Ask(tutorial::HeartBeatRequest());
  Ask(tutorial::HeartBeatRequest());
  EXPECT_EQ(mornings(), 1);
  SetNow(Now() + 20 * Day);
  ASSERT_NE(Ask(tutorial::TakePackCodeRequest()).Code, Done);
  EXPECT_EQ(mornings(), 1);
  Ask(tutorial::HeartBeatRequest());
  EXPECT_EQ(mornings(), 2);
  Call call = Stored();
  EXPECT_EQ(Tally(call, Deed::LoginDay), 2);
}

// An hour of a player who looks at them every minute.
TEST_F(GroundTest, EachCurrencyComesBackAtItsOwnPace) {
  const std::pair<int, int> cases[] = {
      {item::Energy, 12}, {item::SkillPoints, 10}, {item::ActionPower, 1}, {item::Vigour, 12}, {item::Axis, 2}};
  Change([&](Call& call) {
    for (const auto& [currency, back] : cases) call.Take(currency, call.Count(currency));
  });
  for (int minute = 0; minute < 60; ++minute) {
    SetNow(Now() + Minute);
    Change([&](Call& call) {
      for (const auto& [currency, back] : cases) call.Count(currency);
    });
  }
  for (const auto& [currency, back] : cases) EXPECT_EQ(Count(currency), back) << currency;
}

TEST_F(GroundTest, AHeartbeatTellsOfGrownSkillPoints) {
  Change([](Call& call) { call.Take(item::SkillPoints, call.Count(item::SkillPoints)); });
  Ask(tutorial::HeartBeatRequest());
  EXPECT_THAT(Pushed<tutorial::PushSinglePropertyResponse>(), IsEmpty());
  SetNow(Now() + 8 * Hour);
  Ask(tutorial::HeartBeatRequest());
  const auto pushes = Pushed<tutorial::PushSinglePropertyResponse>();
  ASSERT_THAT(pushes, SizeIs(1));
  EXPECT_EQ(pushes[0].count(), Count(item::SkillPoints));
  EXPECT_GT(pushes[0].count(), 0);
}

TEST_F(GroundTest, NothingIsWrittenWhileAPlayerWithFullCurrenciesIdles) {
  const auto notes = [this] {
    SetNow(Now() + 10);
    Ask(tutorial::HeartBeatRequest());
    return m_Store.Load(m_Role, "notes");
  };
  const std::string before = notes();
  EXPECT_EQ(notes(), before);
}

TEST_F(GroundTest, DeedsAreCountedByDayWeekAndInAll) {
  const auto draw = [&](const Date& date, int count) {
    SetNow(MomentOf(date));
    Change([&](Call& call) { Did(call, Deed::Draw, count); });
  };
  draw({2026, 3, 15, 20}, 1000);  // a Sunday
  draw({2026, 3, 16, 20}, 100);
  draw({2026, 3, 17, 4, 59, 59}, 10);
  draw({2026, 3, 17, 5}, 1);
  Call call = Stored();
  EXPECT_EQ(Tally(call, Deed::Draw, Today(5)), 1);
  EXPECT_EQ(Tally(call, Deed::Draw, Today(0)), 11);
  EXPECT_EQ(Tally(call, Deed::Draw, ThisWeek(0)), 111);
  EXPECT_EQ(Tally(call, Deed::Draw, WeekOf(Now() - 7 * Day, 0)), 1000);
  EXPECT_EQ(Tally(call, Deed::Draw), 1111);
  EXPECT_EQ(call.Me.Get<Diary>().Draws, 1111);
}

TEST_F(GroundTest, ARecordFromBeforeANewMemberIsRead) {
  std::string bytes;
  host::Json::to_cbor({{"Mornings", 4}, {"Gone", "x"}}, bytes);
  m_Store.Save(m_Role, "Diary", bytes);
  Change([](Call& call) { call.Me.Get<Diary>().Finds.push_back(Goods(item::Gold, 200).Listed()); });
  const Diary diary = Stored().Me.Get<Diary>();
  EXPECT_EQ(diary.Mornings, 5);
  EXPECT_EQ(diary.Finds.at(0).itemcount(), 200);
}

TEST_F(GroundTest, AnAreaSharesItsStateAndARefusalSparesEverybody) {
  const int64_t near = AddPlayer("近"), far = AddPlayer("远", 2), gold = Count(item::Gold);
  const auto share = [&](Call& call) {
    ++call.Area().Get<Diary>().Draws;
    call.Other(near).Give(item::Gold, 5);
  };
  Change(share);
  EXPECT_EQ(RefusalOf([&](Call& call) { share(call), call.Other(77); }), Unknown);
  EXPECT_EQ(Call(m_Store, near).Area().Get<Diary>().Draws, 1);
  EXPECT_EQ(Call(m_Store, near).Count(item::Gold), gold + 5);
  EXPECT_EQ(Call(m_Store, far).Area().Get<Diary>().Draws, 0);
  EXPECT_THAT(Stored().Neighbours(), SizeIs(2));
}

TEST_F(GroundTest, GemsAndEmblemsAreRecordsOfTheirOwn) {
  Rewards entries;
  Change([&](Call& call) { entries = call.Give({{600008, 2}, {820006, 1}}); });
  const auto gems = Pushed<tutorial::GemstoneGetStonesResponse>().at(0).gemstonelist();
  ASSERT_THAT(gems, SizeIs(2));
  EXPECT_NE(gems[0].id(), gems[1].id());
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(std::pair(entries[i].itemtype(), entries[i].id()), std::pair(37, gems[i].id()));
    EXPECT_EQ(std::tuple(gems[i].suittype(), gems[i].shape(), gems[i].level()), std::tuple(2, 2, 1));
    EXPECT_EQ(gems[i].attritype(), gems[i].gemstoneattriid() - 100);
    EXPECT_GT(gems[i].attrivalue(), 0);
  }
  const auto emblem = Pushed<tutorial::TattooGetItemsResponse>().at(0).tattoolist(0);
  std::map<int, double> attributes;
  for (const auto& attribute : emblem.tattoattrilist()) attributes[attribute.attriid()] = attribute.attrivalue();
  EXPECT_THAT(attributes,
              ElementsAre(Pair(1, 2), Pair(2, 2), Pair(15, 2.1), Pair(16, 1.2), Pair(17, 1.2), Pair(18, 1.5)));
  EXPECT_EQ(Stored().Game().gemstonelist_size(), 2);
  EXPECT_EQ(Stored().Game().tattoolist_size(), 1);
  EXPECT_EQ(Count(820006), 0);
}

TEST_F(GroundTest, HeroExperienceComesAsTonicsAndADoubleAsChips) {
  EXPECT_THAT(Give(item::HeroExperience, 460), ElementsAre(Pair(302001, 2), Pair(302000, 2)));
  EXPECT_EQ(Count(item::HeroExperience), 0);
  const auto& items = LoadTable<LItemConfig>();
  for (const auto& [aptitude, chips] : {std::pair(1, 5), {2, 15}, {3, 40}}) {
    const auto card = std::ranges::find_if(items, [&, aptitude = aptitude](const LItemConfig& row) {
      return row.Class == item_class::HeroCard && RowOf<LHeroConfig>(*row.UseGet).aptitude == aptitude &&
             !Stored().FindHero(*row.UseGet);
    });
    ASSERT_NE(card, items.end());
    const int chip = 510000 + *card->UseGet;
    EXPECT_THAT(Give(card->Id, 2), ElementsAre(Pair(card->Id, 1), Pair(chip, chips)));
    EXPECT_EQ(Count(chip), chips);
  }
}

TEST_F(GroundTest, WhatDoesNotFitIsRefusedUnlessItIsLoot) {
  for (const auto [id, most] : {Goods(item::Energy, 999), Goods(item::Vigour, 200), Goods(300006, 999999)}) {
    Give(id, most - Count(id));
    EXPECT_EQ(RefusalOf([&](Call& call) { call.Give(id, 1); }), OverCap) << id;
    Change([&](Call& call) { call.Grant(id, 7); });
    EXPECT_EQ(Count(id), most + 7);
  }
}

TEST_F(GroundTest, ATeamIsOneToFiveDifferentOwnHeroes) {
  std::vector<int64_t> own;
  Change([&](Call& call) {
    for (int hero = 1001; hero <= 1006; ++hero) own.push_back(call.AddHero(hero).id());
  });
  const int64_t foreign = Call(m_Store, AddPlayer("别人")).Game().herolist(0).id();
  const std::pair<std::vector<int64_t>, int> cases[] = {
      {{own[0]}, Done}, {{own.begin(), own.end() - 1}, Done}, {own, Unknown},
      {{}, Unknown},    {{own[0], own[0]}, Unknown},          {{own[0], foreign}, Unknown}};
  for (const auto& one : cases) EXPECT_EQ(RefusalOf([&](Call& call) { call.Team(one.first); }), one.second);
}

TEST_F(GroundTest, AFeatureOpensWithItsLevel) {
  for (const auto [level, code] : {std::pair<int, int>(11, LevelTooLow), {12, Done}}) {
    Change([level = level](Call& call) { call.Role().set_level(level); });
    EXPECT_EQ(RefusalOf([](Call& call) { call.NeedFeature(feature::Materials); }), code);
  }
}

TEST_F(GroundTest, MailWaitsForWhoIsAwayUntilItsTimeIsOver) {
  const int64_t away = AddPlayer("远方");
  Change([&](Call& call) {
    PostMail(call.Other(away), {"prize", "", {{item::Gold, 5}}});
    PostMail(call.Other(away), {"welcome", "", {{item::Gold, 5}}, true});
  });
  EXPECT_THAT(Pushed<tutorial::EmailNewNotifyResponse>(away), SizeIs(2));
  EXPECT_THAT(Mails("prize"), IsEmpty());
  m_Role = away;
  SetNow(Now() + 719 * Hour);
  const tutorial::EmailInfo mail = Mails("prize").at(0);
  EXPECT_EQ(mail.emailexpiryseconds(), Hour);
  EXPECT_EQ(mail.emailtype(), 1);
  EXPECT_EQ(mail.items(), R"([{"id":200001,"num":5}])");
  SetNow(Now() + Hour);
  EXPECT_THAT(Mails("prize"), IsEmpty());
  EXPECT_THAT(Mails("welcome"), SizeIs(1));
}

TEST_F(GroundTest, AFullMailboxKeepsItsGoods) {
  Change([](Call& call) {
    PostMail(call, {"prize", "", {{item::Gold, 5}}});
    PostMail(call, {"old", "", {}});
    for (int i = 0; i < 60; ++i) PostMail(call, {"news", "", {}});
    EXPECT_THAT(LettersOf(call), SizeIs(50));
  });
  EXPECT_THAT(Mails("prize"), SizeIs(1));
  EXPECT_THAT(Mails("old"), IsEmpty());
}

TEST_F(GroundTest, RobotsComeFromSeedAndLevel) {
  const PlayerState young = MakeRobot(5000, 10), old = MakeRobot(5000, 30);
  EXPECT_EQ(young.SerializeAsString(), MakeRobot(5000, 10).SerializeAsString());
  EXPECT_NE(young.herolist(0).id(), MakeRobot(5001, 10).herolist(0).id());
  EXPECT_EQ(young.player().nickname(), old.player().nickname());
  EXPECT_GT(PowerOf(StrongestHeroes(old)), PowerOf(StrongestHeroes(young)));
  std::set<int> kinds;
  for (const tutorial::Hero& hero : RobotTeam(5000, 30)) {
    EXPECT_EQ(hero.heroid(), young.herolist(static_cast<int>(kinds.size())).heroid());
    kinds.insert(hero.heroid());
    EXPECT_EQ(std::tuple(hero.level(), hero.qualitylevel(), hero.equiplist_size()), std::tuple(30, 7, 6));
    EXPECT_EQ(std::pair(hero.equiplist(0).qualitylevel(), hero.equiplist(0).level()), std::pair(7, 5));
  }
  EXPECT_THAT(kinds, SizeIs(5));
  for (int level = 1; level <= 60; ++level) EXPECT_TRUE(RobotTeam(level, level).back().IsInitialized());
}
