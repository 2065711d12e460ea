#pragma once
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "Host/Clock.h"

namespace google::protobuf {
template <typename Element>
class RepeatedPtrField;
}
namespace tutorial {
class ItemChild;
}

// The player and his team before a battle, for the bars of the result screens.
struct BattleSnapshot {
  struct Card {
    int level, currentExp;
  };
  std::set<int> Items;  // changed since
  int exp = 0, level = 0;
  int64_t gold = 0, diamond = 0;
  std::map<int, Card> Cards;  // by hero config id
};

// Level-ups, and what a battle leaves for its result screens.
class Settlement {
 public:
  void SetPlayEnergy(int energy);          // before SetVit, which tells of the change
  void ResetPlayInfo(int level, int exp);  // celebrates a new level
  void ShowLevelUpSoon(int oldLevel);      // not before the end of a battle

  void SetListenToTheGrand(const std::vector<int>& team);  // hero config ids, 0 = empty place
  const BattleSnapshot* GetListenToTheGrand() const { return m_Snapshot ? &*m_Snapshot : nullptr; }
  void ClearGrand() { m_Snapshot.reset(); }
  void NoteChangedItem(int item);

  struct DungeonDrops {
    int gold = 0;
    int itemCount = 0;  // entries, not pieces
  };
  void SetDungeonDropItemList(const google::protobuf::RepeatedPtrField<tutorial::ItemChild>& items);
  void SetDungeonDropItemList() { m_DungeonDropInfo = {}; }
  const DungeonDrops& GetDungeonDropItemList() const { return m_DungeonDropInfo; }

  // Tells of new goods after the battle; empty when there is nothing to tell.
  void SetSettlementUnLockGoods(std::function<void()> tell) { m_SettlementUnLockGoods = std::move(tell); }
  const std::function<void()>& GetSettlementUnLockGoods() const { return m_SettlementUnLockGoods; }

  // While the settlement is shown, its level-up effect comes first: the screen puts here what starts `open` at the
  // effect's end, and takes it away when it closes.
  std::function<void(std::function<void()> open)> AfterLevelUpEffect;

 private:
  void ShowLevelUp(int oldLevel);

  std::optional<int> m_OldPlayEnergy;
  std::vector<host::Timer> m_Popups;  // those to come
  std::optional<BattleSnapshot> m_Snapshot;
  DungeonDrops m_DungeonDropInfo;
  std::function<void()> m_SettlementUnLockGoods;
};
