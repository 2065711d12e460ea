#pragma once
#include <any>

#include "Controller/Level/MaterialResult.h"
#include "Data/LDataManager.h"
#include "Excels/LevelTables.h"

// Made-up battles, for the pictures of the result screens.

// A battle of the player's first heroes against a level's last wave.
inline DamageReport Report(int enemies = 5) {
  DamageReport report;
  int pos = 0;
  for (const int hero : {1001, 1016, 1021, 1004, 1002}) {
    ++pos;
    report[pos] = {hero, 5210.0 * pos, pos == 4 ? 30500.0 : 0, pos};
  }
  const LLevelConfig& level = LDataManager::Instance().GetLevelConfigByID(10301);
  for (int i = 0; i < enemies; ++i)
    if (const int monster = level.Enemys3ID[i]) report[6 + i] = {monster, 3333.0 * (i + 1), 0, 6 + i};
  return report;
}

// The player as he was before it.
inline void TakeSnapshot() { LDataManager::Instance().SetListenToTheGrand({1001, 1016, 1021, 1004, 1002}); }

inline std::any Won() {
  TakeSnapshot();
  return SettlementData{
      Report(),
      Enum_Result_Type::Victory,
      3,
      2,
      std::vector<ItemInfo>{{201000, 6}, {200001, 3600}, {201005, 60}, {302000, 6}, {300001, 2}, {201003, 24}},
      10301};
}
inline std::any Lost() {
  TakeSnapshot();
  return SettlementData{Report(), Enum_Result_Type::Failure, 0, 2, {}, 10301};
}
inline std::any WonMaterials() {
  TakeSnapshot();
  return EventBattleEndData{Report(),
                            Enum_Result_Type::Victory,
                            3,
                            0,
                            {{201000, 10}, {200001, 6000}, {302000, 20}, {302001, 5}},
                            401,
                            1234567,
                            140};
}
