#include "Excels/ActivityTables.h"
#include "Excels/ArenaTables.h"
#include "Excels/LoadTable.h"

template const Table<LActivityBalloonAwardConfig>& LoadTable(std::string_view);
template const Table<LActivityBalloonPropertyConfig>& LoadTable(std::string_view);
template const Table<LActivityBalloonQuestConfig>& LoadTable(std::string_view);
template const Table<LActivityBalloonStartRuleConfig>& LoadTable(std::string_view);
template const Table<LActivityBossAwardConfig>& LoadTable(std::string_view);
template const Table<LActivityLianJinConfig>& LoadTable(std::string_view);
template const Table<LActivityRankingAwardConfig>& LoadTable(std::string_view);
template const Table<LActivitySignInConfig>& LoadTable(std::string_view);
template const Table<LActivitySupplyConfig>& LoadTable(std::string_view);
template const Table<LMissionConfig>& LoadTable(std::string_view);
template const Table<LLadderRankingConfig>& LoadTable(std::string_view);
template const Table<LPVPRankingConfig>& LoadTable(std::string_view);
template const Table<LPVPRewardConfig>& LoadTable(std::string_view);
template const Table<LPVPStageConfig>& LoadTable(std::string_view);
template const Table<LTreasureConfig>& LoadTable(std::string_view);
template const Table<LZCleanerEventConfig>& LoadTable(std::string_view);
template const Table<LZCleanerQuestConfig>& LoadTable(std::string_view);
template const Table<LZCleanerReceiveConfig>& LoadTable(std::string_view);
