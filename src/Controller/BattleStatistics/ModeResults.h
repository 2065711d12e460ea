#pragma once
#include <string>
#include <vector>

#include "UIScripts/BattleResults.h"
#include "WorldBossPKSettleProto.pb.h"

// The open records of the results of the modes beside the campaign.

// ArenaBattleStatistics: the ladder arena.
struct ArenaBattleStatisticsData {
  Enum_Result_Type isWin = Enum_Result_Type::Failure;
  DamageReport data;
  std::vector<HeroRecordPtr> RobotData;  // the other player's heroes
  std::vector<ItemInfo> itemlist;
  struct Standing {
    int score = 0, division = 1;
  };
  Standing Before, After;
  int winStreak = 0;
};

// BabelBattleStatistics: a floor of the tower.
struct BabelBattleStatisticsData {
  BattleResultData ResultData;
  std::vector<HeroRecordPtr> RobotData;  // the guards who were still there
  std::vector<ItemInfo> itemlist;
};

// ExpeditionFinish: a victory on the expedition.
struct ExpeditionFinishData {
  DamageReport data;
  std::vector<ItemInfo> itemlist;
  std::vector<std::vector<HeroRecordPtr>> enemyHeros;  // by wave
};

// ExpeditionFailure: any other end of it.
struct ExpeditionFailureData {
  DamageReport data;
  std::vector<std::vector<HeroRecordPtr>> enemyHeros;
};

// The enemies of all waves, one after the other.
std::vector<RobotDataRow> AllWaves(const std::vector<std::vector<HeroRecordPtr>>& waves);

// HuntingBattleStatistics: another player's treasure hunt was attacked.
struct HuntingBattleStatisticsData {
  Enum_Result_Type isWin = Enum_Result_Type::Failure;
  DamageReport data;
  std::vector<HeroRecordPtr> RobotData;
  std::vector<ItemInfo> itemlist;  // empty when the server refused the result
};

// WorldBossFinish.
struct WorldBossFinishData {
  int64_t hurtNum = 0;  // the damage of this fight
  tutorial::WorldBossPKSettleResponse WorldBossData;
  BattleResultData ResultData;
};
