#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "server/Call.h"

// The ladder arena's seasons, and who stands where in them.
namespace practice {

class Ranking;

// Each month has one. Its number is the month's, and it ends some days before the month does.
Period SeasonOf(int64_t moment);
Period LastSeason();  // the latest one that is over

struct LadderStanding {
  std::map<int, int> Scores;  // by season, for those in which he has fought
  std::vector<int64_t> Team;  // of his last match
  STORED(LadderStanding, Scores, Team)
};
std::optional<int> ScoreIn(Call& call, const Period& season);  // none: he has not fought

int DivisionOf(int score);

// All who have fought in that season, with the made-up players, from that division upwards.
void RankLadder(Call& call, const Period& season, int lowestDivision, Ranking& ranking);
// The player's place among the top division; -1 when he has none that is listed.
int PeakRank(Call& call, const Period& season);

}  // namespace practice
