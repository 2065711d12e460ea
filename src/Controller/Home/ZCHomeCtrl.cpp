#include "Controller/Home/ZCHomeCtrl.h"

#include "Controller/Hunting/Records.h"
#include "Data/LDataManager.h"

void ZCHomeCtrl::OnPostLoad() {
  Open("TID_UI_Home_0003");
  const struct {
    const char* Name;
    int Feature, Music;
    Destination Screen;
  } places[] = {
      {"Wrestling", feature::CrownArena, music::Arena, UISessionID::CrownArenaHome},
      {"Finding", feature::Hunt, music::Hunt, HuntingHomeData{0}},
      {"HuntingWP", feature::Snatch, music::Hunt, HuntingHomeData{1}},
      {"Exterminate", feature::Expedition, music::Expedition, UISessionID::ExpeditionHome},
      {"BlackRoom", feature::Tower, music::Expedition, UISessionID::BabelHome},
      {"Holy", feature::Arena, music::Arena, UISessionID::ArenaHome},
      {"PuriftAction", feature::CleanBoard, music::Expedition, UISessionID::CleanHome},
  };
  for (const auto& place : places)
    OnTap(ShowPlace(place.Name, place.Feature), [this, place] {
      Game().GetLUpgradeConfigUnlock(place.Feature, [&] { LeaveFor(place.Screen, place.Music); });
    });
}

REGISTER_SCREEN(ZCHomeCtrl, ZCHome);
