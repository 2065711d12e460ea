#include "Controller/Home/ZCHomeCtrl.h"

#include "Common/HubData.h"
#include "Data/LDataManager.h"

void ZCHomeCtrl::OnPostLoad() {
  Open();
  constexpr int ArenaMusic = 1053, HuntMusic = 1054, ExpeditionMusic = 1056;
  const struct {
    const char* Name;
    int Feature, Music;
    std::string_view Screen;
    std::any Record = {};
  } places[] = {
      {"Wrestling", 46, ArenaMusic, UISessionID::CrownArenaHome},
      {"Finding", 19, HuntMusic, UISessionID::HuntingHome, HuntingHomeData{0}},
      {"HuntingWP", 50, HuntMusic, UISessionID::HuntingHome, HuntingHomeData{1}},
      {"Exterminate", 20, ExpeditionMusic, UISessionID::ExpeditionHome},
      {"BlackRoom", 33, ExpeditionMusic, UISessionID::BabelHome, BabelHomeData{true}},
      {"Holy", 18, ArenaMusic, UISessionID::ArenaHome},
      {"PuriftAction", 32, ExpeditionMusic, UISessionID::CleanHome},
  };
  for (const auto& place : places)
    OnTap(ShowPlace(place.Name, place.Feature), [this, place] {
      LDataManager::Instance().GetLUpgradeConfigUnlock(place.Feature,
                                                       [&] { LeaveFor(place.Screen, place.Record, place.Music); });
    });
}
