#pragma once
#include "Excels/Columns.h"

// Arenas, instruction boards and the treasure hunt.

// A wish of a timed instruction: a hero who meets it counts for more.
struct EventCondition {
  RECORD(EventCondition);
  COLUMN(int, Type);  // 1 sex, 2 category, 3 hero config id
  COLUMN(std::vector<int>, Param);
  COLUMN(double, AddPro);  // a factor
};

// One wave of a battle instruction.
struct EventWave {
  RECORD(EventWave);
  COLUMN(int, Heroes);
  COLUMN(int, Level);  // per cent of the player's
};

// What the place of a battle instruction does to those who fight there.
struct EventEffect {
  RECORD(EventEffect);
  COLUMN(int, Buff);
  COLUMN(int, Target);           // 1 own side, 2 enemy side, 3 both
  COLUMN(std::string, TagText);  // text id
  COLUMN(int, TagType);          // for the player: 0 neither, 1 gain, 2 loss
};

// A drawing that a hunt can find.
struct TreasureSearchItem {
  RECORD(TreasureSearchItem);
  COLUMN(int, StageType);
  COLUMN(int, StageID);
  COLUMN(int, ItemID);
  COLUMN(double, ItemPower);
};

// One ladder division. Key: 1 to PVP_LevelLimit without a gap.
struct LPVPStageConfig {
  ROW(LPVPStageConfig);
  COLUMN(int, Id);
  COLUMN(std::string, StageName);   // text id with one placeholder, the division
  COLUMN(std::string, StageTitle);  // text id
  COLUMN(int, StageIcon);           // resource id of the icon template
  COLUMN(int, Score);               // score that reaches the division; above 0 from 2 on
  COLUMN(int, Level);               // number in the reward block; 0 keeps the template's name
  COLUMN(int, DailyAward);          // LAwardLevelConfig id, 0 none
  COLUMN(int, SeasonAward);
  COLUMN(int, SeasonAwardVisible);  // 1 = has a block in the rules
};

// Rewards of a range of ladder places. Key: 1 to N without a gap.
struct LPVPRankingConfig {
  ROW(LPVPRankingConfig);
  COLUMN(int, Id);
  COLUMN(Range, Score);     // places, not a score
  COLUMN(int, DailyAward);  // LAwardLevelConfig id
  COLUMN(int, SeasonAward);
  COLUMN(int, SeasonAwardVisible);  // 1 = listed
};

// One bounty task. Key: task id.
struct LPVPRewardConfig {
  ROW(LPVPRewardConfig);
  COLUMN(int, Id);
  COLUMN(std::string, Name);  // text id
  COLUMN(int, TargetNeed);    // progress that finishes it
  COLUMN(int, Fence);         // this and the next are for the server
  COLUMN(int, Weight);
  COLUMN(int, TotalWeight);
  COLUMN(int, TargetType);
  COLUMN(int, CD);
  COLUMN(int, Award);
};

// Crown arena rewards of a range of places. Key: 1 to N without a gap.
struct LLadderRankingConfig {
  ROW(LLadderRankingConfig);
  COLUMN(int, Id);
  COLUMN(Range, Rank);             // best and worst place
  COLUMN(int, DailyAward);         // LAwardLevelConfig id, 0 none
  COLUMN(int, DailyAwardVisible);  // 1 = listed
};

// One instruction. Key: event id.
struct LZCleanerEventConfig {
  ROW(LZCleanerEventConfig);
  COLUMN(int, Id);
  COLUMN(int, EventType);          // 1 timed instruction, 2 battle instruction
  COLUMN(int, EventLevel);         // 1 to 5, frame
  COLUMN(std::string, EventName);  // text ids
  COLUMN(std::string, EventDes);
  COLUMN(int, EventBG);  // resource ids of the timed entry's templates
  COLUMN(int, EventIcon);
  COLUMN(int, EventFightingPower);  // power asked of each hero, above 0 on timed rows
  COLUMN(std::vector<EventCondition>, ExtraCondition);
  COLUMN(std::optional<int>, EventExtraAward);  // LAwardLevelConfig id
  COLUMN(std::optional<int>, EventParam2);      // 0 team of five, 1 single hero
  // The rest is for the server.
  COLUMN(int, EventAward);                   // LAwardLevelConfig id of the base reward
  COLUMN(int, EventTime);                    // seconds that a timed one takes
  COLUMN(std::optional<Range>, SuitsPower);  // it is offered when the five strongest heroes have this mean power
  COLUMN(std::vector<EventWave>, BattleWaves);
  COLUMN(int, BattleScene);  // resource id
  COLUMN(int, BattleMusic);
  COLUMN(std::string, BattleMapName);  // text id
  COLUMN(int, BattleIcon);             // 60802000 to 60802007
  COLUMN(std::vector<EventEffect>, BattleEffects);
  COLUMN(std::vector<int>, BattleHeroes);  // recommended ones
};

// One stage quest of the boards. Key: quest id.
struct LZCleanerQuestConfig {
  ROW(LZCleanerQuestConfig);
  COLUMN(int, Id);
  COLUMN(int, EventType);          // of the instructions whose successes count
  COLUMN(std::string, QuestName);  // text id
  COLUMN(int, Condition);          // steps needed
  COLUMN(int, AwardBox);           // LAwardLevelConfig id
};

// Board rows. Key: row id.
struct LZCleanerReceiveConfig {
  ROW(LZCleanerReceiveConfig);
  COLUMN(int, Id);
};

// Treasure-hunt yields at one player level. Key: player level.
struct LTreasureConfig {
  ROW(LTreasureConfig);
  COLUMN(int, Id);
  COLUMN(double, SearchBase);  // base weight of every drawing
  COLUMN(std::vector<TreasureSearchItem>, SearchItem);
};
