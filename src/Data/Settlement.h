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

// What a battle leaves for its result screens, and the news that are told once these have been read: first the player's
// new level, then what the night market has to tell.
class Settlement {
 public:
  void SetPlayEnergy(int energy);          // before SetVit, which tells of the change
  void ResetPlayInfo(int level, int exp);  // a new level becomes news
  void TellNewLevel(int oldLevel, int energyGained);
  void TellNewGoods();
  void ForgetNews();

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

  // Tells of new goods on the night market; empty when there is nothing to tell.
  void SetSettlementUnLockGoods(std::function<void()> tell) { m_SettlementUnLockGoods = std::move(tell); }
  const std::function<void()>& GetSettlementUnLockGoods() const { return m_SettlementUnLockGoods; }

  bool HoldsNewsBack = false;  // the result is still telling its own; the news come after it

 private:
  struct NewLevel {
    double Due = 0;  // game time
    int OldLevel = 0, EnergyGained = 0;
  };
  void AwaitReader();
  void TellNews();

  std::optional<int> m_OldPlayEnergy;
  std::vector<NewLevel> m_NewLevels;  // untold
  bool m_TellsNewGoods = false;
  host::Timer m_Reader;
  std::optional<BattleSnapshot> m_Snapshot;
  DungeonDrops m_DungeonDropInfo;
  std::function<void()> m_SettlementUnLockGoods;
};
