#include "UIScripts/Awards.h"

#include "Data/LDataManager.h"
#include "Excels/ItemTables.h"

std::vector<ItemInfo> ItemsOf(const std::vector<ItemCount>& list) {
  std::vector<ItemInfo> items;
  for (const ItemCount& item : list) items.push_back({item.Id, item.Count});
  return items;
}

std::vector<ItemInfo> AwardItems(int award, std::optional<int> level) {
  const AwardLevelBand* band = Game().GetAwardLevelConfig(award, level.value_or(Game().GetOwnLevel()));
  return band ? ItemsOf(band->AwardList) : std::vector<ItemInfo>();
}
