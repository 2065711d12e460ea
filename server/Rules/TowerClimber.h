#pragma once
#include <map>

#include "CommonProto.pb.h"
#include "server/Records.h"

namespace practice {

// What is left of those who have fought: own heroes by server id, guards by config id.
using Wounds = std::map<int64_t, tutorial::DarkSpaceHeroStatus>;

// One way up, from a reset to the next.
struct TowerRun {
  int Floor = 1;
  bool IsCleared = false;
  int64_t SweepEnd = 0;  // 0: no sweep runs or waits to be collected
  Wounds Heroes, Guards;

  void MoveTo(int floor) { *this = {.Floor = floor, .Heroes = std::move(Heroes)}; }
  STORED(TowerRun, Floor, IsCleared, SweepEnd, Heroes, Guards)
};

// What the tower keeps of a player.
struct TowerClimber {
  TowerRun Run;
  int BestFloor = 0;
  int Resets = 0, Revives = 0;  // used today
  std::map<int, int> Seconds;   // of his fastest clear, by floor
  STORED(TowerClimber, Run, BestFloor, Resets, Revives, Seconds)
};

}  // namespace practice
