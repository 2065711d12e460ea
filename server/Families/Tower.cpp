#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "DarkSpaceLoadDataProto.pb.h"
#include "DarkSpaceMemoryProto.pb.h"
#include "DarkSpacePortalProto.pb.h"
#include "DarkSpaceReliveHeroProto.pb.h"
#include "DarkSpaceResetProto.pb.h"
#include "DarkSpaceSettleProto.pb.h"
#include "DarkSpaceSweepAwardProto.pb.h"
#include "DarkSpaceSweepProto.pb.h"
#include "Excels/Formulas/Tower.h"
#include "Excels/LevelTables.h"
#include "server/Registry.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Rewards.h"
#include "server/Rules/TowerClimber.h"
#include "server/Rules/TowerGuards.h"
#include "server/Tables.h"

namespace practice {
namespace {

enum Pace { InItsTime = 0, AtOnce = 1 };

struct TowerRecord {
  int64_t Role = 0;
  int Seconds = 0;
  std::vector<tutorial::HeroBaseInfo> Team;
  STORED(TowerRecord, Role, Seconds, Team)
};
struct TowerRecords {
  std::map<int, TowerRecord> Fastest;  // in the area, by floor
  STORED(TowerRecords, Fastest)
};

TowerClimber& ClimberOf(Call& call) {
  TowerClimber& climber = call.Me.Get<TowerClimber>();
  if (call.FirstToday("tower", Constants().DarkSpace_Reset)) climber.Resets = climber.Revives = 0;
  return climber;
}

int64_t SweepTime(const TowerClimber& climber) {
  return static_cast<int64_t>(formula::BabelHomeCen(climber.BestFloor).minutes * Minute);
}
int SweepSecondsLeft(const TowerClimber& climber) {
  return static_cast<int>(SecondsUntil(climber.Run.SweepEnd, SweepTime(climber)));
}

// The rewards of these floors, each item once.
Rewards PayFloors(Call& call, int first, int last) {
  std::map<int, int64_t> counts;
  for (int floor = first; floor <= last; ++floor)
    for (const Goods& goods : AwardAt(RowOf<LDarkSpaceConfig>(floor).Award, call.Role().level()))
      counts[goods.Item] += goods.Count;
  std::vector<Goods> sum;
  for (const auto& [item, count] : counts) sum.emplace_back(item, count);
  return call.Grant(sum);
}

void Load(Call& call, const tutorial::DarkSpaceLoadDataRequest&, tutorial::DarkSpaceLoadDataResponse& answer) {
  const TowerClimber& climber = ClimberOf(call);
  const TowerRun& run = climber.Run;
  answer.set_currentfloor(run.Floor);
  answer.set_maxfloor(climber.BestFloor);
  answer.set_iscurrentpass(run.IsCleared);
  answer.set_status(run.SweepEnd != 0);
  answer.set_sweepcountdown(SweepSecondsLeft(climber));
  answer.set_revivecount(Constants().DarkSpace_ReviveNum - climber.Revives);
  answer.set_resetcount(Constants().DarkSpace_ResetNum - climber.Resets);
  for (tutorial::Hero& guard : GuardsOf(run.Floor)) {
    if (const auto left = run.Guards.find(guard.heroid()); left != run.Guards.end()) {
      guard.set_currenthp(left->second.hp());
      guard.set_currentenergy(left->second.energy());
    }
    *answer.add_enermy() = std::move(guard);
  }
  for (const auto& [id, left] : run.Heroes) {
    tutorial::DarkSpaceHeroStatus& told = *answer.add_hero() = left;
    told.set_hp(std::min(left.hp(), call.Hero(id).hp()));  // he may have been reset since, or have given up his gear
  }
}

// ---- Floor by floor ----

bool IsDead(const Wounds& wounds, int64_t id) { return wounds.contains(id) && !wounds.at(id).isalive(); }

// Nobody has more than his full health and energy, and the dead stay dead.
void Merge(Wounds& wounds, tutorial::DarkSpaceHeroStatus told, const tutorial::Hero& hero) {
  if (IsDead(wounds, told.heroid())) return;
  told.set_isalive(told.isalive() && told.hp() > 0);
  told.set_hp(told.isalive() ? std::min(told.hp(), hero.hp()) : 0);
  told.set_energy(std::clamp(told.energy(), 0, hero.maxenergy()));
  wounds[told.heroid()] = told;
}

void NoteTime(Call& call, int floor, int seconds, const std::vector<tutorial::Hero*>& team) {
  int& own = ClimberOf(call).Seconds.try_emplace(floor, seconds).first->second;
  own = std::min(own, seconds);
  TowerRecord& record = call.Area().Get<TowerRecords>().Fastest[floor];
  if (record.Role && record.Seconds <= seconds) return;
  record = {call.Me.Id(), seconds, {}};
  for (const tutorial::Hero* hero : team) record.Team.push_back(BaseInfoOf(*hero));
}

void TakeInFight(Call& call, TowerRun& run, const tutorial::DarkSpaceSettleRequest& fight) {
  std::vector<int64_t> ids;
  for (const auto& told : fight.herostatus()) ids.push_back(told.heroid());
  const std::vector<tutorial::Hero*> team = call.Team(ids);
  if (std::ranges::all_of(ids, [&](int64_t id) { return IsDead(run.Heroes, id); })) Refuse(NotAllowed);
  const std::vector<tutorial::Hero> guards = GuardsOf(run.Floor);
  const bool wasGuarded =
      !std::ranges::all_of(guards, [&](const tutorial::Hero& guard) { return IsDead(run.Guards, guard.heroid()); });

  for (const auto& told : fight.herostatus()) Merge(run.Heroes, told, call.Hero(told.heroid()));
  for (const auto& told : fight.enermystatus()) {
    const auto guard = std::ranges::find(guards, told.heroid(), &tutorial::Hero::heroid);
    if (guard == guards.end()) Refuse(Unknown);
    Merge(run.Guards, told, *guard);
  }
  if (fight.issuccess() && wasGuarded) NoteTime(call, run.Floor, std::max(fight.timecost(), 1), team);
}

void Settle(Call& call, const tutorial::DarkSpaceSettleRequest& request, tutorial::DarkSpaceSettleResponse& answer) {
  TowerClimber& climber = ClimberOf(call);
  TowerRun& run = climber.Run;
  if (request.floor() != run.Floor || run.IsCleared) Refuse(Unknown);
  const bool isFight = request.has_issuccess();
  if (run.SweepEnd || isFight == formula::HoldsChest(run.Floor)) Refuse(NotAllowed);
  if (isFight) TakeInFight(call, run, request);
  if (isFight && !request.issuccess()) return;
  run.IsCleared = true;
  *answer.mutable_item() = PayFloors(call, run.Floor, run.Floor);
  if (run.Floor <= climber.BestFloor) return;
  climber.BestFloor = run.Floor;
  Did(call, Deed::NewTowerFloor);
}

void TakePortal(Call& call, const tutorial::DarkSpacePortalRequest&, tutorial::DarkSpacePortalResponse&) {
  TowerRun& run = ClimberOf(call).Run;
  if (!run.IsCleared || !LoadTable<LDarkSpaceConfig>().Find(run.Floor + 1)) Refuse(NotAllowed);
  run.MoveTo(run.Floor + 1);
}

void Reset(Call& call, const tutorial::DarkSpaceResetRequest&, tutorial::DarkSpaceResetResponse&) {
  TowerClimber& climber = ClimberOf(call);
  if (++climber.Resets > Constants().DarkSpace_ResetNum) Refuse(NoResetsLeft);
  if (climber.Run.SweepEnd) Refuse(NotAllowed);
  climber.Run = {};
}

void Revive(Call& call, const tutorial::DarkSpaceReliveHeroRequest& request, tutorial::DarkSpaceReliveHeroResponse&) {
  TowerClimber& climber = ClimberOf(call);
  if (!IsDead(climber.Run.Heroes, request.heroid())) Refuse(NotAllowed);
  if (++climber.Revives > Constants().DarkSpace_ReviveNum) Refuse(LimitReached);
  call.Take(Constants().DarkSpace_ReviveCost);
  climber.Run.Heroes.erase(request.heroid());
}

void Remember(Call& call, const tutorial::DarkSpaceMemoryRequest& request, tutorial::DarkSpaceMemoryResponse& answer) {
  const int floor = AskedRow<LDarkSpaceConfig>(request.floor()).Id;
  const TowerClimber& climber = ClimberOf(call);
  answer.set_progress(climber.Run.Floor);
  if (climber.Seconds.contains(floor)) answer.set_mypasssecond(climber.Seconds.at(floor));
  const auto& fastest = call.Area().Get<TowerRecords>().Fastest;
  if (!fastest.contains(floor)) return;
  const TowerRecord& record = fastest.at(floor);
  const tutorial::Player& holder = call.Other(record.Role).Role();
  tutorial::RoleBaseInfo& shown = *answer.mutable_rolebaseinfo();
  shown.set_icon(std::to_string(holder.headportrait()));
  shown.set_areaid(std::to_string(call.Players().AreaOf(record.Role).value()));
  shown.set_nickname(holder.nickname());
  shown.set_level(holder.level());
  answer.set_passsecond(record.Seconds);
  for (const tutorial::HeroBaseInfo& hero : record.Team) {
    *answer.add_herolist() = hero;
    answer.set_fc(answer.fc() + hero.fc());
  }
}

// ---- Sweeps ----

Pace PaceOf(int type) {
  if (type != InItsTime && type != AtOnce) Refuse(Unknown);
  return static_cast<Pace>(type);
}

void SpeedUp(Call& call, const TowerClimber& climber) {
  call.Take(Constants().SpeedUpItemID, formula::BabelHomeCen(climber.BestFloor).speedUpItems);
}

Rewards EndSweep(Call& call, TowerClimber& climber) {
  const formula::TowerSweep sweep = formula::BabelHomeCen(climber.BestFloor);
  climber.Run.MoveTo(sweep.shownFloor);
  return PayFloors(call, 1, sweep.floors);
}

void Sweep(Call& call, const tutorial::DarkSpaceSweepRequest& request, tutorial::DarkSpaceSweepResponse& answer) {
  TowerClimber& climber = ClimberOf(call);
  TowerRun& run = climber.Run;
  if (run.Floor != 1 || run.IsCleared || run.SweepEnd || climber.BestFloor <= Constants().DarkSpace_AutoParam_Need)
    Refuse(NotAllowed);
  if (PaceOf(request.type()) == InItsTime) {
    run.SweepEnd = Now() + SweepTime(climber);
    return;
  }
  SpeedUp(call, climber);
  *answer.mutable_item() = EndSweep(call, climber);
}

// At once: only the waiting ends, and the rewards are collected by a further request.
void FinishSweep(Call& call, const tutorial::DarkSpaceSweepAwardRequest& request,
                 tutorial::DarkSpaceSweepAwardResponse& answer) {
  TowerClimber& climber = ClimberOf(call);
  if (!climber.Run.SweepEnd) Refuse(NotAllowed);
  const bool isRunning = SweepSecondsLeft(climber) > 0;
  if (PaceOf(request.type()) == InItsTime) {
    if (isRunning) Refuse(NotAllowed);
    *answer.mutable_item() = EndSweep(call, climber);
  } else if (isRunning) {
    SpeedUp(call, climber);
    climber.Run.SweepEnd = Now();
  }
}

}  // namespace

FAMILY(Tower) {
  serve(Load, feature::Tower);
  serve(Settle, feature::Tower);
  serve(TakePortal, feature::Tower);
  serve(Reset, feature::Tower);
  serve(Sweep, feature::Tower);
  serve(FinishSweep, feature::Tower);
  serve(Revive, feature::Tower);
  serve(Remember, feature::Tower);
}

}  // namespace practice
