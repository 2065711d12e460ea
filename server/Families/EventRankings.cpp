/*
 * Keeps a player's two scores for an event week, ranks him by either one against his neighbours
 * and made-up rivals, and mails prizes for weeks that are over. Draws and the recharge deed add to
 * the current week's record through ScoringNow; the ranking requests and the mailing read it back
 * through RankingOf. The rivals are rolled from the week's number, so a past week can be ranked
 * later without its standings being stored. Ranking and mailing take what differs between the
 * contests from a Contest value.
 */
#include <map>

#include "Common/Ids.h"
#include "Excels/ActivityTables.h"
#include "HerosPointsActivityProto.pb.h"
#include "RechargeRankActivityDataProto.pb.h"
#include "server/Dice.h"
#include "server/Registry.h"
#include "server/Rules/Calendar.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

// The two contests of each week, by recharged diamonds and by the points of the hero's lottery.
namespace practice {
namespace {

struct WeekScore {
  int64_t Recharged = 0, Points = 0;
  bool IsSettled = false;
  STORED(WeekScore, Recharged, Points, IsSettled)
};
// Old weeks stay: a rival who is away learns his place only when he is back.
struct WeekScores {
  std::map<int, WeekScore> ByWeek;
  STORED(WeekScores, ByWeek)
};

// Score points to a member of WeekScore, so the same functions can read either score.
struct Contest {
  int64_t WeekScore::* Score;
  int Minimum;    // to be ranked
  int Places;     // that are rewarded
  int Rivals;     // made-up ones
  int BestRival;  // what they reach at the most, in minimums
  const char* MailTitle;
  std::vector<Goods> (*Award)(int place);
};

const host::Json& Lottery() { return ActivityOf(ENUM_Event::ActivityHeroTopPay).Params; }

Contest RechargeContest() {
  const auto award = [](int place) {
    const auto& list = RowOf<LActivityRankingAwardConfig>(place).AwardList;
    return std::vector<Goods>(list.begin(), list.end());
  };
  const int minimum = Constants().ActivityRanking_Diamond * Constants().RechargeProportion;
  return {&WeekScore::Recharged, minimum, Constants().ActivityRanking_Quota, 6, 22, "TID_Event_PayRank_Mail", award};
}

Contest PointsContest() {
  const auto award = [](int place) {
    // Places start at 1 and the JSON list at 0, so place 1 reads entry 0.
    std::vector<Goods> goods;
    for (const host::Json& item : Lottery().at("RankingAward").at(place - 1).at("AwardList"))
      goods.emplace_back(item.at("Item"), item.at("Num"));
    return goods;
  };
  return {&WeekScore::Points,
          Lottery().at("RankingNeed"),
          Lottery().at("RankingNumber"),
          12,
          15,
          "TID_Event_HeroRank_Mail",
          award};
}

// Who goes on scoring in a week that a wrong date has settled is paid again.
WeekScore& ScoringNow(Call& call) {
  // The index creates the week's record at the first score, so a week in which nothing was scored
  // has no entry to settle.
  WeekScore& score = call.Me.Get<WeekScores>().ByWeek[EventWeek().Number];
  score.IsSettled = false;
  return score;
}

// Searches instead of indexing, so that looking at a neighbour adds no empty week to his state.
int64_t ScoreOf(Call& call, const Contest& contest, int week) {
  const auto& weeks = call.Me.Get<WeekScores>().ByWeek;
  const auto found = weeks.find(week);
  return found == weeks.end() ? 0 : found->second.*contest.Score;
}

// The made-up rivals are others each week, and gain a little every day.
Ranking RankingOf(Call& call, const Contest& contest, int week) {
  Ranking ranking;
  for (Call* player : call.Neighbours())
    if (const int64_t score = ScoreOf(*player, contest, week); score >= contest.Minimum)
      ranking.Add(player->Game(), score);
  // A week other than the current one counts as complete, with the rivals' full gains.
  const int days = week == EventWeek().Number ? Weekday(EventDay()) : 7;
  // The seed makes the same week and contest roll alike on each call: week 10 gives 1006 for
  // recharges and 1012 for points. A changed number or order of rolls below would change the
  // standings of weeks that are not settled yet.
  Dice dice(static_cast<uint64_t>(week) * 100 + contest.Rivals);
  std::vector<const PlayerState*> robots;
  for (const PlayerState& robot : Robots()) robots.push_back(&robot);
  dice.Shuffle(robots);
  for (int i = 0; i < contest.Rivals; ++i) {
    // Scores are counted in tenths of the minimum, so a rival starts at one whole minimum. With
    // BestRival 22 the first one rolls up to 210: on day 3 that makes 10 + 210 * 3 / 7 = 100
    // tenths, and on day 7 it makes 220, or 22 minimums. Dividing by i + 1 lowers the ceiling for
    // those who follow.
    const int tenths = 10 + dice.Roll(0, 10 * (contest.BestRival - 1) / (i + 1)) * days / 7;
    ranking.Add(*robots[i], contest.Minimum * tenths / 10);
  }
  return ranking;
}

void LoadRechargeRanking(Call& call, const tutorial::RechargeRankActivityDataRequest&,
                         tutorial::RechargeRankActivityDataResponse& answer) {
  const Contest contest = RechargeContest();
  const int week = EventWeek().Number;
  const Ranking ranking = RankingOf(call, contest, week);
  // A place beyond the rewarded ones is sent as 0, but his score goes out even when it is under
  // the minimum.
  const auto own = ranking.Find(call.Me.Id());
  *answer.mutable_ranklist() = ranking.Top(contest.Places);
  *answer.mutable_playerrank() =
      RankInfoOf(call.Game(), own && own->rank() <= contest.Places ? own->rank() : 0, ScoreOf(call, contest, week), {});
}

void RankByPoints(Call& call, Ranking& ranking) {
  ranking = RankingOf(call, PointsContest(), EventWeek().Number);
  ranking.OwnValue = static_cast<int>(ScoreOf(call, PointsContest(), EventWeek().Number));
}

void Draw(Call& call, const tutorial::HerosPointsActivityRequest& request,
          tutorial::HerosPointsActivityResponse& answer) {
  const int draws = request.num();
  const host::Json& option = Lottery().at(draws == 1 ? "Lottery1" : "Lottery10");
  // A count other than 1 gets the option for ten, so this comparison refuses counts that the
  // option does not offer, before anything is taken.
  if (option.at("Point") != draws) Refuse(Unknown);
  call.Take(option.at("Item").get<int>(), option.at("Cost").get<int>());
  ScoringNow(call).Points += draws;
  // The fixed goods are assigned to the list first, and the prizes are then merged into it one
  // draw at a time.
  const host::Json& fixed = Lottery().at("FixedBuy");
  *answer.mutable_datalist() = call.Grant(fixed.at(0).get<int>(), fixed.at(1).get<int64_t>() * draws);
  for (int i = 0; i < draws; ++i)
    answer.mutable_datalist()->MergeFrom(call.Grant({DrawPrize(ENUM_Event::ActivityHeroTopPay)}));
}

void CountRecharge(Call& call, Deed deed, int64_t diamonds) {
  // Other deeds arrive here too and must not open a week's record.
  if (deed == Deed::DiamondsRecharged) ScoringNow(call).Recharged += diamonds;
}

void MailRewards(Call& call) {
  for (auto& [week, score] : call.Me.Get<WeekScores>().ByWeek) {
    if (score.IsSettled || week >= EventWeek().Number) continue;
    // Set whether or not he won a place, so that the next catch-up passes over this week.
    score.IsSettled = true;
    for (const Contest& contest : {RechargeContest(), PointsContest()})
      if (const auto own = RankingOf(call, contest, week).Find(call.Me.Id()); own && own->rank() <= contest.Places)
        PostMail(call, {contest.MailTitle, "TID_Event_Rank_MailText;" + std::to_string(own->rank()),
                        contest.Award(own->rank())});
  }
}

}  // namespace

FAMILY(EventRankings) {
  serve(LoadRechargeRanking);
  serve(Draw);
  serve.Ranks(RankKind::HeroEvent, RankByPoints);
  serve.OnDeed(CountRecharge);
  serve.CatchUp(MailRewards);
}

}  // namespace practice
