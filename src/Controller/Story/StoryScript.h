#pragma once
#include <string>
#include <string_view>

#include "Controller/Story/Records.h"
#include "Host/Node.h"

// What a row of a script does (StoryCommand::CmdID).
enum class StoryKind {
  ShowBackground = 1,
  HideBackground,
  ClearOverlay,
  SceneName,
  PlayMusic,
  StopMusic,
  ShowButtons,
  ShowFrame,
  HideFrame,
  Enter,
  Leave,
  Darken,
  Brighten,
  PutFace,
  RemoveFace,
  PutMood,
  RemoveMood,
  Dialogue,
  HideButtons,
  Debut,
  Curtain,
  ChapterStart,
  ChapterEnd,
};
inline StoryKind KindOf(const StoryCommand& command) { return static_cast<StoryKind>(command.CmdID); }

inline double Seconds(double milliseconds) { return milliseconds / 1000; }

std::string StoryText(std::string_view textId);  // empty for a field that the command leaves out

// Adds a row with speaker and words for each dialogue line among the rows `first` to `last`. The list's first child is
// the form of a row.
void ListDialogue(host::Node list, const StoryScript& script, int first, int last);
