#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "Excels/Rows.h"

// Which features the player's level opens. A feature that no level lists is neither open nor locked.
class FeatureLocks {
 public:
  struct Prompt {
    const UnlockTip* data;
    int level;  // that opens it
  };

  bool GetLUpgradeConfigUnlockBool(int feature) const;  // true while it is LOCKED
  bool IsFeatureOpen(int feature) const;
  std::optional<int> GetLUpgradeConfigUnlockLv(int feature) const;
  // Runs the action when the feature is open; tells the level that opens it when it is locked.
  void GetLUpgradeConfigUnlock(int feature, const std::function<void()>& action) const;
  // What a level-up announces: the next features to come, four at the most.
  std::vector<Prompt> GetLUpgradeCfgPrompt(int oldLevel) const;
};
