#pragma once
#include "Excels/Columns.h"

// Activities and missions.

// The price of the n-th late claim of a day.
struct SupplyLateCost {
  RECORD(SupplyLateCost);
  COLUMN(int, SupplementNum);
  COLUMN(int, Item);
  COLUMN(int64_t, Cost);
};

// Hours in which a supply can be claimed.
struct SupplyWindow {
  RECORD(SupplyWindow);
  COLUMN(int, ID);
  COLUMN(int, StarTime);  // hours, both included
  COLUMN(int, EndTime);
  COLUMN(ItemCount, Award);
};

// One kind of balloon. Key: kind 1 to 5.
struct LActivityBalloonPropertyConfig {
  ROW(LActivityBalloonPropertyConfig);
  COLUMN(int, Id);
  COLUMN(int, Id3);                  // resource id of its picture
  COLUMN(int, BalloonGrade);         // points
  COLUMN(std::string, BalloonName);  // the designers' name, never shown
  COLUMN(double, BalloonSpeed);      // pixels a frame
  COLUMN(double, Size);              // scale
};

// How balloons appear in a band of game time. Key: 1 to N without a gap.
struct LActivityBalloonStartRuleConfig {
  ROW(LActivityBalloonStartRuleConfig);
  COLUMN(int, Id);
  COLUMN(Range, GameTime);                // seconds
  COLUMN(std::vector<int>, BalloonKind);  // 1 to N
  COLUMN(int, AppearTime);                // milliseconds
  COLUMN(int, AppearNumber);              // balloons at once
  COLUMN(double, Speed);                  // multiplies BalloonSpeed
};

// A reward for balloon games played. Key: 1 to N without a gap.
struct LActivityBalloonQuestConfig {
  ROW(LActivityBalloonQuestConfig);
  COLUMN(int, QuestID);
  COLUMN(int, Id);
  COLUMN(int, Condition);  // games played
  COLUMN(int, AwardBox);   // LAwardLevelConfig id
};

// Balloon rewards of a range of places. Key: 1 to 10.
struct LActivityBalloonAwardConfig {
  ROW(LActivityBalloonAwardConfig);
  COLUMN(int, Id);
  COLUMN(Range, Ranking);         // first and last place
  COLUMN(int, AwardListDisplay);  // 1 = shown
  COLUMN(std::vector<ItemCount>, AwardList);
  COLUMN(int, AwardMail);
};

// World boss rewards of a range of places. Key: 1 to 10 daily, 100 to 109 weekly.
struct LActivityBossAwardConfig {
  ROW(LActivityBossAwardConfig);
  COLUMN(int, Id);
  COLUMN(int, AwardType);         // 1 daily, 2 weekly
  COLUMN(Range, Ranking);         // first and last place
  COLUMN(int, AwardListDisplay);  // 1 = shown
  COLUMN(std::vector<ItemCount>, AwardList);
  COLUMN(int, AwardMail);
};

// Recharge ranking rewards. Key: place.
struct LActivityRankingAwardConfig {
  ROW(LActivityRankingAwardConfig);
  COLUMN(int, Id);
  COLUMN(std::vector<int>, Ranking);  // the place
  COLUMN(int, AwardListDisplay);      // 1 = shown
  COLUMN(std::vector<ItemCount>, AwardList);
  COLUMN(int, AwardMail);
};

// Sign-in calendar. Key: 1 upwards.
struct LActivitySignInConfig {
  ROW(LActivitySignInConfig);
  COLUMN(int, Id);
  COLUMN(int, Type);  // 1 a day of the calendar, 2 the reward of the month
  COLUMN(int, Year);
  COLUMN(int, Month);
  COLUMN(int, Times);  // day in the calendar; sign-ins that the month's reward needs
  COLUMN(ItemCount, Award);
};

// Daily supply. Key: 1.
struct LActivitySupplyConfig {
  ROW(LActivitySupplyConfig);
  COLUMN(int, Id);
  COLUMN(int, TitleRes);
  COLUMN(std::vector<SupplyLateCost>, SupplementCost);  // by the late claims of the day
  COLUMN(std::vector<SupplyWindow>, GetAward1);
};

// Alchemy posters. Key: resource id of the poster.
struct LActivityLianJinConfig {
  ROW(LActivityLianJinConfig);
  COLUMN(int, ResID);
  COLUMN(int, Id);
  COLUMN(std::string, Dec);  // this and the texts below are shown as written
  COLUMN(int, Hero);         // resource id of the portrait
  COLUMN(std::string, aptitude);
  COLUMN(std::string, star_level);
  COLUMN(std::string, EXName);
  COLUMN(std::string, EXDec);
};

// One mission. Key: mission id.
struct LMissionConfig {
  ROW(LMissionConfig);
  COLUMN(int, Id);
  COLUMN(int, MissionType);   // 1 daily, other values achievement
  COLUMN(int, TargetType);    // goal kind
  COLUMN(int, TargetNeed);    // progress needed, above 0
  COLUMN(int, Award);         // LAwardLevelConfig id, 0 none
  COLUMN(std::string, Name);  // text ids
  COLUMN(std::string, Des);
};
