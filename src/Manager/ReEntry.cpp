#include "Manager/ReEntry.h"

#include "Data/LDataManager.h"
#include "EnterGame.pb.h"
#include "Host/Errors.h"

namespace {

// Stories stay as the client has them: a mark of its own may still wait among the unsent messages.
bool RestoreLevel(const tutorial::DungeonInfo& info) {
  const int chapter = info.chapterid(), level = Game().GetLevelIDByTwoParameter(chapter, info.dungeonid());
  const bool hasMoreStars = info.flag() > Game().GetMaxStar(level);
  Game().UnlockNewLevels(chapter, level, info.resettimes());
  Game().SetPVEChapterInfoByFlag(chapter, level, info.flag());
  Game().SetEliteCombatCount(chapter, level, info.times());
  Game().SetPVEChapterInfoReseNumber(chapter, level, info.resettimes());
  return hasMoreStars;
}

}  // namespace

void TakeReEntry(const tutorial::EnterGameResponse& answer) {
  Game().InitGear(answer);
  for (const tutorial::StarBoxInfo& box : answer.starboxinfo()) Game().SetChapterStarBoxInfo(box.chapterid(), box.id());
  bool hasMoreStars = false;
  for (const auto* track : {&answer.pvenormalinfo(), &answer.pveeliteinfo()})
    for (const tutorial::DungeonInfo& info : track->dungeons())
      host::Guard([&] { hasMoreStars |= RestoreLevel(info); });
  if (hasMoreStars) EVENT_STARS_RESTORED();
  EVENT_REENTERED();
}
