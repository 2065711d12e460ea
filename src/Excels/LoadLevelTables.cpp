#include "Common/Records/BattleUIData.h"
#include "Excels/GuideTables.h"
#include "Excels/LevelTables.h"
#include "Excels/LoadTable.h"
#include "Excels/TextTables.h"

template const Table<LLevelTypeConfig>& LoadTable(std::string_view);

// Levels take over the battle rules of their type.
template <>
void Prepare(std::vector<LLevelConfig>& levels) {
  const auto& types = LoadTable<LLevelTypeConfig>();
  for (LLevelConfig& level : levels) {
    const LLevelTypeConfig* type = types.Find(level.Type);
    if (!type)
      throw host::GameError("design table LLevelConfig, row " + std::to_string(level.Id) +
                            ", column Type: there is no " + std::to_string(level.Type));
    level.AutoBattle = type->AutoBattle;
    level.AutoBattleUnlock = type->AutoBattleUnlock;
    level.BattleTimeOutSeconds = type->BattleTimeOutSeconds;
  }
}

template const Table<LChapterConfig>& LoadTable(std::string_view);
template const Table<LDarkSpaceConfig>& LoadTable(std::string_view);
template const Table<LLevelConfig>& LoadTable(std::string_view);
template const Table<LMonsterConfig>& LoadTable(std::string_view);
template const Table<LButtonManageConfig>& LoadTable(std::string_view);
template const Table<LGuideHeroConfig>& LoadTable(std::string_view);
template const Table<LGuideListConfig>& LoadTable(std::string_view);
template const Table<LGuideStepConfig>& LoadTable(std::string_view);
template const Table<LStoryConfig>& LoadTable(std::string_view);
template const Table<LDescriptionConfig>& LoadTable(std::string_view);
template const Table<LErrorDesConfig>& LoadTable(std::string_view);
template const Table<LHousekeeperConfig>& LoadTable(std::string_view);
template const Table<LLanguageConfig>& LoadTable(std::string_view);
template const Table<LResConfig>& LoadTable(std::string_view);
template const Table<LVoiceConfig>& LoadTable(std::string_view);
