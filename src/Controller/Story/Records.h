#pragma once
#include <functional>
#include <string>
#include <vector>

#include "Common/UISessionID.h"

// Story: plays these scripts in their order.
struct StoryData {
  static constexpr auto Id = UISessionID::Story;
  std::vector<std::string> Storys;
  std::function<void()> thecallback;     // after the natural end of the last one only
  std::function<void()> CallbackOnHide;  // whenever the story goes away, skipped ones too
};

// StoryMain: the chapter to review.
struct StoryMainData {
  static constexpr auto Id = UISessionID::StoryMain;
  int currentChpaterType = 1, currentChapterID = 101;
};
