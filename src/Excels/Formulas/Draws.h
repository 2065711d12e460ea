#pragma once
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/RowOf.h"
#include "Excels/StepKey.h"

namespace formula {

// What a player gets in place of a hero whom he has already.
inline ItemCount ChipsForDouble(const LHeroConfig& hero) {
  const LDefaultConfig& constants = tables::Constants();
  const int chips = hero.aptitude == 3   ? constants.GetHeroExchange_SSR
                    : hero.aptitude == 2 ? constants.GetHeroExchange_SR
                                         : constants.GetHeroExchange_R;
  return {tables::RowOf<LStarConfig>(StepKey(hero.Id, hero.star_level)).ChipItem, chips};
}

}  // namespace formula
