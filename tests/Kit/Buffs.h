#pragma once
#include <algorithm>

#include "Battle/BattleEnums.h"
#include "Data/LDataManager.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"

namespace kit {

// Some buff of the tables that does this, by its id.
inline int BuffOf(Enum_Buff_Effect_Type effect) {
  const auto& rows = LDataManager::Instance().GetBuffTable();
  return std::ranges::find(rows, static_cast<int>(effect), &LBuffConfig::Effect)->Id;
}

}  // namespace kit
