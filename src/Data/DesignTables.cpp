/*
 * Loads the design tables and looks up rows in them. Rows keeps one table per row type, and the
 * constructor touches a long list of types so that their tables are loaded when it ends. The plain
 * getters go through RowOf, which throws for an unknown id, or through RowOrNone, which gives an
 * empty row for 0; a few others return nullptr or search by rules of their own. Rows come back as
 * references or pointers to shared data, so a caller never gets a row of its own.
 */
#include "Data/DesignTables.h"

#include <unordered_map>

#include "Common/Records/BattleUIData.h"
#include "Debug/Log.h"
#include "EventSystem/SharedEnums.h"
#include "Excels/ActivityTables.h"
#include "Excels/ArenaTables.h"
#include "Excels/DefaultTable.h"
#include "Excels/GemTables.h"
#include "Excels/GuideTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Excels/ShopTables.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "Excels/TableReader.h"
#include "Excels/TextTables.h"
#include "Host/Device.h"
#include "Host/Text.h"

namespace {

template <typename Row>
const Table<Row>& Rows() {
  // Initialised once per row type, so only the first use calls LoadTable and later calls reuse the
  // reference.
  static const Table<Row>& table = LoadTable<Row>();
  return table;
}

// The key is a template parameter because ids are numbers in some tables and texts in the language
// table. As this never returns, a getter may end with it and needs no return statement after it.
template <typename Key>
[[noreturn]] void Missing(std::string_view getter, const Key& key) {
  throw host::GameError(host::Format("LDataManager:%s got nil:theID:%s", getter, key));
}

template <typename Row>
const Row& RowOf(std::string_view getter, int id) {
  // The pointer that Find gives is checked here once, so callers get a reference that needs no
  // test.
  const Row* row = Rows<Row>().Find(id);
  if (!row) Missing(getter, id);
  return *row;
}

// 0 names nothing: an empty row stands for it.
template <typename Row>
const Row& RowOrNone(std::string_view getter, int id) {
  // One empty row per row type, shared by all callers and alive until the program ends, so the
  // reference stays valid. The id is compared with 0 before the table is asked, so a row with the
  // key 0 would not be found this way.
  static const Row none;
  return id == 0 ? none : RowOf<Row>(getter, id);
}

// Gems seen as items.
std::unordered_map<int, LItemConfig> GemItems() {
  std::unordered_map<int, LItemConfig> items;
  for (const LNuclearElementConfig& gem : Rows<LNuclearElementConfig>()) {
    // Creates the entry at the first sight of the id; a repeated id would overwrite it. Columns
    // that are not copied below keep the defaults of LItemConfig.
    LItemConfig& item = items[gem.Id];
    item.Id = item.ItemId = gem.Id;
    item.ItemName = gem.ItemName;
    item.ItemDes = gem.ItemDes;
    item.ItemStory = gem.ItemStory;
    item.ItemSource = gem.ItemSource;
    item.ItemIcon = gem.ItemIcon;
    item.QualityLevel = gem.QualityLevel;
    item.Class = gem.Class;
    item.GetWayList = gem.GetWayList;
  }
  return items;
}

// The fold calls Rows for each type from left to right and drops the results; only the loading
// matters.
template <typename... AllRows>
void LoadAll() {
  (Rows<AllRows>(), ...);
}

}  // namespace

// The reference is bound before the body runs, so the constants are asked for ahead of the list
// below, and a missing row 1 ends the construction with an exception. GetDefaultConfigByID can be
// called this early because it uses no member of the object.
DesignTables::DesignTables() : m_DefCfg(GetDefaultConfigByID(1)) {
  // The guide steps are not in this list: their table depends on the guide's name and is asked for
  // in GetLGuideStepsByID.
  LoadAll<LActivityBalloonAwardConfig, LActivityBalloonPropertyConfig, LActivityBalloonQuestConfig,
          LActivityBalloonStartRuleConfig, LActivityBossAwardConfig, LActivityLianJinConfig,
          LActivityRankingAwardConfig, LActivitySignInConfig, LActivitySupplyConfig, LAwardBoxConfig, LAwardLevelConfig,
          LBuffConfig, LBuffPropertyConfig, LBulletConfig, LButtonManageConfig, LChapterConfig, LCostConfig,
          LDarkSpaceConfig, LDefaultConfig, LDescriptionConfig, LEquipConfig, LEquipQualityConfig, LEquipStarConfig,
          LErrorDesConfig, LGetWayConfig, LGuideHeroConfig, LGuideListConfig, LHeadSetConfig, LHeroConfig,
          LHeroUpgradeConfig, LHousekeeperConfig, LItemConfig, LLadderRankingConfig, LLanguageConfig, LLevelConfig,
          LLevelTypeConfig, LLuckyDrawConfig, LMissionConfig, LMonsterConfig, LNatureConfig, LNuclearEffectConfig,
          LNuclearElementConfig, LNuclearSetConfig, LPVPRankingConfig, LPVPRewardConfig, LPVPStageConfig,
          LQualityConfig, LRandomNameConfig, LRechargeConfig, LResConfig, LShieldTextConfig, LShopGoodsConfig,
          LShopShelvesConfig, LSkillConfig, LSkillUpgradeConfig, LSmeltConfig, LStarConfig, LTattooConfig,
          LTattooStarConfig, LTreasureConfig, LUpgradeConfig, LVIPConfig, LVoiceConfig, LZCleanerEventConfig,
          LZCleanerQuestConfig, LZCleanerReceiveConfig>();
}

// ---- Getters with rules of their own ----

const LHeroConfig& DesignTables::GetHeroConfigByID(int id) const {
  return RowOrNone<LHeroConfig>("GetHeroConfigByID", id);
}

const LResConfig& DesignTables::GetResConfigByID(int id) const { return RowOrNone<LResConfig>("GetResConfigByID", id); }

const LSkillConfig& DesignTables::GetSkillConfigByID(int id) const {
  // An id of 0 is logged but is no error: the caller still gets the empty row.
  if (id == 0) Log::Info("LDataManager:GetSkillConfigByID=> nil == theID");
  return RowOrNone<LSkillConfig>("GetSkillConfigByID", id);
}

const LQualityConfig* DesignTables::GetQualityConfigWithHeroIDAndQualityLevel(int hero, int quality) const {
  // Goes through the rows by hero and quality instead of looking up the combined id; the first
  // match wins.
  for (const LQualityConfig& row : Rows<LQualityConfig>())
    if (row.HeroId == hero && row.QualityLevel == quality) return &row;
  return nullptr;
}

const LChapterConfig* DesignTables::GetChapterConfig(int id) const { return Rows<LChapterConfig>().Find(id); }

// The row count is the top floor only as long as the floors are numbered from 1 without gaps.
int DesignTables::GetDarkSpaceConfigLenth() const { return static_cast<int>(Rows<LDarkSpaceConfig>().size()); }

const LItemConfig& DesignTables::GetItemConfigByID(int id) const {
  // Real items go first, so an id that both tables hold gives the item's row.
  if (const LItemConfig* item = Rows<LItemConfig>().Find(id)) return *item;
  // Built at the first id that the item table lacks and kept from then on. The map is not changed
  // afterwards, so the references handed out stay valid.
  static const auto gems = GemItems();
  const auto gem = gems.find(id);
  if (gem == gems.end()) Missing("GetLItemConfigByID", id);
  return gem->second;
}

const AwardLevelBand* DesignTables::GetAwardLevelConfig(int award, int playerLevel) const {
  if (award == 0) return nullptr;
  // Both ends belong to the band: 10 to 19 holds the levels 10 and 19, and 20 needs another band.
  // If bands overlap, the first one wins.
  for (const AwardLevelBand& band : RowOf<LAwardLevelConfig>("GetAwardLevelConfig", award).LevelAward)
    if (band.LevelLower <= playerLevel && playerLevel <= band.LevelUpper) return &band;
  // Reached when the award exists but no band holds the level. The error names the award and not
  // the level, and reads the same as for an award that is missing.
  Missing("GetAwardLevelConfig", award);
}

const LLadderRankingConfig& DesignTables::GetLadderRankingConfigByID(int rank) const {
  // The rank is not used as a key: the first row whose range holds it is taken, and a rank outside
  // all ranges throws.
  for (const LLadderRankingConfig& row : Rows<LLadderRankingConfig>())
    if (row.Rank.Holds(rank)) return row;
  Missing("GetLadderRankingConfigByID", rank);
}

const Table<LGuideStepConfig>& DesignTables::GetLGuideStepsByID(std::string_view guideName) const {
  // Goes past Rows, which keeps a single table per row type, while here the table is chosen by the
  // guide's name.
  return LoadTable<LGuideStepConfig>(guideName);
}

const LVoiceConfig* DesignTables::GetVoiceConfigByIDIsRetuenNull(int id) const { return Rows<LVoiceConfig>().Find(id); }

const LErrorDesConfig* DesignTables::GetLErrorDesConfigByID(int code) const {
  // An unknown code gives nullptr, which the caller has to check.
  return Rows<LErrorDesConfig>().Find(code);
}

const std::string& DesignTables::GetLanguageConfigByID(std::string_view id) const {
  // Has to be static, because the function returns a reference to it.
  static const std::string none;
  const LLanguageConfig* row = Rows<LLanguageConfig>().Find(id);
  if (!row) Missing("GetLanguageConfigByID", id);
  // The language is asked for on each call, so the choice is not tied to an earlier setting. A
  // missing id has already thrown by now, even in a language where the answer would be empty.
  switch (static_cast<Enum_SystemLanguage>(host::Language())) {
    case Enum_SystemLanguage::Chinese:
      return row->Chinese;
    case Enum_SystemLanguage::English:
      return row->English;
    default:
      return none;
  }
}

const std::vector<SkillTextParam>& DesignTables::GetLanguageConfigByIDtoDecParam(std::string_view id) const {
  const LLanguageConfig* row = Rows<LLanguageConfig>().Find(id);
  if (!row) Missing("GetLanguageConfigByIDtoDecParam", id);
  // The parameters are the same for all languages.
  return row->DecParam;
}

// ---- One row by its key ----

#define ROW_GETTER(Row, Getter) \
  const Row& DesignTables::Getter(int id) const { return RowOf<Row>(#Getter, id); }
// Each line defines one getter, whose own name goes into the error: GetStarConfigByID with an
// unknown 7 throws "LDataManager:GetStarConfigByID got nil:theID:7". The id 0 gets no special
// treatment here and throws as well if the table has no such row.
ROW_GETTER(LStarConfig, GetStarConfigByID)
ROW_GETTER(LQualityConfig, GetQualityConfigByID)
ROW_GETTER(LHeroUpgradeConfig, GetHeroUpgradeConfigByID)
ROW_GETTER(LNatureConfig, GetNatureConfigByID)
ROW_GETTER(LUpgradeConfig, GetLUpgradeConfig)
ROW_GETTER(LSkillUpgradeConfig, GetSkillUpgradeConfigByID)
ROW_GETTER(LBulletConfig, GetBulletConfigByID)
ROW_GETTER(LBuffConfig, GetBuffConfigByID)
ROW_GETTER(LBuffPropertyConfig, GetBuffPropertyConfigByID)
ROW_GETTER(LMonsterConfig, GetLMonsterConfigByID)
ROW_GETTER(LLevelConfig, GetLevelConfigByID)
ROW_GETTER(LLevelTypeConfig, GetLevelTypeConfig)
ROW_GETTER(LDarkSpaceConfig, GetDarkSpaceConfigByID)
ROW_GETTER(LGetWayConfig, GetGetWayConfigByID)
ROW_GETTER(LEquipConfig, GetEquipConfigByID)
ROW_GETTER(LEquipQualityConfig, GetEquipQualityConfigByID)
ROW_GETTER(LEquipStarConfig, GetEquipStarConfigByID)
ROW_GETTER(LCostConfig, GetLCostConfig)
ROW_GETTER(LSmeltConfig, GetSmeltConfigByID)
ROW_GETTER(LAwardBoxConfig, GetLAwardBoxConfigByID)
ROW_GETTER(LNuclearEffectConfig, GetLNuclearEffectConfigByID)
ROW_GETTER(LTattooConfig, GetLTattooConfigByID)
ROW_GETTER(LTattooStarConfig, GetLTattooStarConfigById)
ROW_GETTER(LShopGoodsConfig, GetShopGoodsConfigByID)
ROW_GETTER(LShopShelvesConfig, GetShopShelvesConfigByID)
ROW_GETTER(LRechargeConfig, GetChargeGoodsConfigByID)
ROW_GETTER(LLuckyDrawConfig, GetLuckyDrawConfigByID)
ROW_GETTER(LPVPStageConfig, GetLPVPStageConfigByID)
ROW_GETTER(LPVPRankingConfig, GetLPVPRankingConfigByID)
ROW_GETTER(LPVPRewardConfig, GetLPVPRewardConfigByID)
ROW_GETTER(LZCleanerEventConfig, GetZCleanerEventConfigByID)
ROW_GETTER(LZCleanerQuestConfig, GetZCleanerQuestConfigByID)
ROW_GETTER(LZCleanerReceiveConfig, GetZCleanerReceiveConfigByID)
ROW_GETTER(LTreasureConfig, GetLTreasureConfigByID)
ROW_GETTER(LActivitySignInConfig, GetActivitySignInConfigByID)
ROW_GETTER(LActivitySupplyConfig, GetActivitySupplyConfigByID)
ROW_GETTER(LActivityLianJinConfig, GetLActivityLianJinConfigByID)
ROW_GETTER(LMissionConfig, GetLMissionConfigByID)
ROW_GETTER(LGuideListConfig, GetLGuideListConfigByID)
ROW_GETTER(LButtonManageConfig, GetLButtonManageConfigByID)
ROW_GETTER(LDefaultConfig, GetDefaultConfigByID)
ROW_GETTER(LVoiceConfig, GetVoiceConfigByID)
ROW_GETTER(LDescriptionConfig, GetDescriptionConfigByID)
ROW_GETTER(LHousekeeperConfig, GetLHousekeeperConfigByID)

const LNuclearElementConfig& DesignTables::GetLNuclearElementConfigByID(int id) const {
  // This getter and the next two are written out because their errors carry the name of the row
  // type, which ROW_GETTER would replace with the getter's.
  return RowOf<LNuclearElementConfig>("LNuclearElementConfig", id);
}
const LNuclearSetConfig& DesignTables::GetLNuclearSetConfigByID(int id) const {
  return RowOf<LNuclearSetConfig>("LNuclearSetConfig", id);
}
const LVIPConfig& DesignTables::GetLLVIPConfigById(int id) const { return RowOf<LVIPConfig>("LVIPConfig", id); }

// ---- Whole tables ----

#define TABLE_GETTER(Row, Getter) \
  const Table<Row>& DesignTables::Getter() const { return Rows<Row>(); }
// These give out the same shared tables that the getters by id read. The item table comes without
// the gems, which only GetItemConfigByID adds to its answers.
TABLE_GETTER(LHeroConfig, GetHeroTable)
TABLE_GETTER(LHeroUpgradeConfig, GetHeroUpgradeTable)
TABLE_GETTER(LUpgradeConfig, GetUpgradeTable)
TABLE_GETTER(LHeadSetConfig, GetLHeadSetConfig)
TABLE_GETTER(LSkillConfig, GetSkillTable)
TABLE_GETTER(LSkillUpgradeConfig, GetSkillUpgradeConfig)
TABLE_GETTER(LBuffConfig, GetBuffTable)
TABLE_GETTER(LMonsterConfig, GetLMonsterConfig)
TABLE_GETTER(LLevelConfig, GetLevelTable)
TABLE_GETTER(LChapterConfig, GetChapterTable)
TABLE_GETTER(LItemConfig, GetItemTable)
TABLE_GETTER(LGetWayConfig, GetLGetWayConfig)
TABLE_GETTER(LEquipStarConfig, GetEquipStarConfig)
TABLE_GETTER(LNuclearElementConfig, GetLNuclearElementConfig)
TABLE_GETTER(LNuclearSetConfig, GetLNuclearSetConfig)
TABLE_GETTER(LNuclearEffectConfig, GetLNuclearEffectConfig)
TABLE_GETTER(LTattooConfig, GetLTattooConfig)
TABLE_GETTER(LTattooStarConfig, GetLTattooStarConfig)
TABLE_GETTER(LRechargeConfig, GetChargeGoodsConfig)
TABLE_GETTER(LVIPConfig, GetLLVIPConfig)
TABLE_GETTER(LLuckyDrawConfig, GetLuckyDrawConfigTable)
TABLE_GETTER(LPVPStageConfig, GetLPVPStageConfig)
TABLE_GETTER(LPVPRankingConfig, GetLPVPRankingConfig)
TABLE_GETTER(LLadderRankingConfig, GetLLadderRankingConfig)
TABLE_GETTER(LActivitySignInConfig, GetActivitySignInTable)
TABLE_GETTER(LResConfig, GetResTable)
TABLE_GETTER(LVoiceConfig, GetVoiceTable)
