#pragma once
#include <vector>

#include "Common/PopupData.h"

// What the hubs hand to the screens behind their entrances.

// EventHome: the tab to open on, 0 daily and 1 limited-time, and the activity to show there.
struct EventHomeData {
  int activityType = 0;
  int openUI = 0;  // activity id, 0 the first one
};

// StoryMain: the chapter to review.
struct StoryMainData {
  int currentChpaterType = 1, currentChapterID = 101;
};

// HuntingHome: 0 the treasure hunt, 1 the snatch.
struct HuntingHomeData {
  int UIType = 0;
};

// BabelHome
struct BabelHomeData {
  bool NormalOpen = true;
};

// CardReset: a hero, and what the reset gives back.
struct CardResetData {
  int HeroId = 0;
  std::vector<ItemInfo> ItemList;
  int ResetTimes = 0;
};
