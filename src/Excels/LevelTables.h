#pragma once
#include "Common/Records/BattleUIData.h"
#include "Excels/Columns.h"

// Enemies, levels, chapters and the tower.

// A buff that a wave starts with.
struct EntranceBuff {
  RECORD(EntranceBuff);
  COLUMN(int, Wave);
  // 0 all, 1 own all, 2 own front, 3 own back, 4 enemy all, 5 enemy front, 6 enemy back
  COLUMN(int, Target);
  COLUMN(int, ID);
  COLUMN(int, Time);  // milliseconds
  COLUMN(int, BuffLv);
};

// What a star asks for.
struct StarCondition {
  RECORD(StarCondition);
  // 1 always, 2 at most Value own deaths, 3 last wave within Value ms, 4 at most Value own heroes of aptitude
  // above 1
  COLUMN(int, Kind);
  COLUMN(int, Value);
};

// A new hero that a level shows before its first clear.
struct RevealedHero {
  RECORD(RevealedHero);
  COLUMN(int, Wave);
  COLUMN(int, Slot);
  COLUMN(int, HeroId);
};

// The price of a band of attempt resets.
struct LevelResetCost {
  RECORD(LevelResetCost);
  COLUMN(int, First);
  COLUMN(int, Last);
  COLUMN(int, Item);
  COLUMN(int64_t, Cost);
};

// The texts of a level's own rule.
struct LevelBuffText {
  RECORD(LevelBuffText);
  COLUMN(std::string, Name);
  COLUMN(std::string, Dec);
};

// One entry of a chapter.
struct ChapterLevel {
  RECORD(ChapterLevel);
  COLUMN(int, ID);     // position in the chapter, from 1
  COLUMN(int, Type);   // 1 ordinary, 2 boss, 3 box, 4 and 5 difficulties of a material dungeon
  COLUMN(int, Param);  // level id
};

// A box that the stars of a chapter open.
struct ChapterStarBox {
  RECORD(ChapterStarBox);
  COLUMN(int, ID);     // number in the chapter, from 1
  COLUMN(int, Star);   // stars that open it
  COLUMN(int, Award);  // LAwardBoxConfig id
};

// A minion dies with its boss and never casts its ultimate.
namespace monster_type {
enum : int { Monster = 1, SmallBoss = 2, Boss = 3, Minion = 4 };
}

// One enemy unit. Key: monster id.
struct LMonsterConfig {
  ROW(LMonsterConfig);
  COLUMN(int, Id);
  COLUMN(std::string, Name);          // text id
  COLUMN(std::string, Description2);  // text id, world boss screen
  COLUMN(int, Type);                  // monster_type
  COLUMN(int, Level);                 // level; also sets the skill levels
  COLUMN(int, StarLevel);             // shown on result cards
  COLUMN(int, QualityLevel);
  COLUMN(std::optional<int>, Category);  // talent 1 to 3
  COLUMN(double, HealthMax);             // battle stats, used as they are
  COLUMN(double, RestoreHP);
  COLUMN(double, Damage);
  COLUMN(double, Defense);
  COLUMN(double, Magic);
  COLUMN(double, MagicDefense);
  COLUMN(double, CRI);
  COLUMN(double, AntiCRI);
  COLUMN(double, HIT);
  COLUMN(double, EVA);
  COLUMN(double, DamageRange);  // damage and damage-avoid rate, percent
  COLUMN(double, DefenseRange);
  COLUMN(double, EnergyMax);  // maximum and starting energy
  COLUMN(double, EnergyBase);
  COLUMN(int, IsEnergy);                         // 1 = has energy: casts ultimates, can be robbed
  COLUMN(int, SPMax);                            // trigger gauge, at most 4 pips
  COLUMN(int, HPNumber);                         // health layers of a boss, 1 or more
  COLUMN(std::vector<int>, SkillListEnemy);      // every skill of the monster
  COLUMN(std::vector<int>, SkillPoolEnemy);      // at least one
  COLUMN(std::optional<int>, KillSkillIDEnemy);  // ultimate
  COLUMN(std::vector<int>, SpecialSkillIDEnemy);
  COLUMN(std::vector<int>, AuraSkillIDEnemy);
  COLUMN(double, HurtAnimTime);  // seconds, as for heroes
  COLUMN(double, SkillBreakDurationTime);
  COLUMN(double, DieEffectDelay);
  COLUMN(double, DieDurationTime);
  COLUMN(int, Body_Enemy);  // resource ids; single ids, not lists
  COLUMN(int, Action_Head);
  COLUMN(int, UIHead);
  COLUMN(int, BossIcon);            // resource id, 0 none; world boss
  COLUMN(int, AppearEffect_Enemy);  // resource id, 0 none
  COLUMN(int, DeadEffect_Enemy);
  COLUMN(std::optional<int>, DeadVoice);  // voice id
};

// One battle level. Key: level id = chapter id × 100 + position.
struct LLevelConfig {
  ROW(LLevelConfig);
  COLUMN(int, LevelId);
  COLUMN(int, Id);
  COLUMN(int, Type);          // LLevelTypeConfig id
  COLUMN(std::string, Name);  // text ids
  COLUMN(std::string, Dec);
  COLUMN(int, LevelTitleBG);            // resource id of the title image; preloaded
  COLUMN(std::vector<int>, Enemys1ID);  // monster ids of the five places of a wave, 0 = empty
  COLUMN(std::vector<int>, Enemys2ID);
  COLUMN(std::vector<int>, Enemys3ID);
  COLUMN(std::vector<int>, BGRes);                 // resource id of each wave
  COLUMN(std::vector<int>, Music);                 // voice id of each wave
  COLUMN(std::vector<EntranceBuff>, StarGetBuff);  // entrance buffs
  COLUMN(std::optional<RevealedHero>, NewHero);
  COLUMN(StarCondition, Star01);
  COLUMN(StarCondition, Star02);
  COLUMN(StarCondition, Star03);
  COLUMN(std::string, Star01Des);  // text ids
  COLUMN(std::string, Star02Des);
  COLUMN(std::string, Star03Des);
  COLUMN(int, FrontLevel);                    // level to clear first, 0 none
  COLUMN(std::string, OpenTips);              // text id while the front level is not cleared
  COLUMN(std::string, OpenTips_LevelUnLock);  // text id while the level itself is locked
  COLUMN(int, Lv);                            // player level for a material difficulty
  COLUMN(int, EnterCost);                     // energy; a run costs this and WinCost
  COLUMN(int, WinCost);
  COLUMN(int, BattleTimes);  // attempts a day, 0 no limit
  COLUMN(int, Reset);        // attempt resets a day, 0 none
  COLUMN(std::vector<LevelResetCost>, ResetCost);
  COLUMN(std::vector<int>, DropItem);           // shown rewards
  COLUMN(std::vector<int>, RecommendHeroList);  // hero config ids
  COLUMN(std::vector<LevelBuffText>, LevelBuff);
  COLUMN(int, CardLv);               // least hero level, 0 none
  COLUMN(int, CardQuality);          // least hero quality, 0 none
  COLUMN(std::string, Story_Enter);  // story scripts, "" none
  COLUMN(std::string, Story_Leave);
  COLUMN(std::string, Story_Hero);
  COLUMN(std::string, StoryName);  // text ids of the review screen
  COLUMN(std::string, Story_HeroID);
  COLUMN(std::string, Story_HeroName);
  COLUMN(std::optional<int>, Story_Hero_Pic);  // resource id
  COLUMN(std::vector<ItemCount>, Story_Hero_Award);

  // Taken over from the level type when the tables are loaded.
  int AutoBattle = 0;
  int AutoBattleUnlock = 0;
  double BattleTimeOutSeconds = 0;
};

// Battle rules of one level type. Key: level type id.
struct LLevelTypeConfig {
  ROW(LLevelTypeConfig);
  COLUMN(int, Id);
  COLUMN(std::optional<int>, Type);   // key of the remembered auto choice
  COLUMN(int, IsSaveTeam);            // 1 = the team is stored locally
  COLUMN(int, BattleTimeOutSeconds);  // seconds per wave, above 0
  COLUMN(int, AutoBattle);            // 0 auto locked on, 2 button dead, other: switchable
  COLUMN(int, AutoBattleUnlock);      // 0 from the start, 1 after a clear, 2 after three stars
  COLUMN(int, AutoBattleSwitch);      // 0 always starts in auto, -1 choice not remembered, other: remembered
  COLUMN(int, SpeedIsHide);           // 0 = button shown
  COLUMN(int, PauseIsHide);
  COLUMN(int, BackgroundRes);                        // resource id, for types without per-wave backgrounds
  COLUMN(int, Music);                                // voice id
  COLUMN(std::vector<double>, ActionPointsOnStart);  // share of the first charge, by battle position
  COLUMN(std::vector<EntranceBuff>, StarGetBuff);    // entrance buffs
};

// One chapter. Key: chapter id.
struct LChapterConfig {
  ROW(LChapterConfig);
  COLUMN(int, ChapterId);
  COLUMN(int, Id);
  COLUMN(int, Type);                   // 1 main story, 2 elite, 4 material dungeon, 5 event material dungeon
  COLUMN(int, Sequence);               // place among the chapters of its type, from 1
  COLUMN(std::string, Name);           // text id of the number
  COLUMN(std::string, ChapterName);    // text id of the title
  COLUMN(int, UnLock);                 // player level, 0 none
  COLUMN(int, BackChapter);            // the following chapter, 0 none
  COLUMN(std::string, ChapterPrefab);  // JSON of a design tool, or ""
  COLUMN(std::vector<ChapterLevel>, LevelList);
  COLUMN(std::vector<ChapterStarBox>, StarBox);
  COLUMN(int, TitleBG);                      // resource id of the chapter's title image
  COLUMN(std::optional<int>, EventTitleBG);  // title of a material dungeon that an event opens
  COLUMN(std::vector<int>, OpeningHours);    // weekdays on which a material dungeon is open; empty = always
  COLUMN(std::vector<int>, ItemList);        // shown drops
  COLUMN(int, InstancingType);               // kind of material dungeon, 0 for other chapters
  COLUMN(int, BattleTimes);                  // attempts of a material dungeon, 0 no limit
};

// One tower floor. Key: floor 1 to 40 without a gap.
struct LDarkSpaceConfig {
  ROW(LDarkSpaceConfig);
  COLUMN(int, SpaceId);
  COLUMN(int, Id);
  COLUMN(int, Type);                   // 1 guarded, 2 box
  COLUMN(int, Award);                  // drop that the server pays
  COLUMN(int, Level);                  // level of the guards
  COLUMN(int, Team);                   // guards
  COLUMN(int, RobotBase);              // growth of the guards
  COLUMN(std::optional<int>, BoxRes);  // resource id of the box
};
