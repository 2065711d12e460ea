#include <algorithm>

#include "EnterMaterialDungeonProto.pb.h"
#include "Excels/LevelTables.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "MaterialDungeonSettleProto.pb.h"
#include "MaterialSweepProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Calendar.h"
#include "server/Rules/Campaign.h"
#include "server/Tables.h"

namespace practice {
namespace {

using Progress = tutorial::LoadMaterialDungeonResponse;

constexpr int MaterialChapter = 4, EventChapter = 5;
constexpr int VipLevelsForATry = 3;
constexpr int MaxStars = 3, StarsForNext = 2;
constexpr int Locked = 0, Open = 1, OpenOnWeekdays = 2;  // of a chapter

// Those that the player lacks, also when the tables have got more since he was last here.
void AddDifficulties(const LChapterConfig& row, tutorial::MaterialChapterInfo& chapter) {
  auto& dungeons = *chapter.mutable_dungeondata();
  for (const ChapterLevel& entry : row.LevelList) {
    if (std::ranges::count(dungeons, entry.Param, &tutorial::MaterialDungeonInfo::dungeonid)) continue;
    const bool isOpen = dungeons.empty() || dungeons.rbegin()->star() >= StarsForNext;
    auto& added = *dungeons.Add();
    added.set_dungeonid(entry.Param);
    added.set_star(0);
    added.set_status(isOpen);
  }
}

// The player's material dungeons as they are today.
Progress& TodaysProgress(Call& call) {
  Progress& progress = call.Me.Get<Progress>();
  const bool isNewDay = call.FirstToday("materials");
  progress.set_weekday(Weekday(Today()));
  for (const LChapterConfig& row : LoadTable<LChapterConfig>()) {
    if (row.Type != MaterialChapter && row.Type != EventChapter) continue;
    auto& chapters = *progress.mutable_chapterdata();
    auto chapter = std::ranges::find(chapters, row.Id, &tutorial::MaterialChapterInfo::chapterid);
    if (chapter == chapters.end()) {
      chapters.Add()->set_chapterid(row.Id);
      chapter = chapters.end() - 1;
    }
    AddDifficulties(row, *chapter);
    // A VIP level that was reached today brings its tries at once.
    const int most = row.BattleTimes + call.Role().viplevel() / VipLevelsForATry;
    chapter->set_count(isNewDay ? most : chapter->count() + most - chapter->maxcount());
    chapter->set_maxcount(most);
    const bool isDaily = row.OpeningHours.empty() || row.Id == ChapterOfTheWeek();
    chapter->set_status(call.Role().level() < row.UnLock ? Locked : isDaily ? Open : OpenOnWeekdays);
  }
  return progress;
}

struct Difficulty {
  tutorial::MaterialChapterInfo& Chapter;
  tutorial::MaterialDungeonInfo& Dungeon;
  tutorial::MaterialDungeonInfo* Next;  // the one that it opens
  const LLevelConfig& Row;
};

enum class When { Entering, Leaving };  // a battle may end after the day on which its dungeon is open

Difficulty Find(Call& call, int chapterId, int levelId, When when = When::Entering) {
  Progress& progress = TodaysProgress(call);
  auto& chapters = *progress.mutable_chapterdata();
  const auto chapter = std::ranges::find(chapters, chapterId, &tutorial::MaterialChapterInfo::chapterid);
  if (chapter == chapters.end()) Refuse(Unknown);
  auto& dungeons = *chapter->mutable_dungeondata();
  const auto dungeon = std::ranges::find(dungeons, levelId, &tutorial::MaterialDungeonInfo::dungeonid);
  if (dungeon == dungeons.end()) Refuse(Unknown);
  const auto& row = RowOf<LLevelConfig>(levelId);
  if (chapter->status() == Locked || dungeon->status() == 0 || call.Role().level() < row.Lv) Refuse(NotAllowed);
  const auto& days = RowOf<LChapterConfig>(chapterId).OpeningHours;
  if (when == When::Entering && chapter->status() == OpenOnWeekdays &&
      std::ranges::find(days, progress.weekday()) == days.end())
    Refuse(NotOpenYet);
  const auto next = dungeon + 1;
  return {*chapter, *dungeon, next == dungeons.end() ? nullptr : &*next, row};
}

void Load(Call& call, const tutorial::LoadMaterialDungeonRequest&, Progress& answer) {
  answer = TodaysProgress(call);
  if (std::ranges::all_of(answer.chapterdata(), [](const auto& chapter) { return chapter.status() == Locked; }))
    Refuse(LevelTooLow);
}

void Enter(Call& call, const tutorial::EnterMaterialDungeonRequest& request, tutorial::EnterMaterialDungeonResponse&) {
  const Difficulty difficulty = Find(call, request.chapterid(), request.dungeonid());
  if (difficulty.Chapter.count() < 1) Refuse(LimitReached);
  BeginFight(call, difficulty.Row, request.heroid());
}

// Time may have run out: what was done to the enemies is paid all the same.
void Settle(Call& call, const tutorial::MaterialDungeonSettleRequest& request,
            tutorial::MaterialDungeonSettleResponse& answer) {
  const Difficulty difficulty = Find(call, request.chapterid(), request.dungeonid(), When::Leaving);
  const auto heroes = EndFight(call, difficulty.Row);
  if (difficulty.Chapter.count() < 1) Refuse(LimitReached);
  const int stars = std::clamp(request.star(), 0, MaxStars);
  const double share = stars >= StarsForNext ? 1 : std::clamp(request.percent(), 0, 100) / 100.0;
  PayEnergyOfWin(call, difficulty.Row);
  *answer.mutable_item() = PayLoot(call, RollLoot(difficulty.Row, Run::Battle, share), heroes);
  CountRuns(call, difficulty.Row, 1);

  difficulty.Chapter.set_count(difficulty.Chapter.count() - 1);
  difficulty.Dungeon.set_star(std::max(difficulty.Dungeon.star(), stars));
  answer.set_chapter(request.chapterid());
  answer.set_times(difficulty.Chapter.count());
  answer.set_unlockdungeonid(0);
  if (stars >= StarsForNext && difficulty.Next && difficulty.Next->status() == 0) {
    difficulty.Next->set_status(1);
    answer.set_unlockdungeonid(difficulty.Next->dungeonid());
  }
}

void Sweep(Call& call, const tutorial::MaterialSweepRequest& request, tutorial::MaterialSweepResponse& answer) {
  const Difficulty difficulty = Find(call, request.chapterid(), request.dungeonid());
  if (difficulty.Dungeon.star() < MaxStars) Refuse(NotAllowed);
  if (request.sweepnum() > difficulty.Chapter.count()) Refuse(LimitReached);
  SweepRuns(call, difficulty.Row, request.sweepnum(), *answer.mutable_sweepresult());
  difficulty.Chapter.set_count(difficulty.Chapter.count() - request.sweepnum());
}

}  // namespace

FAMILY(Materials) {
  serve(Load);
  serve(Enter);
  serve(Settle);
  serve(Sweep);
}

}  // namespace practice
