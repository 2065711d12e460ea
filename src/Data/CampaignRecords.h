#pragma once
#include <map>
#include <set>

#include "Excels/Columns.h"

// The player's progress on one unlocked level.
struct DungeonInfo {
  RECORD(DungeonInfo);
  COLUMN(int, dungeonId);  // position in the chapter
  COLUMN(int, chapterId);
  COLUMN(int, flag);                  // stars, 0 = not cleared
  COLUMN(int, times);                 // attempts used today
  COLUMN(std::optional<int>, story);  // what was read: 1 enter, 2 leave too, 3 all
  COLUMN(int, resetTimes);            // attempt resets left today
};

// One track of the campaign.
struct PveProgress {
  int chapterId = 0;  // furthest chapter
  int dungeonId = 0;  // level id of the furthest open level
  int resetTimes = 0;
  std::set<int> chapters;               // unlocked ones
  std::map<int, DungeonInfo> dungeons;  // unlocked levels by level id
};

// The material dungeons.
struct MaterialDungeon {
  RECORD(MaterialDungeon);
  COLUMN(int, dungeonId);  // level id
  COLUMN(int, star);
  COLUMN(int, status);  // 0 locked
};
struct MaterialChapter {
  RECORD(MaterialChapter);
  COLUMN(int, chapterId);
  COLUMN(int, status);  // 0 locked, 1 open, 2 open on the weekdays of OpeningHours
  COLUMN(int, count);   // attempts left today
  COLUMN(int, maxCount);
  COLUMN(std::vector<MaterialDungeon>, dungeonData);
  COLUMN(std::optional<int>, countDown);  // seconds
};
struct MaterialProgress {
  RECORD(MaterialProgress);
  COLUMN(int, weekday);  // today, numbered as OpeningHours
  COLUMN(std::vector<MaterialChapter>, chapterData);
};
