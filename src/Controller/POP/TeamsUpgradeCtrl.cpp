#include "Common/Records/TeamsUpgradeData.h"
#include "Data/LDataManager.h"
#include "Excels/DefaultTable.h"
#include "Manager/Widgets.h"
#include "UIScripts/BattleResults.h"
#include "UIScripts/Screen.h"
#include "View/POP/TeamsUpgradePanel.h"

namespace {

// The player has reached a new level. Stands in for the result of the battle that brought it.
class TeamsUpgradeCtrl : public Screen<TeamsUpgradePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening([this] { ReportReady(); });
    MoveAway(UISessionID::Settlement);
    PlayTemporarySound(sound::PlayerLevelUp);
    Game().GetWizardInfoList();  // the new level may open guides
    OnTap(m_View.Exit, [this] { Leave(); });
    Listen(UI_EVENT_WINDOW_OPEN, [this](std::string_view id, const std::any&) {
      if (id == UISessionID::BattleUI || id == UISessionID::SweepAwardBox) GiveWay();
    });

    const auto& data = Data<TeamsUpgradeData>();
    m_View.oldlv.SetText(data.oldPlayLevel);
    m_View.newlv.SetText(data.newPlayLevel);
    m_View.oldcurr.SetText(data.oldPlayEnergy);
    m_View.newcurr.SetText(data.newPlayEnergy);
    EVENT_WEALTH_CHANGES(Wealth::Level, std::to_string(data.newPlayLevel));
    EVENT_WEALTH_CHANGES(Wealth::Vit, {});

    const auto features = Game().GetLUpgradeCfgPrompt(data.oldPlayLevel);
    for (size_t i = 0; i < m_View.Open.size(); ++i) {
      const Node slot = m_View.Open[i];
      slot.SetActive(i <= features.size());
      slot.Find("Have").SetActive(i < features.size());
      slot.Find("Nothing").SetActive(i == features.size());
      if (i < features.size()) SetOpenOpen(slot.Find("Have"), features[i]);
    }
  }

  void HideSession(const UICommonHandler* handler) override {
    MoveBack(UISessionID::Settlement);
    Screen::HideSession(handler);
  }

 private:
  static void SetOpenOpen(Node have, const FeatureLocks::Prompt& feature) {
    SetSprite(have.Find("Icon"), feature.data->ResID);
    have.Find("Title").SetText(Tid(feature.data->Title));
    have.Find("Des").SetText(Tid(feature.data->Dec));
    const bool open = feature.level <= Game().GetOwnLevel();
    have.Find("State_Open").SetActive(open);
    have.Find("State_Next").SetActive(!open);
    have.Find("State_Next").SetText(Tid("TID_UI_TeamsUpgrade_0005", feature.level));
  }

  // A battle has begun by itself, as after the arena's search, or a sweep that was asked for while this panel was on
  // its way. The news can wait for the end.
  void GiveWay() {
    const auto& news = Data<TeamsUpgradeData>();
    Close();
    Game().TellNewLevel(news.oldPlayLevel, news.newPlayEnergy - news.oldPlayEnergy);
  }

  // A lesson that this level offers begins at home. One that has met this pop-up there goes on.
  void Leave() {
    PlaySound(sound::Back);
    Close();
    const auto lesson =
        TheGuide().IsGuideForceComplete() ? Game().ReturnWeakGuide(UISessionID::TeamsUpgrade) : std::nullopt;
    if (!lesson && TheUI().IsShownScene(UISessionID::Home))
      TheGuide().CheckGuideForce(Trigger::Ready, UISessionID::Home);
    if (!lesson) return;
    const auto goHome = [lesson] {
      TheUI().GoBackHome();
      host::After(0.5, [lesson] {
        TheGuide().CheckGuideForce(Trigger::Ready, UISessionID::TeamsUpgrade, lesson->id, lesson->startStep);
      });
    };
    const auto result = TheUI().Shown<CampaignResult>(UISessionID::Settlement);
    result ? result->Leave(goHome) : goHome();
  }
};

}  // namespace

REGISTER_SCREEN(TeamsUpgradeCtrl, TeamsUpgrade);
