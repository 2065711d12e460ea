#pragma once
#include "EventSystem/SharedEnums.h"

struct LLevelTypeConfig;

// BattleUI, the controls of a battle.
struct BattleUIData {
  ENUM_BattleMode BattleMode = ENUM_BattleMode::PVE;
  const LLevelTypeConfig* levelCfg = nullptr;
};
