#pragma once
#include <array>
#include <map>

#include "Common/Records/BattleUIData.h"

struct LLevelTypeConfig;

// The hero team that the player last took into battles of one type, kept on this machine for each role. A team maps the
// slots 1 to 5 to hero config ids, 0 = empty; an empty map says that none is known.
void SetCorpData(const LLevelTypeConfig& levelType, const std::array<int, 5>& heroes);
std::map<int, int> GetCorpData(const LLevelTypeConfig& levelType);
