#include "Excels/Formulas/Tower.h"

#include <cmath>

#include "Excels/LevelTables.h"
#include "Excels/RowOf.h"

namespace formula {

bool HoldsChest(int floor) { return tables::RowOf<LDarkSpaceConfig>(floor).Type == 2; }

int TowerSweep::FloorAt(int secondsLeft) const {
  constexpr int MinutesPerFloor = 3;
  return ((shownFloor - 1) * MinutesPerFloor - secondsLeft / 60) / MinutesPerFloor + 1;
}

TowerSweep BabelHomeCen(int highestFloor, std::optional<double> secondsLeft) {
  const LDefaultConfig& constants = tables::Constants();
  const int floors = (highestFloor - constants.DarkSpace_AutoParam_A) / constants.DarkSpace_AutoParam_B *
                     constants.DarkSpace_AutoParam_B;
  const double minutes = secondsLeft ? *secondsLeft / 60 : constants.DarkSpace_AutoParam_Base * floors;
  return {floors, floors % 5 == 0 ? floors + 1 : floors, minutes,
          static_cast<int>(std::ceil(minutes / constants.DarkSpace_AutoParam_Speed))};
}

}  // namespace formula
