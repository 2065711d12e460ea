#include "Data/TowerSweep.h"

#include <cmath>

#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"

TowerSweep BabelHomeCen(int highestFloor, std::optional<double> secondsLeft) {
  const LDefaultConfig& constants = Game().m_DefCfg;
  const int floors = (highestFloor - constants.DarkSpace_AutoParam_A) / constants.DarkSpace_AutoParam_B *
                     constants.DarkSpace_AutoParam_B;
  const double minutes = secondsLeft ? *secondsLeft / 60 : constants.DarkSpace_AutoParam_Base * floors;
  return {floors, floors % 5 == 0 ? floors + 1 : floors, minutes,
          static_cast<int>(std::ceil(minutes / constants.DarkSpace_AutoParam_Speed))};
}
