// What the screens ask for, where they say that it is found, and what it is worth.
#include <climits>
#include <map>

#include "Common/Ids.h"
#include "Common/TextTools.h"
#include "Excels/ActivityTables.h"
#include "Excels/ArenaTables.h"
#include "Excels/DefaultTable.h"
#include "Excels/Formulas/Heroes.h"
#include "Excels/LevelTables.h"
#include "Excels/ShopTables.h"
#include "Excels/TextTables.h"
#include "Tables/TableRules.h"
#include "server/Rules/Calendar.h"
#include "server/Rules/Rewards.h"

namespace {

using practice::Goods;

constexpr int Never = INT_MAX, MaterialDungeon = 4;
constexpr int Events = 1000, Missions = 1001;  // sources without a feature of their own

const LDefaultConfig& Constants() { return Need<LDefaultConfig>(1, "the constants"); }
const LItemConfig& Item(int id) { return Need<LItemConfig>(id, "an item"); }

int OpensAt(int feature) {
  for (const LUpgradeConfig& row : All<LUpgradeConfig>())
    if (Holds(row.Unlock, feature)) return row.Level;
  return Never;
}

// What one source yields to a player who never pays, and from which of his levels on.
class Yield {
 public:
  explicit Yield(const LGetWayConfig& way) {
    const std::string screen = way.LinkCode ? way.LinkCode->Screen : "";
    auto link = screen.empty() ? std::nullopt : StrToTable(way.LinkCode->Argument);
    const int opens = OpensAt(way.LinkID);
    if (screen == "Shop") AddShelf(link->at("mType"), opens);
    if (screen == "NLevel") AddLevels(link->contains("Level") ? link->at("Level") : 0, way.Title);
    if (screen == "LiangJin") AddChips(Need<LLuckyDrawConfig>(link->at("_Index"), Cell(way, "LinkCode")), opens);
    if (screen == "Forge") AddSmelts(opens);
    if (way.LinkID == feature::Trials) AddTrials();
    if (way.LinkID == feature::Hunt) AddFinds(opens);
    if (way.Id == Events) AddEvents();
    if (way.Id == Missions)
      for (const LMissionConfig& mission : All<LMissionConfig>()) AddAward(mission.Award, feature::DailyMissions);
  }

  int From(int item) const { return m_From.contains(item) ? m_From.at(item) : Never; }

 private:
  void Add(int item, int level) { m_From[item] = std::min(From(item), level); }
  void AddAward(int award, int feature) {
    for (const Goods& goods : practice::AwardAt(award, OpensAt(feature))) Add(goods.Item, OpensAt(feature));
  }

  void AddShelf(int tab, int opens) {
    for (const LShopGoodsConfig& goods : All<LShopGoodsConfig>())
      if (goods.Id / 1000 == tab && goods.VIPLv == 0) Add(goods.GoodsItems, opens);
  }
  // That level, or else the material dungeon of that name.
  void AddLevels(int only, const std::string& title) {
    const auto words = [](const std::string& id) { return All<LLanguageConfig>().Find(id)->English; };
    for (const LChapterConfig& chapter : All<LChapterConfig>())
      for (const ChapterLevel& entry : chapter.LevelList) {
        if (only ? entry.Param != only : chapter.Type != MaterialDungeon || words(chapter.ChapterName) != words(title))
          continue;
        const auto& level = Need<LLevelConfig>(entry.Param, Cell(chapter, "LevelList"));
        for (const int item : level.DropItem) Add(item, std::max(chapter.UnLock, level.Lv));
        Add(item::Gold, chapter.UnLock);
      }
  }
  void AddChips(const LLuckyDrawConfig& draw, int opens) {
    for (const auto* heroes : {&draw.List_R, &draw.List_SR, &draw.List_SSR})
      for (const int hero : *heroes) Add(practice::ChipsForDouble(hero).Item, opens);
  }
  void AddSmelts(int opens) {
    for (const LSmeltConfig& forge : All<LSmeltConfig>())
      for (const SmeltMaterials& band : forge.SmeltMaterialList)
        for (const int item : band.ItemList) Add(item, std::max(opens, band.LevelLower));
  }
  void AddTrials() {
    AddAward(Constants().PVP_WinAward, feature::Arena);
    for (const LPVPRewardConfig& bounty : All<LPVPRewardConfig>()) AddAward(bounty.Award, feature::Arena);
    for (const LZCleanerEventConfig& event : All<LZCleanerEventConfig>())
      AddAward(event.EventAward, event.EventType == 1 ? feature::CleanBoard : feature::Expedition);
    for (const LDarkSpaceConfig& floor : All<LDarkSpaceConfig>()) AddAward(floor.Award, feature::Tower);
  }
  void AddFinds(int opens) {
    for (const TreasureSearchItem& find : Need<LTreasureConfig>(opens, "the hunt").SearchItem) Add(find.ItemID, opens);
  }
  void AddEvents() {
    for (const practice::Activity& activity : practice::Calendar())
      for (const practice::EventMission& mission : activity.Missions)
        for (const Goods& goods : mission.Award)
          if (mission.Way != practice::EventMission::Recharge)
            Add(goods.Item, std::max(OpensAt(feature::Events), activity.Level));
    for (const LActivityBossAwardConfig& place : All<LActivityBossAwardConfig>())
      for (const ItemCount& award : place.AwardList) Add(award.Id, OpensAt(feature::Events));
  }

  std::map<int, int> m_From;
};

// The player's level from which one of the sources that the item names yields it.
int FoundFrom(int item) {
  static std::map<int, Yield> yields;
  int level = Never;
  for (const int way : Item(item).GetWayList)
    level = std::min(level, yields.try_emplace(way, Need<LGetWayConfig>(way, "a source")).first->second.From(item));
  return level;
}

// Until the daily missions open he lives on his first belongings and the tutorial's gifts.
void ExpectSource(int item, int level, const std::string& place) {
  EXPECT_LE(FoundFrom(item), std::max(level, OpensAt(feature::DailyMissions))) << place << " asks for " << item;
}

TEST(EconomyRules, WhatHeroesNeedIsFoundByThen) {
  for (const LHeroConfig& hero : All<LHeroConfig>()) {
    if (hero.Display == 2) continue;
    const auto& star = Need<LStarConfig>(hero.Id * 100 + hero.star_level, Cell(hero, "star_level"));
    ExpectSource(star.ChipItem, OpensAt(feature::HeroStars), Cell(star, "ChipItem"));
    for (const int piece : hero.equip_list)
      for (int quality = 1;; ++quality) {
        const auto& row = Need<LEquipQualityConfig>(piece * 100 + quality, Cell(hero, "equip_list"));
        if (formula::IsTopQuality(row)) break;
        for (const ItemCost& cost : row.QualityUpList) ExpectSource(cost.Item, *row.NeedLevel, Cell(row, "NeedLevel"));
        if (row.QualityCost2) ExpectSource(row.QualityCost2->Id, OpensAt(feature::AttackAccessory), Cell(row, "Id"));
        // The hero follows his pieces.
        const auto& own = Need<LQualityConfig>(hero.Id * 100 + quality, Cell(hero, "Id"));
        for (const ItemCost& cost : own.MaterialList)
          ExpectSource(cost.Item, *row.NeedLevel, Cell(own, "MaterialList"));
      }
    if (HasFailure()) return;  // all heroes pay the same
  }
  ExpectSource(item::Gold, 1, "all growth");
  ExpectSource(item::SkillPoints, OpensAt(feature::Skills), "a skill");
  ExpectSource(item::UniversalStone, OpensAt(feature::HeroStars), "a star");
  ExpectSource(Constants().HeroUpgradeItemList.at(0), OpensAt(feature::HeroLevel), "a hero's level");
  ExpectSource(Constants().AtkAccessoriesItemList.at(0), OpensAt(feature::AttackAccessory), "an attack accessory");
  ExpectSource(Constants().DefAccessoriesItemList.at(0), OpensAt(feature::DefenceAccessory), "a defence accessory");
}

TEST(EconomyRules, WhatShopsDrawsAndForgesTakeIsFoundByThen) {
  const int shelves[] = {feature::GeneralStore, feature::ArenaShop, feature::ExpeditionShop, feature::NightMarket};
  for (const LShopGoodsConfig& goods : All<LShopGoodsConfig>())
    ExpectSource(goods.CostType, OpensAt(shelves[goods.Id / 1000 - 1]), Cell(goods, "CostType"));
  for (const LLuckyDrawConfig& draw : All<LLuckyDrawConfig>())
    for (const int times : {1, 10}) ExpectSource(draw.CostOf(times).Id, OpensAt(feature::Alchemy), Cell(draw, "Id"));
  for (const LSmeltConfig& forge : All<LSmeltConfig>())
    for (const SmeltBlueprintCost& cost : forge.SmeltCost)
      for (const int item : {cost.BlueprintID, cost.CostItem, int{item::SpeedUpTool}})
        ExpectSource(item, OpensAt(feature::Forge), Cell(forge, "SmeltCost"));
}

TEST(EconomyRules, ASourceLeadsToWhereTheItemIs) {
  constexpr int Materials = 1, Chips = 2;  // tabs of the bag
  for (const LItemConfig& item : All<LItemConfig>())
    for (const int id : item.GetWayList) {
      const auto& way = Need<LGetWayConfig>(id, Cell(item, "GetWayList"));
      const bool isFounders = item.Type == Chips && Need<LHeroConfig>(*item.UseGet, Cell(item, "UseGet")).Display == 2;
      if (way.LinkCode && (item.Type == Materials || item.Type == Chips) && !isFounders)
        EXPECT_NE(Yield(way).From(item.Id), Never) << Cell(item, "GetWayList") << ": " << id;
    }
}

// The most of a currency that these goods bring, opened and sold.
int64_t Proceeds(const std::vector<Goods>& bought, int currency) {
  int64_t sum = 0;
  for (const Goods& goods : bought) {
    const LItemConfig& item = Item(goods.Item);
    int64_t each = item.Id == currency ? 1 : currency == item::Gold && item.IsSell ? item.SellingPrice : 0;
    each = std::max(each, Proceeds({item.CanGetList.begin(), item.CanGetList.end()}, currency));
    if (item.SelectGift)
      for (const ItemCount& choice : item.SelectGift->ItemList) each = std::max(each, Proceeds({choice}, currency));
    sum += each * goods.Count;
  }
  return sum;
}

// Gold buys no other currency, so no round through two shops pays either.
TEST(EconomyRules, NothingIsBoughtAndSoldAtAGain) {
  for (const LShopGoodsConfig& row : All<LShopGoodsConfig>()) {
    const std::vector<Goods> bought = {{row.GoodsItems, row.Amount}};
    EXPECT_LT(Proceeds(bought, row.CostType), row.Price) << Cell(row, "Price");
    for (const int other : {item::Diamonds, item::ArenaCoins, item::ExpeditionCoins, item::ChallengeCoins})
      EXPECT_EQ(Proceeds(bought, other), 0) << Cell(row, "GoodsItems");
  }
  for (const LVIPConfig& row : All<LVIPConfig>()) {
    const VipGift& pack = row.VIPGift;
    EXPECT_LT(Proceeds({pack.Item.begin(), pack.Item.end()}, pack.OFF.Id), pack.OFF.Count) << Cell(row, "VIPGift");
  }
  for (const practice::Activity& activity : practice::Calendar())
    for (const practice::EventMission& gift : activity.Missions)
      if (gift.Way == practice::EventMission::Buy)
        EXPECT_LT(Proceeds(gift.Award, item::Diamonds), gift.Cost) << gift.Id;
}

}  // namespace
