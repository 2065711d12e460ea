#pragma once
#include <cstdint>
#include <vector>

// One thing that the player gets.
struct ItemInfo {
  static constexpr int Gem = 37;
  int Id = 0;
  int64_t Count = 0;
  int ItemType = 0;   // 37 marks a gem
  int64_t GemId = 0;  // its id in the player's bag
};
// The rewards of an answer (a list of ItemChild).
template <typename Items>
std::vector<ItemInfo> ItemInfos(const Items& items) {
  std::vector<ItemInfo> list;
  for (const auto& item : items) list.push_back({item.itemid(), item.itemcount(), item.itemtype(), item.id()});
  return list;
}
