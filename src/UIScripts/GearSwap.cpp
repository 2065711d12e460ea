#include "UIScripts/GearSwap.h"

#include "Data/LDataManager.h"
#include "Manager/ReEntry.h"

// A request that finds the line cut is sent after the re-entry, and meets the hero as that has brought him.
GearSwap::GearSwap(int heroId)
    : m_Before(Game().GetSaveHeroData(heroId)),
      m_ReEntry(EVENT_REENTERED.Add([this, heroId] { m_Before = Game().GetSaveHeroData(heroId); })) {}

void GearSwap::GemChanged(int shape, int64_t putOn) const {
  Game().SetGemstoneList(putOn);
  for (GemstoneRecord gem : m_Before->gemstoneList) {
    if (gem.shape != shape) continue;
    gem.heroId = 0;
    Game().SetGemsItem(gem);
  }
}

void GearSwap::EmblemChanged(int64_t putOn) const {
  Game().RemoveTattooItem(putOn);
  for (TattooRecord emblem : m_Before->tattooObj) {
    emblem.heroId = 0;
    Game().SetTattooItem(emblem);
  }
}
