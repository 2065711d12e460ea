#pragma once
#include <functional>
#include <string_view>

#include "Controller/BattleOptions/Records.h"

// Shows the team picker in place of that screen, which stays open out of sight. A confirmed team is saved for the level
// type, and then `saved` runs: PickTeam(GetSessionId(), {.LevelType = 3}, Kept([this] { … }));
void PickTeam(std::string_view screen, PvEOptionsData options, std::function<void()> saved);
