#pragma once
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Common/UISessionID.h"
#include "UIScripts/BattleResults.h"

// NLevel: the campaign map. Without a chapter it opens on the furthest one; a level gets a mark.
struct NLevelData {
  static constexpr auto Id = UISessionID::NLevel;
  int Type = 1;  // 1 main, 2 elite, 3 material dungeons
  int Chapter = 0, Level = 0;
};

// PvELevelInformation: a main or elite level before the battle.
struct PvELevelInformationData {
  static constexpr auto Id = UISessionID::PvELevelInformation;
  int DungeonId = 0;  // level id
};

// NLevelJiangLi: the star boxes of a chapter.
struct NLevelJiangLiData {
  static constexpr auto Id = UISessionID::NLevelJiangLi;
  int cfg = 0;  // chapter id
};

// EventLvChoose: the difficulties of a material dungeon.
struct EventLvChooseData {
  static constexpr auto Id = UISessionID::EventLvChoose;
  int ChapterId = 0;
};

// EventLevelInformation: one difficulty before the battle.
struct EventLevelInformationData {
  static constexpr auto Id = UISessionID::EventLevelInformation;
  int ChapterId = 0;
  int DungeonId = 0;  // level id
};

// EventBattleEnd: the end of a material battle.
struct EventBattleEndData {
  static constexpr auto Id = UISessionID::EventBattleEnd;
  DamageReport data;
  Enum_Result_Type WinOrLose = Enum_Result_Type::Victory;
  int star = 0, Oldstar = 0;
  std::vector<ItemInfo> GetitemData;
  int chapterId = 0;
  double hurtNum = 0;  // damage of the own heroes
  int percent = 0;     // of the first wave's health; may pass 100
};
