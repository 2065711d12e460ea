#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/Rows.h"

// LEquipConfig.Type, which is the slot too.
namespace slot {
enum : int { Weapon = 1, Top, Bottom, Shoes, AttackAccessory, DefenceAccessory };
}

// How heroes and their equipment grow. The screens promise by these formulas what the server then gives by them.
namespace formula {

// R, SR or SSR; any other aptitude counts 1.
double ByAptitude(const LHeroConfig& hero, double r, double sr, double ssr);

// What level and star give of health, restore, attack, armour and magic resistance.
using MainStats = std::array<int64_t, 5>;
MainStats GrownStats(const LHeroConfig& hero, int level, int star);

// A hero holds this many skills from the start; their stars let them grow. Each later star brings a new one.
inline constexpr int FirstSkills = 3;
const LSkillUpgradeConfig* SkillOfStar(int heroId, int star);  // null for a star without one

// What a reset costs after so many earlier ones: an item that stands in for the price when `held` says that there is
// enough of it, else the price itself. None when the tables name none.
std::optional<ItemCount> ResetPrice(int aptitude, int resets, const std::function<int64_t(int item)>& held);

// Such a skill lends its level to those of its SkillParam.
bool Reinforces(const LSkillUpgradeConfig& growth);

// The types of equipment's attributes.
namespace equip_attribute {
enum : int { Health = 1, Restore, Attack, MagicAttack, Armour, Resistance, Hit, Dodge, Crit, AntiCrit };
}

constexpr bool IsAccessory(int type) { return type == slot::AttackAccessory || type == slot::DefenceAccessory; }
int MaterialClassOf(int accessory);  // the class of the items that it feeds on
inline bool IsTopQuality(const LEquipQualityConfig& quality) { return quality.NeedLevel.value_or(0) == 0; }
double EquipValue(const EquipAttribute& attribute, int level, const LEquipStarConfig& star);

// What some units of material make of an accessory.
struct AccessoryGain {
  static constexpr size_t MostUnits = 6;  // at one time
  int Level = 0;
  int Exp = 0, Need = 0;  // inside that level; at the cap, of the step that reached it
  int Added = 0;          // all experience, also what is lost beyond the cap
  int64_t Gold = 0;
  size_t Useful = 0;  // the units up to the one that reaches the cap
  bool AtCap = false;
};
AccessoryGain FeedAccessory(const LEquipQualityConfig& quality, int level, int exp, const std::vector<int>& units);

}  // namespace formula
