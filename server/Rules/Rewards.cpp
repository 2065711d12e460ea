#include "server/Rules/Rewards.h"

#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "server/Tables.h"

namespace practice {
namespace {

int ExperienceIn(int tonic) { return RowOf<LItemConfig>(tonic).UseGet.value(); }

}  // namespace

std::vector<Goods> AwardAt(int award, int level) {
  for (const AwardLevelBand& band : RowOf<LAwardLevelConfig>(award).LevelAward)
    if (band.LevelLower <= level && level <= band.LevelUpper) return {band.AwardList.begin(), band.AwardList.end()};
  return {};
}

std::vector<Goods> TonicsWorthAtMost(int64_t experience) {
  std::vector<Goods> tonics;
  const auto& kinds = Constants().HeroUpgradeItemList;
  for (auto kind = kinds.rbegin(); kind != kinds.rend(); ++kind) {
    const int each = ExperienceIn(*kind);
    if (experience >= each) tonics.emplace_back(*kind, experience / each);
    experience %= each;
  }
  return tonics;
}

std::vector<Goods> TonicsWorthAtLeast(int64_t experience) {
  return TonicsWorthAtMost(experience + ExperienceIn(Constants().HeroUpgradeItemList.front()) - 1);
}

Goods ChipsForDouble(int configId) {
  const LHeroConfig& row = RowOf<LHeroConfig>(configId);
  const auto& constants = Constants();
  const int chips = row.aptitude == 3   ? constants.GetHeroExchange_SSR
                    : row.aptitude == 2 ? constants.GetHeroExchange_SR
                                        : constants.GetHeroExchange_R;
  return {RowOf<LStarConfig>(configId * 100 + row.star_level).ChipItem, chips};
}

}  // namespace practice
