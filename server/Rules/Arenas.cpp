#include "server/Rules/Arenas.h"

#include <algorithm>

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
  return call.Grant(AwardAt(isWon ? Constants().PVP_WinAward : Constants().PVP_FailAward, call.Role().level()));
}

std::vector<int64_t> DuePayments(int& paid, int hour) {
  constexpr size_t Most = 7;
  std::vector<int64_t> moments;
  const Period today = Today(hour);
  for (Period day = today; paid != 0 && day.Number > paid; day = DayOf(day.Begin - 1, hour))
    moments.push_back(day.Begin);
  std::ranges::reverse(moments);
  moments.resize(std::min(moments.size(), Most));
  paid = today.Number;
  return moments;
}

}  // namespace practice
