#pragma once
#include "Data/LDataManager.h"
#include "Host/Node.h"

// For a button without a lock sign of its own that refuses until the player's level opens its feature.
inline void GreyWhileLocked(host::Node button, int feature) {
  button.SetMaterial(Game().GetLUpgradeConfigUnlockBool(feature) ? "UIGray" : "");
}
