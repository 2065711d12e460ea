#include <algorithm>

#include "DungeonResetPKTimesProto.pb.h"
#include "DungeonSetStoryProto.pb.h"
#include "DungeonSettleProto.pb.h"
#include "DungeonSweepProto.pb.h"
#include "EnterDungeonProto.pb.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "TakePreciousBoxProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Campaign.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int MaxStars = 3;

struct OpenLevel {
  const LLevelConfig& Row;
  tutorial::DungeonInfo& Progress;

  void NeedAttempts(int runs) const {
    if (Row.BattleTimes != 0 && runs > Row.BattleTimes - Progress.times()) Refuse(LimitReached);
  }
};

OpenLevel Find(Call& call, int id) {
  const LLevelConfig* row = LoadTable<LLevelConfig>().Find(id);
  tutorial::DungeonInfo* progress = row ? FindProgress(call, *row) : nullptr;
  if (!progress) Refuse(NotAllowed);
  return {*row, *progress};
}

void Enter(Call& call, const tutorial::EnterDungeonRequest& request, tutorial::EnterDungeonResponse& answer) {
  const OpenLevel level = Find(call, request.dungeonid());
  level.NeedAttempts(1);
  BeginFight(call, level.Row, request.heroid());
  // What can be won is decided now, so that the battle can show it.
  auto& loot = call.Me.Get<tutorial::EnterDungeonResponse>();
  loot.Clear();
  for (const Goods& goods : RollLoot(level.Row, Run::Battle)) *loot.add_item() = goods.Listed();
  answer = loot;
}

void Settle(Call& call, const tutorial::DungeonSettleRequest& request, tutorial::DungeonSettleResponse& answer) {
  const OpenLevel level = Find(call, request.dungeonid());
  for (const int64_t hero : request.heroid()) call.Hero(hero);  // own ones only; the team is that of the entry
  const auto heroes = EndFight(call, level.Row);
  const int stars = std::clamp(request.star(), 0, MaxStars);
  if (stars > 0) {
    PayEnergyOfWin(call, level.Row);
    const auto& loot = call.Me.Get<tutorial::EnterDungeonResponse>().item();
    *answer.mutable_item() = PayLoot(call, StillKnown({loot.begin(), loot.end()}), heroes);
    CountRuns(call, level.Row, 1);
    level.Progress.set_flag(std::max(level.Progress.flag(), stars));
    level.Progress.set_times(level.Progress.times() + 1);
  }
  answer.set_times(level.Progress.times());
}

void Sweep(Call& call, const tutorial::DungeonSweepRequest& request, tutorial::DungeonSweepResponse& answer) {
  const OpenLevel level = Find(call, request.dungeonid());
  if (level.Progress.flag() < MaxStars) Refuse(NotAllowed);
  level.NeedAttempts(request.sweepnum());
  SweepRuns(call, level.Row, request.sweepnum(), *answer.mutable_sweepresult());
  level.Progress.set_times(level.Progress.times() + request.sweepnum());
}

void ResetAttempts(Call& call, const tutorial::DungeonResetPKTimesRequest& request,
                   tutorial::DungeonResetPKTimesResponse& answer) {
  const OpenLevel level = Find(call, request.dungeonid());
  const int left = level.Progress.resettimes();
  if (left <= 0) Refuse(LimitReached);
  if (level.Progress.times() < level.Row.BattleTimes || level.Row.ResetCost.empty()) Refuse(NotAllowed);
  const int number = level.Row.Reset + 1 - left;
  const auto& costs = level.Row.ResetCost;
  const auto band = std::ranges::find_if(
      costs, [&](const LevelResetCost& cost) { return cost.First <= number && number <= cost.Last; });
  const LevelResetCost& cost = band == costs.end() ? costs.front() : *band;
  call.Take(cost.Item, cost.Cost);
  level.Progress.set_resettimes(left - 1);
  level.Progress.set_times(0);
  answer.set_times(0);
}

void TakeBox(Call& call, const tutorial::TakePreciousBoxRequest& request, tutorial::TakePreciousBoxResponse& answer) {
  const auto& chapter = AskedRow<LChapterConfig>(request.chapterid());
  const auto box = std::ranges::find(chapter.StarBox, request.id(), &ChapterStarBox::ID);
  if (box == chapter.StarBox.end()) Refuse(Unknown);
  for (const auto& taken : call.Game().starboxinfo())
    if (taken.chapterid() == chapter.Id && taken.id() == box->ID) Refuse(AlreadyTaken);
  int stars = 0;
  for (const ChapterLevel& entry : chapter.LevelList)
    if (const auto* progress = FindProgress(call, RowOf<LLevelConfig>(entry.Param))) stars += progress->flag();
  if (stars < box->Star) Refuse(NotAllowed);
  *answer.mutable_item() = call.Give(RowOf<LAwardBoxConfig>(box->Award).AwardList);
  auto& taken = *call.Game().add_starboxinfo();
  taken.set_chapterid(chapter.Id);
  taken.set_id(box->ID);
  taken.set_state(1);
}

void SetStory(Call& call, const tutorial::DungeonSetStoryRequest& request, tutorial::DungeonSetStoryResponse&) {
  const OpenLevel level = Find(call, request.dungeonid());
  if (request.story() < 1 || request.story() > 3) Refuse(Unknown);
  if (request.story() > 1 && level.Progress.flag() == 0) Refuse(NotAllowed);  // those are told after a victory
  if (request.story() <= level.Progress.story()) return;
  if (request.story() == 3) call.Give(level.Row.Story_Hero_Award);
  level.Progress.set_story(request.story());
}

}  // namespace

FAMILY(Campaign) {
  serve(Enter);
  serve(Settle);
  serve(TakeBox);
  serve(SetStory);
  serve(ResetAttempts);
  serve(Sweep);
  serve.CatchUp(RenewLevels);
  serve.After(OpenReachedLevels);  // the player may have won a level or gained one
  serve.OnReEntry(PushFurthestLevels);
}

}  // namespace practice
