/*
 * Looks features up in the upgrade table by player level and answers whether one is locked or
 * open. The three gate methods share one lookup of the opening level and compare it with the
 * player's current level, while the prompt list walks the table itself.
 */
#include "Data/FeatureLocks.h"

#include <algorithm>

#include "Common/Ids.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/Table.h"
#include "Host/Text.h"

namespace {

constexpr size_t MostPrompts = 4;

}  // namespace

std::optional<int> FeatureLocks::GetLUpgradeConfigUnlockLv(int feature) const {
  // Rows are tried in table order, so a feature listed twice takes the level of the first.
  for (const LUpgradeConfig& row : Game().GetUpgradeTable())
    if (std::ranges::find(row.Unlock, feature) != row.Unlock.end()) return row.Level;
  return {};
}

bool FeatureLocks::GetLUpgradeConfigUnlockBool(int feature) const {
  const auto level = GetLUpgradeConfigUnlockLv(feature);
  // With an opening level of 10, level 9 is locked and level 10 is not.
  return level && Game().GetOwnLevel() < *level;
}

bool FeatureLocks::IsFeatureOpen(int feature) const {
  const auto level = GetLUpgradeConfigUnlockLv(feature);
  return level && Game().GetOwnLevel() >= *level;
}

void FeatureLocks::GetLUpgradeConfigUnlock(int feature, const std::function<void()>& action) const {
  const auto level = GetLUpgradeConfigUnlockLv(feature);
  if (!level) return;
  if (Game().GetOwnLevel() >= *level) return action();
  PlaySound(sound::Back);
  ShowToast(host::Format(Game().GetLanguageConfigByID("TID_Data_UnlockTips_01"), *level));
}

std::vector<FeatureLocks::Prompt> FeatureLocks::GetLUpgradeCfgPrompt(int oldLevel) const {
  std::vector<Prompt> prompts;
  for (const LUpgradeConfig& row : Game().GetUpgradeTable()) {
    // An oldLevel of 9 leaves the rows from 10 on, including the level just reached.
    if (row.Level <= oldLevel) continue;
    for (const int feature : row.Unlock)
      for (const UnlockTip& tip : Game().m_DefCfg.UnlockTips) {
        // A feature without a tip announces nothing.
        if (tip.ID != feature) continue;
        prompts.push_back({&tip, row.Level});
        if (prompts.size() == MostPrompts) return prompts;
      }
  }
  return prompts;
}
