#pragma once
#include <string>
#include <vector>

#include "Data/PlayerRecords.h"
#include "UIScripts/BattleResults.h"

constexpr int NoCrownRank = 10000;  // of all who hold no place

// CrownArenaBattleStatistics: the end of a challenge.
struct CrownArenaBattleStatisticsData {
  static constexpr auto Id = UISessionID::CrownArenaBattleStatistics;
  Enum_Result_Type isWin = Enum_Result_Type::Failure;
  DamageReport data;
  std::vector<HeroRecordPtr> RobotData;                    // the other player's heroes
  std::vector<ItemInfo> rsItemtList, mostRankingItemList;  // for the fight, and for a new best rank
  int rankValue = 0, upRankValue = 0;                      // the rank after it, and the places gained
  int mostRankValue = 0, history_HighestRank = 0;          // before it: the best rank ever, and the rank
};

// CrownHisRankUp: a new best rank.
struct CrownHisRankUpData {
  static constexpr auto Id = UISessionID::CrownHisRankUp;
  int curRank = 0, hisRank = 0, upValue = 0;  // after the fight, before it, and the places gained
  std::vector<ItemInfo> ItemList;
};

// CrownAward: the player's own entry of the ladder.
struct CrownAwardData {
  static constexpr auto Id = UISessionID::CrownAward;
  RankRecord OwnData;
};

// CrownBattleLoading; the heroes are those of SetCrownArenaData.
struct CrownBattleLoadingData {
  static constexpr auto Id = UISessionID::CrownBattleLoading;
  int ownRank = 0, EnemyRank = 0;
  std::string EnemyName;
  int EnemyLevel = 0;
};
