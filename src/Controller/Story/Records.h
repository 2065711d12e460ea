#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Common/UISessionID.h"
#include "Excels/GuideTables.h"
#include "Excels/Table.h"

using StoryScript = Table<LStoryConfig>;

// Story: plays these scripts in their order.
struct StoryData {
  static constexpr auto Id = UISessionID::Story;
  std::vector<std::string> Storys;
  std::function<void()> thecallback = {};  // after the natural end of the last one only
  std::function<void()> CallbackOnHide =
      {};  // whenever the story goes away, skipped ones too; it still counts as shown
};

// StoryMain: where the review stands.
struct StoryMainData {
  static constexpr auto Id = UISessionID::StoryMain;
  int currentChpaterType = 1;
  std::optional<int> currentChapterID = 101;  // none: the first chapter
  std::optional<int> currentToggle = {};      // none: the main story, 1: people
};

// HeroDebut: a story presents a hero.
struct HeroDebutData {
  static constexpr auto Id = UISessionID::HeroDebut;
  std::optional<StoryCommand> Command;  // names, origin, title, description, body and voice
  std::function<void()> theCallBack;    // after the player closed it
};

// StoryLog: the lines of a script up to that row.
struct StoryLogData {
  static constexpr auto Id = UISessionID::StoryLog;
  const StoryScript* cfg = nullptr;
  int index = 0;
};

// StorySkip: the lines of a script from that row on.
struct StorySkipData {
  static constexpr auto Id = UISessionID::StorySkip;
  const StoryScript* cfg = nullptr;
  int index = 0;
  std::function<void()> thecallback = {};  // the player wants to skip them
};
