#pragma once
#include "Common/UISessionID.h"
#include "EventSystem/SharedEnums.h"

struct LLevelTypeConfig;

// BattleUI, the controls of a battle.
struct BattleUIData {
  static constexpr auto Id = UISessionID::BattleUI;
  ENUM_BattleMode BattleMode = ENUM_BattleMode::PVE;
  const LLevelTypeConfig* levelCfg = nullptr;
};
