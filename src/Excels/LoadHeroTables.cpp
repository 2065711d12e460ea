#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/LoadTable.h"

template const Table<LHeadSetConfig>& LoadTable(std::string_view);
template const Table<LHeroConfig>& LoadTable(std::string_view);
template const Table<LHeroUpgradeConfig>& LoadTable(std::string_view);
template const Table<LNatureConfig>& LoadTable(std::string_view);
template const Table<LQualityConfig>& LoadTable(std::string_view);
template const Table<LRandomNameConfig>& LoadTable(std::string_view);
template const Table<LShieldTextConfig>& LoadTable(std::string_view);
template const Table<LStarConfig>& LoadTable(std::string_view);
template const Table<LUpgradeConfig>& LoadTable(std::string_view);
template const Table<LDefaultConfig>& LoadTable(std::string_view);
