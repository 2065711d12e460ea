#pragma once
#include <optional>

namespace formula {

bool HoldsChest(int floor);  // in place of guards

// What a sweep of the tower reaches and costs.
struct TowerSweep {
  int floors;      // it clears
  int shownFloor;  // on which the heroes stand then
  double minutes;
  int speedUpItems;  // finish it at once

  int FloorAt(int secondsLeft) const;  // where the heroes are said to be meanwhile
};
// By the highest floor ever cleared; with the seconds that a running sweep has left.
TowerSweep BabelHomeCen(int highestFloor, std::optional<double> secondsLeft = {});

}  // namespace formula
