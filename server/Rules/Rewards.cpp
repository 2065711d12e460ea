#include "server/Rules/Rewards.h"

#include "Excels/Formulas/Draws.h"
#include "Excels/GemTables.h"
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

std::vector<Goods> StillKnown(std::vector<Goods> stored) {
  std::erase_if(stored, [](const Goods& goods) {
    return !LoadTable<LItemConfig>().Find(goods.Item) && !LoadTable<LNuclearElementConfig>().Find(goods.Item);
  });
  return stored;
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

Goods ChipsForDouble(int configId) { return formula::ChipsForDouble(RowOf<LHeroConfig>(configId)); }

}  // namespace practice
