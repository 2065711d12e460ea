#pragma once
#include <cstddef>

// The bounds of the teams that a player saves.
namespace formula {

constexpr int Presets = 10;            // at the positions from 0 on
constexpr size_t LongestTeamName = 5;  // characters
constexpr int PresetType = 1;          // the only `teamsType`

}  // namespace formula
