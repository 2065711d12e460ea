#include "Controller/BattleStatistics/ModeResults.h"
#include "Data/LDataManager.h"
#include "Excels/TextTables.h"
#include "Manager/Widgets.h"
#include "View/BattleStatistics/ExpeditionFailurePanel.h"

namespace {

constexpr int SoundPress = 5000, SoundConfirm = 5003, SoundLoss = 4022;
constexpr int MusicExpedition = 1056;

// An expedition that did not get through, and what would help.
class ExpeditionFailureCtrl : public Screen<ExpeditionFailurePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    PlayTemporarySound(SoundLoss);
    SetSprite(m_View.Housekeeper, LDataManager::Instance().GetLHousekeeperConfigByID(1).UIPic);
    OnTap(m_View.ReportBut, [this] {
      const auto& end = Data<ExpeditionFailureData>();
      PlaySound(SoundPress);
      OpenWindow(UISessionID::BattleStatisticsHurt,
                 BattleStatisticsHurtData{end.data, AllWaves(end.enemyHeros), false});
    });
    OnTap(m_View.ManageBut, [this] { Return(SoundPress); });
    OnTap(m_View.ForgeBut, [this] { GrowHeroes(GrowthTab::Equipment); });
    OnTap(m_View.HeroBut, [this] { GrowHeroes(GrowthTab::Star); });
    OnTap(m_View.RetureBut, [this] { Return(SoundConfirm); });
  }

  void HideSession(const UICommonHandler* handler) override {
    PlayMusic(MusicExpedition);
    MoveBack(UISessionID::MainPage);
    Screen::HideSession(handler);
  }

 private:
  void Return(int sound) {
    PlaySound(sound);
    Close();
    TheUI().ReturnAfterBattle(MusicExpedition);
  }
};

}  // namespace

void RegisterExpeditionFailure(UIManager& ui) { ui.Register<ExpeditionFailureCtrl>(UISessionID::ExpeditionFailure); }
