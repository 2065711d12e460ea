#include "server/Rules/Ladder.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <functional>
#include <string>
#include <utility>

#include "ArenaBattleRecordProto.pb.h"
#include "ArenaLoadDataProto.pb.h"
#include "ArenaMatchProto.pb.h"
#include "ArenaSettleProto.pb.h"
#include "ArenaStartBattleProto.pb.h"
#include "ArenaWantedRewardProto.pb.h"
#include "Excels/ArenaTables.h"
#include "Excels/Formulas/Arena.h"
#include "server/Dice.h"
#include "server/Registry.h"
#include "server/Rules/Arenas.h"
#include "server/Rules/Bounties.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Growth.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Rewards.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

namespace practice {
namespace {

enum class Phase { Idle, Matched, Fighting };

struct LadderRival {
  int64_t Role = 0;
  std::string Name;
  int Head = 0, Score = 0;
  STORED(LadderRival, Role, Name, Head, Score)
};

struct LadderFights {
  Phase Now = Phase::Idle;
  LadderRival Rival;                            // of the last match
  int WinStreak = 0, Season = 0;                // of the last fight
  std::vector<tutorial::ArenaRecordInfo> Past;  // the newest first
  STORED(LadderFights, Now, Rival, WinStreak, Season, Past)
};

struct LadderPayments {
  int Day = 0, DayAhead = 0, Season = 0;  // the last ones that are paid
  STORED(LadderPayments, Day, DayAhead, Season)
};

bool IsWithin(const Period& season, int64_t moment) { return season.Begin <= moment && moment < season.End; }
int ScoreNow(Call& call) { return ScoreIn(call, SeasonOf(Now())).value_or(0); }

// --- The standing ---

void Load(Call& call, const tutorial::ArenaLoadDataRequest&, tutorial::ArenaLoadDataResponse& answer) {
  const Period season = SeasonOf(Now());
  answer.set_score(ScoreNow(call));
  answer.set_division(DivisionOf(answer.score()));
  answer.set_rank(PeakRank(call, season));
  if (IsWithin(season, Now()))
    answer.set_seasonendtime(DateText(season.End - 1));
  else
    answer.set_nextseasontime(DateText(Now() < season.Begin ? season.Begin : SeasonOf(ThisMonth(0).End).Begin));
  ListBounties(call, *answer.mutable_wanted());
}

void ListFights(Call& call, const tutorial::ArenaBattleRecordRequest&, tutorial::ArenaBattleRecordResponse& answer) {
  for (const auto& fight : call.Me.Get<LadderFights>().Past) *answer.add_record() = fight;
}

void TakeWanted(Call& call, const tutorial::ArenaTakeWantedRewardRequest& request,
                tutorial::ArenaTakeWantedRewardResponse&) {
  TakeBounty(call, request.fenceid());
}

Registry::Ranker ThisSeasons(int lowestDivision) {
  return [=](Call& call, Ranking& ranking) { RankLadder(call, SeasonOf(Now()), lowestDivision, ranking); };
}

// A season in which no real player has fought did not take place.
Registry::Ranker LastSeasons(int lowestDivision) {
  return [=](Call& call, Ranking& ranking) {
    const Period season = LastSeason();
    if (std::ranges::any_of(call.Neighbours(), [&](Call* player) { return ScoreIn(*player, season).has_value(); }))
      RankLadder(call, season, lowestDivision, ranking);
  };
}

// --- Matching ---

// The power of five equals who match the team. In a fight a strong hero counts for more than his power tells: alone he
// is even with five who have some two thirds of it each. Leaving a place empty doesn't pay, nor does a weak hero there:
// it counts for at least four fifths of who could have taken it, though of nobody stronger than those who go.
int64_t StrengthOf(std::vector<const tutorial::Hero*> team, const std::vector<const tutorial::Hero*>& best = {}) {
  std::ranges::sort(team, std::greater(), &tutorial::Hero::fc);
  double worth = 0;
  for (size_t place = 0; place < TeamSize; ++place) {
    const double sent = place < team.size() ? team[place]->fc() : 0,
                 atHome = place < best.size() ? std::min(best[place]->fc(), team.front()->fc()) : 0;
    worth += std::pow(std::max(sent, atHome * 0.8), 4);
  }
  return std::llround(TeamSize * std::pow(worth / TeamSize, 0.25));
}

// Looks in ever wider circles of score. Nobody meets the same player twice running, and a beginner no stronger one.
Call* FindRealRival(Call& call, int64_t power) {
  const auto& rules = Constants();
  const int score = ScoreNow(call);
  const int64_t strongest = power + (DivisionOf(score) <= rules.PVP_MatchProtectStage ? 0 : rules.PVP_MatchPowerB);
  for (int step = 0; step <= rules.PVP_MatchALimit; ++step) {
    std::vector<Call*> near;
    for (Call* other : call.Neighbours()) {
      const auto others = ScoreIn(*other, SeasonOf(Now()));
      if (!others || other == &call || other->Me.Id() == call.Me.Get<LadderFights>().Rival.Role) continue;
      if (std::abs(*others - score) > rules.PVP_MatchABase + step * rules.PVP_MatchAStep) continue;
      const int64_t his = StrengthOf(ArenaTeam(other->Game(), other->Me.Get<LadderStanding>().Team));
      if (power - rules.PVP_MatchPowerB <= his && his <= strongest) near.push_back(other);
    }
    if (!near.empty()) return Luck().Pick(near);
  }
  return nullptr;
}

// A made-up player whose team comes nearest to that power.
PlayerState MakeRival(int64_t power) {
  const int seed = Luck().Roll(static_cast<int>(Robots().size()), FirstRole - 2);
  const auto lack = [&](int level) {
    int64_t left = power;
    for (const tutorial::Hero& hero : RobotTeam(seed, level)) left -= hero.fc();
    return left;
  };
  int lower = 1, upper = Constants().max_role_level;
  while (upper - lower > 1) {
    const int middle = (lower + upper) / 2;
    (lack(middle) > 0 ? lower : upper) = middle;
  }
  return MakeRobot(seed, lack(lower) < -lack(upper) ? lower : upper);
}

void Match(Call& call, const tutorial::ArenaMatchRequest& request, tutorial::ArenaMatchResponse& answer) {
  const auto& rules = Constants();
  if (!IsWithin(SeasonOf(Now()), Now()) || !formula::IsLadderOpen(DateOf(Now()).Hour)) Refuse(ArenaClosed);
  const auto team = call.Team(request.heroid());
  const int64_t power = StrengthOf({team.begin(), team.end()}, StrongestHeroes(call.Game()));
  call.Me.Get<LadderStanding>().Team.assign(request.heroid().begin(), request.heroid().end());

  LadderFights& fights = call.Me.Get<LadderFights>();
  const auto meet = [&](const PlayerState& rival, const std::vector<int64_t>& heroes, int score) {
    DescribeRival(rival, heroes, answer);
    answer.set_vip(rival.player().viplevel());
    fights.Rival = {rival.player().playerid(), answer.nickname(), answer.head(), score};
    fights.Now = Phase::Matched;
  };
  if (Call* real = FindRealRival(call, power))
    return meet(real->Game(), real->Me.Get<LadderStanding>().Team, ScoreNow(*real));
  meet(MakeRival(power), {}, ScoreNow(call) + Luck().Roll(-rules.PVP_MatchABase, rules.PVP_MatchABase));
}

// --- The fight ---

// Asked again after a lost answer, it is the same fight.
void Start(Call& call, const tutorial::ArenaStartBattleRequest&, tutorial::ArenaStartBattleResponse&) {
  const Phase before = std::exchange(call.Me.Get<LadderFights>().Now, Phase::Fighting);
  if (before == Phase::Idle) Refuse(NotAllowed);
  if (before == Phase::Matched) call.Take(item::Vigour, Constants().PVP_BattleCost);
}

int ScoreAfter(int score, const LadderFights& fights) {
  const auto& rules = Constants();
  if (fights.WinStreak > 0)
    return score + rules.PVP_WinBaseScore + (fights.Rival.Score > score ? rules.PVP_WinAddScore : 0) +
           (fights.WinStreak > 1 ? rules.PVP_DoubleKillScore : 0);
  const int division = DivisionOf(score);
  const int least = division < rules.PVP_FailProtection ? RowOf<LPVPStageConfig>(division).Score : 0;
  return std::max(score - rules.PVP_FailCutScore, least);
}

void NoteFight(LadderFights& fights, int before, int after) {
  tutorial::ArenaRecordInfo& note = *fights.Past.emplace(fights.Past.begin());
  note.set_scorediff(after - before);
  note.set_score(after);
  note.set_division(DivisionOf(after));
  note.set_opponent(fights.Rival.Name);
  note.set_headportrait(fights.Rival.Head);
  if (std::ssize(fights.Past) > Constants().PVP_BattleNote) fights.Past.pop_back();
}

void Settle(Call& call, const tutorial::ArenaSettleRequest& request, tutorial::ArenaSettleResponse& answer) {
  LadderFights& fights = call.Me.Get<LadderFights>();
  if (std::exchange(fights.Now, Phase::Idle) != Phase::Fighting) Refuse(NotAllowed);
  call.Team(request.heroidlist());
  const int season = SeasonOf(Now()).Number, last = std::exchange(fights.Season, season);
  if (last != 0 && last != season) fights.WinStreak = 0;
  fights.WinStreak = request.iswin() ? fights.WinStreak + 1 : 0;
  int& paid = call.Me.Get<LadderPayments>().Season;
  paid = std::min(paid, season - 1);  // a wrong date may have ended this season already
  const int before = ScoreNow(call), after = ScoreAfter(before, fights);
  call.Me.Get<LadderStanding>().Scores[season] = after;
  NoteFight(fights, before, after);
  AdvanceBounties(call, fights.WinStreak);
  Did(call, Deed::LadderFight);
  if (request.iswin()) Did(call, Deed::LadderWon);

  *answer.mutable_item() = PayFight(call, request.iswin());
  answer.set_score(after);
  answer.set_division(DivisionOf(after));
  answer.set_winstreak(fights.WinStreak);
}

// --- Rewards by mail ---

enum class Payment { Daily, Season };

// The top division is paid by place, the others by division.
void MailReward(Call& call, const Period& season, Payment payment) {
  const auto score = ScoreIn(call, season);
  if (!score) return;
  const auto awardOf = [&](const auto& row) { return payment == Payment::Daily ? row.DailyAward : row.SeasonAward; };
  const int division = DivisionOf(*score), rank = PeakRank(call, season);
  int award = awardOf(RowOf<LPVPStageConfig>(division));
  for (const LPVPRankingConfig& row : LoadTable<LPVPRankingConfig>())
    if (division == Constants().PVP_LevelLimit && row.Score.Holds(rank)) award = awardOf(row);
  if (!award) return;
  const std::string texts = payment == Payment::Daily ? "TID_Mail_LadderDay_" : "TID_Mail_LadderSeason_";
  PostMail(call, {texts + "Title",
                  texts + (rank > 0 ? "Place;" + std::to_string(rank) : "Division;" + std::to_string(division)),
                  AwardAt(award, call.Role().level())});
}

void CatchUp(Call& call) {
  LadderPayments& paid = call.Me.Get<LadderPayments>();
  for (const int64_t moment : DuePayments({paid.Day, paid.DayAhead}, std::stoi(Constants().PVP_GetAwardTime)))
    if (IsWithin(SeasonOf(moment), moment)) MailReward(call, SeasonOf(moment), Payment::Daily);

  const Period last = LastSeason();
  for (Period season = last; paid.Season != 0 && season.Number > paid.Season;
       season = SeasonOf(MonthOf(season.Begin, 0).Begin - 1)) {
    MailReward(call, season, Payment::Season);
    call.Me.Get<LadderFights>().Now = Phase::Idle;
  }
  paid.Season = std::max(paid.Season, last.Number);
}

}  // namespace

FAMILY(Ladder) {
  serve(Load, feature::Arena);
  serve(Match, feature::Arena);
  serve(Start, feature::Arena);
  serve(Settle, feature::Arena);
  serve(TakeWanted, feature::Arena);
  serve(ListFights, feature::Arena);
  serve.CatchUp(CatchUp);
  serve.Ranks(RankKind::ArenaLevel, ThisSeasons(1));
  serve.Ranks(RankKind::ArenaLevelLastSeason, LastSeasons(1));
  serve.Ranks(RankKind::ArenaPeak, ThisSeasons(Constants().PVP_LevelLimit));
  serve.Ranks(RankKind::ArenaPeakLastSeason, LastSeasons(Constants().PVP_LevelLimit));
}

}  // namespace practice
