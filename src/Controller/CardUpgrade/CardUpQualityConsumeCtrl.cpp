#include "Controller/CardUpgrade/CardUpgradeCtrl.h"
#include "Controller/CardUpgrade/ItemStock.h"
#include "Data/LDataManager.h"
#include "Excels/StepKey.h"
#include "HeroQualityUpProto.pb.h"
#include "UIScripts/HeroLooks.h"
#include "View/CardUpgrade/CardUpQualityConsumePanel.h"

namespace {

// Asks for the materials of a hero's next quality.
class CardUpQualityConsumeCtrl : public Screen<CardUpQualityConsumePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.ExitBut.OnPress([this] { Close(); });
    m_View.TupoBtn.OnPress([this] { Confirm(); });
    m_Before = Present();
    if (!m_Before) throw host::GameError("a quality for a hero that the player does not have");
    ShowCard(m_View.Prefab1, m_Before->qualityLevel);
    ShowCard(m_View.Prefab2, m_Before->qualityLevel + 1);
    ListMaterials(m_View.ConsumeItem, Materials(), true);
  }

 private:
  HeroDataPtr Present() const { return Game().GetSaveHeroData(Data<CardUpQualityConsumeData>().HeroId); }
  const std::vector<ItemCost>& Materials() const {
    return Game().GetQualityConfigByID(StepKey(m_Before->heroId, m_Before->qualityLevel)).MaterialList;
  }

  void ShowCard(Node place, int quality) {
    const Node card = TheUI().m_AssetDic.Form("ItemCard").Create(place);
    GetMgr(mgr_name::PrefabManager).SetItemByHero(card, place, m_Before->UIHead, quality);
    ShowGrade(card.Find("QualityAdd"), quality);
    ShowGradedName(place.Find("Name"), m_Before->heroId, quality);
  }

  void Confirm() {
    // An earlier press did it, and its answer was lost.
    if (Present()->qualityLevel > m_Before->qualityLevel) return Raised();
    for (const ItemCost& cost : Materials())
      if (IsShort(cost)) return Refuse(NotEnoughOf(cost.Item));
    tutorial::HeroQualityUpRequest request;
    request.set_heroid(m_Before->id);
    Request(request, [this] {
      if (is_shown) Raised();
    });
  }

  void Raised() {
    PlayTemporarySound(sound::HeroQualityUp);
    Close();
    if (const auto screen = TheHeroScreen()) {
      screen->Refresh(m_Before->heroId, Data<CardUpQualityConsumeData>().Tab);
      ShowOwnHeroes(m_Before->heroId);
    }
    OpenWindow(UISessionID::CardUpQuality, HeroStepData{m_Before, Present()});
  }

  HeroDataPtr m_Before;
};

}  // namespace

REGISTER_SCREEN(CardUpQualityConsumeCtrl, CardUpQualityConsume);
