#pragma once
#include <cstdint>
#include <vector>

#include "server/Call.h"

// What the ladder arena and the crown arena do alike.
namespace practice {

// The heroes of these server ids; the player's five strongest when he has named none.
std::vector<const tutorial::Hero*> ArenaTeam(const PlayerState& player, const std::vector<int64_t>& ids);

// The other side of a fight, as both arenas tell it to the one who attacks.
template <typename Answer>
void DescribeRival(const PlayerState& rival, const std::vector<int64_t>& team, Answer& answer) {
  answer.set_nickname(rival.player().nickname());
  answer.set_level(rival.player().level());
  answer.set_head(rival.player().headportrait());
  for (const tutorial::Hero* hero : ArenaTeam(rival, team)) *answer.add_herolist() = *hero;
}

// What a fight pays.
constexpr int WinAward = 120701, FailAward = 120702;
Rewards PayFight(Call& call, bool isWon);

// Up to which day somebody has had a daily payment.
struct PaidDays {
  int& Last;   // 0: it has yet to begin
  int& Ahead;  // a later one, paid before the date went back; 0: none
};
// The moments of the payment at that hour which have come since then, and which count as paid from now on. Of a long
// absence only the first week is paid.
std::vector<int64_t> DuePayments(PaidDays paid, int hour);

}  // namespace practice
