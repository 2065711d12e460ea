/*
 * Fills a tip with a skill's name and its description at the given level, then places it over the
 * widget that the record names.
 */
#include "Controller/POP/Records.h"
#include "Controller/POP/TipPlace.h"
#include "Data/LDataManager.h"
#include "Excels/SkillTables.h"
#include "Manager/Widgets.h"
#include "UIScripts/Screen.h"
#include "View/POP/SkillIntroducePanel.h"

namespace {

// Explains a skill while a finger holds it.
class SkillIntroduceCtrl : public Screen<SkillIntroducePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<SkillIntroduceData>();
    const LSkillUpgradeConfig& skill = Game().GetSkillUpgradeConfigByID(data.SkillClassID);
    m_View.Name.SetText(Tid(skill.SkillName));
    m_View.Des.SetText(SkillText(skill.SkillDes, data.SkillLevel));
    // StandOver reads the tip's height, so it comes after the texts that may change it.
    StandOver(m_View.Content, data.obj);
  }
};

}  // namespace

REGISTER_SCREEN(SkillIntroduceCtrl, SkillIntroduce);
