#pragma once
#include "Excels/Columns.h"

// Items, equipment, rewards and the prices of growth.

// A box of which one reward is chosen.
struct ItemSelectGift {
  RECORD(ItemSelectGift);
  COLUMN(int, UseType);  // 0 = the quantity can be picked
  COLUMN(std::vector<ItemCount>, ItemList);
};

// Where the button of an item source leads.
struct GetWayLink {
  RECORD(GetWayLink);
  COLUMN(std::string, Screen);    // key of UISessionID
  COLUMN(std::string, Argument);  // "{name=number,...}" or ""
};

// One attribute of a piece of equipment.
struct EquipAttribute {
  RECORD(EquipAttribute);
  // 1 health, 2 restore, 3 attack, 5 armour, 6 magic resistance, 7 hit, 8 dodge, 9 crit, 10 anti-crit
  COLUMN(int, Type);
  COLUMN(double, Base);     // at level 1
  COLUMN(double, Upgrade);  // per further level
  COLUMN(double, Quality);
};

// Gold for one accessory material.
struct AccessoryItemCost {
  RECORD(AccessoryItemCost);
  COLUMN(int, ItemID);
  COLUMN(int64_t, Cost);
};

// Experience that a gem of a star needs.
struct GemStarExp {
  RECORD(GemStarExp);
  COLUMN(int, ElementStar);
  COLUMN(int64_t, EXP);
};

// Price of feeding a gem of a star.
struct GemStarCost {
  RECORD(GemStarCost);
  COLUMN(int, ElementStar);
  COLUMN(int, CostItem);
  COLUMN(int64_t, CostNum);
};

// Further experience that a fed gem of a star gives.
struct GemStarAddExp {
  RECORD(GemStarAddExp);
  COLUMN(int, ElementStar);
  COLUMN(int64_t, AddExp);
};

// Experience that an emblem of a quality needs.
struct TattooQualityExp {
  RECORD(TattooQualityExp);
  COLUMN(int, Quality);
  COLUMN(int64_t, EXP);
};

// Price of feeding an emblem of a quality.
struct TattooQualityCost {
  RECORD(TattooQualityCost);
  COLUMN(int, Quality);
  COLUMN(int, CostItem);
  COLUMN(int64_t, CostNum);
};

// What a slot of a forge asks for.
struct SmeltSlotCost {
  RECORD(SmeltSlotCost);
  COLUMN(int, UnlockedLimit);        // owned heroes
  COLUMN(int64_t, UnlockedCostNum);  // diamonds
};

// The price of a blueprint.
struct SmeltBlueprintCost {
  RECORD(SmeltBlueprintCost);
  COLUMN(int, BlueprintID);
  COLUMN(int, CostItem);
  COLUMN(int64_t, CostNum);
  COLUMN(double, BaseTime);  // hours
  COLUMN(int, SpeedCost);    // speed-up tools
};

// What a blueprint yields in a band of player levels.
struct SmeltMaterials {
  RECORD(SmeltMaterials);
  COLUMN(int, BlueprintID);
  COLUMN(int, LevelLower);
  COLUMN(int, LevelUpper);
  COLUMN(std::vector<int>, ItemList);
};

// What a mix of heroes yields in a band of player levels.
struct SmeltGems {
  RECORD(SmeltGems);
  COLUMN(int, Combination);  // 100 x heroes of category 1 + 10 x category 2 + category 3
  COLUMN(int, LevelLower);
  COLUMN(int, LevelUpper);
  COLUMN(std::vector<int>, ItemList);
};

// The rewards of a band of player levels.
struct AwardLevelBand {
  RECORD(AwardLevelBand);
  COLUMN(int, LevelLower);  // both included
  COLUMN(int, LevelUpper);
  COLUMN(std::vector<ItemCount>, AwardList);
};

// One item or currency. Key: item id.
struct LItemConfig {
  ROW(LItemConfig);
  COLUMN(int, ItemId);
  COLUMN(int, Id);
  COLUMN(std::string, ItemName);  // text ids
  COLUMN(std::string, ItemDes);
  COLUMN(std::string, ItemStory);
  COLUMN(std::string, ItemSource);  // text id or ""
  COLUMN(int, ItemIcon);            // resource id of an image template; preloaded
  COLUMN(int, ItemMiniIcon);        // small currency icon, 0 none; preloaded
  COLUMN(int, QualityLevel);        // 0 no frame, 1 to 5 frame and name colour
  COLUMN(int, StarLevel);           // stars on a shelf, 0 to 6
  // 0 plain, 1 energy, 2 player experience, 3 skill points, 7 action power, 8 arena vigour, 9 axis, 10 gold, 11
  // diamonds, 12 arena, 13 expedition, 14 challenge coins, 30 hero card, 33 universal stone, 34 and 35 accessory
  // materials, 36 speed-up tool
  COLUMN(int, Class);
  COLUMN(int, Type);                     // bag tab: 0 consumables, 1 materials, 2 hero chips
  COLUMN(std::optional<int>, UseGet);    // hero of a chip or card, experience of a material, kind of an emblem item
  COLUMN(int, Stack);                    // most a player may hold
  COLUMN(int, IsGet);                    // 1 = kept and shown in the bag
  COLUMN(int, IsUse);                    // 1 = has a use button
  COLUMN(int, UseLevel);                 // player level shown for it
  COLUMN(int, IsSell);                   // 1 = can be sold
  COLUMN(int, SellingPrice);             // gold per piece
  COLUMN(int, Sequence);                 // order of accessory materials and in the bag
  COLUMN(std::vector<int>, GetWayList);  // LGetWayConfig ids
  COLUMN(std::vector<ItemCount>, CanGetList);  // contents of a gift box
  COLUMN(std::optional<int>, CanGetListType);  // 0 frame without count, 1 frame and count, 2 bare icon
  COLUMN(std::optional<ItemSelectGift>, SelectGift);
};

// One item source. Key: source id.
struct LGetWayConfig {
  ROW(LGetWayConfig);
  COLUMN(int, GetWayId);
  COLUMN(int, Id);
  COLUMN(int, Icon);           // resource id
  COLUMN(std::string, Title);  // text id
  COLUMN(std::string, Des);    // text id
  COLUMN(int, LinkID);         // feature that opens the source
  COLUMN(std::optional<GetWayLink>, LinkCode);
  COLUMN(int, Sequence);  // smaller first
};

// Type of an equipment id. Key: equipment id.
struct LEquipConfig {
  ROW(LEquipConfig);
  COLUMN(int, EquipId);
  COLUMN(int, Id);
  COLUMN(int, Type);  // 1 weapon, 2 upper, 3 lower garment, 4 shoes, 5 attack, 6 defence accessory
};

// One piece at one quality. Key: equipment id × 100 + quality.
struct LEquipQualityConfig {
  ROW(LEquipQualityConfig);
  COLUMN(int, Quality);
  COLUMN(int, Id);
  COLUMN(int, EquipId);
  COLUMN(int, QualityLevel);  // 1 to 13
  COLUMN(std::vector<EquipAttribute>, Attribute);
  COLUMN(double, LevelUp);                         // highest level of this quality
  COLUMN(int, CostParam);                          // offset in LCostConfig: level L costs row CostParam + L
  COLUMN(std::optional<int>, NeedLevel);           // hero level for the next quality; 0 or empty: there is none
  COLUMN(int, QualityCost);                        // gold for the next quality
  COLUMN(std::vector<ItemCost>, QualityUpList);    // items for the next quality
  COLUMN(std::optional<ItemCount>, QualityCost2);  // currency for the next quality of an accessory
};

// One piece at one star. Key: equipment id × 100 + star, from 0.
struct LEquipStarConfig {
  ROW(LEquipStarConfig);
  COLUMN(int, EquipId);
  COLUMN(int, Id);
  COLUMN(int, equip_id);
  COLUMN(int, star_level);         // from 0
  COLUMN(double, AttributeStar);   // bonus on every attribute, 0.25 = a quarter
  COLUMN(std::string, EquipName);  // text id or ""
  COLUMN(int, icon);               // resource id, 0 none
  COLUMN(int, NeedLevel);
  COLUMN(int, Cost);
  COLUMN(std::vector<ItemCost>, cost_list);
};

// Prices by level. Key: level 1 to N without a gap.
struct LCostConfig {
  ROW(LCostConfig);
  COLUMN(int, Id);
  COLUMN(int, EquipQuality);    // gold for one level of equipment
  COLUMN(int, AccessoriesExp);  // experience for one level of an accessory
  COLUMN(std::vector<AccessoryItemCost>, ExpItem);
  COLUMN(int, SkillUpgrade1);  // gold for one skill level
  COLUMN(int, SkillUpgrade2);  // skill points for one skill level
  COLUMN(std::vector<GemStarExp>, NuclearElementEXP);
  COLUMN(std::vector<GemStarCost>, NuclearElementCost);
  COLUMN(std::vector<GemStarAddExp>, NuclearElementAddExp);
  COLUMN(std::vector<TattooQualityExp>, TattooEXP);
  COLUMN(std::vector<TattooQualityCost>, TattooCost);
};

// One forge. Key: 1 equipment, 2 gem.
struct LSmeltConfig {
  ROW(LSmeltConfig);
  COLUMN(int, Id);
  COLUMN(int, Limit);  // most smelts counted by smeltTimes
  COLUMN(std::vector<SmeltSlotCost>, SmeltSlot);
  COLUMN(std::vector<SmeltBlueprintCost>, SmeltCost);
  COLUMN(std::vector<SmeltMaterials>, SmeltMaterialList);  // equipment forge
  COLUMN(std::vector<SmeltGems>, SmeltGemList);            // gem forge
};

// Contents of a reward box. Key: box id.
struct LAwardBoxConfig {
  ROW(LAwardBoxConfig);
  COLUMN(int, AwardBox);
  COLUMN(int, Id);
  COLUMN(std::vector<ItemNum>, AwardList);
  COLUMN(int, DropID);  // drop that the server pays
};

// Rewards banded by player level. Key: reward id.
struct LAwardLevelConfig {
  ROW(LAwardLevelConfig);
  COLUMN(int, AwardId);
  COLUMN(int, Id);
  COLUMN(std::vector<AwardLevelBand>, LevelAward);
};
