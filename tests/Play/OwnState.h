#pragma once
#include <map>
#include <string>

// The game's copy of the player's state, value by value: {"hero 1001 level", "12"}. What grows by the clock is left
// out.
using OwnState = std::map<std::string, std::string>;
OwnState ReadOwnState();

// A line for each value in which the two differ.
std::string Differences(const OwnState& held, const OwnState& fresh);
