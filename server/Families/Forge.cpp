// The forge: a blueprint and some heroes go into a furnace, and hours later materials or a gem come out.
#include "Excels/Formulas/Forge.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "SmeltGetInfoProto.pb.h"
#include "SmeltGetRewardProto.pb.h"
#include "SmeltProto.pb.h"
#include "SmeltUnlockProto.pb.h"
#include "SmeltUseSpeedToolProto.pb.h"
#include "server/Dice.h"
#include "server/Registry.h"
#include "server/Rules/Rewards.h"
#include "server/Tables.h"

namespace practice {
namespace {

// The yield is fixed when the smelt starts and waits here. Heroes holds server ids, not config
// ids.
struct Furnace {
  int Blueprint = 0;  // 0: it is free
  int64_t End = 0;
  std::vector<int64_t> Heroes;
  std::vector<Goods> Yield;
  STORED(Furnace, Blueprint, End, Heroes, Yield)
};

// The furnaces that are unlocked; the first of each kind is from the start.
struct Furnaces {
  std::vector<Furnace> Materials = {Furnace()}, Gems = {Furnace()};
  int Smelts = 0;  // today, of both kinds

  // A kind other than Materials yields the gem furnaces, so a kind from a request has to be
  // checked before it comes here.
  std::vector<Furnace>& Of(int kind) { return kind == smelt::Materials ? Materials : Gems; }
  STORED(Furnaces, Materials, Gems, Smelts)
};

// The day's count goes back to zero at the first forge request of the day, not at midnight.
// Handlers therefore have to reach the furnaces through here, or they would compare yesterday's
// count with the limit.
Furnaces& TodaysFurnaces(Call& call) {
  Furnaces& furnaces = call.Me.Get<Furnaces>();
  if (call.FirstToday("smelts")) furnaces.Smelts = 0;
  return furnaces;
}

// BaseTime is in hours and may be a fraction: 1.5 gives one and a half times Hour, rounded to a
// whole number.
int64_t TimeOf(const SmeltBlueprintCost& cost) { return std::llround(cost.BaseTime * Hour); }

// A blueprint without a cost counts as no time left, so 0 alone does not prove that something is
// ready. Collect asks for the blueprint as well.
int SecondsLeft(int kind, const Furnace& furnace) {
  const SmeltBlueprintCost* cost = formula::SmeltCost(RowOf<LSmeltConfig>(kind), furnace.Blueprint);
  return cost ? static_cast<int>(SecondsUntil(furnace.End, TimeOf(*cost))) : 0;
}

// Slots in requests count from 1. The reference points into a vector, so it holds good only as
// long as no furnace is added.
template <typename Request>
Furnace& AskedFurnace(Call& call, const Request& request) {
  auto& furnaces = TodaysFurnaces(call).Of(AskedRow<LSmeltConfig>(request.smelttype()).Id);
  if (request.smeltslot() < 1 || request.smeltslot() > std::ssize(furnaces)) Refuse(Unknown);
  return furnaces[request.smeltslot() - 1];
}

// Looks through both kinds, since a hero can serve in one furnace at a time. He stays busy after
// the time is up, until Empty clears the furnace.
bool IsBusy(Furnaces& furnaces, int64_t hero) {
  const auto holds = [hero](const Furnace& furnace) { return std::ranges::count(furnace.Heroes, hero) > 0; };
  return std::ranges::any_of(furnaces.Materials, holds) || std::ranges::any_of(furnaces.Gems, holds);
}

// Of each material as much, by its worth, that all together would cost twice the smelt's gold in a shop.
std::vector<Goods> MaterialsFor(const SmeltBlueprintCost& cost, const std::vector<int>& materials) {
  constexpr double Gain = 2, ShopMarkUp = 30;  // over the price at which the player sells
  // For 90000 gold and three materials each has to be worth 2 * 90000 / 3 = 60000. An item that
  // sells for 110 is priced at 3300, and 18.2 pieces round up to 19. The list must not be empty,
  // which Smelt makes sure of, and selling prices must be above zero.
  const double worth = Gain * static_cast<double>(cost.CostNum) / static_cast<double>(materials.size());
  std::vector<Goods> goods;
  for (const int item : materials) {
    const double price = ShopMarkUp * static_cast<double>(RowOf<LItemConfig>(item).SellingPrice);
    goods.emplace_back(item, static_cast<int64_t>(std::ceil(worth / price)));
  }
  return goods;
}

// Puts a blank furnace in place, which frees the slot and its heroes together, and hands out the
// yield of the old one.
Rewards Empty(Call& call, Furnace& furnace) { return call.Give(StillKnown(std::exchange(furnace, {}).Yield)); }

void List(Call& call, const tutorial::SmeltGetInfoRequest&, tutorial::SmeltGetInfoResponse& answer) {
  Furnaces& furnaces = TodaysFurnaces(call);
  answer.set_smelttimes(furnaces.Smelts);
  for (const int kind : {smelt::Materials, smelt::Gems}) {
    // Numbered from 1 within each kind, as AskedFurnace expects it back.
    int slot = 0;
    for (const Furnace& furnace : furnaces.Of(kind)) {
      tutorial::SmeltSlotInfo& info = *answer.add_smeltlist();
      info.set_smelttype(kind);
      info.set_smeltslot(++slot);
      info.set_blueprintid(furnace.Blueprint);
      info.mutable_heroidlist()->Add(furnace.Heroes.begin(), furnace.Heroes.end());
      info.set_sconds(SecondsLeft(kind, furnace));
    }
  }
}

void Unlock(Call& call, const tutorial::SmeltUnlockRequest& request, tutorial::SmeltUnlockResponse&) {
  const auto& forge = AskedRow<LSmeltConfig>(request.smelttype());
  auto& furnaces = TodaysFurnaces(call).Of(forge.Id);
  if (furnaces.size() >= forge.SmeltSlot.size()) Refuse(LimitReached);
  // The number of furnaces owned is the index of the next one: with one furnace, entry 1 holds the
  // terms for the second.
  const SmeltSlotCost& next = forge.SmeltSlot[furnaces.size()];
  // The limit is a number of heroes owned, not a level.
  if (call.Game().herolist_size() < next.UnlockedLimit) Refuse(NotAllowed);
  call.Take(item::Diamonds, next.UnlockedCostNum);
  furnaces.emplace_back();
}

void Smelt(Call& call, const tutorial::SmeltRequest& request, tutorial::SmeltResponse& answer) {
  Furnace& furnace = AskedFurnace(call, request);
  Furnaces& furnaces = TodaysFurnaces(call);
  const auto& forge = RowOf<LSmeltConfig>(request.smelttype());
  const SmeltBlueprintCost* cost = formula::SmeltCost(forge, request.itemid());
  if (!cost) Refuse(Unknown);
  if (furnace.Blueprint) Refuse(NotAllowed);
  if (furnaces.Smelts >= forge.Limit) Refuse(LimitReached);
  std::vector<int> heroes;
  // Two ids are in play: the server id tells whether this very hero is busy, and the config id
  // decides what the smelt can yield.
  for (const tutorial::Hero* hero : call.Team(request.heroidlist())) {
    if (IsBusy(furnaces, hero->id())) Refuse(NotAllowed);
    heroes.push_back(hero->heroid());
  }
  const std::vector<int> yield = formula::SmeltYield(forge, cost->BlueprintID, heroes, call.Role().level());
  if (yield.empty()) Refuse(NotAllowed);

  call.Take(cost->BlueprintID, 1);
  call.Take(cost->CostItem, cost->CostNum);
  ++furnaces.Smelts;
  furnace.Blueprint = cost->BlueprintID;
  furnace.End = Now() + TimeOf(*cost);
  furnace.Heroes.assign(request.heroidlist().begin(), request.heroidlist().end());
  // A materials smelt gives some of every item in the yield, a gem smelt one item picked from it.
  furnace.Yield = forge.Id == smelt::Materials ? MaterialsFor(*cost, yield) : std::vector{Goods(Luck().Pick(yield), 1)};
  // With flag 1 the smelt is finished at once for the full SpeedCost, whatever the time. The
  // furnace is filled and emptied within the call, and the smelt still counts towards the day's
  // limit.
  if (request.smeltflag() != 1) return;
  call.Take(item::SpeedUpTool, cost->SpeedCost);
  *answer.mutable_itemlist() = Empty(call, furnace);
}

// The second that has begun is not charged, as in the price that the player was shown.
void SpeedUp(Call& call, const tutorial::SmeltUseSpeedToolRequest& request,
             tutorial::SmeltUseSpeedToolResponse& answer) {
  Furnace& furnace = AskedFurnace(call, request);
  const SmeltBlueprintCost* cost = formula::SmeltCost(RowOf<LSmeltConfig>(request.smelttype()), furnace.Blueprint);
  if (!cost) Refuse(NotAllowed);
  // With 3600 seconds left 3599 are charged, and with none left the tool is not needed.
  if (const int left = SecondsLeft(request.smelttype(), furnace))
    call.Take(item::SpeedUpTool, formula::SpeedUpCost(*cost, left - 1));
  *answer.mutable_itemlist() = Empty(call, furnace);
}

void Collect(Call& call, const tutorial::SmeltGetRewardRequest& request, tutorial::SmeltGetRewardResponse& answer) {
  Furnace& furnace = AskedFurnace(call, request);
  if (!furnace.Blueprint || SecondsLeft(request.smelttype(), furnace) > 0) Refuse(NotAllowed);
  *answer.mutable_itemlist() = Empty(call, furnace);
}

}  // namespace

FAMILY(Forge) {
  serve(List, feature::Forge);
  serve(Unlock, feature::Forge);
  serve(Smelt, feature::Forge);
  serve(SpeedUp, feature::Forge);
  serve(Collect, feature::Forge);
}

}  // namespace practice
