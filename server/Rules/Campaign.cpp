/*
 * Finds a player's way along the main and elite tracks, rolls and pays the loot of runs, and notes
 * the battle that is under way. An entry in a track's dungeon list means that the level has
 * opened, and its flag tells whether it is won; opening, renewal and lookup all walk the table
 * order that LevelsOf gives. A battle leaves a note in BeginFight, which EndFight must find and
 * remove. A sweep needs no note: SweepRuns takes the energy, then rolls, pays and counts in one
 * go.
 */
#include "server/Rules/Campaign.h"

#include <algorithm>
#include <climits>

#include "Common/Ids.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "UnLockDungeonProto.pb.h"
#include "server/Dice.h"
#include "server/Rules/Deeds.h"
#include "server/Tables.h"

namespace practice {
namespace {

using item::Energy, item::Gold, item::HeroExperience, item::PlayerExperience, item::SkillPoints;
constexpr int ForgingStone = 300001, GlassSand = 300006, FirstTonic = 302000, LastTonic = 302005;
constexpr int HeroChips = 2;  // bag tab

// For one point of energy. The growth of five heroes is measured by these.
constexpr double GoldPerEnergy = 600, SkillPointsPerEnergy = 4, SandPerEnergy = 2, StonesPerEnergy = 0.25;
constexpr double ChipsPerEnergy = 0.1, MaterialsPerEnergy = 0.15;
// The first three battles must leave a hero one tonic short of level 3: the lesson on levels gives her that one.
constexpr double TaughtPerEnergy = 9, TonicPerEnergy = 55;
// Material dungeons are short in attempts and rich in what they are named after, the harder the richer.
double MaterialFactor(const LLevelConfig& level) { return 3 + level.Lv / 10.0; }

// Every type but Main gets the elite track, so a material level must be turned away before this is
// called, as FindProgress does.
tutorial::PveInfo& TrackOf(Call& call, int type) {
  return type == campaign::Main ? *call.Game().mutable_pvenormalinfo() : *call.Game().mutable_pveeliteinfo();
}

// Entry->ID, together with the chapter's id, is how progress entries are found. Entry->Param is
// the id of the level's row in LLevelConfig. The two must not be mixed up.
struct Place {
  const LChapterConfig* Chapter;
  const ChapterLevel* Entry;
};

// All levels of a track in the order of play.
std::vector<Place> LevelsOf(int type) {
  std::vector<const LChapterConfig*> chapters;
  for (const LChapterConfig& chapter : LoadTable<LChapterConfig>())
    if (chapter.Type == type) chapters.push_back(&chapter);
  // Chapters are played by Sequence, whatever their order in the table. Within a chapter the order
  // of LevelList counts.
  std::ranges::sort(chapters, {}, &LChapterConfig::Sequence);
  std::vector<Place> levels;
  for (const LChapterConfig* chapter : chapters)
    for (const ChapterLevel& entry : chapter->LevelList) levels.push_back({chapter, &entry});
  return levels;
}

// Null means that the level has not opened yet, since entries are added only by Open.
tutorial::DungeonInfo* Find(tutorial::PveInfo& track, const Place& place) {
  for (auto& info : *track.mutable_dungeons())
    if (info.chapterid() == place.Chapter->Id && info.dungeonid() == place.Entry->ID) return &info;
  return nullptr;
}

void PushFurthest(Call& call, const tutorial::PveInfo& track) {
  tutorial::UnLockDungeonNotify notify;
  notify.set_chapterid(track.chapterid());
  notify.set_dungeonid(track.dungeonid());
  notify.set_resettimes(track.resettimes());
  call.Push(notify);
}

void Open(Call& call, tutorial::PveInfo& track, const Place& place, int resets) {
  auto& info = *track.add_dungeons();
  info.set_chapterid(place.Chapter->Id);
  info.set_dungeonid(place.Entry->ID);
  info.set_flag(0);
  info.set_times(0);
  info.set_story(0);
  info.set_resettimes(resets);
  track.set_chapterid(place.Chapter->Id);
  // The track holds the level's row id, while the entry above holds its ID within the chapter.
  // PushFurthest sends the track's values, so they must be set before it runs.
  track.set_dungeonid(place.Entry->Param);
  track.set_resettimes(resets);
  PushFurthest(call, track);
}

}  // namespace

// ---- Progress ----

tutorial::DungeonInfo* FindProgress(Call& call, const LLevelConfig& level) {
  // Other level types have no track. They give null here, and so IsWon is false for them.
  if (level.Type != campaign::Main && level.Type != campaign::Elite) return nullptr;
  for (const Place& place : LevelsOf(level.Type))
    if (place.Entry->Param == level.Id) return Find(TrackOf(call, level.Type), place);
  return nullptr;
}

bool IsWon(Call& call, int level) {
  const auto* info = FindProgress(call, RowOf<LLevelConfig>(level));
  return info && info->flag() > 0;
}

// Passes over the won levels of each track and stops at the first that is not won. If that one has
// no entry yet and its conditions hold, it is opened. A new level starts with flag 0, so one call
// opens at most one level in each track, and calling again without a new win changes nothing.
void OpenReachedLevels(Call& call) {
  for (const int type : {campaign::Main, campaign::Elite}) {
    tutorial::PveInfo& track = TrackOf(call, type);
    for (const Place& place : LevelsOf(type)) {
      if (const auto* info = Find(track, place)) {
        if (info->flag() > 0) continue;
        break;
      }
      const auto& level = RowOf<LLevelConfig>(place.Entry->Param);
      // Who has begun a chapter goes on, also when it asks for a higher level by now.
      const bool begins = place.Entry == &place.Chapter->LevelList.front();
      // Only a chapter's first level asks for the player's level. With UnLock 20, a player of
      // level 19 waits before that first level, but no later level of the chapter checks it again.
      if (begins && call.Role().level() < place.Chapter->UnLock) break;
      if (level.FrontLevel != 0 && !IsWon(call, level.FrontLevel)) break;
      Open(call, track, place, level.Reset);
      break;
    }
  }
}

void PushFurthestLevels(Call& call) {
  // The track's dungeonid is 0 until its first level opens, and then there is nothing to tell.
  for (const int type : {campaign::Main, campaign::Elite})
    if (TrackOf(call, type).dungeonid() != 0) PushFurthest(call, TrackOf(call, type));
}

void RenewLevels(Call& call) {
  if (!call.FirstToday("levels")) return;
  for (const int type : {campaign::Main, campaign::Elite}) {
    tutorial::PveInfo& track = TrackOf(call, type);
    for (const Place& place : LevelsOf(type))
      if (auto* info = Find(track, place)) {
        const int resets = RowOf<LLevelConfig>(place.Entry->Param).Reset;
        info->set_times(0);
        info->set_resettimes(resets);
        // Each opened level overwrites this in the order of play, so the value of the furthest one
        // remains, which is the one that PushFurthest sends.
        track.set_resettimes(resets);
      }
  }
}

// ---- Rewards ----

std::vector<Goods> RollLoot(const LLevelConfig& level, Run run, double share) {
  std::vector<Goods> loot;
  const auto add = [&](int item, int64_t count) {
    // A roll of zero leaves no entry, so a rare drop may be absent from the loot of a cheap run.
    if (count > 0) loot.emplace_back(item, count);
  };
  // All amounts follow from the full price of a won run. With 6 energy and a share of 1, that is 6
  // player experience, about 3600 gold and, in a battle, about 54 hero experience. The share
  // scales neither kind of experience.
  const int energy = level.EnterCost + level.WinCost;
  const bool isMaterial = level.Type != campaign::Main && level.Type != campaign::Elite;
  // A material level with Lv 20 has the factor 3 + 20 / 10 = 5, so 10 energy count as 50 for its
  // drops. Gold and skill points are worked out without this factor.
  const double rich = energy * share * (isMaterial ? MaterialFactor(level) : 1);
  add(PlayerExperience, energy);
  add(Gold, Luck().Around(GoldPerEnergy * energy * share));
  if (run == Run::Battle) add(HeroExperience, Luck().Around(TaughtPerEnergy * energy));

  // The tonics of a level share one budget, divided by the number of kinds and by what one tonic
  // is worth. For 10 energy on a main level that is 550 in a battle: two kinds get 275 each, and a
  // UseGet of 50 makes about 5.5 of that kind. A sweep doubles the budget.
  const int tonics = static_cast<int>(
      std::ranges::count_if(level.DropItem, [](int item) { return item >= FirstTonic && item <= LastTonic; }));
  for (const int item : level.DropItem) {
    const LItemConfig& row = RowOf<LItemConfig>(item);
    // Gold was already added above by energy; a drop entry for it must not pay a second time.
    if (item == Gold) continue;
    if (item == SkillPoints)
      add(item, Luck().Around(SkillPointsPerEnergy * energy * share));
    else if (item >= FirstTonic && item <= LastTonic)
      add(item, Luck().Around((run == Run::Sweep ? 2 : 1) * TonicPerEnergy * rich / tonics / row.UseGet.value_or(1)));
    else if (item == GlassSand)
      add(item, Luck().Around(SandPerEnergy * rich));
    else if (item == ForgingStone)
      add(item, Luck().Around(StonesPerEnergy * rich));
    else
      add(item, Luck().Around((row.Type == HeroChips ? ChipsPerEnergy : MaterialsPerEnergy) * rich));
  }
  return loot;
}

// Hero experience is not split: with five heroes and a count of 54, each of them learns 54, and
// the reward list shows 54 once. With no heroes it is granted like any other item.
Rewards PayLoot(Call& call, const std::vector<Goods>& loot, const std::vector<int64_t>& heroes) {
  Rewards given;
  for (const Goods& goods : loot) {
    if (goods.Item != HeroExperience || heroes.empty()) {
      given.MergeFrom(call.Grant(goods.Item, goods.Count));
      continue;
    }
    for (const int64_t hero : heroes) call.Teach(call.Hero(hero), goods.Count);
    given.Add(goods.Listed());
  }
  return given;
}

void CountRuns(Call& call, const LLevelConfig& level, int runs) {
  Did(call,
      level.Type == campaign::Main    ? Deed::MainLevelWon
      : level.Type == campaign::Elite ? Deed::EliteLevelWon
                                      : Deed::MaterialLevelFought,
      runs);
}

// A type without a row in FastBattle has no limit.
int MostSweeps(const LLevelConfig& level) {
  int most = INT_MAX;
  for (const auto& cap : Constants().FastBattle)
    if (cap.LevelType == level.Type) most = cap.BattleTimes;
  return most;
}

void SweepRuns(Call& call, const LLevelConfig& level, int runs,
               google::protobuf::RepeatedPtrField<tutorial::SweepResult>& results) {
  if (runs < 1 || runs > MostSweeps(level)) Refuse(Unknown);
  // The price of all runs is taken at once, before any loot is paid. The product is worked out in
  // 64 bits because the number of runs may be huge where no cap applies.
  call.Take(Energy, int64_t{runs} * (level.EnterCost + level.WinCost));
  for (int run = 0; run < runs; ++run)
    *results.Add()->mutable_resultlist() = PayLoot(call, RollLoot(level, Run::Sweep), {});
  CountRuns(call, level, runs);
}

// ---- Battles ----

void BeginFight(Call& call, const LLevelConfig& level, const google::protobuf::RepeatedField<int64_t>& heroes) {
  call.Team(heroes);
  // The player must hold the price of a win as well, though only the entry is taken now. With
  // costs of 1 and 5 he needs 6 and pays 1; the other 5 are left to PayEnergyOfWin.
  if (call.Count(Energy) < level.EnterCost + level.WinCost) Refuse(NotEnough);
  call.Take(Energy, level.EnterCost);
  // There is one note for each player, so entering another battle replaces the one before it.
  call.Me.Notes()["fight"] = {{"level", level.Id}, {"heroes", std::vector<int64_t>(heroes.begin(), heroes.end())}};
}

std::vector<int64_t> EndFight(Call& call, const LLevelConfig& level) {
  host::Json& notes = call.Me.Notes();
  const auto fight = notes.find("fight");
  // A refusal for another level comes before the erase, so the note of the real battle stays.
  if (fight == notes.end() || fight->at("level") != level.Id) Refuse(Unknown);
  // The heroes are copied out first, because erasing the note ends the life of what `fight` points
  // to.
  const auto heroes = fight->at("heroes").get<std::vector<int64_t>>();
  notes.erase("fight");
  return heroes;
}

void PayEnergyOfWin(Call& call, const LLevelConfig& level) {
  // Energy may have been spent since the battle began. A win then takes what is there rather than
  // failing.
  call.Take(Energy, std::min<int64_t>(level.WinCost, call.Count(Energy)));
}

}  // namespace practice
