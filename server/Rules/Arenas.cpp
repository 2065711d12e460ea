#include "server/Rules/Arenas.h"

#include <algorithm>
#include <utility>

#include "server/Rules/Ranking.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

namespace practice {

std::vector<const tutorial::Hero*> ArenaTeam(const PlayerState& player, const std::vector<int64_t>& ids) {
  std::vector<const tutorial::Hero*> team;
  for (const int64_t id : ids) {
    const auto hero = std::ranges::find(player.herolist(), id, &tutorial::Hero::id);
    if (hero != player.herolist().end()) team.push_back(&*hero);
  }
  return team.empty() ? StrongestHeroes(player) : team;
}

Rewards PayFight(Call& call, bool isWon) {
  return call.Grant(AwardAt(isWon ? WinAward : FailAward, call.Role().level()));
}

std::vector<int64_t> DuePayments(PaidDays paid, int hour) {
  constexpr size_t Most = 7;
  std::vector<int64_t> moments;
  const Period today = Today(hour);
  if (today.Number < paid.Last) paid.Ahead = std::exchange(paid.Last, today.Number);
  if (today.Number >= paid.Ahead) paid.Last = std::max(paid.Last, std::exchange(paid.Ahead, 0));
  for (Period day = today; paid.Last != 0 && day.Number > paid.Last; day = DayOf(day.Begin - 1, hour))
    moments.push_back(day.Begin);
  std::ranges::reverse(moments);
  moments.resize(std::min(moments.size(), Most));
  paid.Last = today.Number;
  return moments;
}

}  // namespace practice
