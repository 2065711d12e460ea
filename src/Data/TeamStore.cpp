#include "Data/TeamStore.h"

#include "Common/Guide.h"
#include "Common/Records/BattleUIData.h"
#include "Common/TextTools.h"
#include "Data/LDataManager.h"
#include "Excels/LevelTables.h"
#include "Host/Storage.h"

namespace {

constexpr int DefaultTeam[] = {1001, 1016, 1021, 1004, 1002};

std::string KeyOf(const LLevelTypeConfig& levelType) {
  return host::storage::Text("playerId") + "/" + host::storage::Text("createTime") + "/" + std::to_string(levelType.Id);
}

}  // namespace

void SetCorpData(const LLevelTypeConfig& levelType, const std::array<int, 5>& heroes) {
  if (levelType.IsSaveTeam != 1) return;
  std::string team;
  for (const int hero : heroes) team += (team.empty() ? "" : "/") + std::to_string(hero);
  host::storage::SetText(KeyOf(levelType), team);
}

std::map<int, int> GetCorpData(const LLevelTypeConfig& levelType) {
  std::map<int, int> team;
  if (levelType.IsSaveTeam != 1) return team;
  int slot = 0;
  for (const std::string& piece : StringSplit(host::storage::Text(KeyOf(levelType)), "/")) {
    ++slot;
    if (const auto hero = ToNumber(piece)) team[slot] = static_cast<int>(*hero);
  }
  if (slot > 0 || !TheGuide().IsGuideForceComplete()) return team;
  for (const int hero : DefaultTeam)
    if (Game().HasTheCard(hero)) team[++slot] = hero;
  return team;
}
