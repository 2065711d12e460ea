/*
 * Works out from the config tables what gems and emblems give, what they need to grow and what
 * they are worth as fodder, keeping no state of its own. Both gem attribute functions pass their
 * own set of constants to GemValue, while emblem values start from the level entry that
 * EmblemLevel finds. Growth runs through Grown, which takes GemNeed or EmblemNeed as the price of
 * a level; those prices and the gold for fodder are picked by AmountFor.
 */
#include "Excels/Formulas/Gear.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <string>

#include "Common/TimeText.h"
#include "Excels/GemTables.h"
#include "Excels/ItemTables.h"
#include "Excels/RowOf.h"

namespace formula {
namespace {

using tables::Constants;
using tables::RowOf;

const TattooLevelParam& EmblemLevel(int kind, int level) {
  const auto& levels = RowOf<LTattooConfig>(kind).TattooLvParam;
  const auto found = std::ranges::find(levels, level, &TattooLevelParam::Lv);
  if (found == levels.end())
    throw host::GameError("emblem " + std::to_string(kind) + " has no level " + std::to_string(level));
  return *found;
}

// The constants of main attributes, or those of sub-attributes.
template <typename Values>
double GemValue(const Values& values, double divisor, double share, int effect, int level, int star, double factor) {
  const auto& row = RowOf<LNuclearEffectConfig>(effect);
  // Level 1 reads the first value, so the range must be checked before the index below is used.
  if (!row.NuclearEffectParam || level < 1 || level > static_cast<int>(values.size()))
    throw host::GameError("no value of gem attribute " + std::to_string(effect) + " at level " + std::to_string(level));
  const double base = row.NuclearEffectParam->ParamA * values[static_cast<size_t>(level - 1)].Value / divisor /
                      row.NuclearEffectParam->ParamB;
  // Star 1 adds nothing; each further star adds NuclearElementParam_Star times the base.
  const double stars = 1 + (star - 1) * Constants().NuclearElementParam_Star;
  // Only count type 0 is scaled by share; the other types leave it out.
  if (row.NuclearCountType == 0) return getIntPart(base * (stars * share * factor));
  return GetPreciseDecimal(base * stars * factor, 1);
}

// The amount of the last entry of that star or quality; 0 without one.
template <typename Entry>
int64_t AmountFor(const std::vector<Entry>& entries, int Entry::* key, int wanted, int64_t Entry::* amount) {
  int64_t found = 0;
  for (const Entry& entry : entries)
    if (entry.*key == wanted) found = entry.*amount;
  return found;
}

GearProgress Grown(GearProgress progress, int top, int64_t (*need)(int level, int grade), int grade) {
  // The need is that of the level being left: with needs of 100 and then 120, level 1 with 250
  // experience ends at level 3 with 30.
  while (progress.Level < top && progress.Exp >= need(progress.Level, grade))
    progress.Exp -= need(progress.Level++, grade);
  // This also clears the experience of a piece that came in at the top already.
  if (progress.Level >= top) progress.Exp = 0;
  return progress;
}

}  // namespace

// --- Gems ---

double GemAttribute(int effect, int level, int star, double factor) {
  const LDefaultConfig& constants = Constants();
  return GemValue(constants.NuclearElementBase_PA, constants.NuclearElementGeneralParam_PA,
                  constants.NuclearElementParam_PA, effect, level, star, factor);
}

double GemSubAttribute(int effect, int level, int star, double factor) {
  const LDefaultConfig& constants = Constants();
  return GemValue(constants.NuclearElementBase_SA, constants.NuclearElementGeneralParam_SA,
                  constants.NuclearElementParam_SA, effect, level, star, factor);
}

std::vector<int> GemSetEffects(const std::vector<int>& kinds) {
  std::map<int, int> counts;
  for (const int kind : kinds)
    if (const auto* row = LoadTable<LNuclearElementConfig>().Find(kind)) ++counts[row->NuclearSet];
  std::vector<int> effects;
  // The map runs by ascending set id, so the order of the gems doesn't affect the result. Four
  // gems of one set give both of its effects.
  for (const auto& [id, count] : counts) {
    const auto* set = LoadTable<LNuclearSetConfig>().Find(id);
    if (set && count >= GemsForFirstEffect) effects.push_back(set->Set1_NuclearEffectID);
    if (set && count >= GemsForSecondEffect) effects.push_back(set->Set2_NuclearEffectID);
  }
  return effects;
}

int64_t GemNeed(int level, int star) {
  return AmountFor(RowOf<LCostConfig>(level).NuclearElementEXP, &GemStarExp::ElementStar, star, &GemStarExp::EXP);
}

Fodder GemAsFodder(int kind, int level, int star) {
  const auto& costs = RowOf<LCostConfig>(level);
  // The kind gives a base experience to which level and star add; the gold depends on level and
  // star alone.
  return {RowOf<LNuclearElementConfig>(kind).SupplyEXP +
              AmountFor(costs.NuclearElementAddExp, &GemStarAddExp::ElementStar, star, &GemStarAddExp::AddExp),
          AmountFor(costs.NuclearElementCost, &GemStarCost::ElementStar, star, &GemStarCost::CostNum)};
}

GearProgress GemGrown(GearProgress from, int star) { return Grown(from, GemTopLevel, GemNeed, star); }

// --- Emblems ---

double EmblemAttribute(int kind, int quality, int level, size_t place) {
  constexpr double Tolerance = 1e-6;  // 1.4 is stored as a little less
  const double value =
      EmblemLevel(kind, level).BaseParam.at(place).Value * (1 + (quality - 1) * Constants().TattooBaseParam);
  // A value just under 1.4 becomes just under 14 here, and without the tolerance floor would make
  // it 1.3.
  return std::floor(value * 10 + Tolerance) / 10;
}

double EmblemEffect(int kind, int level, size_t place, double base, double added) {
  const TattooLevelParam& row = EmblemLevel(kind, level);
  // Place 0 goes by the first skill level, any other place by the second. Skill level 3 with base
  // 10 and added 0.2 gives 14.
  return base * (1 + ((place == 0 ? row.Skill1Lv : row.Skill2Lv) - 1) * added);
}

int64_t EmblemNeed(int level, int quality) {
  return AmountFor(RowOf<LCostConfig>(level).TattooEXP, &TattooQualityExp::Quality, quality, &TattooQualityExp::EXP);
}

Fodder EmblemAsFodder(int kind, int level, int quality) {
  // Unlike a gem's, an emblem's experience as fodder depends on its kind alone; level and quality
  // change only the gold.
  return {RowOf<LTattooConfig>(kind).SupplyEXP,
          AmountFor(RowOf<LCostConfig>(level).TattooCost, &TattooQualityCost::Quality, quality,
                    &TattooQualityCost::CostNum)};
}

GearProgress EmblemGrown(GearProgress from, int quality, int star) {
  // The star's UpperLimit serves as the top level, so experience left over there is dropped.
  return Grown(from, RowOf<LTattooStarConfig>(star).UpperLimit, EmblemNeed, quality);
}

bool ServesForNextStar(const EmblemGrade& fodder, const EmblemGrade& worn) {
  // The limits come from the star of the worn emblem, not from that of the fodder.
  const auto& step = RowOf<LTattooStarConfig>(worn.Star);
  return fodder.Star >= step.Limit_Star && fodder.Level >= step.Limit_lv && fodder.Quality >= worn.Quality;
}

}  // namespace formula
