#include "Common/Records/HeroInfoShowData.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "Manager/LSoundManager.h"
#include "Manager/Widgets.h"
#include "View/Event/FirstPayPanel.h"

namespace {

// The reward for the very first recharge, with three heroes that it leads to.
class FirstPayCtrl : public OfferPage<FirstPayPanel> {
 public:
  using OfferPage::OfferPage;

 private:
  void Fill() override {
    m_Entry.activityId = m_Entry.activityType = static_cast<int>(ENUM_Event::ActivityFirstPay);
    m_View.CheckTips.SetText(m_Params["Tips1"].Text());
    m_View.Title.SetText(m_Params["Tips2"].Text());
    m_View.Tips.SetText(m_Params["Tips3"].Text());
    int number = 0;
    for (const Node card : m_View.CheckBtn) {
      const int hero = m_Params["Hero" + std::to_string(++number)].Number();
      card.SetActive(hero != 0 && host::Guard([&] { ShowHero(card, hero); }));
    }
    Refresh(true);
  }

  void ShowHero(Node card, int hero) {
    SetSprite(card.Find("Hero"), Game().GetHeroConfigJudgmentWakeByID(hero).Card_Pic);
    card.Find("Name").SetText(Tid(Game().GetHeroConfigByID(hero).Name));
    card.OnPress([hero] {
      GetMgr(mgr_name::SoundManager).Load_HeroAudioSource(hero, [hero] { OpenWindow(HeroInfoShowData{hero}); });
    });
  }

  // The home hub presents the offer once by itself; now the player has seen it.
  void Leave() override {
    OfferPage::Leave();
    auto& progress = Game().WizardInfoData;
    if (!progress || progress->rechargeUIFlag != 1) return;
    constexpr int OfferKind = 3;
    progress->rechargeUIFlag = 2;
    Game().SetStatisticsIDSave(OfferKind, 2);
  }
};

}  // namespace

REGISTER_SCREEN(FirstPayCtrl, FirstPay);
