#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <set>

// The open records of the screens around the campaign. That of the map, NLevelData, stands in PopupData.h.

// PvELevelInformation: a main or elite level before the battle.
struct PvELevelInformationData {
  int DungeonId = 0;  // level id
};

// NLevelJiangLi: the star boxes of a chapter.
struct NLevelJiangLiData {
  int cfg = 0;  // chapter id
};

// PvEOptions: the player picks the team for a battle.
struct PvEOptionsData {
  int LevelId = 0;               // decides which heroes are admitted; 0: all
  int LevelType = 0;             // whose last team is there from the start; 0: none
  std::set<int64_t> DeadHeroes;  // server ids, of the tower
  std::function<void(const std::array<int, 5>& heroes)> theCallBackDetermine;  // config ids by place, 0 = empty
  std::function<void()> theCallBackCancel;
};

// EventLvChoose: the difficulties of a material dungeon.
struct EventLvChooseData {
  int ChapterId = 0;
};

// EventLevelInformation: one difficulty before the battle.
struct EventLevelInformationData {
  int ChapterId = 0;
  int DungeonId = 0;  // level id
};
