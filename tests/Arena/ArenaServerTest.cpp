#include <set>

#include "ArenaBattleRecordProto.pb.h"
#include "ArenaLoadDataProto.pb.h"
#include "ArenaMatchProto.pb.h"
#include "ArenaPkEnterProto.pb.h"
#include "ArenaPkRankDataProto.pb.h"
#include "ArenaPkSetDefenseTeamProto.pb.h"
#include "ArenaPkSettleProto.pb.h"
#include "ArenaSettleProto.pb.h"
#include "ArenaStartBattleProto.pb.h"
#include "ArenaWantedRewardProto.pb.h"
#include "Excels/ArenaTables.h"
#include "Kit/ServerTest.h"
#include "Kit/SummerTime.h"
#include "RankLoadingProto.pb.h"
#include "server/Rules/Crown.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Ladder.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

namespace {

using namespace practice;
using namespace testing;

class Arenas : public kit::ServerTest {
 protected:
  Arenas() { Grow(); }

  void Grow() {
    Change([](Call& call) {
      call.Role().set_level(10);
      call.AddHero(1002);
      call.Grant(item::Vigour, 2000);
    });
  }
  // A second player, who asks from now on. Gives the first one.
  int64_t SwitchToNew(const std::string& name) {
    const int64_t first = std::exchange(m_Role, AddPlayer(name));
    Grow();
    return first;
  }
  int64_t HeroId() { return Stored().Game().herolist(0).id(); }

  template <typename Request>
  auto Report(bool isWon) {
    Request request;
    request.set_iswin(isWon);
    request.add_heroidlist(HeroId());
    return Ask(request);
  }

  // The arenas' mails after the next request, each as its text and first item.
  std::vector<std::string> Mails() {
    std::vector<std::string> mails;
    Change([&](Call& call) {
      for (const Letter& letter : LettersOf(call))
        if (letter.Content.starts_with("TID_Mail_Ladder") || letter.Content.starts_with("TID_Mail_Crown"))
          mails.push_back(letter.Content.substr(9) + " " + std::to_string(letter.Attachment.at(0).Count));
    });
    return mails;
  }
};

class Ladder : public Arenas {
 protected:
  auto Load() { return Ask(tutorial::ArenaLoadDataRequest()); }
  auto Match(int heroes = 5) {
    tutorial::ArenaMatchRequest request;
    Call stored = Stored();
    for (int place = 0; place < heroes; ++place) request.add_heroid(stored.Game().herolist(place).id());
    return Ask(request);
  }
  int Start() { return Ask(tutorial::ArenaStartBattleRequest()).Code; }
  auto Settle(bool isWon) { return Report<tutorial::ArenaSettleRequest>(isWon); }
  auto Fight(bool isWon) {
    EXPECT_EQ(Match().Code, Done);
    EXPECT_EQ(Start(), Done);
    return Settle(isWon);
  }
  auto Rankings(RankKind kind) {
    tutorial::RankLoadingRequest request;
    request.set_ranktype(static_cast<int>(kind));
    return Ask(request);
  }
  void SetScore(int score) {
    Change([&](Call& call) { call.Me.Get<LadderStanding>().Scores[SeasonOf(Now()).Number] = score; });
  }
};

TEST_F(Ladder, AFightCostsAtItsStartAndCountsOnce) {
  const int64_t vigour = Count(item::Vigour);
  EXPECT_EQ(Start(), NotAllowed);
  ASSERT_EQ(Match().Code, Done);
  EXPECT_EQ(Settle(true).Code, NotAllowed);
  EXPECT_EQ(Count(item::Vigour), vigour);
  EXPECT_EQ(Start(), Done);
  EXPECT_EQ(Start(), Done) << "the answer was lost";
  EXPECT_EQ(Count(item::Vigour), vigour - 10);
  EXPECT_EQ(Settle(true).Code, Done);
  EXPECT_EQ(Settle(true).Code, NotAllowed);
  EXPECT_EQ(Count(item::ArenaCoins), 20);

  Fight(false);
  EXPECT_EQ(Count(item::ArenaCoins), 28);
  Call stored = Stored();
  EXPECT_EQ(Tally(stored, Deed::LadderFight), 2);
  EXPECT_EQ(Tally(stored, Deed::LadderWon), 1);
}

TEST_F(Ladder, OpensByHourAndSeason) {
  const struct {
    Date When;
    int Code;
    const char *End, *Next;
  } cases[] = {{{2026, 3, 12, 8, 59}, 800, "2026-03-31 23:59:59", ""},
               {{2026, 3, 12, 9}, Done, "2026-03-31 23:59:59", ""},
               {{2026, 3, 12, 22}, 800, "2026-03-31 23:59:59", ""},
               {{2026, 3, 31, 21, 59}, Done, "2026-03-31 23:59:59", ""},
               {{2026, 4, 1, 12}, Done, "2026-04-30 23:59:59", ""}};
  for (const auto& one : cases) {
    SetNow(MomentOf(one.When));
    SCOPED_TRACE(DateText(Now()));
    EXPECT_EQ(Match().Code, one.Code);
    EXPECT_EQ(Load()->seasonendtime(), one.End);
    EXPECT_EQ(Load()->nextseasontime(), one.Next);
  }
}

TEST_F(Ladder, ScoresWinsStreaksAndLosses) {
  const int64_t first = SwitchToNew("贝拉");
  SetScore(40);
  m_Role = first;
  EXPECT_EQ(Fight(true)->score(), 30) << "against a higher score";
  const auto second = Fight(true);
  EXPECT_THAT(second->score(), AnyOf(60, 65));
  EXPECT_EQ(second->winstreak(), 2);

  // Division 2 begins at 110, division 3 at 240.
  for (const auto& [before, after, division] : {std::tuple(10, 0, 1), {115, 110, 2}, {245, 230, 2}}) {
    SetScore(before);
    const auto lost = Fight(false);
    EXPECT_EQ(std::tuple(lost->score(), lost->division(), lost->winstreak()), std::tuple(after, division, 0));
  }
  for (int fights = 5; fights < 22; ++fights) Fight(fights == 21);
  const auto past = Ask(tutorial::ArenaBattleRecordRequest());
  ASSERT_EQ(past->record_size(), 20);
  EXPECT_GT(past->record(0).scorediff(), 0);
  EXPECT_EQ(past->record(19).scorediff(), -10);
}

TEST_F(Ladder, RealPlayersMeetWhenNearButNotTwiceRunning) {
  Fight(true);
  SwitchToNew("贝拉");
  EXPECT_EQ(Match()->nickname(), "艾达");
  EXPECT_TRUE(IsRobotName(Match()->nickname()));
  SetScore(400);
  EXPECT_TRUE(IsRobotName(Match()->nickname()));
}

TEST_F(Ladder, WhoFightsAloneMeetsNoBeginners) {
  Change([](Call& call) {
    tutorial::Hero& hero = *call.Game().mutable_herolist(0);
    hero = UsualHero(hero.heroid(), 50, hero.id());
  });
  const int64_t power = Stored().Game().herolist(0).fc();
  const auto match = Match(1);
  const auto strongest = std::ranges::max(match->herolist(), {}, [](const auto& hero) { return hero.fc(); });
  EXPECT_GT(strongest.fc(), power / 2);
}

TEST_F(Ladder, WhoLeavesPlacesEmptyMeetsNearlyTheRivalsOfHisWholeTeam) {
  double own = 0;
  Change([&](Call& call) {
    for (int place = 0; place < 5; ++place) {
      tutorial::Hero& hero = *call.Game().mutable_herolist(place);
      hero = UsualHero(hero.heroid(), 40, hero.id());
      own += hero.fc();
    }
  });
  for (const auto& match : {Match(), Match(1)}) {
    double rival = 0;
    for (const tutorial::Hero& hero : match->herolist()) rival += hero.fc();
    EXPECT_NEAR(rival / own, 1, 0.2);
  }
}

TEST_F(Ladder, WhoSparesHisBestMeetsTheEqualsOfThoseWhoGo) {
  double sent = 0;
  Change([&](Call& call) {
    for (tutorial::Hero& hero : *call.Game().mutable_herolist()) {
      hero = UsualHero(hero.heroid(), 20, hero.id());
      sent += hero.fc();
    }
    for (const int best : {1010, 1016, 1019, 1022, 1023}) *call.Game().add_herolist() = UsualHero(best, 50, best);
  });
  const auto match = Match();
  double rival = 0;
  for (const tutorial::Hero& hero : match->herolist()) rival += hero.fc();
  EXPECT_NEAR(rival / sent, 1, 0.1);
}

TEST_F(Ladder, TheTopDivisionIsRankedAndPaidByPlace) {
  EXPECT_THAT(Rankings(RankKind::ArenaLevelLastSeason)->rankdata(), IsEmpty());
  SetScore(2309);
  EXPECT_EQ(Load()->rank(), -1);
  EXPECT_EQ(Rankings(RankKind::ArenaPeak)->myvalue(), 2309);
  EXPECT_THAT(Rankings(RankKind::ArenaPeak)->rankdata(),
              AllOf(Not(IsEmpty()), Each(Property(&tutorial::RankInfo::rankvalue, Ge(2310)))));
  SetScore(9000);
  EXPECT_EQ(Load()->rank(), 1);

  SetNow(MomentOf({2026, 3, 11, 22}));
  EXPECT_THAT(Mails(), ElementsAre("LadderDay_Place;1 620"));
  SetNow(MomentOf({2026, 4, 2, 12}));
  EXPECT_THAT(Mails(), Contains("LadderSeason_Place;1 6800").Times(1));
  EXPECT_EQ(Load()->score(), 0);
  EXPECT_EQ(Rankings(RankKind::ArenaPeakLastSeason)->rankdata(0).nickname(), "艾达");
  EXPECT_EQ(Rankings(RankKind::ArenaLevel)->myvalue(), 0);
}

TEST_F(Ladder, NobodyIsRankedBeforeTheSeasonsFirstFight) {
  SetNow(MomentOf({2026, 4, 1, 8, 59}));
  EXPECT_THAT(Rankings(RankKind::ArenaLevel)->rankdata(), IsEmpty());
  SetNow(MomentOf({2026, 4, 1, 9}));
  EXPECT_THAT(Rankings(RankKind::ArenaLevel)->rankdata(), Not(IsEmpty()));
}

TEST_F(Ladder, AMonthThatBeginsTwiceIsPassed) {
  const kit::SummerTime cuba("CST5CDT,M3.2.0/0,M11.1.0/1");  // on 1 November 2026 midnight comes again after an hour
  SetNow(MomentOf({2026, 10, 20, 12}));
  Change([](Call&) {});
  SetNow(MomentOf({2026, 11, 10, 12}));
  EXPECT_EQ(LastSeason().Number, SeasonOf(Now()).Number - 1);
  SetNow(MomentOf({2026, 12, 10, 12}));
  Change([](Call&) {});
}

TEST_F(Ladder, MailsThoseWhoHaveFoughtOnceForEachDayOfTheSeason) {
  SetNow(MomentOf({2026, 3, 30, 21}));
  EXPECT_THAT(Mails(), IsEmpty());
  Fight(false);
  SetNow(MomentOf({2026, 3, 30, 21, 59}));
  EXPECT_THAT(Mails(), IsEmpty());
  SetNow(MomentOf({2026, 4, 2, 12}));
  const auto expected =
      ElementsAre("LadderDay_Division;1 60", "LadderDay_Division;1 60", "LadderSeason_Division;1 450");
  EXPECT_THAT(Mails(), expected);
  EXPECT_THAT(Mails(), expected);
}

TEST_F(Ladder, ABountyStopsAtItsTargetPaysOnceAndComesBack) {
  const auto take = [this](int fence) {
    tutorial::ArenaTakeWantedRewardRequest request;
    request.set_fenceid(fence);
    return Ask(request).Code;
  };
  for (const bool isWon : {true, true, false}) Fight(isWon);
  EXPECT_EQ(Load()->wanted(0).step(), 2);
  EXPECT_EQ(Load()->wanted(2).step(), 0) << "wins in a row";
  EXPECT_EQ(take(1), NotAllowed);
  for (int wins = 0; wins < 6; ++wins) Fight(true);
  const auto bounty = Load()->wanted(0);
  EXPECT_EQ(bounty.step(), RowOf<LPVPRewardConfig>(bounty.taskid()).TargetNeed);

  const int64_t coins = Count(item::ArenaCoins);
  EXPECT_EQ(take(1), Done);
  EXPECT_EQ(take(1), AlreadyTaken);
  EXPECT_EQ(take(4), Unknown);
  EXPECT_EQ(Count(item::ArenaCoins), coins + bounty.items(0).itemcount());
  EXPECT_EQ(Load()->wanted(0).cd(), Hour);
  SetNow(Now() + Hour);
  const auto next = Load()->wanted(0);
  EXPECT_EQ(std::tuple(next.cd(), next.step(), next.taskid() > 0), std::tuple(0, 0, true));
}

class Crown : public Arenas {
 protected:
  auto Load() { return Ask(tutorial::ArenaPkRankDataRequest()); }
  auto Enter(int64_t role) {
    tutorial::ArenaPkEnterRequest request;
    request.set_roleid(role);
    return Ask(request);
  }
  auto Settle(bool isWon) { return Report<tutorial::ArenaPkSettleRequest>(isWon); }
  int64_t Listed(int index) { return Load()->elevenranklist(index).roleid(); }
  void PutAt(int place) {
    Change([&](Call& call) { call.Area().Get<CrownLadder>().Swap(m_Role, place); });
  }
  int PlaceOf(int64_t role) { return Stored().Area().Get<CrownLadder>().PlaceOf(role); }
};

TEST(CrownPlaces, ElevenLieAroundEveryPlaceAndBelowTheLeaders) {
  const CrownLadder ladder{{{11, 1}, {9999, 2}, {4000, 3}}};
  for (int own = 1; own <= NoCrownPlace; ++own) {
    const std::vector<int> places = ladder.ElevenAround(own);
    ASSERT_EQ(std::set(places.begin(), places.end()).size(), 11u) << own;
    ASSERT_TRUE(std::ranges::is_sorted(places) && std::ranges::count(places, own)) << own;
    ASSERT_GT(places.front(), std::max(0, std::min(own - 9, 10))) << own;
    ASSERT_LE(places.back(), std::max(own, 9999)) << own;
  }
  EXPECT_THAT(ladder.ElevenAround(5000), ElementsAre(3752, 4000, 4064, 4220, 4376, 4532, 4688, 4844, 5000, 5001, 5002));
}

TEST_F(Crown, ANewcomerWinsAPlaceAndIsPaidForEachNewBestOnce) {
  const auto first = Load();
  EXPECT_EQ(first->mostrankvalue(), 10000);
  EXPECT_EQ(first->elevenranklist(10).rank(), 10000);
  EXPECT_EQ(first->onehundredranklist_size(), 100);
  EXPECT_EQ(Settle(true).Code, NotAllowed);
  EXPECT_EQ(Enter(m_Role).Code, Unknown);
  EXPECT_EQ(Enter(first->onehundredranklist(0).roleid()).Code, Unknown);

  const int64_t vigour = Count(item::Vigour);
  EXPECT_EQ(Enter(Listed(9))->nickname(), first->elevenranklist(9).nickname());
  EXPECT_EQ(Settle(false)->rankvalue(), 10000);
  Enter(Listed(9));
  const auto won = Settle(true);
  EXPECT_EQ(std::pair(won->rankvalue(), won->uprankvalue()), std::pair(9688, 312));
  EXPECT_EQ(Settle(true).Code, NotAllowed);
  EXPECT_EQ(Count(item::Vigour), vigour - 20);

  Enter(Listed(10));
  EXPECT_EQ(Settle(true)->rankvalue(), 9688) << "a win over a worse place";
  PutAt(9900);
  Enter(Listed(6));
  const auto best = Settle(true);
  EXPECT_EQ(best->rankvalue(), 9282);
  ASSERT_EQ(best->mostrankingitemlist_size(), 1);
  EXPECT_EQ(best->mostrankingitemlist(0).itemcount(), 20 * (9688 - 9282)) << "only the places beyond his old best";
}

TEST_F(Crown, RealPlayersSwapAndTheLoserKeepsWhatHisPlaceHadEarned) {
  PutAt(3);
  tutorial::ArenaPkSetDefenseTeamRequest defence;
  defence.add_heroidlist(HeroId());
  ASSERT_EQ(Ask(defence).Code, Done);
  const int64_t loser = SwitchToNew("贝拉");
  EXPECT_EQ(Ask(defence).Code, Unknown) << "not her hero";
  PutAt(11);

  SetNow(MomentOf({2026, 3, 11, 21}));
  EXPECT_THAT(Enter(loser)->herolist(), ElementsAre(Property(&tutorial::Hero::id, defence.heroidlist(0))));
  EXPECT_EQ(Settle(true)->rankvalue(), 3);
  EXPECT_THAT(Mails(), ElementsAre("Crown_Content;11 120"));
  m_Role = loser;
  EXPECT_EQ(Load()->onehundredranklist(10).roleid(), loser);
  EXPECT_THAT(Mails(), ElementsAre("Crown_Content;3 150"));
}

TEST_F(Crown, WhoTookThePlaceDuringTheFightKeepsIt) {
  Enter(Listed(9));
  const int64_t late = SwitchToNew("贝拉"), quick = m_Role;
  PutAt(9688);
  m_Role = late;
  EXPECT_EQ(Settle(true)->rankvalue(), 9689);
  EXPECT_EQ(PlaceOf(quick), 9688);
}

}  // namespace
