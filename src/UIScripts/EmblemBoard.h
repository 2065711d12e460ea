#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Data/HeroRecord.h"
#include "Excels/GemTables.h"
#include "Host/Node.h"

// How screens show an emblem. Where one is asked for by pointer, null stands for none.

const TattooRecord* WornEmblem(const HeroRecord& hero);
std::optional<double> AttributeOf(const TattooRecord& emblem, int attribute);
std::string EmblemAmount(int attribute, double value);  // "12.5%", or "12" for the few that are no percentages
std::string EmblemAttributeName(size_t place);
std::string EmblemBonusAt(const TattooRecord& emblem, int level, size_t place);  // a base attribute, by the tables
std::vector<TattooSkillEffect> EffectsOf(const TattooRecord& emblem);            // those that can be read

// The template UI2/Emblem/Parts/Wearer: the hero's picture beside icon, name, level and stars.
void ShowEmblem(host::Node frame, int heroPicture, const TattooRecord* emblem, const std::string& levelSign = "lv ");
// Four rows with "Text" and "OldValue".
void ShowEmblemBonuses(host::Node rows, const TattooRecord* emblem);
// The template UI2/Emblem/Parts/Effects.
void ShowEmblemEffects(host::Node area, const TattooRecord* emblem);
