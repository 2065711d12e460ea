#pragma once
#include "Excels/Columns.h"

// Heroes, their growth, and the player's own levels, heads and names.

// One hero card. Key: hero config id.
struct LHeroConfig {
  ROW(LHeroConfig);
  COLUMN(int, HeroId);
  COLUMN(int, Id);
  COLUMN(std::string, Name);              // text id
  COLUMN(std::string, Title);             // text id; joined with Name by "_" on cards
  COLUMN(std::string, description);       // text id, background story
  COLUMN(std::string, description2);      // text id, role in battle
  COLUMN(std::string, ShortDescription);  // text id
  COLUMN(int, category);                  // talent: 1 tenacity, 2 slaughter, 3 magic
  COLUMN(int, aptitude);                  // 1 R, 2 SR, 3 SSR
  COLUMN(int, Sex);                       // 1 male, 2 female
  COLUMN(int, star_level);                // star of a newly gained hero
  COLUMN(int, Priority);                  // place in a team, smaller stands further forward
  COLUMN(int, Display);                   // 0 listed, 1 listed once owned or a chip is held, 2 never listed
  COLUMN(std::vector<int>, Nature);       // LNatureConfig ids
  COLUMN(double, HealthMax);              // base health of the growth formula
  COLUMN(double, RestoreHP);              // base restore
  COLUMN(double, Damage);                 // base attack
  COLUMN(double, Magic);                  // base magic attack
  COLUMN(double, Defense);                // base armour
  COLUMN(double, MagicDefense);           // base magic resistance
  COLUMN(std::vector<int>, equip_list);   // one equipment id of each type 1 to 6
  COLUMN(int, SPMax);                     // size of the trigger-skill gauge, 0 none
  COLUMN(double, HurtAnimTime);           // seconds
  COLUMN(double, SkillBreakDurationTime);
  COLUMN(double, DieEffectDelay);      // seconds of real time until the death effect
  COLUMN(double, DieDurationTime);     // seconds of game time from dying to the dead body
  COLUMN(std::vector<int>, Body_Own);  // resource ids; live battles use the first
  COLUMN(std::vector<int>, Body_Enemy);
  COLUMN(std::vector<int>, Action_Head);  // heads of the action bar
  COLUMN(std::vector<int>, UIHead);       // square portraits
  COLUMN(std::vector<int>, SpUI_Head);    // profile heads
  COLUMN(std::vector<int>, Card_Pic);     // card pictures
  COLUMN(std::vector<int>, ArtShowPic);
  COLUMN(std::vector<int>, UIPic);
  COLUMN(int, NewBatDebutPic);      // resource id of the full-body picture template, 0 none
  COLUMN(int, AppearEffect_Own);    // resource id, 0 none
  COLUMN(int, AppearEffect_Enemy);  // its LifeTime is the appear time
  COLUMN(int, DeadEffect_Own);      // resource id, 0 none
  COLUMN(int, DeadEffect_Enemy);
  COLUMN(std::vector<int>, IntroductionSound);             // voice ids; the second is the introduction line
  COLUMN(std::vector<std::string>, IntroductionDialogue);  // text ids; one is shown after a quality-up
  COLUMN(int, DeadVoice);                                  // voice id, 0 none
  COLUMN(int, WinSound);
  COLUMN(int, LoseSound);
  COLUMN(int, GoBattleVoice);
  COLUMN(std::string, NewCard);              // story script played when the hero is first gained, "" none
  COLUMN(std::vector<std::string>, Source);  // text ids, where the hero is found
  COLUMN(int, UniversalStone);               // universal stones per converted chip
};

// One hero at one star. Key: hero config id × 100 + star.
struct LStarConfig {
  ROW(LStarConfig);
  COLUMN(int, Id);
  COLUMN(int, HeroId);                       // hero config id
  COLUMN(int, StarLevel);                    // star 1 to 7
  COLUMN(int, ChipItem);                     // item id of the hero's chips
  COLUMN(int, SublimeCount);                 // chips for the next star, 0 at the top star
  COLUMN(int, CostMoney);                    // gold for the next star
  COLUMN(int, ComposeCount);                 // chips that compose the hero; read at the row of star_level
  COLUMN(std::vector<int>, SkillList);       // entry n is the skill gained at star n
  COLUMN(std::vector<int>, SkillPool);       // skills cast in turn
  COLUMN(std::optional<int>, KillSkillID);   // ultimate
  COLUMN(std::vector<int>, SpecialSkillID);  // trigger skills; 0 ends the list
  COLUMN(std::vector<int>, AuraSkillID);     // fired at every wave start
  COLUMN(std::vector<int>, SkillListEnemy);  // the same on the enemy side
  COLUMN(std::vector<int>, SkillPoolEnemy);  // the same for a hero on the enemy side
  COLUMN(std::optional<int>, KillSkillIDEnemy);
  COLUMN(std::vector<int>, SpecialSkillIDEnemy);  // the same
};

// One hero at one quality. Key: hero config id × 100 + quality 1 to 13.
struct LQualityConfig {
  ROW(LQualityConfig);
  COLUMN(int, Id);
  COLUMN(int, HeroId);        // hero config id
  COLUMN(int, QualityLevel);  // 1 to 13
  COLUMN(double, HealthMax);  // stat added at this quality
  COLUMN(double, RestoreHP);
  COLUMN(double, Damage);
  COLUMN(double, Defense);
  COLUMN(double, MagicDefense);
  COLUMN(std::vector<ItemCost>, MaterialList);  // cost of the next quality
};

// One hero level. Key: level 1 to N without a gap.
struct LHeroUpgradeConfig {
  ROW(LHeroUpgradeConfig);
  COLUMN(int, Id);
  COLUMN(int, Need);  // experience to the next level, above 0 (bars divide by it)
};

// One hero nature. Key: nature id.
struct LNatureConfig {
  ROW(LNatureConfig);
  COLUMN(int, Id);
};

// One player level. Key: player level 1 to N without a gap.
struct LUpgradeConfig {
  ROW(LUpgradeConfig);
  COLUMN(int, Id);
  COLUMN(int, Level);                // the player level
  COLUMN(int, Need);                 // experience to leave the level, above 0 (bars divide by it)
  COLUMN(int, MaxPower);             // energy cap at this level
  COLUMN(std::vector<int>, Unlock);  // features that open at this level
};

// One avatar. Key: row id, also the list order.
struct LHeadSetConfig {
  ROW(LHeadSetConfig);
  COLUMN(int, Id);
  COLUMN(int, HeadId);              // head id that the server stores; a hero config id
  COLUMN(int, HeadResID);           // resource id of the head; preloaded
  COLUMN(std::string, UnlockTips);  // text id, how the head is gained
};

// Name parts. Key: 1 to N without a gap.
struct LRandomNameConfig {
  ROW(LRandomNameConfig);
  COLUMN(int, Id);
  // text ids of the three parts, drawn independently
  COLUMN(std::string, Name1);
  COLUMN(std::string, Name2);
  COLUMN(std::string, Name3);
};

// One forbidden word. Key: row id.
struct LShieldTextConfig {
  ROW(LShieldTextConfig);
  COLUMN(int, Id);
  COLUMN(std::string, ShieldText);  // the word itself
};
