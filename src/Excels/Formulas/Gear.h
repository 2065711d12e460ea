#pragma once
#include <array>
#include <cstddef>
#include <cstdint>
#include <vector>

// What gems and emblems give. Like all in this folder, the game's previews and the practice server both reckon with it.
// A level that the tables lack throws GameError.
namespace formula {

// A level, and the experience gathered within it.
struct GearProgress {
  int Level = 0;
  int64_t Exp = 0;
};

// What a devoured piece yields, and the gold that devouring it costs.
struct Fodder {
  int64_t Exp = 0, Gold = 0;
  Fodder& operator+=(const Fodder& more) { return *this = {Exp + more.Exp, Gold + more.Gold}; }
};

// --- Gems ---

// The types of their attributes. They are not those of equipment; 9 and 10 are percentages.
namespace gem_attribute {
enum : int { Attack = 1, Armour, Resistance, Health, Hit, Dodge, Crit, Restore, Damage, Protection, AntiCrit = 50 };
}

inline constexpr int GemTopLevel = 18;
inline constexpr int LevelsForSubAttribute = 3;  // each third level adds or raises one
inline constexpr size_t MostSubAttributes = 4;
inline constexpr int GemsForFirstEffect = 2, GemsForSecondEffect = 4;  // of one set, on one hero

// A gem's main attribute. `effect` is its LNuclearEffectConfig row, `factor` the gem's own random one.
double GemAttribute(int effect, int level, int star, double factor);
double GemSubAttribute(int effect, int level, int star, double factor);  // by the sub-attribute's own level
// The LNuclearEffectConfig rows that worn gems of these kinds switch on. A kind that the tables lack counts for no set.
std::vector<int> GemSetEffects(const std::vector<int>& kinds);

int64_t GemNeed(int level, int star);  // experience to the next level
Fodder GemAsFodder(int kind, int level, int star);
GearProgress GemGrown(GearProgress from, int star);  // its experience turned into levels; none is left at the top

// --- Emblems ---

inline constexpr int EmblemQualities = 4;
inline constexpr size_t EmblemsInMix = 5;
inline constexpr int NoNextStar = -1;  // the Limit_Star of the last star

// The ids of an emblem's four base attributes, by place: health, attack, armour, magic resistance.
inline constexpr std::array EmblemAttributes = {18, 15, 16, 17};
double EmblemAttribute(int kind, int quality, int level, size_t place);             // in percent, cut to one decimal
double EmblemEffect(int kind, int level, size_t place, double base, double added);  // its first or second skill effect

int64_t EmblemNeed(int level, int quality);
Fodder EmblemAsFodder(int kind, int level, int quality);
GearProgress EmblemGrown(GearProgress from, int quality, int star);  // no further than the star allows

struct EmblemGrade {
  int Quality = 0, Star = 0, Level = 0;
};
bool ServesForNextStar(const EmblemGrade& fodder, const EmblemGrade& worn);

}  // namespace formula
