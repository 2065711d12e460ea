#pragma once
#include <array>
#include <cstddef>

// What gems and emblems give. Like all in this folder, the game's previews and the practice server both reckon with it.
// A level that the tables lack throws GameError.
namespace formula {

// A gem's main attribute. `effect` is its LNuclearEffectConfig row, `factor` the gem's own random one.
double GemAttribute(int effect, int level, int star, double factor);

// The ids of an emblem's four base attributes, by place: health, attack, armour, magic resistance.
inline constexpr std::array EmblemAttributes = {18, 15, 16, 17};
double EmblemAttribute(int kind, int quality, int level, size_t place);             // in percent, cut to one decimal
double EmblemEffect(int kind, int level, size_t place, double base, double added);  // its first or second skill effect

}  // namespace formula
