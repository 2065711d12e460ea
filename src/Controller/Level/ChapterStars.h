#pragma once
#include <string>

#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/LevelTables.h"

// Tells the currency bar how many stars of a chapter the player has.
inline void ShowStarsOf(const LChapterConfig& chapter) {
  int stars = 0;
  for (const ChapterLevel& level : chapter.LevelList) stars += Game().GetMaxStar(level.Param);
  EVENT_WEALTH_CHANGES(Wealth::LevelStar, std::to_string(stars) + "/" + std::to_string(chapter.LevelList.size() * 3));
}
