#include "Controller/Arena/VersusCtrl.h"
#include "Controller/CrownArenaHome/Records.h"
#include "Data/LDataManager.h"

namespace {

// The two sides of a challenge as its opener names them. The battle view itself shows ArenaBattleLoading.
class CrownBattleLoadingCtrl : public VersusCtrl {
 public:
  using VersusCtrl::VersusCtrl;

  void OnPostLoad() override {
    const auto& data = Data<CrownBattleLoadingData>();
    const ArenaTeams& heroes = Game().GetCrownArenaData();
    ShowSides({.own = heroes.own,
               .enemy = heroes.enemy,
               .enemyName = data.EnemyName,
               .enemyLevel = data.EnemyLevel,
               .OwnRank = data.ownRank,
               .EnemyRank = data.EnemyRank},
              "TID_UI_CrownLoading_Rank");
  }
};

}  // namespace

REGISTER_SCREEN(CrownBattleLoadingCtrl, CrownBattleLoading);
