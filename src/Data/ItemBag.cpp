#include "Data/ItemBag.h"

#include <algorithm>

#include "Common/Ids.h"
#include "Common/ShownScreens.h"
#include "Common/UISessionID.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "Debug/Log.h"
#include "EnterGame.pb.h"
#include "EventSystem/EventDefine.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Heroes.h"
#include "Excels/ItemTables.h"
#include "Excels/StepKey.h"
#include "Excels/Table.h"

namespace {

bool HoldsOne(const std::vector<int>& items) {
  return std::ranges::any_of(items, [](int item) { return Game().GetItemCount(item) > 0; });
}

const LEquipQualityConfig& QualityOf(const EquipRecord& piece) {
  return Game().GetEquipQualityConfigByID(StepKey(piece.equipId, piece.qualityLevel));
}

bool CanRaiseLevel(const EquipRecord& piece, const LEquipQualityConfig& quality, int type) {
  const LDefaultConfig& constants = Game().m_DefCfg;
  if (formula::IsAccessory(type))
    return HoldsOne(type == slot::AttackAccessory ? constants.AtkAccessoriesItemList
                                                  : constants.DefAccessoriesItemList);
  return Game().GetGold() >= Game().GetLCostConfig(quality.CostParam + piece.level).EquipQuality;
}

// Accessories pay gold and coins; the materials of the other pieces are enough for a mark.
bool CanRaiseQuality(const LEquipQualityConfig& quality, int type) {
  if (!formula::IsAccessory(type))
    return std::ranges::all_of(quality.QualityUpList,
                               [](const ItemCost& cost) { return Game().GetItemCount(cost.Item) >= cost.Cost; });
  if (!quality.QualityCost2 || Game().GetGold() < quality.QualityCost) return false;
  const int currency = Game().GetItemConfigByID(quality.QualityCost2->Id).Class;
  const int64_t held = type == slot::AttackAccessory ? Game().GetArenaCoin() : Game().GetFarawayCoin();
  return currency == (type == slot::AttackAccessory ? item_class::ArenaCoins : item_class::ExpeditionCoins) &&
         held >= quality.QualityCost2->Count;
}

bool IsFeatureOpenFor(int type) {
  if (!formula::IsAccessory(type)) return true;
  return Game().IsFeatureOpen(type == slot::AttackAccessory ? feature::AttackAccessory : feature::DefenceAccessory);
}

}  // namespace

// ---- Items ----

// Every item of the table has its record, so that a count can always be asked for. No other item has one.
void ItemBag::InitSaveItemList(const tutorial::EnterGameResponse& answer) {
  m_SaveItemList.clear();
  for (const LItemConfig& row : Game().GetItemTable()) m_SaveItemList[row.Id].itemId = row.Id;
  for (const tutorial::Item& item : answer.items())
    if (IsKnownItem(item.itemid())) ReadRecord(item, m_SaveItemList[item.itemid()]);
}

void ItemBag::SetSaveItem(const google::protobuf::RepeatedPtrField<tutorial::Item>& items) {
  for (const tutorial::Item& item : items) {
    if (!IsKnownItem(item.itemid())) continue;
    ReadRecord(item, m_SaveItemList[item.itemid()]);
    Log::Info("item", item.itemid(), "count", item.itemcount());
    if (IsShownScene(UISessionID::Backpack)) UI_EVENT_REFRESH_ITEM(item.itemid(), item.itemcount());
    for (const Wealth kind : {Wealth::AdvanceItem, Wealth::EQDrawing, Wealth::StoneDrawing, Wealth::MatrixItem,
                              Wealth::SMatrixItem, Wealth::LianJinGem1, Wealth::LianJinGem2})
      EVENT_WEALTH_CHANGES(kind, {});
    Game().NoteChangedItem(item.itemid());
  }
}

const ItemRecord* ItemBag::GetSaveItemByItemID(int item) const {
  const auto found = m_SaveItemList.find(item);
  return found == m_SaveItemList.end() ? nullptr : &found->second;
}

int ItemBag::GetItemCount(int item) const {
  const ItemRecord* record = GetSaveItemByItemID(item);
  return record ? record->itemCount : 0;
}

// ---- Equipment ----

std::vector<EquipRecord> ItemBag::GetSaveEquipmentList(int hero) const {
  const HeroDataPtr owned = Game().GetSaveHeroData(hero);
  if (!owned) throw host::GameError("hero " + std::to_string(hero) + " has no equipment");
  return owned->equipList;
}

std::optional<EquipRecord> ItemBag::GetSaveEquipmentForType(int hero, int type) const {
  for (const EquipRecord& piece : GetSaveEquipmentList(hero))
    if (Game().GetEquipConfigByID(piece.equipId).Type == type) return piece;
  return {};
}

bool ItemBag::IsEquipmentMaxLevelByHeroAndEquipId(int hero, int equip) const {
  for (const EquipRecord& piece : GetSaveEquipmentList(hero))
    if (piece.equipId == equip) return piece.level == QualityOf(piece).LevelUp;
  return false;
}

std::set<int> ItemBag::GetitemByEquipmentByHeroId(int hero) const {
  std::set<int> types;
  const HeroDataPtr owned = Game().GetSaveHeroData(hero);
  for (const EquipRecord& piece : GetSaveEquipmentList(hero)) {
    const LEquipQualityConfig& quality = QualityOf(piece);
    const int type = Game().GetEquipConfigByID(piece.equipId).Type;
    if (quality.LevelUp == 0 || !IsFeatureOpenFor(type)) continue;
    const bool canRaise = piece.level < quality.LevelUp
                              ? CanRaiseLevel(piece, quality, type)
                              : owned->level >= quality.NeedLevel.value_or(0) && CanRaiseQuality(quality, type);
    if (canRaise) types.insert(type);
  }
  return types;
}

// Unlike the marks of one hero this asks for the hero's level before each raise, and for no feature.
bool ItemBag::GetitemByEquipment() const {
  for (const auto& [id, hero] : Game().GetSaveHeroList())
    for (const EquipRecord& piece : hero->equipList) {
      const LEquipQualityConfig& quality = QualityOf(piece);
      const int type = Game().GetEquipConfigByID(piece.equipId).Type;
      if (quality.LevelUp == 0 || hero->level < quality.NeedLevel.value_or(0)) continue;
      if (piece.level < quality.LevelUp ? CanRaiseLevel(piece, quality, type) : CanRaiseQuality(quality, type))
        return true;
    }
  return false;
}
