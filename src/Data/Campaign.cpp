/*
 * Holds the player's campaign progress in two tracks, main and elite, beside claimed star boxes,
 * read stories and the material dungeons. The answer at game entry fills it, and that also sets
 * two ticks that wait for a new day. A level counts as unlocked when its track has an entry for
 * it, so reads look entries up and only the entry answer and UnlockNewLevels create them. Chapters
 * and levels are resolved through the chapter table, where a level has both an id and a position.
 * The material dungeons stay empty until their own answer arrives.
 */
#include "Data/Campaign.h"

#include <algorithm>
#include <functional>
#include <string>

#include "Common/Ids.h"
#include "Common/Message.h"
#include "Data/LDataManager.h"
#include "Data/NewAttempts.h"
#include "Data/ReadRecord.h"
#include "Debug/Log.h"
#include "EnterGame.pb.h"
#include "Excels/DefaultTable.h"
#include "Excels/LevelTables.h"
#include "Excels/Table.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "MaterialDungeonSettleProto.pb.h"
#include "PushSinglePropertyProto.pb.h"

namespace {

constexpr int OrdinaryLevel = 1, BossLevel = 2;

// Finds a chapter's entry by level id, which stands in Param; ID is the position. Entries of other
// types are passed over even when their Param matches. The pointer leads into the given chapter.
const ChapterLevel* FindLevel(const LChapterConfig& chapter, int level) {
  for (const ChapterLevel& entry : chapter.LevelList)
    if (entry.Param == level && (entry.Type == OrdinaryLevel || entry.Type == BossLevel)) return &entry;
  return nullptr;
}

// A number that changes at that hour, a little late: by then the server's day has begun, too.
int DayFrom(int startHour) {
  // With a start hour of 5, 05:00:03 still counts as 04:59:58 and so as the day before.
  const double date = host::Date() - 5;
  host::LocalDay day = host::ToLocalDay(date);
  // Twelve hours back reaches yesterday only from before noon, so the start hour may be 12 at
  // most. With a start hour of 5, 03:00 becomes 15:00 of the day before.
  if (day.Hour < startHour) day = host::ToLocalDay(date - 12 * 3600.0);  // yesterday
  // Good only for telling days apart. Each month gets 31 numbers, so no two dates share one, but
  // there are gaps after shorter months.
  return (day.Year * 12 + day.Month) * 31 + day.Day;
}

// No message tells a player who stays in the game that a new day has begun.
void AwaitDay(const std::string& tick, int startHour, const std::function<void()>& begun) {
  // The day is worked out once, when the tick is set, and each run compares the current day with
  // it.
  Game().SetNamedTick(tick, [=, day = DayFrom(startHour)] {
    if (DayFrom(startHour) == day) return;
    AwaitDay(tick, startHour, begun);
    begun();
  });
}

// Attempts used return to 0 and resets to the number in the level's table. The setters change
// entries in place and never add any, which matters because the loop is walking the same maps.
void RenewAttempts() {
  for (const int track : {campaign::Main, campaign::Elite})
    for (const auto& [level, info] : Game().GetPVEProgress(track).dungeons) {
      Game().SetEliteCombatCount(info.chapterId, level, 0);
      Game().SetPVEChapterInfoReseNumber(info.chapterId, level, Game().GetLevelConfigByID(level).Reset);
    }
  // Without a loaded list there is nothing to refresh, so a small request is sent merely to have
  // an answer to wait for. Either way the event is raised in the callback, not here.
  if (!Game().GetHuoDongEliteInfoAll()) {
    tutorial::PushSinglePropertyRequest energy;  // any answer comes after what else the new day brings
    energy.set_propertype(item_class::Energy);
    return AskServer(energy, [](const auto&) { EVENT_NEW_ATTEMPTS(); });
  }
  AskServer(tutorial::LoadMaterialDungeonRequest(), [](const auto& reply) {
    // A failed reply leaves the old list in place, and the event is raised all the same.
    if (reply) Game().SetHuoDongEliteInfoAll(reply.Read());
    EVENT_NEW_ATTEMPTS();
  });
}

}  // namespace

// ---- From the server ----

void Campaign::InitPVEChapterInfo(const tutorial::EnterGameResponse& answer) {
  // Must come before both tracks are read, because ArrangementServerData adds the stories of each
  // track to this one map.
  m_StorageStory.clear();
  m_PVENormalInfo = ArrangementServerData(answer.pvenormalinfo());
  m_PVEEliteInfo = ArrangementServerData(answer.pveeliteinfo());
  m_HuoDongEliteInfo.reset();
  m_ChapterStarList.clear();
  for (const tutorial::StarBoxInfo& box : answer.starboxinfo()) SetChapterStarBoxInfo(box.chapterid(), box.id());
  // Two separate days are awaited: attempts renew at the hour from the default table, the date
  // changes at midnight.
  AwaitDay("AttemptsTimer", Game().m_DefCfg.instance_reset, RenewAttempts);
  AwaitDay("DateTimer", 0, [] { EVENT_NEW_DATE(); });
}

// The server may be ahead of our tables: what they lack is left out, and the rest stands. While the furthest level is
// unknown, no level can be beyond it.
PveProgress Campaign::ArrangementServerData(const tutorial::PveInfo& info) {
  PveProgress progress;
  progress.chapterId = info.chapterid();
  progress.dungeonId = info.dungeonid();
  progress.resetTimes = info.resettimes();
  const LChapterConfig* furthest = GetChapterByLevelID(progress.dungeonId);
  // The track names its furthest level by id, while its entries give positions. The id is turned
  // into a position here so that the two can be compared below.
  const int furthestPosition = furthest ? GetDungeonOrderID(progress.dungeonId) : 0;
  if (progress.dungeonId != 0 && !furthest)
    Log::Error("the furthest level", progress.dungeonId, "stands in no chapter");

  for (const tutorial::DungeonInfo& entry : info.dungeons())
    host::Guard([&] {
      // Throws when the tables lack the chapter or position, before anything of this entry is
      // stored.
      const int level = GetLevelIDByTwoParameter(entry.chapterid(), entry.dungeonid());
      progress.chapters.insert(entry.chapterid());
      if (entry.has_story()) m_StorageStory[level] = entry.story();
      const LChapterConfig* chapter = GetChapterByLevelID(level);
      const bool isInFurthest = chapter && chapter->Id == progress.chapterId;
      const bool isBeyond = isInFurthest && entry.dungeonid() > furthestPosition;
      // If the furthest level stands at position 4, an entry at position 5 of the same chapter is
      // left out, and so stays locked; entries of other chapters are kept. With a furthest level
      // of 0 the limit is position 0. The map entry is created only once the test has passed.
      if (!isBeyond || (progress.dungeonId != 0 && !furthest)) ReadRecord(entry, progress.dungeons[level]);
    });

  // The furthest level is open even if the server sent no entry for it. One that was sent keeps
  // its stars and attempts.
  if (furthest && progress.chapterId != 0 && !progress.dungeons.contains(progress.dungeonId)) {
    progress.chapters.insert(progress.chapterId);
    DungeonInfo& open = progress.dungeons[progress.dungeonId];
    open.dungeonId = furthestPosition;
    open.chapterId = progress.chapterId;
    open.resetTimes = progress.resetTimes;
  }
  return progress;
}

void Campaign::UnlockNewLevels(int chapter, int level, int resetTimes) {
  PveProgress& progress = ProgressOf(chapter);
  // Winning an old level again must neither wipe its entry nor move the furthest level back.
  if (progress.dungeons.contains(level)) return;
  // Throws for a level that stands in no chapter, so it is asked before the first change and
  // progress is never left half updated.
  const int position = GetDungeonOrderID(level);
  progress.chapters.insert(chapter);
  progress.chapterId = chapter;
  progress.dungeonId = level;
  DungeonInfo& open = progress.dungeons[level];
  open.dungeonId = position;
  open.chapterId = chapter;
  open.resetTimes = resetTimes;
}

// ---- Chapters and levels ----

PveProgress& Campaign::ProgressOf(int chapter) {
  // A chapter missing from the table falls to the elite track, as does every type but the main
  // one.
  const LChapterConfig* row = Game().GetChapterConfig(chapter);
  return row && row->Type == campaign::Main ? m_PVENormalInfo : m_PVEEliteInfo;
}

int Campaign::GetLevelIDByTwoParameter(int chapter, int position) const {
  if (const LChapterConfig* row = Game().GetChapterConfig(chapter))
    for (const ChapterLevel& entry : row->LevelList)
      if (entry.ID == position) return entry.Param;
  throw host::GameError("LDataManager:GetLevelIDByTwoParameter got nil:theID:" + std::to_string(chapter));
}

const LChapterConfig* Campaign::GetChapterByLevelID(int level) const {
  for (const LChapterConfig& chapter : Game().GetChapterTable())
    if (FindLevel(chapter, level)) return &chapter;
  return nullptr;
}

// The reverse of GetLevelIDByTwoParameter, except that it sees only ordinary and boss levels.
int Campaign::GetDungeonOrderID(int level) const {
  const LChapterConfig* chapter = GetChapterByLevelID(level);
  if (!chapter) throw host::GameError("LDataManager:GetDungeonOrderID got nil:theID:" + std::to_string(level));
  return FindLevel(*chapter, level)->ID;
}

// The track follows from the level's own type, whereas the setters take it from the chapter's
// type. The two tables must agree, or a level that can be read can't be changed. The pointer is
// good until InitPVEChapterInfo replaces the progress.
const DungeonInfo* Campaign::GetCheckpointData(int level) const {
  const PveProgress& progress =
      Game().GetLevelConfigByID(level).Type == campaign::Main ? m_PVENormalInfo : m_PVEEliteInfo;
  const auto found = progress.dungeons.find(level);
  return found == progress.dungeons.end() ? nullptr : &found->second;
}

int Campaign::GetResetTimes(int level) const {
  const DungeonInfo* info = GetCheckpointData(level);
  if (!info) throw host::GameError("level " + std::to_string(level) + " is locked");
  return info->resetTimes;
}

int Campaign::GetMaxStar(int level) const {
  // Level 0 is answered before GetCheckpointData would look it up in the level table.
  const DungeonInfo* info = level == 0 ? nullptr : GetCheckpointData(level);
  return info ? info->flag : 0;
}

bool Campaign::IsChapterUnlockByChapterId(int chapter) const {
  const LChapterConfig* row = Game().GetChapterConfig(chapter);
  return row && GetPVEProgress(row->Type).chapters.contains(chapter);
}

Campaign::Checkpoint Campaign::GetMaxCheckpoint(int track) const {
  return {GetPVEProgress(track).chapterId, GetPVEProgress(track).dungeonId};
}

// The way to an entry for all three setters. It throws instead of using operator[], which would
// create the entry and thereby unlock the level.
DungeonInfo& Campaign::Unlocked(int chapter, int level) {
  PveProgress& progress = ProgressOf(chapter);
  const auto found = progress.dungeons.find(level);
  if (found == progress.dungeons.end()) throw host::GameError("level " + std::to_string(level) + " is locked");
  return found->second;
}

void Campaign::SetPVEChapterInfoByFlag(int chapter, int level, int stars) {
  DungeonInfo& info = Unlocked(chapter, level);
  info.flag = std::max(info.flag, stars);
}

void Campaign::SetEliteCombatCount(int chapter, int level, int attemptsUsed) {
  Unlocked(chapter, level).times = attemptsUsed;
}

void Campaign::SetPVEChapterInfoReseNumber(int chapter, int level, int resetsLeft) {
  Unlocked(chapter, level).resetTimes = resetsLeft;
}

// ---- Star boxes and stories ----

bool Campaign::IsStarBoxTaken(int chapter, int box) const {
  const auto taken = m_ChapterStarList.find(chapter);
  return taken != m_ChapterStarList.end() && taken->second.contains(box);
}

bool Campaign::GetChapterStarBoxInfo(int chapter) const {
  const LChapterConfig* row = Game().GetChapterConfig(chapter);
  if (!row) return false;
  const auto& dungeons = GetPVEProgress(row->Type).dungeons;
  int stars = 0;
  for (const ChapterLevel& level : row->LevelList)
    if (const auto info = dungeons.find(level.Param); info != dungeons.end()) stars += info->second.flag;
  // With levels of 3 and 2 stars the sum is 5: a box at 5 can be claimed until it is taken, one at
  // 10 can't. The test for 0 keeps a box that asks for no stars from showing before the first star
  // is won.
  return stars > 0 && std::ranges::any_of(row->StarBox, [&](const ChapterStarBox& box) {
           return box.Star <= stars && !IsStarBoxTaken(chapter, box.ID);
         });
}

int Campaign::GetDungeonStoryType(int level) const {
  const auto story = m_StorageStory.find(level);
  return story == m_StorageStory.end() ? 0 : story->second;
}

// ---- Material dungeons ----

void Campaign::SetHuoDongEliteInfoAll(const tutorial::LoadMaterialDungeonResponse& answer) {
  // A new object takes the place of the old one, so pointers from FindMaterialChapter must not be
  // kept across this call.
  m_HuoDongEliteInfo = std::make_shared<MaterialProgress>(ReadRecord<MaterialProgress>(answer));
}

MaterialChapter* Campaign::FindMaterialChapter(int id) const {
  if (!m_HuoDongEliteInfo) return nullptr;
  auto& chapters = m_HuoDongEliteInfo->chapterData;
  const auto found = std::ranges::find(chapters, id, &MaterialChapter::chapterId);
  return found == chapters.end() ? nullptr : &*found;
}

bool Campaign::SetHuoDongEliteInfo(int foughtLevel, const tutorial::MaterialDungeonSettleResponse& answer, int stars) {
  // False means that no list is loaded and nothing was noted. True says only that there is a list,
  // even if no chapter in it matched.
  if (!m_HuoDongEliteInfo) return false;
  for (MaterialChapter& chapter : m_HuoDongEliteInfo->chapterData) {
    if (chapter.chapterId != answer.chapter()) continue;
    chapter.count = answer.times();
    for (MaterialDungeon& dungeon : chapter.dungeonData) {
      if (dungeon.dungeonId == foughtLevel) dungeon.star = std::max(dungeon.star, stars);
      // One that is open already keeps its stars.
      const bool isNext = answer.unlockdungeonid() != 0 && dungeon.dungeonId == answer.unlockdungeonid();
      // A locked next level opens from 2 stars on; with 1 star its status stays 0.
      if (isNext && dungeon.status == 0) {
        dungeon.star = 0;
        dungeon.status = stars >= 2 ? 1 : 0;
      }
    }
  }
  return true;
}

void Campaign::CountMaterialDungeonsDown() {
  if (!m_HuoDongEliteInfo) return;
  // Tests whether there is a countdown, not whether it is above 0. One that has run out stays at 0
  // and does not become empty.
  for (MaterialChapter& chapter : m_HuoDongEliteInfo->chapterData)
    if (chapter.countDown) chapter.countDown = std::max(*chapter.countDown - 1, 0);
}
