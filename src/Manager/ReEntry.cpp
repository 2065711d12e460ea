#include "Manager/ReEntry.h"

#include <algorithm>

#include "Data/LDataManager.h"
#include "EnterGame.pb.h"
#include "EventSystem/EventDefine.h"
#include "Host/Errors.h"

namespace {

// A story stays read: a mark of the client's own may still wait among the unsent messages.
bool RestoreLevel(const tutorial::DungeonInfo& info) {
  const int chapter = info.chapterid(), level = Game().GetLevelIDByTwoParameter(chapter, info.dungeonid());
  const bool hasMoreStars = info.flag() > Game().GetMaxStar(level);
  Game().UnlockNewLevels(chapter, level, info.resettimes());
  Game().SetPVEChapterInfoByFlag(chapter, level, info.flag());
  Game().SetEliteCombatCount(chapter, level, info.times());
  Game().SetPVEChapterInfoReseNumber(chapter, level, info.resettimes());
  if (info.story() > Game().GetDungeonStoryType(level)) Game().SetDungeonStoryType(level, info.story());
  return hasMoreStars;
}

void RestoreLooks(const tutorial::Player& player) {
  if (player.nickname() == Game().GetOwnName() && player.headportrait() == Game().GetOwnIconID()) return;
  Game().SetOwnName(player.nickname());
  Game().SetOwnIconID(player.headportrait());
  EVENT_DATA_UPDATE();
}

// The server pushes the items that it holds, so one that was used up is only missing from its list.
void DropUsedUpItems(const tutorial::EnterGameResponse& answer) {
  google::protobuf::RepeatedPtrField<tutorial::Item> gone;
  for (const auto& [id, held] : Game().GetSaveItemList())
    if (held.itemCount > 0 && std::ranges::count(answer.items(), id, &tutorial::Item::itemid) == 0)
      gone.Add()->set_itemid(id);
  Game().SetSaveItem(gone);
}

}  // namespace

void TakeReEntry(const tutorial::EnterGameResponse& answer) {
  if (answer.has_player()) {
    RestoreLooks(answer.player());
    DropUsedUpItems(answer);
  }
  Game().InitGear(answer);
  for (const tutorial::StarBoxInfo& box : answer.starboxinfo()) Game().SetChapterStarBoxInfo(box.chapterid(), box.id());
  bool hasMoreStars = false;
  for (const auto* track : {&answer.pvenormalinfo(), &answer.pveeliteinfo()})
    for (const tutorial::DungeonInfo& info : track->dungeons())
      host::Guard([&] { hasMoreStars |= RestoreLevel(info); });
  if (hasMoreStars) EVENT_STARS_RESTORED();
  EVENT_REENTERED();
}
