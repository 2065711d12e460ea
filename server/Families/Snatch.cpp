// The snatch: the player attacks the hunting teams of made-up players for their drawings.
#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "RaiderEnterFtProto.pb.h"
#include "RaiderGetLogsProto.pb.h"
#include "RaiderSettleProto.pb.h"
#include "RaiderTeamsInfoProto.pb.h"
#include "server/Dice.h"
#include "server/Registry.h"
#include "server/Rules/Raids.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Rewards.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int Easiest = 1;  // the tier without extra drawings
constexpr int Slack = 1;    // seconds by which the client's countdown may be ahead

struct SnatchTarget {
  int64_t Id = 0;  // of this offer, in whatever batch; 0: none
  int Drawing = 0, Tier = 0;
  uint64_t Seed = 0;
  int Level = 0;

  PlayerState Robot() const { return MakeRobot(Seed, Level); }
  STORED(SnatchTarget, Id, Drawing, Tier, Seed, Level)
};

struct Snatches {
  std::vector<SnatchTarget> Targets;  // the batches of all drawings
  int64_t NextBatch = 0;              // the moment from which another one may be asked for
  SnatchTarget Attacked;              // until that fight is settled
  std::vector<Raid> Log;

  void Dismiss(int drawing) {
    std::erase_if(Targets, [drawing](const SnatchTarget& target) { return target.Drawing == drawing; });
  }
  STORED(Snatches, Targets, NextBatch, Attacked, Log)
};

const RobTarget& KindOf(int drawing) {
  const auto& kinds = Constants().Treasure_RobUnLock;
  const auto kind = std::ranges::find(kinds, drawing, &RobTarget::ItemID);
  if (kind == kinds.end()) Refuse(Unknown);
  return *kind;
}

const RobTeamGrade& GradeOf(int drawing, int tier) {
  for (const RobTeamGrade& grade : Constants().Treasure_RobTeamGrade)
    if (grade.Difficulty == tier && std::ranges::count(grade.RobItem, drawing) > 0) return grade;
  throw host::GameError("no rivals for the drawing " + std::to_string(drawing));
}

void DrawBatch(Call& call, Snatches& snatches, int drawing) {
  for (int tier = Easiest; tier <= Constants().Treasure_RobTeam; ++tier) {
    const RobTeamGrade& grade = GradeOf(drawing, tier);
    const int level = call.Role().level() + Luck().Roll(grade.LvLower, grade.LvUpper);
    snatches.Targets.push_back({call.NextId(), drawing, tier, NewRobotSeed(), level});
  }
}

tutorial::RaiderTeam Describe(const SnatchTarget& target) {
  const PlayerState robot = target.Robot();
  tutorial::RaiderTeam team;
  int64_t power = 0;
  for (const tutorial::Hero& hero : RobotTeam(target.Seed, target.Level)) {
    *team.add_heros() = BaseInfoOf(hero);
    power += hero.fc();
  }
  team.set_teams(host::WriteJson({{"id", target.Id},
                                  {"ll", robot.player().level()},
                                  {"nn", robot.player().nickname()},
                                  {"hp", robot.player().headportrait()},
                                  {"fc", power}}));
  return team;
}

std::string ExtrasOf(int drawing, int tier) {
  const RobTeamGrade& grade = GradeOf(drawing, tier);
  return host::WriteJson(host::Json::array({grade.GetLower, grade.GetUpper}));
}

void ListTargets(Call& call, const tutorial::RaiderTeamsInfoRequest& request,
                 tutorial::RaiderTeamsInfoResponse& answer) {
  const int drawing = request.picitemid();
  if (call.Role().level() < KindOf(drawing).UnLock) Refuse(LevelTooLow);
  Snatches& snatches = call.Me.Get<Snatches>();
  const int64_t interval = Constants().Treasure_RobReplaceIntervals / 1000;
  // The game waits by itself. What comes too early repeats a request whose answer was lost, and gets the same targets.
  if (request.flag() == 1 && SecondsUntil(snatches.NextBatch, interval) <= Slack) {
    snatches.NextBatch = Now() + interval;
    snatches.Dismiss(drawing);
  }
  if (std::ranges::count(snatches.Targets, drawing, &SnatchTarget::Drawing) == 0) DrawBatch(call, snatches, drawing);
  for (const SnatchTarget& target : snatches.Targets)
    if (target.Drawing == drawing) *answer.add_teamlist() = Describe(target);
  answer.set_sceonds(static_cast<int>(SecondsUntil(snatches.NextBatch, interval)));
  answer.set_lowpicitemstr(ExtrasOf(drawing, 1));
  answer.set_midpicitemstr(ExtrasOf(drawing, 2));
  answer.set_upppicitemstr(ExtrasOf(drawing, 3));
}

void Attack(Call& call, const tutorial::RaiderEnterFtRequest& request, tutorial::RaiderEnterFtResponse& answer) {
  Snatches& snatches = call.Me.Get<Snatches>();
  const auto target = std::ranges::find(snatches.Targets, request.playerid(), &SnatchTarget::Id);
  if (target == snatches.Targets.end()) Refuse(Unknown);
  call.Take(item::Vigour, Constants().Treasure_RobCost);
  snatches.Attacked = *target;
  for (tutorial::Hero& hero : RobotTeam(target->Seed, target->Level)) *answer.add_herolist() = std::move(hero);
}

std::vector<Goods> AwardOf(Call& call, const std::vector<RobAward>& awards, int drawing) {
  const auto award = std::ranges::find(awards, KindOf(drawing).RobMode, &RobAward::StageType);
  return award == awards.end() ? std::vector<Goods>() : AwardAt(award->Award, call.Role().level());
}

// A robot has less to lose than a player: the award is cut, and each extra drawing may be missing.
std::vector<Goods> RollBooty(Call& call, const SnatchTarget& target) {
  const RobReduce& cut = Constants().Treasure_RobReduce.at(0);
  const RobTeamGrade& grade = GradeOf(target.Drawing, target.Tier);
  std::vector<Goods> booty = {{target.Drawing, 1}};
  for (int extras = target.Tier == Easiest ? 0 : Luck().Roll(grade.GetLower, grade.GetUpper); extras > 0; --extras)
    booty.front().Count += !Luck().Chance(cut.GetItemReduce / 100);
  for (const auto& [item, count] : AwardOf(call, Constants().Treasure_RobWinAward, target.Drawing))
    booty.emplace_back(item, std::llround(static_cast<double>(count) * (100 - cut.ResourcesReduce) / 100));
  return booty;
}

void Settle(Call& call, const tutorial::RaiderSettleRequest& request, tutorial::RaiderSettleResponse& answer) {
  Snatches& snatches = call.Me.Get<Snatches>();
  const SnatchTarget target = std::exchange(snatches.Attacked, {});
  if (!target.Id) Refuse(Unknown);
  const bool isWon = request.has_result() && request.result() == 0;
  *answer.mutable_itemlist() =
      call.Grant(isWon ? RollBooty(call, target) : AwardOf(call, Constants().Treasure_RobFailAward, target.Drawing));
  Raid raid = RaidWith(call, target.Robot(), Now());
  if (isWon) raid.Taken.assign(answer.itemlist().begin(), answer.itemlist().end());
  AddToLog(snatches.Log, raid, Constants().Treasure_RobLog);
  snatches.Dismiss(target.Drawing);
}

void ListLog(Call& call, const tutorial::RaiderGetLogsRequest&, tutorial::RaiderGetLogsResponse& answer) {
  ListRaids(call.Me.Get<Snatches>().Log, Constants().Treasure_RobLog, answer);
}

}  // namespace

FAMILY(Snatch) {
  serve(ListTargets, feature::Snatch);
  serve(Attack, feature::Snatch);
  serve(Settle, feature::Snatch);
  serve(ListLog, feature::Snatch);
}

}  // namespace practice
