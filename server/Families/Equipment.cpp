#include <algorithm>
#include <vector>

#include "Excels/Formulas/Heroes.h"
#include "Excels/StepKey.h"
#include "HeroEquipLevelUpProto.pb.h"
#include "HeroEquipOneKeyUpProto.pb.h"
#include "HeroEquipQualityUpProto.pb.h"
#include "RefreshHeroProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/AccessoryGold.h"
#include "server/Rules/Deeds.h"
#include "server/Tables.h"

// Levels and qualities of what heroes wear.
namespace practice {
namespace {

// The piece that a request names, on its hero.
struct Worn {
  tutorial::Hero& Hero;
  tutorial::Equip& Piece;
  const LEquipQualityConfig& Quality;
  int Type;

  bool AtCap() const { return Piece.level() >= Quality.LevelUp; }
  int GoldForLevel() const { return RowOf<LCostConfig>(Quality.CostParam + Piece.level()).EquipQuality; }
};

template <typename Request>
Worn Named(Call& call, const Request& request) {
  tutorial::Hero& hero = call.Hero(request.heroid());
  const auto piece = std::ranges::find(*hero.mutable_equiplist(), request.equipid(), &tutorial::Equip::id);
  if (piece == hero.mutable_equiplist()->end()) Refuse(Unknown);
  const int type = RowOf<LEquipConfig>(piece->equipid()).Type;
  if (formula::IsAccessory(type))
    call.NeedFeature(type == slot::AttackAccessory ? feature::AttackAccessory : feature::DefenceAccessory);
  return {hero, *piece, RowOf<LEquipQualityConfig>(StepKey(piece->equipid(), piece->qualitylevel())), type};
}

void SetLevel(Call& call, const Worn& worn, int level) {
  if (level > worn.Piece.level()) Did(call, Deed::EquipmentLevelUp, level - worn.Piece.level());
  worn.Piece.set_level(level);
}

void BuyLevel(Call& call, const Worn& worn) {
  call.Take(item::Gold, worn.GoldForLevel());
  SetLevel(call, worn, worn.Piece.level() + 1);
}

void Feed(Call& call, const Worn& worn, const Rewards& items) {
  if (items.empty() || items.size() > static_cast<int>(formula::AccessoryGain::MostUnits)) Refuse(Unknown);
  std::vector<int> units;
  for (const tutorial::ItemChild& unit : items) {
    if (unit.itemcount() != 1 || AskedRow<LItemConfig>(unit.itemid()).Class != formula::MaterialClassOf(worn.Type))
      Refuse(Unknown);
    units.push_back(unit.itemid());
  }
  const auto gain = formula::FeedAccessory(worn.Quality, worn.Piece.level(), worn.Piece.exp(), units);
  call.Take(items);
  call.Take(item::Gold, gain.Gold);
  call.Me.Get<AccessoryGold>().Paid[worn.Hero.id()] += gain.Gold;
  SetLevel(call, worn, gain.Level);
  worn.Piece.set_exp(gain.AtCap ? 0 : gain.Exp);
}

void RaiseLevel(Call& call, const tutorial::HeroEquipLevelUpRequest& request, tutorial::RefreshHeroNotify& answer) {
  const Worn worn = Named(call, request);
  if (worn.AtCap()) Refuse(LimitReached);
  if (formula::IsAccessory(worn.Type))
    Feed(call, worn, request.item());
  else if (request.item().empty())
    BuyLevel(call, worn);
  else
    Refuse(Unknown);
  call.Changed(worn.Hero);
  *answer.mutable_hero() = worn.Hero;
}

void RaiseToTop(Call& call, const tutorial::HeroEquipOneKeyUpRequest& request, tutorial::HeroEquipOneKeyUpResponse&) {
  const Worn worn = Named(call, request);
  if (formula::IsAccessory(worn.Type)) Refuse(NotAllowed);
  if (worn.AtCap()) Refuse(LimitReached);
  do BuyLevel(call, worn);
  while (!worn.AtCap() && call.Count(item::Gold) >= worn.GoldForLevel());
  call.Changed(worn.Hero);
}

void RaiseQuality(Call& call, const tutorial::HeroEquipQualityUpRequest& request, tutorial::RefreshHeroNotify& answer) {
  const Worn worn = Named(call, request);
  const LEquipQualityConfig& quality = worn.Quality;
  if (formula::IsTopQuality(quality)) Refuse(LimitReached);
  if (!worn.AtCap() || quality.QualityLevel > worn.Hero.qualitylevel() || worn.Hero.level() < *quality.NeedLevel)
    Refuse(NotAllowed);
  call.Take(item::Gold, quality.QualityCost);
  call.Take(quality.QualityUpList);
  if (quality.QualityCost2) call.Take(quality.QualityCost2->Id, quality.QualityCost2->Count);
  worn.Piece.set_qualitylevel(quality.QualityLevel + 1);
  worn.Piece.set_level(1);
  worn.Piece.set_exp(0);
  call.Changed(worn.Hero);
  *answer.mutable_hero() = worn.Hero;
}

}  // namespace

// None of them asks for the feature's level: the advice after a defeat opens the tab while it is locked.
FAMILY(Equipment) {
  serve(RaiseLevel);
  serve(RaiseToTop);
  serve(RaiseQuality);
}

}  // namespace practice
