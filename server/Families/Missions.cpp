// Each player holds all daily missions, and one step of each achievement: one mission for each goal.
#include <algorithm>

#include "Common/Ids.h"
#include "Excels/ActivityTables.h"
#include "MissionNotifyProto.pb.h"
#include "MissionTakeRewardProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

namespace practice {
namespace {

using tutorial::MissionInfo;

using namespace mission_status;

// The goals of achievements. Those of daily missions are deeds.
enum Goal {
  MainLevels = 101,
  MainStars,
  Heroes,
  PlayerLevel,
  HighestHeroLevel,
  Draws,
  HeroStars,
  TowerFloor,
  LadderWins,
  EliteLevels
};

bool IsDaily(const LMissionConfig& row) { return row.MissionType == 1; }
const LMissionConfig& RowOfMission(const MissionInfo& mission) { return RowOf<LMissionConfig>(mission.missionid()); }

template <typename List, typename Value>
int64_t Sum(const List& list, Value value) {
  int64_t sum = 0;
  for (const auto& entry : list) sum += std::invoke(value, entry);
  return sum;
}

int64_t ProgressOf(Call& call, const LMissionConfig& row) {
  if (IsDaily(row)) return Tally(call, static_cast<Deed>(row.TargetType), Today(Constants().task_reset));
  const PlayerState& state = call.Game();
  const auto isWon = [](const tutorial::DungeonInfo& level) { return level.flag() > 0; };
  switch (row.TargetType) {
    case MainLevels:
      return Sum(state.pvenormalinfo().dungeons(), isWon);
    case MainStars:
      return Sum(state.pvenormalinfo().dungeons(), &tutorial::DungeonInfo::flag);
    case Heroes:
      return state.herolist_size();
    case PlayerLevel:
      return state.player().level();
    case HighestHeroLevel:
      return state.herolist().empty() ? 0
                                      : std::ranges::max_element(state.herolist(), {}, &tutorial::Hero::level)->level();
    case Draws:
      return Tally(call, Deed::Draw);
    case HeroStars:
      return Sum(state.herolist(), &tutorial::Hero::starlevel);
    case TowerFloor:
      return Tally(call, Deed::NewTowerFloor);
    case LadderWins:
      return Tally(call, Deed::LadderWon);
    case EliteLevels:
      return Sum(state.pveeliteinfo().dungeons(), isWon);
    default:
      return 0;
  }
}

void Tell(Call& call, const MissionInfo& mission) {
  tutorial::MissionNotify push;
  *push.mutable_missioninfo() = mission;
  call.Push(push);
}

// Whether it got further. What was reached stays, also when a hero is reset.
bool Advance(Call& call, MissionInfo& mission) {
  if (mission.status() != Open) return false;
  const LMissionConfig& row = RowOfMission(mission);
  const auto step = static_cast<int>(std::min<int64_t>(ProgressOf(call, row), row.TargetNeed));
  if (step <= mission.step()) return false;
  mission.set_step(step);
  if (step == row.TargetNeed) mission.set_status(Claimable);
  return true;
}

void Begin(Call& call, MissionInfo& mission, const LMissionConfig& row) {
  mission.set_missionid(row.Id);
  mission.set_status(Open);
  mission.set_step(0);
  Advance(call, mission);
  Tell(call, mission);
}

// Yesterday's, and those that the tables have lost.
void DropOldOnes(Call& call) {
  const bool isNewDay = call.FirstToday("missions", Constants().task_reset);
  auto& held = *call.Game().mutable_mission();
  const auto isOver = [&](const MissionInfo& mission) {
    const LMissionConfig* row = LoadTable<LMissionConfig>().Find(mission.missionid());
    return !row || (isNewDay && IsDaily(*row));
  };
  held.erase(std::remove_if(held.begin(), held.end(), isOver), held.end());
}

const LMissionConfig* NextStep(const LMissionConfig& done) {
  for (const LMissionConfig& row : LoadTable<LMissionConfig>())
    if (row.TargetType == done.TargetType && row.Id > done.Id) return &row;
  return nullptr;
}

void Update(Call& call) {
  std::set<int> goals;
  for (MissionInfo& mission : *call.Game().mutable_mission()) {
    const LMissionConfig& row = RowOfMission(mission);
    goals.insert(row.TargetType);
    // An achievement may have got another step since its last one was taken.
    const LMissionConfig* next = mission.status() == Claimed ? NextStep(row) : nullptr;
    if (next)
      Begin(call, mission, *next);
    else if (Advance(call, mission))
      Tell(call, mission);
  }
  for (const LMissionConfig& row : LoadTable<LMissionConfig>())
    if (goals.insert(row.TargetType).second) Begin(call, *call.Game().add_mission(), row);
}

void TakeReward(Call& call, const tutorial::MissionTakeRewardRequest& request,
                tutorial::MissionTakeRewardResponse& answer) {
  auto& held = *call.Game().mutable_mission();
  const auto mission = std::ranges::find(held, request.missionid(), &MissionInfo::missionid);
  if (mission == held.end()) Refuse(Unknown);
  if (mission->status() != Claimable) Refuse(mission->status() == Claimed ? AlreadyTaken : NotAllowed);
  const LMissionConfig& row = RowOfMission(*mission);
  if (row.Award != 0) *answer.mutable_item() = call.Give(AwardAt(row.Award, call.Role().level()));
  if (const LMissionConfig* next = NextStep(row)) return Begin(call, *mission, *next);
  mission->set_status(Claimed);
  Tell(call, *mission);
}

void TellAll(Call& call) {
  for (const MissionInfo& mission : call.Game().mission()) Tell(call, mission);
}

}  // namespace

FAMILY(Missions) {
  serve(TakeReward, feature::Missions);
  serve.CatchUp(DropOldOnes);
  serve.After(Update);
  serve.OnReEntry(TellAll);
}

}  // namespace practice
