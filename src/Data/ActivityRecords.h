#pragma once
#include "Data/PlayerRecords.h"

// What the server tells of its activities, with the messages' own field names.

struct ActivityListEntry {
  RECORD(ActivityListEntry);
  COLUMN(int, activityId);
  COLUMN(int64_t, resId);                           // banner, 0 none
  COLUMN(int, activityType);                        // ENUM_Event
  COLUMN(int, activityState);                       // 1 to come, 2 running, 3 over
  COLUMN(std::optional<int64_t>, activitySeconds);  // to the start or the end, counted down here
  COLUMN(int, activityGetRewardState);              // 1 = red dot
  COLUMN(int, activityTimeType);
  COLUMN(int, levelLimit);
  COLUMN(std::string, startHourStr);  // "Y-M-D h:m:s"
  COLUMN(std::string, endHourStr);
  COLUMN(int, displayType);  // 0 daily tab, 1 limited-time tab
  COLUMN(int, displayOrder);
  COLUMN(int, actIcon);
  COLUMN(std::string, actTitle);            // as shown
  COLUMN(std::string, effectTypeParamStr);  // a JSON object, by type
  COLUMN(bool, actBoolFlag);                // growth fund owned
  COLUMN(int, createRoleDays);
};

struct ActivityMission {
  RECORD(ActivityMission);
  COLUMN(int, missionId);
  COLUMN(int, actId);
  COLUMN(int, classId);        // display order
  COLUMN(std::string, title);  // text id, may hold a placeholder for unlockParam
  COLUMN(int, targetNeed);
  COLUMN(int, step);
  COLUMN(int, status);            // 0 not met, 1 claimable, 2 claimed, 4 open today, 5 opens tomorrow
  COLUMN(std::string, awardStr);  // JSON [[item id,count]]
  COLUMN(int, unlockParam);       // day or VIP level from which it applies
  COLUMN(std::string, jump);
  COLUMN(std::string, shopGiftStr);
  COLUMN(int, doneNum);
  COLUMN(int, totalNum);
};

// The details of one activity, by its type.
struct SignActivity {
  RECORD(SignActivity);
  COLUMN(int, dailySign);
  COLUMN(int, dailySignTake);
  COLUMN(int, monthlySign);
  COLUMN(int, monthlySignTake);
  COLUMN(std::string, currentDate);
};

struct SupplyActivity {
  RECORD(SupplyActivity);
  COLUMN(int, num);  // paid make-ups made
  COLUMN(int, hour);
  COLUMN(int, minute);
  std::vector<int> supplyTakeState;  // of each window, 1 = taken; the server sends it as JSON
};

struct WorldBossInfo {
  RECORD(WorldBossInfo);
  COLUMN(int, openTime);  // 1 Monday to 7 Sunday
  COLUMN(int, needLevel);
  COLUMN(int, battleTimes);
  COLUMN(int, dungenoId);    // level id
  COLUMN(int, bossInfo);     // LMonsterConfig id
  COLUMN(int, bossCoverId);  // resource id, 0 none
  COLUMN(int, activityType);
};

struct WorldBossRecord {
  RECORD(WorldBossRecord);
  COLUMN(std::vector<WorldBossInfo>, worldBossInfoList);
  COLUMN(int64_t, maxHurtNum);
  COLUMN(int64_t, weekHurtSum);
  COLUMN(int, pkTimes);  // fights left today
  COLUMN(int, weekDay);
  COLUMN(int, rankDay);
  COLUMN(int, rankWeek);
};

struct OperationsActivity {
  RECORD(OperationsActivity);
  COLUMN(std::vector<ActivityMission>, actMissionList);
  COLUMN(int64_t, actStartSeconds);  // since its start
};

struct BalloonRanks {
  RECORD(BalloonRanks);
  COLUMN(RankRecord, plyaerRank);  // the own row, rank -1 = not ranked
  COLUMN(std::vector<RankRecord>, rankList);
};

struct RechargeRanks {
  RECORD(RechargeRanks);
  COLUMN(RankRecord, playerRank);  // the own row, rank 0 = not ranked
  COLUMN(std::vector<RankRecord>, rankList);
};
