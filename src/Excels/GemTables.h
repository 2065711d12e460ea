#pragma once
#include "Excels/Columns.h"

// Gems and emblems.

// How the gems of a set are shown and found; entry N belongs to gem shape N.
struct GemSetDictionary {
  RECORD(GemSetDictionary);
  COLUMN(std::vector<int>, BranchIcon);
  COLUMN(std::vector<std::string>, BranchName);
  COLUMN(std::vector<std::string>, BranchDes);
  COLUMN(std::vector<int>, BranchGetWayList);  // item or gem ids
};

// Factor and divisor of a gem attribute.
struct NuclearEffectFactor {
  RECORD(NuclearEffectFactor);
  COLUMN(double, ParamA);
  COLUMN(double, ParamB);
};

// An attribute with its value.
struct AttributeValue {
  RECORD(AttributeValue);
  COLUMN(int, Type);
  COLUMN(double, Value);
};

// What an emblem gives at one level.
struct TattooLevelParam {
  RECORD(TattooLevelParam);
  COLUMN(int, Lv);
  COLUMN(std::vector<AttributeValue>, BaseParam);  // health, attack, armour, magic resistance in percent
  COLUMN(int, Skill1Lv);
  COLUMN(int, Skill2Lv);
};

// A skill effect of an emblem.
struct TattooSkillEffect {
  RECORD(TattooSkillEffect);
  COLUMN(int, ID);
  COLUMN(std::string, Des);  // text id
  COLUMN(double, ParamBase);
  COLUMN(double, ParamAdd);
};

// One gem kind; gems are items too. Key: gem id.
struct LNuclearElementConfig {
  ROW(LNuclearElementConfig);
  COLUMN(int, gemstoneId);
  COLUMN(int, NuclearSet);                  // set id
  COLUMN(int, ElementShape);                // 1 to 6
  COLUMN(int, ElementIcon);                 // resource id of the icon; preloaded
  COLUMN(std::string, NuclearElementName);  // text id
  COLUMN(int, SupplyEXP);                   // experience given when fed
  COLUMN(int, Id);
  COLUMN(int, ItemId);
  COLUMN(std::string, ItemName);  // from here on what a gem shows as an item; text id
  COLUMN(std::string, ItemDes);
  COLUMN(std::string, ItemStory);
  COLUMN(std::string, ItemSource);
  COLUMN(int, ItemIcon);
  COLUMN(int, QualityLevel);  // 1 to 5
  COLUMN(int, Class);
  COLUMN(std::vector<int>, GetWayList);  // LGetWayConfig ids
};

// One gem set. Key: set id 1 to N without a gap.
struct LNuclearSetConfig {
  ROW(LNuclearSetConfig);
  COLUMN(int, Id);
  COLUMN(int, NuclearSetID);
  COLUMN(std::string, NuclearSetName);  // text ids
  COLUMN(std::string, SourceDes);
  COLUMN(int, NuclearSetIcon);        // resource id; preloaded
  COLUMN(int, Set1_NuclearEffectID);  // effect rows lit from 2 and from 4 gems; both exist
  COLUMN(int, Set2_NuclearEffectID);
  COLUMN(std::string, Set1_Title);  // text ids, "" leaves the line empty
  COLUMN(std::string, Set2_Title);
  COLUMN(GemSetDictionary, SetDictionary);
};

// One gem attribute or set effect. Key: effect id.
struct LNuclearEffectConfig {
  ROW(LNuclearEffectConfig);
  COLUMN(int, Id);
  COLUMN(std::string, NuclearEffectDes);  // text id with placeholders for the value, or for the two parameters
  COLUMN(int, NuclearCountType);          // 0 whole number, else one decimal
  COLUMN(std::optional<NuclearEffectFactor>, NuclearEffectParam);
  // 1 attack, 2 armour, 3 magic resistance, 4 life, 5 hit, 6 dodge, 7 crit, 8 recovery, 9 damage %, 10 reduction
  // %, 50 anti-crit, 11 to 25 battle effects
  COLUMN(std::optional<int>, SetEffectType);
  // amounts; the two health bonuses take the threshold in 1 and the percentage in 2
  COLUMN(std::optional<double>, SetEffectParam1);
  COLUMN(std::optional<double>, SetEffectParam2);
};

// One emblem kind. Key: emblem kind id.
struct LTattooConfig {
  ROW(LTattooConfig);
  COLUMN(int, Id);
  COLUMN(std::string, TattooName);  // text id
  COLUMN(int, TattooIcon);          // resource id; must be preloaded
  COLUMN(int, TattooQuality);       // 1 to 4
  COLUMN(int, SupplyEXP);           // experience given when fed
  COLUMN(std::vector<TattooLevelParam>, TattooLvParam);
  COLUMN(std::vector<TattooSkillEffect>, TattooSkillEffcet);
};

// One emblem star. Key: star, from the lowest one.
struct LTattooStarConfig {
  ROW(LTattooStarConfig);
  COLUMN(int, Id);
  COLUMN(int, UpperLimit);  // level cap at this star
  COLUMN(int, Need);        // emblems fed for the next star
  COLUMN(int, LimitLv);     // PLAYER level needed
  COLUMN(int, Limit_lv);    // least LEVEL of each fed emblem; another column than LimitLv
  COLUMN(int, Limit_Star);  // least star of each fed emblem; -1 marks the last star
  COLUMN(ItemCount, Cost);
};
