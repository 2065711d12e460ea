#include "Controller/Arena/ArenaFight.h"

#include <utility>

#include "Battle/LBattlePVPFromPVE.h"
#include "Data/LDataManager.h"
#include "Data/OpenErrorDesPanel.h"

void StartArenaFight(int levelType, BattleResultCallback onResult) {
  const ArenaTeams& sides = Game().GetArenaData();
  LBattlePVPFromPVE::Instance().InitData(Game().GetLevelTypeConfig(levelType), sides.own, sides.enemy,
                                         std::move(onResult));
}

void ReturnWithoutResult(int code) {
  OpenErrorDesPanel(code);
  TheUI().ReturnAfterBattle();
}
