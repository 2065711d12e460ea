#pragma once
#include <vector>

struct EmbattleInfo;

// Every voice that a battle can play, each once. Against a server's team the music is that of the level type.
std::vector<int> BattleVoices(const EmbattleInfo& info, bool serverTeam);
