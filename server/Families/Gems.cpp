/*
 * Moves gems between the player's bag and the lists of his heroes, and changes their level,
 * experience and lock where they lie. FindGem searches both places and also tells who wears the
 * gem, so that a handler which alters a worn gem can report that hero as changed. Gems in the bag
 * have no wearer to report.
 */
#include <algorithm>

#include "Excels/Formulas/Gear.h"
#include "GemstoneLockProto.pb.h"
#include "GemstonePutOnProto.pb.h"
#include "GemstoneTakeOffProto.pb.h"
#include "GemstoneUpgradeProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Gear.h"
#include "server/Tables.h"

// Gems: on and off a hero, grown by devouring others, locked. The client moves them in its bag by itself.
namespace practice {
namespace {

using Gem = tutorial::GemstoneInfo;

Pieces<Gem>& Bag(Call& call) { return *call.Game().mutable_gemstonelist(); }
Owned<Gem> FindGem(Call& call, int64_t id) {
  return FindPiece(call, Bag(call), &tutorial::Hero::mutable_gemstonelist, id);
}

void PutOn(Call& call, const tutorial::GemstonePutOnRequest& request, tutorial::GemstonePutOnResponse&) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  Pieces<Gem>& worn = *hero.mutable_gemstonelist();
  const auto inSlot = std::ranges::find(worn, request.shape(), &Gem::shape);
  // The id is copied because the moves below change the list that inSlot points into. The client
  // must name the same gem, or 0 for an empty slot, so a request based on an outdated view is
  // refused.
  const int64_t replaced = inSlot == worn.end() ? 0 : inSlot->id();
  if (replaced != request.offgemstoneid()) Refuse(Unknown);
  if (MovePiece(Bag(call), request.ongemstoneid(), worn, hero.id()).shape() != request.shape()) Refuse(Unknown);
  if (replaced) MovePiece(worn, replaced, Bag(call), 0);
  call.Changed(hero);
}

void TakeOff(Call& call, const tutorial::GemstoneTakeOffRequest& request, tutorial::GemstoneTakeOffResponse&) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  MovePiece(*hero.mutable_gemstonelist(), request.id(), Bag(call), 0);
  // Counted after the move, so the gem just taken off is included: with room for 100, a full bag
  // comes to 101 and is refused. A swap in PutOn adds none and needs no such check.
  if (Bag(call).size() > Constants().NuclearElementBackpack) Refuse(BagFull);
  call.Changed(hero);
}

void Upgrade(Call& call, const tutorial::GemstoneUpgradeRequest& request, tutorial::GemstoneUpgradeResponse& answer) {
  formula::Fodder meal;
  for (const Gem& fodder : Devour(Bag(call), request.gemstoneidlist()))
    meal += formula::GemAsFodder(fodder.gemstoneid(), fodder.level(), fodder.starlevel());
  const auto [gem, wearer] = FindGem(call, request.id());  // not if it was among them
  if (gem.level() >= formula::GemTopLevel) Refuse(NotAllowed);
  call.Take(item::Gold, meal.Gold);

  // The gem's own experience and the meal's go in together, and what is left over after the new
  // level is stored below.
  const formula::GearProgress grown = formula::GemGrown({gem.level(), gem.exp() + meal.Exp}, gem.starlevel());
  RaiseGem(gem, grown.Level);
  gem.set_exp(static_cast<int>(grown.Exp));
  *answer.mutable_gemstone() = gem;
  if (wearer) call.Changed(*wearer);
}

void Lock(Call& call, const tutorial::GemstoneLockRequest& request, tutorial::GemstoneLockResponse&) {
  const auto [gem, wearer] = FindGem(call, request.id());
  gem.set_gemstonislock(request.gemstonelock());
  if (wearer) call.Changed(*wearer);
}

}  // namespace

FAMILY(Gems) {
  serve(PutOn);
  serve(TakeOff);
  serve(Upgrade);
  serve(Lock);
}

}  // namespace practice
