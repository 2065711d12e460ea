#include "Controller/LiangJin/Records.h"
#include "Data/LDataManager.h"
#include "Excels/ActivityTables.h"
#include "Manager/Widgets.h"
#include "View/Event/AlchemyTimePanel.h"

namespace {

// A poster for the limited-time draw and its hero.
class AlchemyTimeCtrl : public EventPage<AlchemyTimePanel> {
 public:
  using EventPage::EventPage;

 private:
  void Fill() override {
    constexpr int LimitedTimeDraw = 3;
    m_View.BtnGo.OnPress([this] { LeaveFor(LiangJinData{LimitedTimeDraw}); });
    ShowPeriod();
    if (m_Entry.resId == 0) return;
    const LActivityLianJinConfig& poster = Game().GetLActivityLianJinConfigByID(static_cast<int>(m_Entry.resId));
    newObjectSetParent(poster.Hero, m_View.HeadImage, true);
    m_View.PlayDes.SetText(InOwnLanguage(poster.Dec));
    m_View.SSR.SetText(InOwnLanguage(poster.aptitude));
    m_View.Star.SetText(InOwnLanguage(poster.star_level));
    m_View.Skill.SetText(InOwnLanguage(poster.EXName));
    m_View.SkillDes.SetText(InOwnLanguage(poster.EXDec));
  }
};

}  // namespace

REGISTER_SCREEN(AlchemyTimeCtrl, AlchemyTime);
