#pragma once
#include <string>
#include <vector>

#include "Data/FromServer.h"
#include "UIScripts/Screen.h"

// Adds to a screen's base the filling of fixed places for rewards: instances of the template Expedition/RewardSlot,
// which are hidden until they get an item.
template <typename Base>
class WithRewardSlots : public Base {
 public:
  using Base::Base;

 protected:
  // The item takes the place of what the slot held. Its tip stands `lift` above it.
  void FillSlot(Node slot, const ItemInfo& item, double lift = 10) {
    if (!IsKnownItem(item.Id)) return;
    this->ReturnWidgets(slot);
    slot.SetActive(true);
    slot.Find("Count").SetText("x" + std::to_string(item.Count));
    this->AddItemWithoutCount(slot.Find("item"), item.Id, {.istop = true, .lenth = lift});
  }

  // Each slot gets the item of its own place, unless that has no count. Whether any did.
  bool FillSlots(const std::vector<Node>& slots, const std::vector<ItemInfo>& items) {
    bool any = false;
    for (size_t i = 0; i < slots.size() && i < items.size(); ++i) {
      if (items[i].Count <= 0) continue;
      FillSlot(slots[i], items[i]);
      any = true;
    }
    return any;
  }
};
