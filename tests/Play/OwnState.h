#pragma once
#include <map>
#include <string>

// The game's copy of the player's state, value by value: {"hero 1001 level", "12"}. What goes by the clock is there as
// the moment of its end.
using OwnState = std::map<std::string, std::string>;
OwnState ReadOwnState();

// A line for each value in which the two differ, by more than the clock moves on in a login.
std::string Differences(const OwnState& held, const OwnState& fresh);
