// The treasure hunt. All that will happen on it is rolled when the team sets out.
#include "Excels/Formulas/Hunt.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "TreasureHuntGetInfoProto.pb.h"
#include "TreasureHuntGetLogsProto.pb.h"
#include "TreasureHuntProto.pb.h"
#include "TreasureHuntSettleProto.pb.h"
#include "server/Dice.h"
#include "server/Registry.h"
#include "server/Rules/Campaign.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Raids.h"
#include "server/Rules/Ranking.h"
#include "server/Rules/Rewards.h"
#include "server/Rules/Robots.h"
#include "server/Tables.h"
#include "server/WebCalls.h"

namespace practice {
namespace {

struct TreasureHunt {
  int Stage = 0;  // 0: no team is out
  int64_t End = 0;
  std::vector<int64_t> Heroes;
  std::vector<Goods> Loot;  // what the raids leave
  std::vector<Raid> WonRaids;
  STORED(TreasureHunt, Stage, End, Heroes, Loot, WonRaids)

  int64_t InAll() const { return Constants().Treasure_SearchStage.at(Stage - 1).Time * Minute; }
  // Valid only while a team is out, since InAll reads entry Stage - 1 and at() throws for stage 0.
  // Callers check Stage first.
  int64_t SecondsLeft() const { return SecondsUntil(End, InAll()); }
};

// Kept apart from the hunt, because Claim wipes that record and the log has to outlast it.
struct DefenceLog {
  std::vector<Raid> Raids;  // those still to come as well
  STORED(DefenceLog, Raids)
};

void RollDrawing(TreasureHunt& hunt, const std::vector<formula::DrawingOdds>& odds) {
  // With odds of 10 and 20, a roll of 25 falls to 15 and then to -5, which gives the second
  // drawing. A roll of 35 is still at 5 after both and gives none.
  int roll = Luck().Roll(1, 100);
  for (const auto& [drawing, percent] : odds)
    if ((roll -= percent) <= 0) return void(hunt.Loot.emplace_back(drawing, 1));
}

// Raiders are about the player's level, and win by their share of both teams' power.
void RollRaids(Call& call, TreasureHunt& hunt, int64_t power) {
  const LDefaultConfig& constants = Constants();
  // Raiders take their percentage of this first amount, not of what earlier raids left. Of 50
  // pieces at 15 percent each won raid takes 7, and the minimum below stops at what remains.
  const std::vector<Goods> whole = hunt.Loot;
  std::vector<int64_t> moments(Luck().Roll(0, constants.Treasure_SearchCanRobLimit));
  for (int64_t& moment : moments) moment = Now() + Luck().Roll(1, static_cast<int>(hunt.End - Now()));
  // In order of time, so that the loot shrinks and the log fills in the order in which the raids
  // happen.
  std::ranges::sort(moments);
  for (const int64_t moment : moments) {
    const Range& around = constants.Treasure_RobLevelDifference;
    const int level = call.Role().level() + Luck().Roll(around.First, around.Last);
    const PlayerState raider = MakeRobot(NewRobotSeed(), level);
    const auto threat = static_cast<double>(PowerOf(StrongestHeroes(raider)));
    Raid raid = RaidWith(call, raider, moment);
    // A raider of power 3000 against a team of 1000 wins with a chance of 0.75.
    if (Luck().Chance(threat / (threat + static_cast<double>(power)))) {
      for (size_t i = 0; i < whole.size(); ++i) {
        const int64_t taken = std::min(hunt.Loot[i].Count, whole[i].Count * constants.Treasure_RobBattleGet / 100);
        hunt.Loot[i].Count -= taken;
        if (taken > 0) raid.Taken.emplace_back(whole[i].Item, taken);
      }
    }
    // A raid that took nothing, be it lost or with shares rounded down to 0, goes to the log but
    // not into the report at the claim.
    if (!raid.Taken.empty()) hunt.WonRaids.push_back(raid);
    // The log has room for one hunt's raids beyond those that are shown, since that many may still
    // lie ahead and would otherwise push out past ones.
    AddToLog(call.Me.Get<DefenceLog>().Raids, raid,
             constants.Treasure_SearchLog + constants.Treasure_SearchCanRobLimit);
  }
  // Removed after the loop, because the raids match Loot and whole by index.
  std::erase_if(hunt.Loot, [](const Goods& goods) { return goods.Count == 0; });
}

void SetOut(Call& call, const tutorial::TreasureHuntRequest& request, tutorial::TreasureHuntResponse&) {
  TreasureHunt& hunt = call.Me.Get<TreasureHunt>();
  if (hunt.Stage) Refuse(NotAllowed);
  int64_t power = 0;
  for (const tutorial::Hero* hero : call.Team(request.heroidlist())) power += hero->fc();
  const std::vector<ItemCount> rewards = formula::HuntRewards(request.stagetype(), request.stageid(), power);
  if (rewards.empty()) Refuse(Unknown);

  // The order matters: InAll needs the stage, and RollRaids needs the end and the loot. The
  // drawing is rolled after the raids, so no raider can take it.
  hunt.Stage = request.stageid();
  hunt.End = Now() + hunt.InAll();
  hunt.Heroes.assign(request.heroidlist().begin(), request.heroidlist().end());
  hunt.Loot.assign(rewards.begin(), rewards.end());
  RollRaids(call, hunt, power);
  RollDrawing(hunt, formula::HuntOdds(request.stagetype(), hunt.Stage, power, call.Role().level()));
  Did(call, Deed::HuntStarted);
}

void Look(Call& call, const tutorial::TreasureHuntGetInfoRequest&, tutorial::TreasureHuntGetInfoResponse& answer) {
  const TreasureHunt& hunt = call.Me.Get<TreasureHunt>();
  if (!hunt.Stage) return;
  tutorial::TreasureHuntInfo& info = *answer.add_trehuntinfolist();
  info.set_raiderstageid(hunt.Stage);
  info.set_raidertimeremaining(static_cast<int>(hunt.SecondsLeft()));
  // The raids were already deducted at the start, so this is what will be left at the end,
  // whenever the player looks.
  for (const Goods& goods : hunt.Loot) *info.add_item() = goods.Listed();
}

void Claim(Call& call, const tutorial::TreasureHuntSettleRequest&, tutorial::TreasureHuntSettleResponse& answer) {
  // Takes the hunt out of the player's state, so it cannot be paid twice and a new team can set
  // out. A refusal on the next line relies on the changes of a refused call being dropped.
  const TreasureHunt hunt = std::exchange(call.Me.Get<TreasureHunt>(), {});
  if (!hunt.Stage || hunt.SecondsLeft() > 0) Refuse(NotAllowed);
  *answer.mutable_items() = PayLoot(call, StillKnown(hunt.Loot), hunt.Heroes);
  for (const Raid& raid : hunt.WonRaids) {
    tutorial::TreasureHuntRaidInfo& info = *answer.add_logs();
    info.set_areaid(raid.Area);
    info.set_areaname(AreaName(raid.Area));
    info.set_icon(raid.Head);
    info.set_rolelevel(raid.Level);
    info.set_nickname(raid.Name);
    for (const Goods& goods : raid.Taken) *info.add_robitemlist() = goods.Listed();
  }
}

void ListLog(Call& call, const tutorial::TreasureHuntGetLogsRequest&, tutorial::TreasureHuntGetLogsResponse& answer) {
  ListRaids(call.Me.Get<DefenceLog>().Raids, Constants().Treasure_SearchLog, answer);
}

}  // namespace

FAMILY(Hunt) {
  serve(SetOut, feature::Hunt);
  serve(Look, feature::Hunt);
  serve(Claim, feature::Hunt);
  serve(ListLog, feature::Hunt);
}

}  // namespace practice
