#pragma once
#include "Battle/BattleEnums.h"

// The state that all heroes of a battle share.

inline Enum_Battlefield_Type GlobleBattleState = Enum_Battlefield_Type::Over;
inline bool attackFreeze = false;      // an attack other than an ultimate holds the battlefield
inline int g_KillSkillCount_Own = 0;   // ultimates in their black screen, of either side
inline int g_KillSkillCount_Own1 = 0;  // no count: the banner (1 to 5) of the last ultimate
inline int g_BlackScreenHeroPos = 0;   // position whose ultimate darkens the screen, 0 none
