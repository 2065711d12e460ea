#pragma once
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "Data/HeroRecord.h"
#include "Data/PlayerRecords.h"

namespace google::protobuf {
template <typename Element>
class RepeatedPtrField;
}
namespace tutorial {
class EnterGameResponse;
class Item;
}  // namespace tutorial

// The player's items, and the equipment that the heroes wear.
class ItemBag {
 public:
  void InitSaveItemList(const tutorial::EnterGameResponse& answer);
  void SetSaveItem(const google::protobuf::RepeatedPtrField<tutorial::Item>& items);  // changed ones
  const std::map<int, ItemRecord>& GetSaveItemList() const { return m_SaveItemList; }
  const ItemRecord* GetSaveItemByItemID(int item) const;  // nullptr for an id that no table knows
  int GetItemCount(int item) const;                       // 0 when none is held

  std::vector<EquipRecord> GetSaveEquipmentList(int hero) const;                 // of an owned hero
  std::optional<EquipRecord> GetSaveEquipmentForType(int hero, int type) const;  // type 1 to 6
  bool IsEquipmentMaxLevelByHeroAndEquipId(int hero, int equip) const;           // of its quality
  std::set<int> GetitemByEquipmentByHeroId(int hero) const;                      // types that can be upgraded now
  bool GetitemByEquipment() const;

 private:
  std::map<int, ItemRecord> m_SaveItemList;
};
