#pragma once
#include "CommonProto.pb.h"
#include "Excels/ArenaTables.h"
#include "server/Dice.h"

namespace practice {

// The place and the waves of a battle instruction for a player of that level. No hero stands in two waves.
tutorial::ZCleanerBattleTeam MakeBattle(const LZCleanerEventConfig& row, int level, Dice& dice);
// As a player is told of it. Its effects are not kept: another version of the tables may number buffs anew.
tutorial::ZCleanerEventInfo WithEffects(tutorial::ZCleanerEventInfo instruction);

}  // namespace practice
