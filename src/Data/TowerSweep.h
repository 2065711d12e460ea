#pragma once
#include <optional>

// What a sweep of the tower reaches and costs.
struct TowerSweep {
  int floors;      // it reaches
  int shownFloor;  // the floor that can be explored then
  double minutes;
  int speedUpItems;  // finish it at once
};
// By the highest floor ever cleared; with the seconds that a running sweep has left.
TowerSweep BabelHomeCen(int highestFloor, std::optional<double> secondsLeft = {});
