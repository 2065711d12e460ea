#include <algorithm>

#include "Common/Records/HeroInfoShowData.h"
#include "Common/Records/RoleAttributeData.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Excels/SkillTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/HeroLooks.h"
#include "UIScripts/Screen.h"
#include "View/CardUpgrade/RoleAttributePanel.h"

namespace {

// An own hero's record; of another one, what he would be on his first day.
HeroData RecordOf(int heroId) {
  if (const HeroDataPtr own = Game().GetSaveHeroData(heroId)) return *own;
  const int star = Game().GetHeroConfigByID(heroId).star_level;
  const CardProperty design = Game().GetCardGeneralProperty(heroId, star, 1);
  HeroData hero;
  static_cast<HeroStats&>(hero) = design;
  hero.heroId = heroId;
  hero.level = hero.qualityLevel = 1;
  hero.starLevel = star;
  hero.fc = static_cast<int>(design.fc);
  hero.Card_Pic = design.Card_Pic;
  return hero;
}

// One hero at a glance, while the player picks a team.
class RoleAttributeCtrl : public Screen<RoleAttributePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    CloseOn(m_View.BGBut, Data<RoleAttributeData>().theCallBack);
    const HeroData hero = RecordOf(Data<RoleAttributeData>().HeroId);
    const auto stats = StatValues(hero);
    for (size_t i = 0; i < stats.size(); ++i) m_View.Values[i].SetText(static_cast<int64_t>(stats[i]));
    const int need = Game().GetHeroUpgradeConfigByID(hero.level).Need;
    m_View.HeroLV.SetText(hero.level);
    m_View.EXPtxt.SetText(std::max(0, need - hero.currentExp));
    m_View.EXPImg.SetFill(FillOf(hero.currentExp, need));
    SetRole(hero);
    SetSkill(hero.heroId);
  }

 private:
  void SetRole(const HeroData& hero) {
    GetMgr(mgr_name::PrefabManager)
        .SetSquareHero2(m_View.Card, {}, hero.heroId, hero.Card_Pic, hero.fc, hero.starLevel, hero.qualityLevel);
    if (!TheGuide().IsGuideForceComplete()) return;
    m_View.Card.Find("Button").OnPress([id = hero.heroId] {
      PlaySound(sound::Confirm);
      OpenWindow(HeroInfoShowData{id});
    });
  }

  // All that he has at his last star.
  void SetSkill(int heroId) {
    const LStarConfig* top = Game().GetMaxSkillList(heroId);
    if (!top) return;
    for (const int id : top->SkillList) {
      const LSkillUpgradeConfig& skill = Game().GetSkillUpgradeConfigByID(id);
      const Node row = AddRow(m_View.Skill, m_View.Content, std::to_string(id));
      row.Find("up/Des/Name").SetText(Tid(skill.SkillName));
      row.Find("up/Des/Introduce").SetText(SkillText(skill.SkillMiniDes, 1));
      if (skill.SkillIcon) newObjectSetParent(skill.SkillIcon, row.Find("up/SkillIcon"));
      row.Find("Boundary").SetActive(id != top->SkillList.back());
    }
  }
};

}  // namespace

REGISTER_SCREEN(RoleAttributeCtrl, RoleAttribute);
