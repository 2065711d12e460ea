#include <algorithm>
#include <utility>
#include <vector>

#include "Excels/Formulas/Gear.h"
#include "Excels/GemTables.h"
#include "TattooLockOrUnlockProto.pb.h"
#include "TattooMixProto.pb.h"
#include "TattooPutOffProto.pb.h"
#include "TattooPutOnProto.pb.h"
#include "TattooStarUpProto.pb.h"
#include "TattooUpgradeProto.pb.h"
#include "server/Dice.h"
#include "server/Registry.h"
#include "server/Rules/Gear.h"
#include "server/Tables.h"

// Emblems: on and off a hero, levels and stars by devouring others, five mixed into one. The client moves them in its
// bag by itself.
namespace practice {
namespace {

using Emblem = tutorial::Tattoo;

Pieces<Emblem>& Bag(Call& call) { return *call.Game().mutable_tattoolist(); }
formula::EmblemGrade GradeOf(const Emblem& emblem) {
  return {emblem.tattooquality(), emblem.tattoostar(), emblem.tattoolevel()};
}

Emblem& Worn(tutorial::Hero& hero, int64_t id) {
  if (hero.tattooobj().empty() || hero.tattooobj(0).id() != id) Refuse(Unknown);
  return *hero.mutable_tattooobj(0);
}

void ReturnToBag(Call& call, tutorial::Hero& hero) {
  MovePiece(*hero.mutable_tattooobj(), hero.tattooobj(0).id(), Bag(call), 0);
}

void PutOn(Call& call, const tutorial::TattooPutOnRequest& request, tutorial::TattooPutOnResponse&) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  MovePiece(Bag(call), request.ontattooid(), *hero.mutable_tattooobj(), hero.id());
  if (hero.tattooobj_size() > 1) ReturnToBag(call, hero);
  call.Changed(hero);
}

void TakeOff(Call& call, const tutorial::TattooPutOffRequest& request, tutorial::TattooPutOffResponse&) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  if (hero.tattooobj().empty()) Refuse(Unknown);
  if (Bag(call).size() >= Constants().TattooBackpack) Refuse(BagFull);
  ReturnToBag(call, hero);
  call.Changed(hero);
}

void Upgrade(Call& call, const tutorial::TattooUpgradeRequest& request, tutorial::TattooUpgradeResponse& answer) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  Emblem& emblem = Worn(hero, request.id());
  if (request.tattooidlist_size() > Constants().TattooSelectNum ||
      emblem.tattoolevel() >= RowOf<LTattooStarConfig>(emblem.tattoostar()).UpperLimit)
    Refuse(NotAllowed);
  formula::Fodder meal;
  for (const Emblem& fodder : Devour(Bag(call), request.tattooidlist()))
    meal += formula::EmblemAsFodder(fodder.tattooid(), fodder.tattoolevel(), fodder.tattooquality());
  call.Take(item::Gold, meal.Gold);

  const formula::GearProgress grown = formula::EmblemGrown({emblem.tattoolevel(), emblem.tattooexp() + meal.Exp},
                                                           emblem.tattooquality(), emblem.tattoostar());
  emblem.set_tattoolevel(grown.Level);
  emblem.set_tattooexp(static_cast<int>(grown.Exp));
  WorkOutEmblem(emblem);
  *answer.mutable_tattoo() = emblem;
  call.Changed(hero);
}

void StarUp(Call& call, const tutorial::TattooStarUpRequest& request, tutorial::TattooStarUpResponse&) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  Emblem& emblem = Worn(hero, request.id());
  const auto& step = RowOf<LTattooStarConfig>(emblem.tattoostar());
  if (step.Limit_Star == formula::NoNextStar || request.gemstoneidlist_size() != step.Need) Refuse(NotAllowed);
  if (call.Role().level() < step.LimitLv) Refuse(LevelTooLow);
  for (const Emblem& fodder : Devour(Bag(call), request.gemstoneidlist()))
    if (!formula::ServesForNextStar(GradeOf(fodder), GradeOf(emblem))) Refuse(NotAllowed);
  call.Take(item::Gold, step.Cost.Count);
  emblem.set_tattoostar(emblem.tattoostar() + 1);
  call.Changed(hero);
}

void Mix(Call& call, const tutorial::TattooMixRequest& request, tutorial::TattooMixResponse& answer) {
  if (std::cmp_not_equal(request.tattooidlist_size(), formula::EmblemsInMix)) Refuse(NotAllowed);
  const std::vector<Emblem> mixed = Devour(Bag(call), request.tattooidlist());
  const int quality = mixed.front().tattooquality();
  std::vector<int> better;
  for (const LTattooConfig& kind : LoadTable<LTattooConfig>())
    if (kind.TattooQuality == quality + 1) better.push_back(kind.Id);
  const auto isOther = [&](const Emblem& emblem) { return emblem.tattooquality() != quality; };
  if (better.empty() || std::ranges::any_of(mixed, isOther)) Refuse(NotAllowed);
  answer.set_tattooid(Luck().Pick(better));
  GiveEmblems(call, answer.tattooid(), 1);
}

void Lock(Call& call, const tutorial::TattooLockOrUnlockRequest& request, tutorial::TattooLockOrUnlockResponse&) {
  const auto [emblem, wearer] = FindPiece(call, Bag(call), &tutorial::Hero::mutable_tattooobj, request.id());
  emblem.set_tattooislock(request.tattoolock());
  if (wearer) call.Changed(*wearer);
}

}  // namespace

FAMILY(Emblems) {
  serve(PutOn);
  serve(TakeOff);
  serve(Upgrade);
  serve(StarUp);
  serve(Mix);
  serve(Lock);
}

}  // namespace practice
