#include "UIScripts/Belongings.h"

#include "Common/Ids.h"
#include "Data/LDataManager.h"

Belongings Belongings::Now() {
  Belongings now;
  for (const auto& [id, hero] : Game().GetSaveHeroList()) now.m_Heroes.insert(id);
  for (const auto& [id, held] : Game().GetSaveItemList()) now.m_Items[id] = held.itemCount;
  now.m_Items[item::Gold] = Game().GetGold();
  return now;
}

int64_t Belongings::GainedSince(int id) const {
  const auto before = m_Items.find(id);
  return (id == item::Gold ? Game().GetGold() : Game().GetItemCount(id)) -
         (before == m_Items.end() ? 0 : before->second);
}
