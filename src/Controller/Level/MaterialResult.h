#pragma once
#include "UIScripts/BattleResults.h"

// EventBattleEnd: the end of a material battle.
struct EventBattleEndData {
  DamageReport data;
  Enum_Result_Type WinOrLose = Enum_Result_Type::Victory;
  int star = 0, Oldstar = 0;
  std::vector<ItemInfo> GetitemData;
  int chapterId = 0;
  double hurtNum = 0;  // damage of the own heroes
  int percent = 0;     // of the first wave's health; may pass 100
};
