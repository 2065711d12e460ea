#include "Common/ShowPart.h"
#include "Controller/CardUpgrade/Records.h"
#include "Excels/Formulas/Heroes.h"
#include "Excels/SkillTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/HeroLooks.h"
#include "UIScripts/Screen.h"
#include "View/CardUpgrade/CardStarUpgradePanel.h"

namespace {

// What a new star has brought.
class CardStarUpgradeCtrl : public Screen<CardStarUpgradePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    GateOpening();
    OnTap(m_View.BGBut, [this] { Close(); });
    const HeroData& hero = *Data<HeroStepData>().NewData;
    PlayTemporarySound(sound::StarUp);
    ShowFigure(m_View.Body, hero.heroId);
    for (int star = 1; star <= m_View.StartPre.ChildCount(); ++star) {
      Reveal(m_View.StartPre.Child(star - 1).Find("Got"), star < hero.starLevel);
      Reveal(m_View.StartPre.Child(star - 1).Find("Get"), star == hero.starLevel);
    }
    m_View.Compare(*Data<HeroStepData>().OldData, hero);

    const LSkillUpgradeConfig* skill = formula::SkillOfStar(hero.heroId, hero.starLevel);
    m_View.StarSkill.SetActive(skill != nullptr);
    if (!skill) return;
    m_View.Prompt.SetText(
        Tid(hero.starLevel <= formula::FirstSkills ? "TID_UI_StarUpgrade_0002" : "TID_UI_StarUpgrade_0001"));
    if (skill->SkillIcon) newObjectSetParent(skill->SkillIcon, m_View.StarSkill.Find("SkilPre"));
    m_View.StarSkill.Find("SkillName").SetText(Tid(skill->SkillName));
    m_View.StarSkill.Find("SkillDes").SetText(SkillText(skill->SkillMiniDes, 1));
  }
};

}  // namespace

REGISTER_SCREEN(CardStarUpgradeCtrl, CardStarUpgrade);
