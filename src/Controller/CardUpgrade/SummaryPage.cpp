#include <span>

#include "Common/Records/HeroInfoShowData.h"
#include "Common/ShowPart.h"
#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Manager/LSoundManager.h"
#include "Manager/Widgets.h"
#include "UIScripts/HeroLooks.h"
#include "View/CardUpgrade/StatLines.h"

namespace {

// The level, then as many stats as there are texts.
void ShowValues(std::span<Node> texts, const HeroData& hero) {
  const auto stats = StatValues(hero);
  texts[0].SetText(hero.level);
  for (size_t i = 1; i < texts.size(); ++i) texts[i].SetText(host::ShowNumber(stats[i - 1]));
}

}  // namespace

void SummaryPage::Start() {
  m_View.RoleCard.Find("Button").OnPress([this] {
    PlaySound(sound::Confirm);
    const int id = Hero().heroId;
    GetMgr(mgr_name::SoundManager).Load_HeroAudioSource(id, [id, view = m_View.Root] {
      if (view) OpenWindow(HeroInfoShowData{id});
    });
  });
}

void SummaryPage::SetRole() {
  const HeroData& hero = Hero();
  GetMgr(mgr_name::PrefabManager)
      .SetSquareHero2(m_View.RoleCard, {}, hero.heroId, hero.Card_Pic, hero.fc, hero.starLevel, hero.qualityLevel);
  ShowGrade(m_View.RoleCard.Find("QualityAdd"), hero.qualityLevel);
}

void SummaryPage::SetAttribute() { ShowValues(m_View.SummaryValues, Hero()); }

void SummaryPage::SetIndex() {
  const HeroData& hero = Hero();
  SetSprite(m_View.Info_Head, hero.SpUI_Head);
  m_View.Info_NiName.SetText(hero.Name);
  m_View.Info_TitleName.SetText(Tid(hero.Title));
  m_View.Backdrop_txt.SetText(hero.description);
  m_View.Location_txt.SetText(Tid(Game().GetHeroConfigByID(hero.heroId).description2));
  for (int i = 0; i < 3; ++i) Reveal(m_View.Categories[i], hero.category == i + 1);
  m_View.Info_FC_Value.SetText(hero.fc);
  ShowValues(m_View.ProfileValues, hero);
}
