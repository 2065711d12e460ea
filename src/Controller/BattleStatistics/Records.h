#pragma once
#include <string>
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "UIScripts/BattleResults.h"
#include "WorldBossPKSettleProto.pb.h"

// The open records of the results of the modes beside the campaign.

// ArenaBattleStatistics: the ladder arena.
struct ArenaBattleStatisticsData {
  static constexpr auto Id = UISessionID::ArenaBattleStatistics;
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
  static constexpr auto Id = UISessionID::BabelBattleStatistics;
  BattleResultData ResultData;
  std::vector<HeroRecordPtr> RobotData;  // the guards who were still there
  std::vector<ItemInfo> itemlist;
};

// ExpeditionFinish: a victory on the expedition.
struct ExpeditionFinishData {
  static constexpr auto Id = UISessionID::ExpeditionFinish;
  DamageReport data;
  std::vector<ItemInfo> itemlist;
  std::vector<std::vector<HeroRecordPtr>> enemyHeros;  // by wave
};

// ExpeditionFailure: any other end of it.
struct ExpeditionFailureData {
  static constexpr auto Id = UISessionID::ExpeditionFailure;
  DamageReport data;
  std::vector<std::vector<HeroRecordPtr>> enemyHeros;
};

// HuntingBattleStatistics: another player's treasure hunt was attacked.
struct HuntingBattleStatisticsData {
  static constexpr auto Id = UISessionID::HuntingBattleStatistics;
  Enum_Result_Type isWin = Enum_Result_Type::Failure;
  DamageReport data;
  std::vector<HeroRecordPtr> RobotData;
  std::vector<ItemInfo> itemlist;  // empty when the server refused the result
};

// WorldBossFinish.
struct WorldBossFinishData {
  static constexpr auto Id = UISessionID::WorldBossFinish;
  int64_t hurtNum = 0;  // the damage of this fight
  tutorial::WorldBossPKSettleResponse WorldBossData;
  BattleResultData ResultData;
};
