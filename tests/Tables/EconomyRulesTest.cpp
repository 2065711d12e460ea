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
#include "server/Rules/Arenas.h"
#include "server/Rules/Calendar.h"
#include "server/Rules/Campaign.h"
#include "server/Rules/Rewards.h"

namespace {

using practice::Goods;

constexpr int Never = INT_MAX, MaterialDungeon = 4;
constexpr int Rest = 500, Missions = 1001;  // sources without a feature of their own
constexpr int Daily = 1;                    // type of mission
constexpr int HuntForGold = 1;              // the hub starts no other kind
constexpr int BossLevel = 20;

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
    if (screen == "LiangJin") AddHeroes(Need<LLuckyDrawConfig>(link->at("_Index"), Cell(way, "LinkCode")), opens);
    if (screen == "Forge") AddSmelts(opens);
    if (way.LinkID == feature::Trials) AddTrials();
    if (way.LinkID == feature::Hunt) AddFinds(opens);
    if (way.LinkID == feature::Snatch)
      for (const RobTarget& kind : Constants().Treasure_RobUnLock) Add(kind.ItemID, std::max(opens, kind.UnLock));
    if (way.Id == Rest)
      for (const int item : {item::Energy, item::ActionPower, item::Vigour, item::Axis}) Add(item, opens);
    if (way.LinkID == feature::Events) AddEvents(opens);
    if (way.Id == Missions)
      for (const LMissionConfig& mission : All<LMissionConfig>())
        AddAward(mission.Award, OpensAt(mission.MissionType == Daily ? feature::DailyMissions : feature::Achievements));
  }

  int From(int item) const { return m_From.contains(item) ? m_From.at(item) : Never; }
  const std::map<int, int>& Items() const { return m_From; }

 private:
  // With what is in it.
  void Add(int item, int level) {
    m_From[item] = std::min(From(item), level);
    AddAll(Item(item).CanGetList, level);
    if (Item(item).SelectGift) AddAll(Item(item).SelectGift->ItemList, level);
  }
  void AddAll(const auto& list, int level) {
    for (const Goods goods : list) Add(goods.Item, level);
  }
  void AddAward(int award, int level) { AddAll(practice::AwardAt(award, level), level); }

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
        const int opens = std::max(chapter.UnLock, level.Lv);
        for (const int item : level.DropItem) Add(item, opens);
        for (const int item : {item::Gold, item::PlayerExperience, item::HeroExperience}) Add(item, opens);
      }
  }
  void AddHeroes(const LLuckyDrawConfig& draw, int opens) {
    for (const LItemConfig& item : All<LItemConfig>())
      for (const auto* heroes : {&draw.List_R, &draw.List_SR, &draw.List_SSR})
        if (item.Class == item_class::HeroCard && Holds(*heroes, *item.UseGet))
          Add(item.Id, opens), Add(practice::ChipsForDouble(*item.UseGet).Item, opens);
  }
  void AddSmelts(int opens) {
    for (const LSmeltConfig& forge : All<LSmeltConfig>())
      for (const SmeltMaterials& band : forge.SmeltMaterialList)
        for (const int item : band.ItemList) Add(item, std::max(opens, band.LevelLower));
  }
  void AddTrials() {
    const auto board = [](int type) { return OpensAt(type == 1 ? feature::CleanBoard : feature::Expedition); };
    AddAward(practice::WinAward, OpensAt(feature::Arena));
    for (const LPVPRewardConfig& bounty : All<LPVPRewardConfig>()) AddAward(bounty.Award, OpensAt(feature::Arena));
    for (const LZCleanerEventConfig& event : All<LZCleanerEventConfig>())
      AddAward(event.EventAward, board(event.EventType));
    for (const LZCleanerQuestConfig& quest : All<LZCleanerQuestConfig>())
      AddAward(quest.AwardBox, board(quest.EventType));
    for (const LDarkSpaceConfig& floor : All<LDarkSpaceConfig>()) AddAward(floor.Award, OpensAt(feature::Tower));
  }
  void AddFinds(int opens) {
    for (const TreasureSearchItem& find : Need<LTreasureConfig>(opens, "the hunt").SearchItem)
      if (find.StageType == HuntForGold) Add(find.ItemID, opens);
  }
  void AddEvents(int opens) {
    for (const practice::Activity& activity : practice::Calendar()) {
      const int level = std::max(opens, activity.Level);
      for (const practice::EventMission& mission : activity.Missions)
        if (!mission.IsTask && !TakesMoney(activity, mission)) AddAll(mission.Award, level);
      for (const practice::Activity::Prize& prize : activity.Prizes) Add(prize.What.Item, level);
      if (activity.Type == ENUM_Event::ActivityBalloon)
        for (const auto& place : All<LActivityBalloonAwardConfig>()) AddAll(place.AwardList, level);
    }
    for (const LActivitySignInConfig& day : All<LActivitySignInConfig>()) Add(day.Award.Id, opens);
    for (const LActivityBossAwardConfig& place : All<LActivityBossAwardConfig>()) AddAll(place.AwardList, BossLevel);
  }
  static bool TakesMoney(const practice::Activity& activity, const practice::EventMission& mission) {
    return mission.Way == mission.Recharge || mission.Counts == mission.Recharges || activity.Params.contains("VIP");
  }

  std::map<int, int> m_From;
};

const Yield& YieldOf(int way) {
  static std::map<int, Yield> yields;
  return yields.try_emplace(way, Need<LGetWayConfig>(way, "a source")).first->second;
}

// All that screens ask for: by item, the lowest player level at which one does, and where.
class Demands : public std::map<int, std::pair<int, std::string>> {
 public:
  Demands() {
    for (const LHeroConfig& hero : All<LHeroConfig>())
      if (hero.Display != hero_display::Never) AddHero(hero);
    AddGrowth();
    AddShopsAndForges();
    AddFights();
  }

 private:
  void Add(int item, int level, const std::string& place) {
    if (!contains(item) || level < at(item).first) (*this)[item] = {level, place};
  }

  void AddHero(const LHeroConfig& hero) {
    const auto& star = Need<LStarConfig>(hero.Id * 100 + hero.star_level, Cell(hero, "star_level"));
    Add(star.ChipItem, OpensAt(feature::HeroStars), Cell(star, "ChipItem"));
    for (const int piece : hero.equip_list)
      for (int quality = 1;; ++quality) {
        const auto& row = Need<LEquipQualityConfig>(piece * 100 + quality, Cell(hero, "equip_list"));
        if (formula::IsTopQuality(row)) break;
        const int level = std::max(*row.NeedLevel, OpensAt(feature::Equipment));
        for (const ItemCost& cost : row.QualityUpList) Add(cost.Item, level, Cell(row, "QualityUpList"));
        if (row.QualityCost2) Add(row.QualityCost2->Id, OpensAt(feature::AttackAccessory), Cell(row, "QualityCost2"));
        // The hero follows his pieces.
        const auto& own = Need<LQualityConfig>(hero.Id * 100 + quality, Cell(hero, "Id"));
        for (const ItemCost& cost : own.MaterialList) Add(cost.Item, level, Cell(own, "MaterialList"));
      }
  }
  void AddGrowth() {
    Add(item::Gold, 1, "all growth");
    Add(item::SkillPoints, OpensAt(feature::Skills), "a skill");
    Add(item::UniversalStone, OpensAt(feature::HeroStars), "a star");
    Add(Constants().HeroUpgradeItemList.at(0), OpensAt(feature::HeroLevel), "a hero's level");
    Add(Constants().AtkAccessoriesItemList.at(0), OpensAt(feature::AttackAccessory), "an attack accessory");
    Add(Constants().DefAccessoriesItemList.at(0), OpensAt(feature::DefenceAccessory), "a defence accessory");
    for (const HeroResetCosts& rarity : Constants().HeroResetCost)
      for (const ResetTimeCost& band : rarity.ResetCost)
        for (const ItemCount& cost : band.CostList2) Add(cost.Id, OpensAt(feature::HeroReset), "a hero's reset");
  }
  void AddShopsAndForges() {
    const int shelves[] = {feature::GeneralStore, feature::ArenaShop, feature::ExpeditionShop, feature::NightMarket};
    for (const LShopGoodsConfig& goods : All<LShopGoodsConfig>())
      Add(goods.CostType, OpensAt(shelves[goods.Id / 1000 - 1]), Cell(goods, "CostType"));
    // The tutorial opens the alchemy for its first kind. The dear ones wait for the shops, three fights after its end.
    for (const LLuckyDrawConfig& draw : All<LLuckyDrawConfig>())
      for (const int times : {1, 10})
        Add(draw.CostOf(times).Id, OpensAt(draw.Id == 1 ? feature::Alchemy : feature::Shop), Cell(draw, "Id"));
    for (const LSmeltConfig& forge : All<LSmeltConfig>())
      for (const SmeltBlueprintCost& cost : forge.SmeltCost)
        for (const int item : {cost.BlueprintID, cost.CostItem, int{item::SpeedUpTool}})
          Add(item, OpensAt(feature::Forge), Cell(forge, "SmeltCost"));
    Add(item::Diamonds, 1, "a new name");
  }
  void AddFights() {
    Add(item::Energy, 1, "a level");
    Add(item::Vigour, OpensAt(feature::Arena), "the ladder");
    Add(item::Vigour, OpensAt(feature::CrownArena), "the crown arena");
    Add(item::Axis, OpensAt(feature::Expedition), "the expedition");
    Add(item::ActionPower, OpensAt(feature::CleanBoard), "an errand");
  }
};

// By one of the sources that the item names, for those are what a player is told.
TEST(EconomyRules, WhatAScreenAsksForIsFoundByThen) {
  for (const auto& [item, demand] : Demands()) {
    int found = Never;
    for (const int way : Item(item).GetWayList) found = std::min(found, YieldOf(way).From(item));
    EXPECT_LE(found, demand.first) << demand.second << " asks for " << item;
  }
}

TEST(EconomyRules, ASourceLeadsToWhereTheItemIs) {
  for (const LItemConfig& item : All<LItemConfig>())
    for (const int way : item.GetWayList)
      if (Need<LGetWayConfig>(way, Cell(item, "GetWayList")).LinkID != feature::Recharge)
        EXPECT_NE(YieldOf(way).From(item.Id), Never) << Cell(item, "GetWayList") << ": " << way;
}

TEST(EconomyRules, AHeroComesFromEliteLevelsWhereOneDropsItsShards) {
  for (const LHeroConfig& hero : All<LHeroConfig>()) {
    const int shard = Need<LStarConfig>(hero.Id * 100 + 1, Cell(hero, "star rows")).ChipItem;
    const bool isDropped = std::ranges::any_of(All<LLevelConfig>(),
                                               [=](const LLevelConfig& level) { return Holds(level.DropItem, shard); });
    EXPECT_EQ(Holds(hero.Source, std::string("TID_Hero_Source_Elite")), isDropped) << Cell(hero, "Source");
  }
}

TEST(EconomyRules, WhatIsHandedOutIsAskedForOrOpenedOrSold) {
  const Demands demands;
  for (const LGetWayConfig& way : All<LGetWayConfig>())
    for (const auto& [id, level] : YieldOf(way.Id).Items()) {
      const LItemConfig& item = Item(id);
      const bool actsAtOnce =
          item.Class == item_class::HeroCard || id == item::PlayerExperience || id == item::HeroExperience;
      EXPECT_TRUE(demands.contains(id) || item.IsUse || item.IsSell || actsAtOnce)
          << Cell(way, "Id") << " yields " << id;
    }
}

TEST(EconomyRules, TheCrystalPosterShowsWhatTheMaterialDungeonsDrop) {
  for (const int item : practice::ActivityOf(ENUM_Event::ActivitySoulChip).Params.at("AwardList")) {
    const auto drops = [&](const LGetWayConfig& way) {
      return way.LinkID == feature::Materials && YieldOf(way.Id).From(item) != Never;
    };
    EXPECT_TRUE(std::ranges::any_of(All<LGetWayConfig>(), drops)) << item;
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
    if (Proceeds(bought, item::Energy) + Proceeds(bought, item::Vigour) > 0)
      EXPECT_TRUE(row.Stock && row.Limit) << Cell(row, "Limit") << ": the fights that it buys pay for the next";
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

// What one costs in a shop: in diamonds, else in the gold that they buy. Not everything is sold for these.
std::optional<double> ShopPrice(int item) {
  std::map<int, double> prices;  // by currency
  for (const LShopGoodsConfig& row : All<LShopGoodsConfig>()) {
    if (row.GoodsItems != item) continue;
    const double price = double(row.Price) / row.Amount;
    prices[row.CostType] = prices.contains(row.CostType) ? std::min(price, prices[row.CostType]) : price;
  }
  if (prices.contains(item::Diamonds)) return prices[item::Diamonds];
  if (prices.contains(item::Gold)) return prices[item::Gold] * *ShopPrice(item::Gold);
  return {};
}

// With a part that no shop sells, nobody can tell.
void ExpectNoDearerThanItsParts(double price, const std::vector<Goods>& parts, const std::string& place) {
  double sum = 0;
  for (const Goods& part : parts) {
    const auto each = ShopPrice(part.Item);
    if (!each) return;
    sum += *each * double(part.Count);
  }
  EXPECT_LE(price, sum) << place;
}

TEST(EconomyRules, NoPackIsDearerThanItsPartsNotEvenBeforeItsDiscount) {
  for (const LVIPConfig& row : All<LVIPConfig>()) {
    const VipGift& pack = row.VIPGift;
    EXPECT_LT(pack.OFF.Count, pack.Original.Count) << Cell(row, "VIPGift");
    ExpectNoDearerThanItsParts(double(pack.Original.Count), {pack.Item.begin(), pack.Item.end()}, Cell(row, "VIPGift"));
  }
  for (const practice::Activity& activity : practice::Calendar())
    for (const practice::EventMission& gift : activity.Missions)
      if (gift.Way == practice::EventMission::Buy)
        ExpectNoDearerThanItsParts(gift.Cost * 10.0 / (gift.Discount ? gift.Discount : 10), gift.Award,
                                   "event gift " + std::to_string(gift.Id));
}

TEST(EconomyRules, TheFirstRechargeBringsAnSrHeroOfOnesChoice) {
  const auto& award = practice::ActivityOf(ENUM_Event::ActivityFirstPay).Missions.at(0).Award;
  const auto boxes = std::ranges::find_if(award, [](const Goods& goods) { return !!Item(goods.Item).SelectGift; });
  ASSERT_NE(boxes, award.end());
  for (const LStarConfig& star : All<LStarConfig>())
    for (const ItemCount& chips : Item(boxes->Item).SelectGift->ItemList)
      if (star.ChipItem == chips.Id) EXPECT_GE(boxes->Count * chips.Count, star.ComposeCount) << chips.Id;
}

TEST(EconomyRules, AHarderMaterialDungeonPaysMore) {
  constexpr int Sweeps = 2000;
  for (const LChapterConfig& chapter : All<LChapterConfig>()) {
    if (chapter.Type != MaterialDungeon) continue;
    double before = 0;
    for (const ChapterLevel& entry : chapter.LevelList) {
      double materials = 0;  // the experience that they give, or else their count
      for (int sweep = 0; sweep < Sweeps; ++sweep)
        for (const Goods& goods : practice::RollLoot(Need<LLevelConfig>(entry.Param, "a level"), practice::Run::Sweep))
          if (goods.Item != item::Gold && goods.Item != item::PlayerExperience)
            materials += double(goods.Count) * Item(goods.Item).UseGet.value_or(1);
      EXPECT_GT(materials, before * 1.05) << Cell(chapter, "LevelList") << ": " << entry.Param;
      before = materials;
    }
  }
}

}  // namespace
