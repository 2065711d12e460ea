#include "Data/GemTotals.h"

#include <cstdlib>

#include "Common/TimeText.h"
#include "Data/FixedTexts.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Gear.h"
#include "Excels/GemTables.h"
#include "Excels/Table.h"
#include "Host/Text.h"

namespace {

using Totals = std::array<GemProperty, 11>;

// In the order of the screens.
Totals EmptyTotals() {
  Totals totals;
  size_t next = 0;
  for (const int type : {4, 2, 5, 7, 9, 8, 1, 3, 6, 50, 10})
    totals[next++] = {type, GemTotals::GetGemPropertyType(type)};
  return totals;
}

void Add(Totals& totals, int type, double value) {
  for (GemProperty& row : totals)
    if (row.Id == type) row.value += value;
}

void AddEffect(Totals& totals, int effect) {
  const LNuclearEffectConfig& row = Game().GetLNuclearEffectConfigByID(effect);
  Add(totals, row.SetEffectType.value_or(0), row.SetEffectParam1.value_or(0));
}

}  // namespace

std::array<GemProperty, 11> GemTotals::GetGemPropertyTable(int hero) const {
  Totals totals = EmptyTotals();
  const HeroDataPtr owned = Game().GetSaveHeroData(hero);
  if (!owned) return totals;
  std::vector<int> kinds;
  for (const GemstoneRecord& gem : owned->gemstoneList) {
    kinds.push_back(gem.gemstoneId);
    Add(totals, gem.attriType, gem.attriValue);
    for (const GemstoneAttachment& part : gem.gemstoneAttList) Add(totals, part.attriType, part.attriValue);
  }
  for (const int effect : formula::GemSetEffects(kinds)) AddEffect(totals, effect);
  return totals;
}

std::map<int, GemSuit> GemTotals::ReturnGemstoneSuitList(int hero) const {
  std::map<int, GemSuit> suits;
  const HeroDataPtr owned = Game().GetSaveHeroData(hero);
  if (!owned) return suits;
  for (const GemstoneRecord& gem : owned->gemstoneList) {
    const LNuclearElementConfig* kind = Game().GetLNuclearElementConfig().Find(gem.gemstoneId);
    const LNuclearSetConfig* row = kind ? Game().GetLNuclearSetConfig().Find(kind->NuclearSet) : nullptr;
    if (!row) continue;
    suits.try_emplace(row->Id, GemSuit{row->Id, 0, row->NuclearSetName, row->NuclearSetIcon}).first->second.value++;
  }
  return suits;
}

std::string GemTotals::GetGemPropertyType(int attributeType) {
  switch (attributeType) {
    case 1:
    case 11:
      return Twin("攻击");
    case 2:
    case 12:
      return Twin("护甲");
    case 3:
    case 13:
      return Twin("魔抗");
    case 4:
    case 14:
      return Twin("生命");
    case 5:
    case 15:
      return Twin("命中");
    case 6:
    case 16:
      return Twin("闪避");
    case 7:
    case 17:
      return Twin("暴击");
    case 8:
    case 18:
      return Twin("恢复");
    case 9:
    case 19:
      return Twin("伤害");
    case 10:
    case 20:
      return Twin("免伤");
    case 50:
    case 60:
      return Twin("抗暴");
    default:
      return {};
  }
}

double GemTotals::GetGemUpPropertyValue(const GemstoneRecord& gem, int level) const {
  return formula::GemAttribute(gem.gemstoneAttriId, level, gem.starLevel, gem.randValue);
}
