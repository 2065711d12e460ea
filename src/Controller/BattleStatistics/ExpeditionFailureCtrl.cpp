#include "Controller/BattleStatistics/Records.h"
#include "Data/LDataManager.h"
#include "Excels/TextTables.h"
#include "Manager/Widgets.h"
#include "View/BattleStatistics/ExpeditionFailurePanel.h"

namespace {

// An expedition that did not get through, and what would help.
class ExpeditionFailureCtrl : public Screen<ExpeditionFailurePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    PlayTemporarySound(sound::ResultLost);
    SetSprite(m_View.Housekeeper, Game().GetLHousekeeperConfigByID(1).UIPic);
    OnTap(m_View.ReportBut, [this] {
      const auto& end = Data<ExpeditionFailureData>();
      PlaySound(sound::Press);
      OpenWindow(BattleStatisticsHurtData{end.data, AllWaves(end.enemyHeros), false});
    });
    OnTap(m_View.ManageBut, [this] { Return(sound::Press); });
    OnTap(m_View.ForgeBut, [this] { GrowHeroes(GrowthTab::Equipment); });
    OnTap(m_View.HeroBut, [this] { GrowHeroes(GrowthTab::Star); });
    OnTap(m_View.RetureBut, [this] { Return(sound::Confirm); });
  }

  void HideSession(const UICommonHandler* handler) override {
    PlayMusic(music::Expedition);
    MoveBack(UISessionID::MainPage);
    Screen::HideSession(handler);
  }

 private:
  void Return(int sound) {
    PlaySound(sound);
    Close();
    TheUI().ReturnAfterBattle();
  }
};

}  // namespace

REGISTER_SCREEN(ExpeditionFailureCtrl, ExpeditionFailure);
