/*
 * Lists the places to fight in one table and gives each a tap action, which hands the way to its
 * screen to the feature's unlock check as a callback.
 */
#include "Controller/Home/ZCHomeCtrl.h"

#include "Controller/Hunting/Records.h"
#include "Data/LDataManager.h"

void ZCHomeCtrl::OnPostLoad() {
  Open("TID_UI_Home_0003");
  const struct {
    const char* Name;
    int Feature;
    Destination Screen;
  } places[] = {
      {"Wrestling", feature::CrownArena, UISessionID::CrownArenaHome},
      {"Finding", feature::Hunt, HuntingHomeData{0}},
      {"HuntingWP", feature::Snatch, HuntingHomeData{1}},
      {"Exterminate", feature::Expedition, UISessionID::ExpeditionHome},
      {"BlackRoom", feature::Tower, UISessionID::BabelHome},
      {"Holy", feature::Arena, UISessionID::ArenaHome},
      {"PuriftAction", feature::CleanBoard, UISessionID::CleanHome},
  };
  // Each place is copied into its tap action, because the table ends with this method.
  for (const auto& place : places)
    OnTap(ShowPlace(place.Name, place.Feature),
          [this, place] { Game().GetLUpgradeConfigUnlock(place.Feature, [&] { LeaveFor(place.Screen); }); });
}

REGISTER_SCREEN(ZCHomeCtrl, ZCHome);
