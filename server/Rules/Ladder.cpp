#include "server/Rules/Ladder.h"

#include <algorithm>
#include <string>

#include "Excels/ArenaTables.h"
#include "server/Dice.h"
#include "server/Rules/Arenas.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

namespace practice {
namespace {

// The strongest made-up players pass the top division's score by a third. All of them climb in a season's first week,
// each day from the hour on at which the arena opens.
int RobotScore(const PlayerState& robot, const Period& season) {
  const double strength = 1.0 * robot.player().level() / Constants().max_role_level;
  const double form = 1.2 + 0.25 * Dice(robot.player().playerid() * 1000 + season.Number).Share();
  const int days = Today(Constants().PVP_OpenTime.First).Number - DayOf(season.Begin, 0).Number + 1;
  const double climbed = std::clamp(days / 7.0, 0.0, 1.0);
  return static_cast<int>(RowOf<LPVPStageConfig>(Constants().PVP_LevelLimit).Score * strength * strength * form *
                          climbed);
}

}  // namespace

Period SeasonOf(int64_t moment) {
  const Date date = DateOf(moment);
  return {MonthOf(moment, 0).Number, MomentOf({date.Year, date.Month, std::stoi(Constants().PVP_SeasonOpenTime)}),
          std::min(MomentOf({date.Year, date.Month, std::stoi(Constants().PVP_SeasonCloseTime) + 1}),
                   MonthOf(moment, 0).End)};
}

Period LastSeason() {
  const Period season = SeasonOf(Now());
  return season.End <= Now() ? season : SeasonOf(ThisMonth(0).Begin - 1);
}

std::optional<int> ScoreIn(Call& call, const Period& season) {
  const auto& scores = call.Me.Get<LadderStanding>().Scores;
  const auto score = scores.find(season.Number);
  return score == scores.end() ? std::nullopt : std::optional(score->second);
}

int DivisionOf(int score) {
  int division = Constants().PVP_LevelLimit;
  while (division > 1 && score < RowOf<LPVPStageConfig>(division).Score) --division;
  return division;
}

void RankLadder(Call& call, const Period& season, int lowestDivision, Ranking& ranking) {
  const auto add = [&](const PlayerState& player, int score, const std::vector<int64_t>& team) {
    if (DivisionOf(score) >= lowestDivision) ranking.Add(player, score, ArenaTeam(player, team));
  };
  for (Call* player : call.Neighbours())
    if (const auto score = ScoreIn(*player, season)) add(player->Game(), *score, player->Me.Get<LadderStanding>().Team);
  for (const PlayerState& robot : Robots())
    if (const int score = RobotScore(robot, season)) add(robot, score, {});
  ranking.OwnValue = ScoreIn(call, season).value_or(0);
  ranking.Listed = Constants().PVP_RankingNum;
}

int PeakRank(Call& call, const Period& season) {
  const int top = Constants().PVP_LevelLimit;
  if (DivisionOf(ScoreIn(call, season).value_or(0)) < top) return -1;
  Ranking ranking;
  RankLadder(call, season, top, ranking);
  const int rank = ranking.Find(call.Me.Id()).value().rank();
  return rank <= Constants().PVP_RankingNum ? rank : -1;
}

}  // namespace practice
