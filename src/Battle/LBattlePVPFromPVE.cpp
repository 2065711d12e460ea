#include "Battle/LBattlePVPFromPVE.h"

#include "Common/Records/BattleUIData.h"

LBattlePVPFromPVE& LBattlePVPFromPVE::Instance() {
  static const auto instance = std::make_shared<LBattlePVPFromPVE>();
  return *instance;
}

void LBattlePVPFromPVE::InitData(const LLevelTypeConfig& levelType, const std::vector<int>& heroes,
                                 std::vector<HeroRecordPtr> enemies, BattleResultCallback onResult) {
  MakeCurrent();
  BeginAgainstTeams(levelType, heroes, {std::move(enemies)}, std::move(onResult));
}

void LBattlePVPFromPVE::InitEmbattle() {
  EVENT_BATTLE_EMBATTLE_PVP_FROMPVE(MakeEmbattleInfo(ENUM_BattleMode::PVPFROMPVE));
}
