#pragma once
#include <cstdint>

#include "server/Call.h"

namespace practice {

// What is counted of a player, for missions, stage quests and events alike. The numbers stand in the players' file;
// 1 to 12 are also the goals of the daily missions.
enum class Deed {
  MainLevelWon = 1,  // sweeps too
  EliteLevelWon = 2,
  MaterialLevelFought = 3,
  HeroLevelUp = 4,  // counted by Call::Teach
  SkillUp = 5,
  EquipmentLevelUp = 6,
  Draw = 7,
  LadderFight = 8,
  ExpeditionWon = 9,
  HuntStarted = 10,
  EnergySpent = 11,  // counted by Call::Take
  ShopPurchase = 12,
  DiamondsSpent = 13,  // counted by Call::Take
  LoginDay = 14,       // counted at the first request after midnight
  Recharge = 15,
  DiamondsRecharged = 16,  // without gifts; one call for each payment
  LadderWon = 17,
  ErrandSucceeded = 18,
  BalloonGame = 19,
  NewTowerFloor = 20,  // each floor above his best so far
};

// Counts it, and tells every family that listens (Registry::OnDeed).
void Did(Call& call, Deed deed, int64_t count = 1);

int64_t Tally(Call& call, Deed deed);  // in all
// In Today(hour), ThisWeek(hour) or any other period of whole hours within the last five weeks.
int64_t Tally(Call& call, Deed deed, const Period& period);

}  // namespace practice
