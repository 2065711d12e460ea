#include "server/Rules/Bounties.h"

#include <algorithm>
#include <map>

#include "Excels/ArenaTables.h"
#include "server/Dice.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int Fences = 3;
enum TargetType { Wins = 1, WinsInStreaks = 2, WinsInARow = 3 };

struct Bounty {
  int Task = 0, Step = 0;  // no task while the slot cools down
  int64_t CoolUntil = 0;
  STORED(Bounty, Task, Step, CoolUntil)
};

struct BountyBoard {
  std::map<int, Bounty> Slots;  // by fence
  STORED(BountyBoard, Slots)
};

int DrawTask(int fence) {
  int task = 0, weights = 0;
  for (const LPVPRewardConfig& row : LoadTable<LPVPRewardConfig>())
    if (row.Fence == fence && row.Weight > 0 && Luck().Roll(1, weights += row.Weight) <= row.Weight) task = row.Id;
  return task;
}

int64_t CoolingSeconds(int fence, const Bounty& bounty) {
  int64_t longest = 0;
  for (const LPVPRewardConfig& row : LoadTable<LPVPRewardConfig>())
    if (row.Fence == fence) longest = std::max(longest, row.CD * Minute);
  return bounty.Task ? 0 : SecondsUntil(bounty.CoolUntil, longest);
}

std::map<int, Bounty>& SlotsNow(Call& call) {
  auto& slots = call.Me.Get<BountyBoard>().Slots;
  for (int fence = 1; fence <= Fences; ++fence)
    if (!slots[fence].Task && CoolingSeconds(fence, slots[fence]) == 0) slots[fence] = {DrawTask(fence)};
  return slots;
}

}  // namespace

void ListBounties(Call& call, google::protobuf::RepeatedPtrField<tutorial::ArenaWantedInfo>& list) {
  for (const auto& [fence, bounty] : SlotsNow(call)) {
    tutorial::ArenaWantedInfo& info = *list.Add();
    info.set_fence(fence);
    info.set_taskid(bounty.Task);
    info.set_step(bounty.Step);
    info.set_cd(static_cast<int>(CoolingSeconds(fence, bounty)));
    if (!bounty.Task) continue;
    for (const Goods& goods : AwardAt(RowOf<LPVPRewardConfig>(bounty.Task).Award, call.Role().level()))
      *info.add_items() = goods.Listed();
  }
}

void AdvanceBounties(Call& call, int winStreak) {
  for (auto& [fence, bounty] : SlotsNow(call)) {
    if (!bounty.Task) continue;
    const LPVPRewardConfig& task = RowOf<LPVPRewardConfig>(bounty.Task);
    if (bounty.Step == task.TargetNeed) continue;
    if (winStreak > (task.TargetType == WinsInStreaks ? 1 : 0))
      ++bounty.Step;
    else if (task.TargetType == WinsInARow)
      bounty.Step = 0;
  }
}

void TakeBounty(Call& call, int fence) {
  auto& slots = SlotsNow(call);
  if (!slots.contains(fence)) Refuse(Unknown);
  Bounty& bounty = slots[fence];
  if (!bounty.Task) Refuse(AlreadyTaken);
  const LPVPRewardConfig& task = RowOf<LPVPRewardConfig>(bounty.Task);
  if (bounty.Step < task.TargetNeed) Refuse(NotAllowed);
  call.Give(AwardAt(task.Award, call.Role().level()));
  bounty = {.CoolUntil = Now() + task.CD * Minute};
}

}  // namespace practice
