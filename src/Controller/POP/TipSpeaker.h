#pragma once
#include "Data/LDataManager.h"
#include "Excels/TextTables.h"
#include "Manager/UISession.h"
#include "Manager/Widgets.h"

// The figure that speaks the tips.
inline void ShowHousekeeper(Node place) {
  newObjectSetParent(Game().GetLHousekeeperConfigByID(1).Head_Pic.at(4), place);
}
