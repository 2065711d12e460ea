#include <algorithm>

#include "Controller/Arena/VersusCtrl.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"

namespace {

// Covers the scene while a fight of either arena loads. The enemies stand as they will in the battle.
class ArenaBattleLoadingCtrl : public VersusCtrl {
 public:
  using VersusCtrl::VersusCtrl;

  void OnPostLoad() override {
    ArenaTeams sides = Game().GetArenaData();
    std::ranges::stable_sort(sides.enemy, {},
                             [](const HeroRecordPtr& hero) { return Game().GetHeroConfigByID(hero->heroId).Priority; });
    if (sides.enemy.size() > 5) sides.enemy.resize(5);
    ShowSides(sides, "TID_UI_ArenaLoading_Rank");
  }
};

}  // namespace

REGISTER_SCREEN(ArenaBattleLoadingCtrl, ArenaBattleLoading);
