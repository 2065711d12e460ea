#pragma once
#include <vector>

#include "CommonProto.pb.h"
#include "server/Call.h"

struct LChapterConfig;
struct LLevelConfig;

namespace practice {

// A player's way through the campaign. Main and elite levels open one after the other: each when the one before it is
// won, its front level is won and the player's level reaches the chapter.

tutorial::DungeonInfo* FindProgress(Call& call, const LLevelConfig& level);  // null while the level is locked

bool IsWon(Call& call, int level);

// Opens every level that has come into reach, and tells the client.
void OpenReachedLevels(Call& call);
void PushFurthestLevels(Call& call);  // for a client that may have missed their opening
// Gives back the attempts and resets of a new day.
void RenewLevels(Call& call);

// What one won run pays. A battle teaches its heroes directly; a sweep, without heroes, brings tonics in their place.
enum class Run { Battle, Sweep };
std::vector<Goods> RollLoot(const LLevelConfig& level, Run run, double share = 1);
// Grants it, and gives what the player got. Hero experience goes to each of these heroes; without any it is tonics.
Rewards PayLoot(Call& call, const std::vector<Goods>& loot, const std::vector<int64_t>& heroes);
// Counts runs that were paid among the player's deeds.
void CountRuns(Call& call, const LLevelConfig& level, int runs);

// Pays that many runs at once. The level type limits their number.
int MostSweeps(const LLevelConfig& level);
void SweepRuns(Call& call, const LLevelConfig& level, int runs,
               google::protobuf::RepeatedPtrField<tutorial::SweepResult>& results);

// The battle that a player is in: it was entered, and is settled once.
void BeginFight(Call& call, const LLevelConfig& level, const google::protobuf::RepeatedField<int64_t>& heroes);
std::vector<int64_t> EndFight(Call& call, const LLevelConfig& level);  // its heroes; refuses when there is none

void PayEnergyOfWin(Call& call, const LLevelConfig& level);  // what is left of it

}  // namespace practice
