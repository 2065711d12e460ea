#include "Controller/BattleStatistics/ResultScreen.h"

#include "Controller/BattleStatistics/Records.h"

namespace {

class ExpeditionFinishCtrl : public ResultScreen {
 public:
  using ResultScreen::ResultScreen;

  void OnPostLoad() override {
    GateOpening();
    const auto& end = Data<ExpeditionFinishData>();
    Announce(true, "TID_UI_ExpeditionFinish_0001", "TID_UI_Battle_0023");
    ShowTeam(end.data, true);
    ShowRewards(end.itemlist);
    OfferReport(end.data, AllWaves(end.enemyHeros), true);
    OnTap(m_View.DetermineBut, [this] { Return(); });
  }
};

}  // namespace

REGISTER_SCREEN(ExpeditionFinishCtrl, ExpeditionFinish);
