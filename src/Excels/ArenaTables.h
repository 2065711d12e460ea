#pragma once
#include "Excels/Columns.h"

// Arenas, instruction boards and the treasure hunt.

// A wish of an instruction that raises its extra reward.
struct EventCondition {
  RECORD(EventCondition);
  COLUMN(int, Type);  // 1 sex, 2 category, 3 hero config id
  COLUMN(std::vector<int>, Param);
  COLUMN(double, AddPro);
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
};

// One stage quest of the boards. Key: quest id.
struct LZCleanerQuestConfig {
  ROW(LZCleanerQuestConfig);
  COLUMN(int, Id);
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
