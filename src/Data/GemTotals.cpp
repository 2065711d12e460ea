/*
 * Adds up the attributes of a hero's gems and counts his gems by set. The table starts with a zero
 * row for each shown attribute, then takes in main attributes, attachments and finally the effects
 * of the sets. Nothing is cached: each call reads the hero's current gems.
 */
#include "Data/GemTotals.h"

#include <cstdlib>

#include "Common/TimeText.h"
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
  // The array has exactly as many rows as the list below has types, so a new type needs both
  // changed.
  Totals totals;
  size_t next = 0;
  for (const int type : {4, 2, 5, 7, 9, 8, 1, 3, 6, 50, 10})
    totals[next++] = {type, GemTotals::GetGemPropertyType(type)};
  return totals;
}

void Add(Totals& totals, int type, double value) {
  // A type without a row adds nothing.
  for (GemProperty& row : totals)
    if (row.Id == type) row.value += value;
}

void AddEffect(Totals& totals, int effect) {
  const LNuclearEffectConfig& row = Game().GetLNuclearEffectConfigByID(effect);
  // An effect without a type becomes type 0, which no row has, and so is left out.
  Add(totals, row.SetEffectType.value_or(0), row.SetEffectParam1.value_or(0));
}

}  // namespace

std::array<GemProperty, 11> GemTotals::GetGemPropertyTable(int hero) const {
  Totals totals = EmptyTotals();
  const HeroDataPtr owned = Game().GetSaveHeroData(hero);
  // A hero who is not owned still gets all the rows, with zeros.
  if (!owned) return totals;
  std::vector<int> kinds;
  for (const GemstoneRecord& gem : owned->gemstoneList) {
    // Repeats are kept, since the set effects are worked out from the gems worn together.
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
    // A gem whose kind or set our tables lack is not counted.
    if (!row) continue;
    // try_emplace leaves an existing entry alone, so the first gem of a set starts it at 0 and
    // raises it to 1, and a third makes it 3.
    suits.try_emplace(row->Id, GemSuit{row->Id, 0, row->NuclearSetName, row->NuclearSetIcon}).first->second.value++;
  }
  return suits;
}

// An attribute as a share has the number of its plain form plus 10.
std::string GemTotals::GetGemPropertyType(int attributeType) {
  static const std::map<int, const char*> names = {
      {1, "TID_GemStat_Attack"},      {2, "TID_GemStat_Armour"},    {3, "TID_GemStat_Resistance"},
      {4, "TID_GemStat_Health"},      {5, "TID_GemStat_Hit"},       {6, "TID_GemStat_Dodge"},
      {7, "TID_GemStat_Crit"},        {8, "TID_GemStat_Recovery"},  {9, "TID_GemStat_Damage"},
      {10, "TID_GemStat_Protection"}, {50, "TID_GemStat_CritGuard"}};
  // The number itself is tried first because 10 and 50 have names of their own. 14 has none and so
  // takes the name of 4, and 99 falls to 89 and gives an empty text.
  const auto name = names.find(names.contains(attributeType) ? attributeType : attributeType - 10);
  return name == names.end() ? "" : Game().GetLanguageConfigByID(name->second);
}

double GemTotals::GetGemUpPropertyValue(const GemstoneRecord& gem, int level) const {
  return formula::GemAttribute(gem.gemstoneAttriId, level, gem.starLevel, gem.randValue);
}
