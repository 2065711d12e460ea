#include "Excels/Formulas/Heroes.h"

#include <algorithm>
#include <ranges>

#include "Common/Ids.h"
#include "Common/TimeText.h"
#include "Excels/RowOf.h"
#include "Excels/SkillTables.h"
#include "Excels/StepKey.h"

namespace formula {

using tables::Constants;
using tables::RowOf;

double ByAptitude(const LHeroConfig& hero, double r, double sr, double ssr) {
  return hero.aptitude == 1 ? r : hero.aptitude == 2 ? sr : hero.aptitude == 3 ? ssr : 1;
}

MainStats GrownStats(const LHeroConfig& hero, int level, int star) {
  const LDefaultConfig& constants = Constants();
  const double aptitude =
      ByAptitude(hero, constants.level_R_coefficient, constants.level_SR_coefficient, constants.level_SSR_coefficient);
  const auto grown = [&](double base, double divisor) {
    return DecimalPlacesGetInt((base + level * aptitude) * (1 + (star - 1) * constants.star_coefficient) / divisor *
                               10);
  };
  return {grown(hero.HealthMax, constants.HealthMax_coefficient),
          grown(hero.RestoreHP, constants.RestoreHP_coefficient), grown(hero.Damage, constants.Damage_coefficient),
          grown(hero.Defense, constants.Defense_coefficient),
          grown(hero.MagicDefense, constants.MagicDefense_coefficient)};
}

const LSkillUpgradeConfig* SkillOfStar(int heroId, int star) {
  const std::vector<int>& skills = RowOf<LStarConfig>(StepKey(heroId, star)).SkillList;
  return star <= std::ssize(skills) ? &RowOf<LSkillUpgradeConfig>(skills[star - 1]) : nullptr;
}

std::optional<ItemCount> ResetPrice(int aptitude, int resets, const std::function<int64_t(int item)>& held) {
  for (const HeroResetCosts& costs : Constants().HeroResetCost)
    for (const ResetTimeCost& band : costs.ResetCost) {
      if (costs.HeroAptitude != aptitude || resets < band.ResetTimeLower || resets > band.ResetTimeUpper) continue;
      for (const ItemCount& instead : band.CostList1 | std::views::reverse)
        if (held(instead.Id) >= std::max<int64_t>(instead.Count, 1)) return instead;
      if (!band.CostList2.empty()) return band.CostList2.front();
    }
  return {};
}

bool Reinforces(const LSkillUpgradeConfig& growth) {
  constexpr int Reinforce = 7, ReinforceBuff = 8;
  return growth.SkillType == Reinforce || growth.SkillType == ReinforceBuff;
}

int MaterialClassOf(int accessory) {
  return accessory == slot::AttackAccessory ? item_class::AttackMaterial : item_class::DefenceMaterial;
}

double EquipValue(const EquipAttribute& attribute, int level, const LEquipStarConfig& star) {
  return (attribute.Base + attribute.Upgrade * (level - 1)) * (1 + star.AttributeStar);
}

AccessoryGain FeedAccessory(const LEquipQualityConfig& quality, int level, int exp, const std::vector<int>& units) {
  const LCostConfig& start = RowOf<LCostConfig>(quality.CostParam + level);
  AccessoryGain gain{.Level = level, .Exp = exp, .Need = start.AccessoriesExp, .AtCap = level >= quality.LevelUp};
  for (const int unit : units) {
    const int worth = RowOf<LItemConfig>(unit).UseGet.value_or(0);
    gain.Added += worth;
    for (const AccessoryItemCost& price : start.ExpItem)
      if (price.ItemID == unit) gain.Gold += price.Cost;
    if (gain.AtCap) continue;
    ++gain.Useful;
    gain.Exp += worth;
    while (gain.Exp >= gain.Need) {
      gain.AtCap = ++gain.Level >= quality.LevelUp;
      if (gain.AtCap) break;
      gain.Exp -= gain.Need;
      gain.Need = RowOf<LCostConfig>(quality.CostParam + gain.Level).AccessoriesExp;
    }
  }
  return gain;
}

}  // namespace formula
