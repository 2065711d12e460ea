#include "Controller/Home/FactoryHomeCtrl.h"

#include <algorithm>

#include "Common/HubData.h"
#include "Data/LDataManager.h"
#include "Excels/HeroTables.h"
#include "HeroResetPreviewProto.pb.h"

namespace {
enum Feature { Forge = 17, ChipConversion = 48, HeroReset = 44, EmblemMix = 49 };
constexpr int ForgeMusic = 1055, SoundChoose = 5001;
constexpr int NeverListed = 2;  // heroes that no roster shows

LDataManager& Game() { return LDataManager::Instance(); }
}  // namespace

void FactoryHomeCtrl::OnPostLoad() {
  Open();
  OnTap(ShowPlace("Terminal", Forge),
        [this] { Game().GetLUpgradeConfigUnlock(Forge, [this] { LeaveFor(UISessionID::Forge, {}, ForgeMusic); }); });
  OnTap(ShowPlace("Regenerate", HeroReset),
        [this] { Game().GetLUpgradeConfigUnlock(HeroReset, [this] { PreviewReset(); }); });
  for (const Node place : {ShowPlace("Sopia", ChipConversion), ShowPlace("EmblemCompose", EmblemMix, true)})
    OnTap(place, [this] { Refuse(Tid("TID_Tips_Common_0004")); });
}

// The reset screen begins with the strongest hero, and with what the server would give back for it.
void FactoryHomeCtrl::PreviewReset() {
  if (!Offers(UISessionID::CardReset)) return;
  PlaySound(SoundChoose);
  const std::vector<HeroDataPtr> heroes = RetrueTableSort(Game().GetSaveHeroList());
  const auto first = std::ranges::find_if(heroes, [](const HeroDataPtr& hero) {
    return hero->heroId != 0 && Game().GetHeroConfigByID(hero->heroId).Display != NeverListed;
  });
  if (first == heroes.end()) return;
  tutorial::HeroResetPreviewRequest request;
  request.set_heroid((*first)->id);
  Request(312, request, [this, hero = (*first)->heroId](const tutorial::HeroResetPreviewResponse& answer) {
    Close();
    OpenWindow(UISessionID::CardReset, CardResetData{hero, ItemInfos(answer.itemlist()), answer.resetnum()});
  });
}
