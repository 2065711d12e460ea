#include "Common/UISessionID.h"
#include "Data/DataKit.h"
#include "Excels/DefaultTable.h"
#include "Excels/GemTables.h"
#include "Excels/GuideTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "Kit/Altered.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int Hero = 1001;

class HeroesTest : public DataTest {
 protected:
  void Hold(int item, int count) {
    google::protobuf::RepeatedPtrField<tutorial::Item> items;
    items.Add()->set_itemid(item);
    items.begin()->set_itemcount(count);
    Data.SetSaveItem(items);
  }
};

TEST_F(HeroesTest, APushReplacesTheWholeHero) {
  AddHero(Hero).set_hp(500);
  EnterGame();
  const HeroDataPtr before = Data.GetSaveHeroData(Hero);
  EXPECT_EQ(before->HealthMax, 500);
  EXPECT_EQ(before->Name, Data.GetLanguageConfigByID(Data.GetHeroConfigByID(Hero).Name));
  tutorial::Hero next = Game.herolist(0);
  next.set_hp(700);
  Data.SetSaveHero(next);
  EXPECT_EQ(before->HealthMax, 500);
  EXPECT_EQ(Data.GetSaveHeroData(Hero)->HealthMax, 700);
  EXPECT_EQ(Data.GetSaveHeroData(1002), nullptr);
}

TEST_F(HeroesTest, AHeroAheadOfTheTablesCostsNoOther) {
  AddHero(1002, 20, 9);
  AddHero(1004).add_skilllist()->set_skillid(999);
  AddHero(Hero);
  EnterGame();
  EXPECT_EQ(TakeErrors().size(), 2u);
  EXPECT_EQ(Data.GetSaveHeroList().size(), 1u);
  EXPECT_TRUE(Data.HasTheCard(Hero));
}

TEST_F(HeroesTest, TheStrongestHeroesStandFirst) {
  AddHero(1001, 1, 3).set_fc(5);
  AddHero(1002, 1, 4).set_fc(5);
  AddHero(1004, 1, 1).set_fc(9);
  AddHero(1003, 1, 3).set_fc(5);
  EnterGame();
  std::vector<int> order;
  for (const HeroDataPtr& hero : RetrueTableSort(Data.GetSaveHeroList())) order.push_back(hero->heroId);
  EXPECT_THAT(order, ElementsAre(1004, 1002, 1001, 1003));
}

TEST_F(HeroesTest, ExperienceBecomesLevels) {
  AddHero(Hero, 3).set_currentexp(7);
  EnterGame();
  const int need = Data.GetHeroUpgradeConfigByID(1).Need;
  const auto at = [&](int64_t exp) {
    const auto level = Data.CalculateCradLV(exp);
    return std::vector<int64_t>{level.level, level.exp, level.need};
  };
  const auto last = static_cast<int>(Data.GetHeroUpgradeTable().size());
  EXPECT_THAT(at(0), ElementsAre(1, 0, need));
  EXPECT_THAT(at(need), ElementsAre(2, 0, Data.GetHeroUpgradeConfigByID(2).Need));
  EXPECT_THAT(at(Data.UpCardNeedExp(last + 1) + 5), ElementsAre(last, 5, 0));
  const HeroGrowth grown = Data.GetSaveHeroByHeroID(Hero);
  EXPECT_THAT(at(grown.sumExp), ElementsAre(3, 7, Data.GetHeroUpgradeConfigByID(3).Need));
}

TEST_F(HeroesTest, AHeroStarsUpWithChipsAndGold) {
  AddHero(Hero, 20, 3);
  EnterGame();
  const LStarConfig& star = Data.GetStarConfigByID(Hero * 100 + 3);
  EXPECT_FALSE(Data.GetStrItemByHeroID(Hero));
  Hold(star.ChipItem, star.SublimeCount);
  Data.SetGold(star.CostMoney - 1);
  EXPECT_FALSE(Data.GetStrItemByHeroID(Hero));
  Data.SetGold(star.CostMoney);
  EXPECT_TRUE(Data.GetStrItemByHeroID(Hero));
  EXPECT_FALSE(Data.GetStrItemByHeroID(1002));
  EXPECT_EQ(Data.GetHeroMaxStar(Hero), 6);
  EXPECT_EQ(Data.GetMaxSkillList(Hero)->StarLevel, 6);
  EXPECT_EQ(Data.GetUnlockStarByHeroSkillID(Hero, -1), 7);
}

// Worked out by hand from the rows: (base + level) * 5.5 for three stars / divisor * 10 + pieces + quality.
TEST_F(HeroesTest, TheDesignGivesTheStatsOfAHeroThatNobodyOwns) {
  const CardProperty card = Data.GetCardGeneralProperty(Hero, 3, 10);
  EXPECT_NEAR(card.HealthMax, 1650 + 705 + 789, 0.01);
  EXPECT_NEAR(card.Restore, 104.5 + 18 + 39, 0.01);
  EXPECT_NEAR(card.PA, 265.18 + 113 + 36, 0.01);
  EXPECT_NEAR(card.ARM, 287.5 + 22 + 26, 0.01);
  EXPECT_NEAR(card.MR, 250 + 18 + 19, 0.01);
  EXPECT_EQ(card.MA, 0);  // its divisor is 0
  EXPECT_THAT((std::vector<double>{card.HIT, card.EVA, card.CRI, card.AntiCRI}), ElementsAre(176, 185, 134, 84));
  EXPECT_EQ(card.EnergyMax, 1000);
  EXPECT_TRUE(card.SpecialSkillID.empty() && card.AuraSkillID.empty());
  EXPECT_EQ(card.fc, 450 + 840 + 378);  // level, quality and stars; three skills; six pieces

  for (const auto& [hero, powerOfALevel] : {std::pair(1003, 11.5), {1006, 13.0}})  // SR, SSR
    EXPECT_NEAR(Data.ComputationalEffectiveness(hero, 3, 2, 1) - Data.ComputationalEffectiveness(hero, 3, 1, 1),
                powerOfALevel, 0.01);
}

TEST_F(HeroesTest, AHeroRecordFightsAsTheServerWorkedItOut) {
  tutorial::Skill& skill = *AddHero(Hero).add_skilllist();
  skill.set_skillid(100101);
  skill.set_level(3);
  skill.set_extralevel(2);
  EnterGame();
  const CardProperty card = Data.GetHeroProperty(Hero);
  EXPECT_EQ(card.PA, 100);
  ASSERT_EQ(card.SkillLVs.size(), 1u);
  EXPECT_EQ(card.SkillLVs[0].lv, 5);
  EXPECT_EQ(card.SkillPool, Data.GetStarConfigByID(Hero * 100 + 3).SkillPool);
  EXPECT_THROW(Data.GetHeroProperty(1002), host::GameError);
}

TEST_F(HeroesTest, MonstersCastBelowTheirLevelAndReinforceTheirSkills) {
  const auto& skills = Data.GetSkillUpgradeConfig();
  const auto reinforcing =
      std::ranges::find_if(skills, [](const auto& row) { return row.SkillType == 7 && !row.SkillParam.empty(); });
  ASSERT_NE(reinforcing, skills.end());
  const int reinforced = reinforcing->SkillParam[0];
  LMonsterConfig monster;
  monster.Level = 20;
  monster.SkillListEnemy = {reinforced, reinforcing->Id};
  const CardProperty card = Data.GetMonsterProperty(monster);
  const int passive = 20 - reinforcing->LevelLimitAdjustment;
  EXPECT_EQ(card.SkillLVs.at(1).lv, passive);
  EXPECT_EQ(card.SkillLVs.at(0).lv, 20 - Data.GetSkillUpgradeConfigByID(reinforced).LevelLimitAdjustment + passive);

  const auto count = Data.GetBattleBossAndBrotherCount({0, 0, 0});
  EXPECT_FALSE(count.any);
  EXPECT_FALSE(Data.GetBattleBossAndBrotherCountByOrder(Data.GetLevelConfigByID(10101), 4).has_value());
  EXPECT_EQ(Data.GetGuideHeroOwnConfig().size(), 5u);
}

// ---- Items and equipment ----

TEST_F(HeroesTest, EveryItemHasACount) {
  EnterGame();
  EXPECT_EQ(Data.GetSaveItemByItemID(300004)->itemCount, 0);
  EXPECT_EQ(Data.GetSaveItemByItemID(5), nullptr);
  m_Changes.clear();
  int refreshed = 0;
  const Listener refresh = UI_EVENT_REFRESH_ITEM.Add([&](int, int64_t) { ++refreshed; });
  Hold(300004, 3);
  EXPECT_EQ(m_Changes.size(), 7u);
  EXPECT_EQ(refreshed, 0);
  m_Shown.insert(std::string(UISessionID::Backpack));
  Hold(300004, 0);
  EXPECT_EQ(refreshed, 1);
  EXPECT_EQ(Data.GetItemCount(300004), 0);
}

TEST_F(HeroesTest, EquipmentIsMarkedWhileItCanBeRaised) {
  const int weapon = Data.GetHeroConfigByID(Hero).equip_list.at(0);
  const int accessory = Data.GetHeroConfigByID(Hero).equip_list.at(4);
  tutorial::Hero& hero = AddHero(Hero);
  for (const int id : {weapon, accessory}) {
    tutorial::Equip& piece = *hero.add_equiplist();
    piece.set_equipid(id);
    piece.set_level(1);
    piece.set_qualitylevel(1);
  }
  Game.mutable_player()->set_level(60);
  EnterGame();
  EXPECT_THAT(Data.GetitemByEquipmentByHeroId(Hero), IsEmpty());
  const LEquipQualityConfig& quality = Data.GetEquipQualityConfigByID(weapon * 100 + 1);
  Data.SetGold(Data.GetLCostConfig(quality.CostParam + 1).EquipQuality);
  EXPECT_THAT(Data.GetitemByEquipmentByHeroId(Hero), ElementsAre(1));
  Hold(Data.m_DefCfg.AtkAccessoriesItemList[2], 1);
  EXPECT_THAT(Data.GetitemByEquipmentByHeroId(Hero), ElementsAre(1, 5));
  Data.GetUserData().player.level = 1;  // accessories are locked
  EXPECT_THAT(Data.GetitemByEquipmentByHeroId(Hero), ElementsAre(1));

  // At the end of its quality a piece needs materials, and no gold.
  EquipRecord& piece = Data.GetSaveHeroData(Hero)->equipList[0];
  piece.level = static_cast<int>(quality.LevelUp);
  EXPECT_TRUE(Data.IsEquipmentMaxLevelByHeroAndEquipId(Hero, weapon));
  EXPECT_THAT(Data.GetitemByEquipmentByHeroId(Hero), IsEmpty());
  Data.SetGold(0);
  for (const ItemCost& cost : quality.QualityUpList) Hold(cost.Item, static_cast<int>(cost.Cost));
  EXPECT_THAT(Data.GetitemByEquipmentByHeroId(Hero), ElementsAre(1));
  piece.qualityLevel = 13;  // the last one
  EXPECT_THAT(Data.GetitemByEquipmentByHeroId(Hero), IsEmpty());
}

TEST_F(HeroesTest, AnAccessorysQualityNeedsGoldCoinsAndTheHerosLevel) {
  const int accessory = Data.GetHeroConfigByID(Hero).equip_list.at(4);
  const LEquipQualityConfig& quality = Data.GetEquipQualityConfigByID(accessory * 100 + 3);
  tutorial::Equip& piece = *AddHero(Hero).add_equiplist();
  piece.set_equipid(accessory);
  piece.set_level(static_cast<int>(quality.LevelUp));
  piece.set_qualitylevel(3);
  Game.mutable_player()->set_level(60);
  EnterGame();
  for (const std::string lacking : {"nothing", "gold", "coins", "level"}) {
    Data.SetGold(quality.QualityCost - (lacking == "gold"));
    Data.SetArenaCoin(quality.QualityCost2->Count - (lacking == "coins"));
    Data.GetSaveHeroData(Hero)->level = *quality.NeedLevel - (lacking == "level");
    EXPECT_EQ(Data.GetitemByEquipmentByHeroId(Hero).contains(5), lacking == "nothing") << lacking;
    EXPECT_EQ(Data.GetitemByEquipment(), lacking == "nothing") << lacking;
  }
}

TEST_F(HeroesTest, ALateSkillWaitsForItsStarAndStaysBelowTheHero) {
  tutorial::Skill& skill = *AddHero(Hero).add_skilllist();
  skill.set_skillid(100104);  // of the fourth star, three levels below
  skill.set_level(10);
  EnterGame();
  Data.SetGold(1000000);
  Data.SetSkillPoint(1000);
  for (const auto& [star, level, isLit] : {std::tuple(4, 14, true), {3, 14, false}, {4, 13, false}}) {
    Data.GetSaveHeroData(Hero)->starLevel = star;
    Data.GetSaveHeroData(Hero)->level = level;
    EXPECT_EQ(Data.GetSatisfySkillUpgrade(Hero), isLit) << star << " stars, level " << level;
  }
}

TEST_F(HeroesTest, RedDotsShowWhatCanBeRaised) {
  tutorial::Skill& skill = *AddHero(Hero, 29, 6).add_skilllist();
  skill.set_skillid(Data.GetMaxSkillList(Hero)->SkillList[0]);
  skill.set_level(1);
  EnterGame();
  EXPECT_FALSE(Data.GetCardLevelUpgrade(Hero));
  Hold(Data.m_DefCfg.HeroUpgradeItemList[5], 1);
  EXPECT_TRUE(Data.GetCardLevelUpgrade(Hero));
  Data.GetUserData().player.level = 29;
  EXPECT_FALSE(Data.GetCardLevelUpgrade(Hero));
  EXPECT_FALSE(Data.GetSatisfySkillUpgrade(Hero));
  Data.SetGold(1000000);
  Data.SetSkillPoint(1000);
  EXPECT_TRUE(Data.GetSatisfySkillUpgrade(Hero));
  Data.GetSaveHeroData(Hero)->skillList[0].level = 29;
  EXPECT_FALSE(Data.GetSatisfySkillUpgrade(Hero));
}

// ---- Gems ----

TEST_F(HeroesTest, GemsOfOneSetLightItsEffects) {
  const LNuclearSetConfig& set = *Data.GetLNuclearSetConfig().begin();
  const LNuclearEffectConfig& first = Data.GetLNuclearEffectConfigByID(set.Set1_NuclearEffectID);
  int gem = 0;
  for (const LNuclearElementConfig& row : Data.GetLNuclearElementConfig())
    if (row.NuclearSet == set.Id) gem = row.Id;
  AddHero(Hero);
  EnterGame();
  auto& worn = Data.GetSaveHeroData(Hero)->gemstoneList;
  const auto value = [&](int type) {
    for (const GemProperty& row : Data.GetGemPropertyTable(Hero))
      if (row.Id == type) return row.value;
    return -1.0;
  };
  GemstoneRecord record;
  record.gemstoneId = gem;
  record.attriType = 50;
  record.attriValue = 2.5;
  record.gemstoneAttList = {{.attriType = 50, .attriValue = 1.5}, {.attriType = 15, .attriValue = 9}};
  worn.push_back(record);
  EXPECT_EQ(value(50), 4);
  EXPECT_EQ(Data.ReturnGemstoneSuitList(Hero).at(set.Id).value, 1);
  const double alone = value(*first.SetEffectType);
  worn.push_back(GemstoneRecord{.gemstoneId = gem});
  EXPECT_EQ(value(*first.SetEffectType), alone + *first.SetEffectParam1);
  worn.push_back(GemstoneRecord{.gemstoneId = gem});
  EXPECT_EQ(value(*first.SetEffectType), alone + *first.SetEffectParam1);
  const kit::Altered again(set.Set2_NuclearEffectID, first.Id);  // our second effects count in a fight only
  EXPECT_EQ(value(*first.SetEffectType), alone + *first.SetEffectParam1);
  worn.push_back(GemstoneRecord{.gemstoneId = gem});
  EXPECT_EQ(value(*first.SetEffectType), alone + 2 * *first.SetEffectParam1);
  EXPECT_EQ(GemTotals::GetGemPropertyType(60), "抗暴");
  EXPECT_THAT(Data.ReturnGemstoneSuitList(1002), IsEmpty());
}

TEST_F(HeroesTest, AGemsNextValueIsAWholeNumberOrHasOneDecimal) {
  GemstoneRecord gem;
  gem.starLevel = 3;  // doubles it
  gem.randValue = 0.9;
  gem.gemstoneAttriId = 102;
  EXPECT_EQ(Data.GetGemUpPropertyValue(gem, 3), 48);  // 0.45 * 60 * 1.8
  gem.gemstoneAttriId = 109;
  EXPECT_DOUBLE_EQ(Data.GetGemUpPropertyValue(gem, 3), 1.3);  // 0.012 * 60 * 1.8 percent
}

TEST_F(HeroesTest, AnUpgradedGemTakesThePlaceOfTheOldOne) {
  AddHero(Hero);
  for (int id = 1; id <= 2; ++id) Game.add_gemstonelist()->set_id(id);
  EnterGame();
  Data.GetSaveHeroData(Hero)->gemstoneList.push_back(GemstoneRecord{.id = 9});
  Data.SetHeroGemsItem(Hero, 9, GemstoneRecord{.id = 9, .level = 4});
  EXPECT_EQ(Data.GetSaveHeroData(Hero)->gemstoneList.at(0).level, 4);
  EXPECT_EQ(Data.GetGemstoneList().size(), 2u);
  Data.SetHeroGemsItem(Hero, 1, GemstoneRecord{.id = 1, .level = 4});
  EXPECT_EQ(Data.GetGemstoneList().back().level, 4);
  Data.SetGemsItemGemstonIsLock(2, true);
  EXPECT_TRUE(Data.GetGemstoneListById(2)->gemstonIsLock);
  Data.SetGemstoneList(2);
  Data.SetGemstoneList(2);
  const int most = Data.m_DefCfg.NuclearElementBackpack;
  EXPECT_EQ(Data.GetLinghe(), "1/" + std::to_string(most));
  while (static_cast<int>(Data.GetGemstoneList().size()) < most) Data.AddGemstoneItem(GemstoneRecord{});
  EXPECT_TRUE(Data.ReturnIsAddGem());
}

}  // namespace
