#include "Controller/Home/FactoryHomeCtrl.h"

#include <algorithm>

#include "Controller/CardReset/Records.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "HeroResetPreviewProto.pb.h"

void FactoryHomeCtrl::OnPostLoad() {
  Open("TID_UI_Home_0004");
  OnTap(ShowPlace("Terminal", feature::Forge),
        [this] { Game().GetLUpgradeConfigUnlock(feature::Forge, [this] { LeaveFor(UISessionID::Forge); }); });
  OnTap(ShowPlace("Regenerate", feature::HeroReset),
        [this] { Game().GetLUpgradeConfigUnlock(feature::HeroReset, [this] { PreviewReset(); }); });
  for (const Node place :
       {ShowPlace("Sopia", feature::ChipConversion), ShowPlace("EmblemCompose", feature::EmblemMix, true)})
    OnTap(place, [this] { Refuse(Tid("TID_Tips_Common_0004")); });
}

// The reset screen begins with the strongest hero, and with what the server would give back for it.
void FactoryHomeCtrl::PreviewReset() {
  PlaySound(sound::Tab);
  const std::vector<HeroDataPtr> heroes = RetrueTableSort(Game().GetSaveHeroList());
  const auto first = std::ranges::find_if(heroes, [](const HeroDataPtr& hero) {
    return hero->heroId != 0 && Game().GetHeroConfigByID(hero->heroId).Display != hero_display::Never;
  });
  if (first == heroes.end()) return;
  tutorial::HeroResetPreviewRequest request;
  request.set_heroid((*first)->id);
  Request(request, [this, hero = (*first)->heroId](const auto& answer) {
    Close();
    OpenWindow(CardResetData{hero, ItemInfos(answer.itemlist()), answer.resetnum()});
  });
}

REGISTER_SCREEN(FactoryHomeCtrl, FactoryHome);
