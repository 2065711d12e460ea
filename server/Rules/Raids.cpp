#include "server/Rules/Raids.h"

#include "server/Dice.h"
#include "server/WebCalls.h"

namespace practice {

uint64_t NewRobotSeed() { return static_cast<uint64_t>(Luck().Roll(1000, FirstRole - 2)); }  // none of the rankings

Raid RaidWith(Call& call, const PlayerState& robot, int64_t moment) {
  return {.Moment = moment,
          .Name = robot.player().nickname(),
          .Area = call.Players().AreaOf(call.Me.Id()).value(),
          .Level = robot.player().level(),
          .Head = robot.player().headportrait(),
          .Taken = {}};
}

void AddToLog(std::vector<Raid>& log, const Raid& raid, int kept) {
  log.push_back(raid);
  if (std::ssize(log) > kept) log.erase(log.begin(), log.end() - kept);
}

tutorial::RobLogInfo LogEntryOf(const Raid& raid) {
  tutorial::RobLogInfo entry;
  for (const Goods& goods : raid.Taken) *entry.add_robitemlist() = goods.Listed();
  entry.set_createtimemills(raid.Moment * 1000);
  entry.set_nickname(raid.Name);
  entry.set_areaname(AreaName(raid.Area));
  entry.set_icon(raid.Head);
  return entry;
}

}  // namespace practice
