#pragma once
#include "Data/LDataManager.h"
#include "DungeonSetStoryProto.pb.h"
#include "Excels/LevelTables.h"

// How much of a level's stories the player has read; each state includes those before it.
namespace story_state {
enum : int { Unread, EnterRead, LeaveRead, HeroRead };
}

// Tells the server that a level of the campaign has reached that state.
inline tutorial::DungeonSetStoryRequest StoryReport(int level, int state) {
  tutorial::DungeonSetStoryRequest request;
  request.set_chapterid(Game().GetChapterByLevelID(level)->Id);
  request.set_dungeonid(level);
  request.set_story(state);
  return request;
}
