/*
 * Makes new heroes and works out the numbers that follow from level, stars, quality, skills and
 * gear. WorkOutHero is the centre: it sets the base values from growth, quality and equipment, has
 * AddGear put gems and emblem on top, and then sets lent skill levels and fighting power. Base and
 * final values stand in separate fields and both are written from scratch, so it may run any
 * number of times. After a change to anything it reads, the hero's numbers are stale until it runs
 * again.
 */
#include "server/Rules/Growth.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

#include "Excels/Formulas/Gear.h"
#include "Excels/Formulas/Heroes.h"
#include "Excels/GemTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/SkillTables.h"
#include "Excels/StepKey.h"
#include "server/Tables.h"

namespace practice {
namespace {

using namespace formula::equip_attribute;

// Sums by attribute type over all pieces. The quality row says which attributes a piece has, while
// its level and star row go into how much each gives.
std::map<int, double> EquipmentBonus(const tutorial::Hero& hero) {
  std::map<int, double> bonus;
  for (const auto& piece : hero.equiplist()) {
    const auto& row = RowOf<LEquipQualityConfig>(StepKey(piece.equipid(), piece.qualitylevel()));
    const auto& star = RowOf<LEquipStarConfig>(StepKey(piece.equipid(), piece.starlevel()));
    for (const auto& attribute : row.Attribute)
      bonus[attribute.Type] += formula::EquipValue(attribute, piece.level(), star);
  }
  return bonus;
}

// Switches on the effects of his gem sets. Gives what gems and sets add, by the gems' own attribute types.
std::map<int, double> WorkOutGems(tutorial::Hero& hero) {
  std::map<int, double> bonus;
  std::vector<int> kinds;
  for (const auto& gem : hero.gemstonelist()) {
    kinds.push_back(gem.gemstoneid());
    bonus[gem.attritype()] += gem.attrivalue();
    for (const auto& part : gem.gemstoneattlist()) bonus[part.attritype()] += part.attrivalue();
  }
  // The set effects are found anew from the gems worn now, so those of a set that has been broken
  // up disappear.
  hero.clear_gemstonesuitlist();
  for (const int id : formula::GemSetEffects(kinds)) {
    hero.add_gemstonesuitlist(id);
    const auto& effect = RowOf<LNuclearEffectConfig>(id);
    // An effect without a parameter adds 0 but stays in the hero's list.
    bonus[effect.SetEffectType.value_or(0)] += effect.SetEffectParam1.value_or(0);
  }
  return bonus;
}

// The numbers that he fights with: those without gear, the emblem's percent of them, and what the gems add.
void AddGear(tutorial::Hero& hero) {
  namespace gem = formula::gem_attribute;
  constexpr int MoreDamage = 1, LessDamage = 2;  // an emblem's skill effects
  // The names rely on the order of EmblemAttributes. WorkOutEmblem stores the values under these
  // same ids.
  const auto [health, attack, armour, resistance] = formula::EmblemAttributes;
  std::map<int, double> gems = WorkOutGems(hero), emblem;
  for (const auto& worn : hero.tattooobj())
    for (const auto& attribute : worn.tattoattrilist()) emblem[attribute.attriid()] += attribute.attrivalue();
  // The percentage is taken of the base alone, not of what gems add, and rounding comes once at
  // the end. A base of 1000 with 45.4 added and 5 percent gives 1000 + 95 = 1095.
  const auto sum = [](int base, double added, double percent = 0) {
    return base + static_cast<int>(std::lround(added + base * percent / 100));
  };

  hero.set_hp(sum(hero.basehp(), gems[gem::Health], emblem[health]));
  hero.set_atk(sum(hero.baseatk(), gems[gem::Attack], emblem[attack]));
  hero.set_def(sum(hero.basedef(), gems[gem::Armour], emblem[armour]));
  hero.set_mdef(sum(hero.basemdef(), gems[gem::Resistance], emblem[resistance]));
  hero.set_restorehp(sum(hero.baserestorehp(), gems[gem::Restore]));
  hero.set_cri(sum(hero.basecri(), gems[gem::Crit]));
  hero.set_hit(sum(hero.basehit(), gems[gem::Hit]));
  hero.set_eva(sum(hero.baseeva(), gems[gem::Dodge]));
  hero.set_anticritval(sum(hero.baseanticritval(), gems[gem::AntiCrit]));
  // There is no base for these two, and the emblem's skill effects are added as plain numbers, not
  // as a percentage.
  hero.set_damrange(sum(0, gems[gem::Damage] + emblem[MoreDamage]));
  hero.set_defrange(sum(0, gems[gem::Protection] + emblem[LessDamage]));
}

const LSkillUpgradeConfig& GrowthOf(const tutorial::Skill& skill) {
  return RowOf<LSkillUpgradeConfig>(RowOf<LSkillConfig>(skill.skillid()).SkillClassID);
}

// Aptitude multiplies only the part from level, quality and stars. Skills, equipment, gems and
// emblem add their points on top, and the fraction of the sum is dropped.
int FightingPower(const tutorial::Hero& hero, const LHeroConfig& row) {
  const auto& constants = Constants();
  const double aptitude = formula::ByAptitude(row, constants.Fighting_AptitudeR, constants.Fighting_AptitudeSR,
                                              constants.Fighting_AptitudeSSR);
  double power =
      aptitude * (constants.Fighting_Level * hero.level() + constants.Fighting_Quality * hero.qualitylevel() +
                  constants.Fighting_Star * hero.starlevel());
  for (const auto& skill : hero.skilllist()) power += GrowthOf(skill).SkillFightingPoint;
  for (const auto& piece : hero.equiplist())
    power += constants.Fighting_EquipLevel * piece.level() + constants.Fighting_EquipQuality * piece.qualitylevel() +
             constants.Fighting_EquipStar * piece.starlevel();
  for (const auto& gem : hero.gemstonelist())
    power += constants.Fighting_NuclearLevel * gem.level() + constants.Fighting_NuclearStar * gem.starlevel();
  for (const auto& emblem : hero.tattooobj())
    power +=
        constants.Fighting_TattooLevel * emblem.tattoolevel() + constants.Fighting_TattooStar * emblem.tattoostar();
  return static_cast<int>(power);
}

// Reinforcing skills lend their level to others.
void Reinforce(tutorial::Hero& hero) {
  // All lent levels are cleared in a pass of their own, since a reinforcing skill may stand after
  // the one that it lends to, and repeated calls would otherwise pile up.
  for (auto& skill : *hero.mutable_skilllist()) skill.set_extralevel(0);
  for (const auto& skill : hero.skilllist()) {
    const auto& row = GrowthOf(skill);
    if (!formula::Reinforces(row)) continue;
    for (auto& other : *hero.mutable_skilllist())
      if (std::ranges::find(row.SkillParam, other.skillid()) != row.SkillParam.end())
        other.set_extralevel(other.extralevel() + skill.level());
  }
}

}  // namespace

tutorial::Hero NewHero(int configId, int64_t id) {
  const LHeroConfig& row = RowOf<LHeroConfig>(configId);
  tutorial::Hero hero;
  hero.set_id(id);
  hero.set_heroid(configId);
  hero.set_level(1);
  hero.set_starlevel(row.star_level);
  hero.set_qualitylevel(1);
  hero.set_currentexp(0);
  for (const int kind : row.equip_list) {
    auto& piece = *hero.add_equiplist();
    // The new piece is already counted, so hero 7 gets the pieces 701, 702 and so on. The ids of
    // two heroes stay apart as long as neither has a hundred pieces.
    piece.set_id(id * 100 + hero.equiplist_size());
    piece.set_equipid(kind);
    piece.set_level(1);
    piece.set_exp(0);
    piece.set_qualitylevel(1);
    piece.set_heroid(id);
    piece.set_starlevel(0);
  }
  // Skills come first, because lent levels and fighting power are worked out from them.
  TeachSkills(hero);
  WorkOutHero(hero);
  return hero;
}

// Adds the skills that the hero's stars entitle him to and leaves those he has, with their levels,
// untouched. He knows FirstSkills at the least, then one for each star, but no more than his star
// row lists.
void TeachSkills(tutorial::Hero& hero) {
  const auto& skills = RowOf<LStarConfig>(StepKey(hero.heroid(), hero.starlevel())).SkillList;
  const size_t known = std::min<size_t>(skills.size(), std::max(formula::FirstSkills, hero.starlevel()));
  for (size_t i = 0; i < known; ++i) {
    const auto& held = hero.skilllist();
    if (std::ranges::any_of(held, [&](const auto& skill) { return skill.skillid() == skills[i]; })) continue;
    auto& skill = *hero.add_skilllist();
    // The number comes from the place in the star row's list, not from how many he holds: the
    // third skill of hero 7 is 703.
    skill.set_id(hero.id() * 100 + static_cast<int>(i) + 1);
    skill.set_skillid(skills[i]);
    skill.set_level(1);
    skill.set_extralevel(0);
  }
}

void WorkOutHero(tutorial::Hero& hero) {
  const LHeroConfig& row = RowOf<LHeroConfig>(hero.heroid());
  const LQualityConfig& quality = RowOf<LQualityConfig>(StepKey(hero.heroid(), hero.qualitylevel()));
  std::map<int, double> equipment = EquipmentBonus(hero);
  const auto [health, restore, attack, armour, resistance] = formula::GrownStats(row, hero.level(), hero.starlevel());
  // Growth is whole, while the quality's share and the equipment's are added before rounding: 500
  // grown, 20.5 and 10.2 make 500 + 31 = 531. An attribute that no piece has counts as 0.
  const auto stat = [&](int64_t grown, double added, int attribute) {
    return static_cast<int>(grown + std::lround(added + equipment[attribute]));
  };

  hero.set_basehp(stat(health, quality.HealthMax, Health));
  hero.set_baserestorehp(stat(restore, quality.RestoreHP, Restore));
  hero.set_baseatk(stat(attack, quality.Damage, Attack));
  hero.set_basedef(stat(armour, quality.Defense, Armour));
  hero.set_basemdef(stat(resistance, quality.MagicDefense, Resistance));
  // These four come from equipment alone, and their fraction is dropped rather than rounded.
  hero.set_basecri(static_cast<int>(equipment[Crit]));
  hero.set_basehit(static_cast<int>(equipment[Hit]));
  hero.set_baseeva(static_cast<int>(equipment[Dodge]));
  hero.set_baseanticritval(static_cast<int>(equipment[AntiCrit]));

  // Reads the base values, so all of them must be set by now.
  AddGear(hero);
  hero.set_maxenergy(1000);
  Reinforce(hero);
  hero.set_fc(FightingPower(hero, row));
}

}  // namespace practice
