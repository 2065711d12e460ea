#pragma once
#include <array>

// The lines in which the hero screens list a hero's numbers: the name of the widget, and its label. Many show only the
// first five.
struct StatLine {
  const char *Name, *Label;
};
inline constexpr size_t MainStatLines = 5;
inline constexpr std::array<StatLine, 9> StatLines = {{{"Life", "TID_UI_Card_0012"},
                                                       {"Recover", "TID_UI_Card_0013"},
                                                       {"Attack", "TID_UI_Card_0014"},
                                                       {"Armor", "TID_UI_Card_0016"},
                                                       {"MagicResistance", "TID_UI_Card_0017"},
                                                       {"Hit", "TID_UI_Card_0021"},
                                                       {"Dodge", "TID_UI_Card_0020"},
                                                       {"Crit", "TID_UI_Card_0022"},
                                                       {"AntiCrit", "TID_UI_Card_0025"}}};

// A hero's numbers in that order.
template <typename Stats>
std::array<double, StatLines.size()> StatValues(const Stats& hero) {
  return {hero.HealthMax, hero.Restore, hero.PA, hero.ARM, hero.MR, hero.HIT, hero.EVA, hero.CRI, hero.AntiCRI};
}
