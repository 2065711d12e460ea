/*
 * Builds the property card of a unit from one of three sources: a hero's record, the design tables
 * alone, or a monster's row. A record brings finished stats that are copied, the design path works
 * them out from level, stars, starting equipment and quality, and a monster's row states them
 * outright. Shared helpers fill the columns that the sources have in common, and skills follow
 * from the hero's star row or the monster's own lists. The rest counts the enemies of a wave and
 * splits the demo battle's heroes by side. Nothing is stored here; each call reads the tables
 * anew.
 */
#include "Data/CardProperties.h"

#include <algorithm>
#include <cmath>

#include "Data/LDataManager.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Heroes.h"
#include "Excels/GuideTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Excels/StepKey.h"
#include "Excels/Table.h"

namespace {

using namespace formula::equip_attribute;
using formula::ByAptitude, formula::Reinforces;

constexpr double DesignEnergy = 1000;

// One star is the plain value. With a coefficient of 0.1, three stars give 1.2.
double StarFactor(int star) { return 1 + (star - 1) * Game().m_DefCfg.star_coefficient; }

// A divisor of 0 marks a stat that does not grow.
double Divide(double value, double divisor) { return divisor == 0 ? 0 : value / divisor; }

// Here the level multiplies the base, unlike in GetCardGeneralProperty, where it adds to it. With
// base 100, one star, level 5, a level coefficient of 10 and divisor 10 this is 100 * 1 * 15 / 10
// = 150. Fractions are rounded down.
int64_t BaseStat(double base, double divisor, int star, int level) {
  return static_cast<int64_t>(
      std::floor(Divide(base * StarFactor(star) * (level + Game().m_DefCfg.level_coefficient), divisor)));
}

// What any row of an own or enemy unit says of hits and death.
template <typename Row>
void TakeTimings(CardProperty& card, const Row& row) {
  card.SkillBreakDurationTime = row.SkillBreakDurationTime;
  card.DieEffectDelay = row.DieEffectDelay;
  card.DieDurationTime = row.DieDurationTime;
  card.HurtAnimTime = row.HurtAnimTime;
  card.DeadEffect_Enemy = row.DeadEffect_Enemy;
  card.Damage = row.Damage;
  card.Defense = row.Defense;
  card.Name = row.Name;
}

void TakeHero(CardProperty& card, const LHeroConfig& row) {
  card.Id = card.heroId = row.Id;
  TakeTimings(card, row);
  card.DeadEffect_Own = row.DeadEffect_Own;
  card.Category = row.category;
  card.Aptitude = row.aptitude;
  card.UIHead = row.UIHead;
  card.SpUI_Head = row.SpUI_Head;
  card.UIPic = row.UIPic;
  // The table holds a list of pictures; the card takes the first, or 0 when the list is empty.
  card.Card_Pic = row.Card_Pic.empty() ? 0 : row.Card_Pic.front();
}

// Skills depend on the star level, hence the star row and not the hero's. A missing kill skill
// becomes 0. Both sides' lists are filled, since a hero can fight as an enemy, too.
void TakeSkills(CardProperty& card, const LStarConfig& star) {
  card.SkillList = star.SkillList;
  card.SkillPool = star.SkillPool;
  card.KillSkillID = star.KillSkillID.value_or(0);
  card.SkillListEnemy = star.SkillListEnemy;
  card.SkillPoolEnemy = star.SkillPoolEnemy;
  card.KillSkillIDEnemy = star.KillSkillIDEnemy.value_or(0);
}

// Growth belongs to a skill's class, so skills of one class share a row.
const LSkillUpgradeConfig& GrowthOf(int skill) {
  return Game().GetSkillUpgradeConfigByID(Game().GetSkillConfigByID(skill).SkillClassID);
}

}  // namespace

// ---- From a hero record ----

HeroStats ToStats(const HeroRecord& record) {
  // The stats in a record are final, so nothing is scaled by level or stars here. MA is not among
  // them.
  HeroStats stats;
  stats.HealthMax = record.hp;
  stats.Restore = record.restoreHp;
  stats.PA = record.atk;
  stats.ARM = record.def;
  stats.MR = record.mDef;
  stats.CRI = record.cri;
  stats.AntiCRI = record.anticritVal;
  stats.HIT = record.hit;
  stats.EVA = record.eva;
  stats.EnergyMax = record.maxEnergy;
  stats.HurtProbability = record.damRange;
  stats.AvoidHurtProbability = record.defRange;
  return stats;
}

// For heroes the player owns. Other players' heroes go through the overload that takes a record.
CardProperty CardProperties::GetHeroProperty(int hero) const {
  const HeroDataPtr owned = Game().GetSaveHeroData(hero);
  if (!owned) throw host::GameError("hero " + std::to_string(hero) + " is not owned");
  return GetHeroProperty(*owned);
}

CardProperty CardProperties::GetHeroProperty(const HeroRecord& record) const {
  CardProperty card;
  // Assigns just the HeroStats part of the card. It comes first so that it can't overwrite what
  // the later steps fill in.
  static_cast<HeroStats&>(card) = ToStats(record);
  const LHeroConfig& row = Game().GetHeroConfigByID(record.heroId);
  const LStarConfig& star = Game().GetStarConfigByID(StepKey(record.heroId, record.starLevel));
  TakeHero(card, row);
  TakeSkills(card, star);
  card.SPMax = row.SPMax;
  card.SpecialSkillID = star.SpecialSkillID;
  card.SpecialSkillIDEnemy = star.SpecialSkillIDEnemy;
  card.AuraSkillID = star.AuraSkillID;
  card.LV = record.level;
  card.Star = record.starLevel;
  // The card holds the level in effect: a skill at level 5 with 2 extra levels is listed at 7.
  for (const SkillRecord& skill : record.skillList)
    card.SkillLVs.push_back({skill.skillId, skill.level + skill.extraLevel});
  card.GemstoneList = record.gemstoneList;
  card.GemstoneSuitList = record.gemstoneSuitList;
  card.TattooObj = record.tattooObj;
  card.BaseHp = record.baseHp;
  card.BaseRestoreHp = record.baseRestoreHp;
  card.BaseAtk = record.baseAtk;
  card.BaseDef = record.baseDef;
  card.BaseMdef = record.baseMdef;
  card.BaseCri = record.baseCri;
  card.BaseHit = record.baseHit;
  card.BaseEva = record.baseEva;
  card.BaseAntiCri = record.baseAnticritVal;
  return card;
}

// ---- From the design alone ----

// Trigger skills and auras come with a hero's record only.
CardProperty CardProperties::GetCardGeneralProperty(int hero, int star, int level) const {
  // The design is shown at the lowest step of quality, which picks the quality row and also enters
  // the power below.
  constexpr int Quality = 1;
  const LHeroConfig& row = Game().GetHeroConfigByID(hero);
  const LQualityConfig& quality = Game().GetQualityConfigByID(StepKey(hero, Quality));
  const LDefaultConfig& constants = Game().m_DefCfg;
  // What one level adds to each base value, chosen by the hero's aptitude class.
  const double growth =
      ByAptitude(row, constants.level_R_coefficient, constants.level_SR_coefficient, constants.level_SSR_coefficient);
  // Stars and divisor act on base and growth only; equipment and quality are added unscaled. Base
  // 100 at level 10 with growth 2, one star and divisor 4 gives 120 / 4 * 10 = 300, and with 20
  // from equipment and 5 from quality 325. A divisor of 0 leaves those last two alone.
  const auto stat = [&](double base, double divisor, int attribute, double atQuality) {
    return Divide((base + level * growth) * StarFactor(star), divisor) * 10 + EquipBonus(row, attribute) + atQuality;
  };

  CardProperty card;
  TakeHero(card, row);
  TakeSkills(card, Game().GetStarConfigByID(StepKey(hero, star)));
  card.HealthMax = stat(row.HealthMax, constants.HealthMax_coefficient, Health, quality.HealthMax);
  card.Restore = stat(row.RestoreHP, constants.RestoreHP_coefficient, Restore, quality.RestoreHP);
  card.PA = stat(row.Damage, constants.Damage_coefficient, Attack, quality.Damage);
  card.ARM = stat(row.Defense, constants.Defense_coefficient, Armour, quality.Defense);
  card.MA = stat(row.Magic, constants.Magic_coefficient, MagicAttack, 0);
  card.MR = stat(row.MagicDefense, constants.MagicDefense_coefficient, Resistance, quality.MagicDefense);
  // These four have neither base nor growth in this calculation, only what the equipment gives.
  card.CRI = EquipBonus(row, Crit);
  card.AntiCRI = EquipBonus(row, AntiCrit);
  card.HIT = EquipBonus(row, Hit);
  card.EVA = EquipBonus(row, Dodge);
  card.EnergyMax = DesignEnergy;
  card.fc = static_cast<int64_t>(ComputationalEffectiveness(hero, star, level, Quality));
  return card;
}

// Adds up one attribute over all the hero's pieces at quality 1. Two pieces with 10 and 5 give 15;
// an attribute that no piece has gives 0.
double CardProperties::EquipBonus(const LHeroConfig& hero, int attributeType) const {
  double bonus = 0;
  for (const int equip : hero.equip_list)
    for (const EquipAttribute& attribute : Game().GetEquipQualityConfigByID(StepKey(equip, 1)).Attribute)
      if (attribute.Type == attributeType) bonus += attribute.Base;
  return bonus;
}

double CardProperties::ComputationalEffectiveness(int hero, int star, int level, int quality) const {
  constexpr int Pieces = 6;  // each at level 1 and quality 1, without stars
  const LHeroConfig& row = Game().GetHeroConfigByID(hero);
  const LDefaultConfig& constants = Game().m_DefCfg;
  const double aptitude =
      ByAptitude(row, constants.Fighting_AptitudeR, constants.Fighting_AptitudeSR, constants.Fighting_AptitudeSSR);
  // Aptitude multiplies only this first part. With aptitude 10 and level, quality and star shares
  // of 10, 3 and 8 it is 210. Skills worth 50 together and six pieces at 2 each are then added
  // plainly, which makes 272.
  double power = aptitude * (constants.Fighting_Level * level + constants.Fighting_Quality * quality +
                             constants.Fighting_Star * star);
  // Only the skills in SkillList count towards power, not the pool or the kill skill.
  for (const int skill : Game().GetStarConfigByID(StepKey(hero, star)).SkillList)
    power += GrowthOf(skill).SkillFightingPoint;
  return power + (constants.Fighting_EquipLevel + constants.Fighting_EquipQuality) * Pieces;
}

// This and the five methods below differ only in the column and its divisor, which must belong to
// the same stat.
int64_t CardProperties::GetCardBaseHP(const LHeroConfig& hero, int star, int level) const {
  return BaseStat(hero.HealthMax, Game().m_DefCfg.HealthMax_coefficient, star, level);
}
int64_t CardProperties::GetCardBaseRestoreHp(const LHeroConfig& hero, int star, int level) const {
  return BaseStat(hero.RestoreHP, Game().m_DefCfg.RestoreHP_coefficient, star, level);
}
int64_t CardProperties::GetCardBaseAtk(const LHeroConfig& hero, int star, int level) const {
  return BaseStat(hero.Damage, Game().m_DefCfg.Damage_coefficient, star, level);
}
int64_t CardProperties::GetCardBaseMAtk(const LHeroConfig& hero, int star, int level) const {
  return BaseStat(hero.Magic, Game().m_DefCfg.Magic_coefficient, star, level);
}
int64_t CardProperties::GetCardBaseDef(const LHeroConfig& hero, int star, int level) const {
  return BaseStat(hero.Defense, Game().m_DefCfg.Defense_coefficient, star, level);
}
int64_t CardProperties::GetCardBaseMDef(const LHeroConfig& hero, int star, int level) const {
  return BaseStat(hero.MagicDefense, Game().m_DefCfg.MagicDefense_coefficient, star, level);
}

// ---- Monsters ----

CardProperty CardProperties::GetMonsterProperty(int monster) const {
  return GetMonsterProperty(Game().GetLMonsterConfigByID(monster));
}

// The card keeps a pointer to the row, so the row must outlive it. Pass the table's own row, not a
// local copy.
CardProperty CardProperties::GetMonsterProperty(const LMonsterConfig& row) const {
  CardProperty card;
  card.Id = card.heroId = row.Id;
  TakeTimings(card, row);
  card.HealthMax = row.HealthMax;
  card.Restore = row.RestoreHP;
  card.PA = row.Damage;
  card.ARM = row.Defense;
  card.MA = row.Magic;
  card.MR = row.MagicDefense;
  card.CRI = row.CRI;
  card.AntiCRI = row.AntiCRI;
  card.HIT = row.HIT;
  card.EVA = row.EVA;
  card.EnergyMax = row.EnergyMax;
  card.EnergyBase = row.EnergyBase;
  card.HurtProbability = row.DamageRange;
  card.AvoidHurtProbability = row.DefenseRange;
  card.SPMax = row.SPMax;
  card.LV = row.Level;
  card.Type = row.Type;
  card.cfg = &row;
  // Only the enemy lists are filled, as a monster has no skills for the player's side. The aura is
  // the exception and goes into both fields.
  card.SkillListEnemy = row.SkillListEnemy;
  card.SkillPoolEnemy = row.SkillPoolEnemy;
  card.KillSkillIDEnemy = row.KillSkillIDEnemy.value_or(0);
  card.SpecialSkillIDEnemy = row.SpecialSkillIDEnemy;
  card.AuraSkillID = card.AuraSkillIDEnemy = row.AuraSkillIDEnemy;

  // Skill levels follow from the monster's level: at level 30 with an adjustment of 10, the skill
  // stands at 20. One level is added per listed skill in the same order, and the loop below relies
  // on that when it uses one index for both lists.
  for (const int skill : row.SkillListEnemy)
    card.SkillLVs.push_back({skill, row.Level - GrowthOf(skill).LevelLimitAdjustment});
  // In list order, so that a reinforced skill passes on its raised level.
  for (size_t i = 0; i < row.SkillListEnemy.size(); ++i) {
    const LSkillUpgradeConfig& growth = GrowthOf(row.SkillListEnemy[i]);
    if (!Reinforces(growth)) continue;
    // Read once before the inner loop, so that every skill named gets the same raise, even if this
    // one names itself. If A at 20 reinforces B at 15, B rises to 35; if B then reinforces C at
    // 10, C rises to 45.
    const int level = card.SkillLVs[i].lv;
    for (SkillLevel& skill : card.SkillLVs)
      if (std::ranges::find(growth.SkillParam, skill.skillId) != growth.SkillParam.end()) skill.lv += level;
  }
  return card;
}

CardProperties::WaveCount CardProperties::GetBattleBossAndBrotherCount(const std::vector<int>& wave) const {
  WaveCount count{};
  for (const int id : wave) {
    // An id of 0 is an empty place. An id that the monster table lacks still makes the wave count
    // as manned, though it adds to neither number.
    count.any |= id != 0;
    const LMonsterConfig* monster = Game().GetLMonsterConfig().Find(id);
    if (monster && monster->Type == monster_type::Monster) ++count.brothers;
    if (monster && (monster->Type == monster_type::SmallBoss || monster->Type == monster_type::Boss)) ++count.bosses;
  }
  return count;
}

std::optional<CardProperties::WaveCount> CardProperties::GetBattleBossAndBrotherCountByOrder(const LLevelConfig& level,
                                                                                             int wave) const {
  // Waves are numbered from 1 to 3. Any other number gives no value at all, which differs from the
  // zero counts of a wave that exists but is empty.
  switch (wave) {
    case 1:
      return GetBattleBossAndBrotherCount(level.Enemys1ID);
    case 2:
      return GetBattleBossAndBrotherCount(level.Enemys2ID);
    case 3:
      return GetBattleBossAndBrotherCount(level.Enemys3ID);
    default:
      return {};
  }
}

// ---- The demo battle ----

std::map<int, LGuideHeroConfig> CardProperties::GetGuideHeroOwnConfig() const {
  // Keyed by place, so if two rows name the same one, the later row wins. The rows are copied and
  // don't depend on the table afterwards.
  std::map<int, LGuideHeroConfig> heroes;
  for (const LGuideHeroConfig& row : LoadTable<LGuideHeroConfig>())
    if (IsOwnPlace(row.posId)) heroes[row.posId] = row;
  return heroes;
}

// Takes exactly the rows that GetGuideHeroOwnConfig leaves out, so no row of the table is in both
// maps.
std::map<int, LGuideHeroConfig> CardProperties::GetGuideHeroEnemyConfig() const {
  std::map<int, LGuideHeroConfig> heroes;
  for (const LGuideHeroConfig& row : LoadTable<LGuideHeroConfig>())
    if (!IsOwnPlace(row.posId)) heroes[row.posId] = row;
  return heroes;
}
