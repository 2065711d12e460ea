#include "Controller/CardUpgrade/Records.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Host/Random.h"
#include "UIScripts/HeroLooks.h"
#include "UIScripts/Screen.h"
#include "View/CardUpgrade/CardUpQualityPanel.h"

namespace {

// What a new quality has brought.
class CardUpQualityCtrl : public Screen<CardUpQualityPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    OnTap(m_View.BGBut, [this] { Close(); });
    MoveAway(UISessionID::CardUpgrade);
    const HeroData &before = *Data<HeroStepData>().OldData, &hero = *Data<HeroStepData>().NewData;
    const auto& lines = Game().GetHeroConfigByID(hero.heroId).IntroductionDialogue;
    m_View.Talk.Parent().SetActive(!lines.empty());
    if (!lines.empty()) m_View.Talk.SetText(Tid(lines[host::Random(0, std::ssize(lines) - 1)]));
    ShowFigure(m_View.Body, hero.heroId);
    ShowGradedName(m_View.Name.Find("OldValue"), hero.heroId, before.qualityLevel);
    ShowGradedName(m_View.Name.Find("NewValue"), hero.heroId, hero.qualityLevel);
    m_View.Compare(before, hero);
    m_View.FC.Find("OldValue").SetText(before.fc);
    m_View.FC.Find("NewValue").SetText(hero.fc);
  }

  void HideSession(const UICommonHandler* handler) override {
    MoveBack(UISessionID::CardUpgrade);
    Screen::HideSession(handler);
  }
};

}  // namespace

REGISTER_SCREEN(CardUpQualityCtrl, CardUpQuality);
