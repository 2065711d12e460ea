#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "server/Call.h"

// What the treasure hunt and the snatch have in common: fights with made-up players, and the logs of them.
namespace practice {

// One raid, on the player or by him.
struct Raid {
  int64_t Moment = 0;
  std::string Name;  // of the other one
  int Area = 0, Level = 0, Head = 0;
  std::vector<Goods> Taken;  // nothing: it was beaten off
  STORED(Raid, Moment, Name, Area, Level, Head, Taken)
};

uint64_t NewRobotSeed();
Raid RaidWith(Call& call, const PlayerState& robot, int64_t moment);  // nothing taken yet

// Adds to a log, which is in the order of time, and forgets all but the last ones.
void AddToLog(std::vector<Raid>& log, const Raid& raid, int kept);

tutorial::RobLogInfo LogEntryOf(const Raid& raid);
// The newest of those whose moment has come.
template <typename Answer>
void ListRaids(const std::vector<Raid>& log, int most, Answer& answer) {
  answer.set_createtimemills(Now() * 1000);
  for (auto raid = log.rbegin(); raid != log.rend() && answer.logs_size() < most; ++raid)
    if (raid->Moment <= Now()) *answer.add_logs() = LogEntryOf(*raid);
}

}  // namespace practice
