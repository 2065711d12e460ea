#include "Excels/GemTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LoadTable.h"
#include "Excels/ShopTables.h"

template const Table<LAwardBoxConfig>& LoadTable(std::string_view);
template const Table<LAwardLevelConfig>& LoadTable(std::string_view);
template const Table<LCostConfig>& LoadTable(std::string_view);
template const Table<LEquipConfig>& LoadTable(std::string_view);
template const Table<LEquipQualityConfig>& LoadTable(std::string_view);
template const Table<LEquipStarConfig>& LoadTable(std::string_view);
template const Table<LGetWayConfig>& LoadTable(std::string_view);
template const Table<LItemConfig>& LoadTable(std::string_view);
template const Table<LSmeltConfig>& LoadTable(std::string_view);
template const Table<LNuclearEffectConfig>& LoadTable(std::string_view);
template const Table<LNuclearElementConfig>& LoadTable(std::string_view);
template const Table<LNuclearSetConfig>& LoadTable(std::string_view);
template const Table<LTattooConfig>& LoadTable(std::string_view);
template const Table<LTattooStarConfig>& LoadTable(std::string_view);
template const Table<LLuckyDrawConfig>& LoadTable(std::string_view);
template const Table<LRechargeConfig>& LoadTable(std::string_view);
template const Table<LShopGoodsConfig>& LoadTable(std::string_view);
template const Table<LShopShelvesConfig>& LoadTable(std::string_view);
template const Table<LVIPConfig>& LoadTable(std::string_view);
