#pragma once
#include "Kit/WatchedPlayer.h"
#include "Screens/Gallery.h"

namespace gallery {

// On a screen with a TeamPickerPanel: taps on so many heroes, from the `first` strongest on.
inline void ChooseHeroes(std::string_view screen, int count, int first = 0) {
  const std::vector<HeroDataPtr> heroes = RetrueTableSort(Game().GetSaveHeroList());
  for (int i = first; i < first + count; ++i) Tap(screen, kit::RosterCell(heroes.at(i)->heroId));
}

}  // namespace gallery
