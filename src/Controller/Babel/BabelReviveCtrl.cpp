#include <string>

#include "Controller/Babel/Records.h"
#include "Controller/POP/Records.h"
#include "DarkSpaceReliveHeroProto.pb.h"
#include "Data/LDataManager.h"
#include "UIScripts/HeroCard.h"
#include "UIScripts/Screen.h"
#include "View/Babel/BabelRevivePanel.h"

namespace {

// Brings a hero who fell in the tower back, for diamonds. The tower does not offer it yet.
class BabelReviveCtrl : public Screen<BabelRevivePanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    CloseOn(m_View.BGBut);
    Refresh();
  }

 private:
  void Refresh() {
    const auto& fallen = Data<BabelReviveData>().DelHeroList;
    m_View.Cards.DestroyChildren();
    m_View.NotHeroDead.SetActive(fallen.empty());
    for (const auto& entry : fallen)
      for (const auto& [configId, hero] : Game().GetSaveHeroList())
        if (hero->id == entry.heroid()) AddHero(*Game().GetSaveHeroData(configId));
  }

  void AddHero(const HeroData& hero) {
    const Node card = NewHeroCard(m_View.Cards, hero);
    card.SetName(std::to_string(hero.id));
    card.Find("But").SetActive(true);
    card.Find("But").OnPress([this, id = hero.id, name = hero.Name] { Offer(id, name); });
  }

  void Offer(int64_t hero, const std::string& name) {
    if (Data<BabelReviveData>().ReviveCount <= 0) return ShowToast(Tid("TID_Tips_Babel_NoRevives"));
    OpenWindow(
        CostDialog(Tid("TID_UI_Babel_ReviveOffer", name), item::Diamonds, 50, Kept([this, hero] { Revive(hero); })));
  }

  void Revive(int64_t hero) {
    tutorial::DarkSpaceReliveHeroRequest request;
    request.set_heroid(hero);
    Request(request, [this] { Refresh(); });
    CloseWindow(UISessionID::Dialog);
  }
};

}  // namespace

REGISTER_SCREEN(BabelReviveCtrl, BabelRevive);
