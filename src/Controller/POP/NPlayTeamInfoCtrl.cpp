/*
 * Fills a pop-up from the record it was opened with: a square card for each hero, then the team's
 * fc and name, and last its place over the widget that the record names.
 */
#include "Controller/POP/TipPlace.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "UIScripts/Ranking.h"
#include "UIScripts/Screen.h"
#include "View/POP/NPlayTeamInfoPanel.h"

namespace {

// The heroes of another team.
class NPlayTeamInfoCtrl : public Screen<NPlayTeamInfoPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    const auto& data = Data<NPlayTeamInfoData>();
    for (const HeroBaseRecord& hero : data.data)
      GetMgr(mgr_name::PrefabManager)
          .SetSquareCard(TakeWidget("SquareCard"), m_View.Corp,
                         Game().GetHeroConfigJudgmentWakeByID(hero.heroId).UIHead, hero.level, hero.fc, hero.starLevel,
                         hero.qualityLevel);
    m_View.FC.SetText(data.fc);
    m_View.FC.SetActive(!data.fc.empty());
    m_View.Name.SetText(data.name);
    // Only with istop set does lenth lift the tip; otherwise it stands at the usual gap.
    StandOver(m_View.m_Content, data.obj, data.istop ? data.lenth : 0);
    m_View.btnExit.OnPress([this] { Close(); });
  }
};

}  // namespace

REGISTER_SCREEN(NPlayTeamInfoCtrl, NPlayTeamInfo);
