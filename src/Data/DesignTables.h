#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "Common/Records/BattleUIData.h"
#include "Excels/Rows.h"

// The design tables, all of them loaded at the start. A getter by id gives the shared row and throws for an id that the
// table lacks; other rules stand beside the getter. Whoever reads a row's columns includes its header from Excels/.
class DesignTables {
 public:
  DesignTables();
  const LDefaultConfig& m_DefCfg;  // the constants

  // Heroes
  const LHeroConfig& GetHeroConfigByID(int id) const;  // 0 gives an empty row
  const LStarConfig& GetStarConfigByID(int heroAndStar) const;
  const LQualityConfig& GetQualityConfigByID(int heroAndQuality) const;
  const LQualityConfig* GetQualityConfigWithHeroIDAndQualityLevel(int hero, int quality) const;  // nullptr when missing
  const LHeroUpgradeConfig& GetHeroUpgradeConfigByID(int level) const;
  const LNatureConfig& GetNatureConfigByID(int id) const;
  const LUpgradeConfig& GetLUpgradeConfig(int playerLevel) const;
  const Table<LHeroConfig>& GetHeroTable() const;
  const Table<LHeroUpgradeConfig>& GetHeroUpgradeTable() const;
  const Table<LUpgradeConfig>& GetUpgradeTable() const;
  const Table<LHeadSetConfig>& GetLHeadSetConfig() const;

  // Skills, bullets, buffs
  const LSkillConfig& GetSkillConfigByID(int id) const;  // 0 gives an empty row
  const LSkillUpgradeConfig& GetSkillUpgradeConfigByID(int skillClass) const;
  const LBulletConfig& GetBulletConfigByID(int id) const;
  const LBuffConfig& GetBuffConfigByID(int id) const;
  const LBuffPropertyConfig& GetBuffPropertyConfigByID(int id) const;
  const Table<LSkillConfig>& GetSkillTable() const;
  const Table<LSkillUpgradeConfig>& GetSkillUpgradeConfig() const;
  const Table<LBuffConfig>& GetBuffTable() const;

  // Enemies, levels, the tower
  const LMonsterConfig& GetLMonsterConfigByID(int id) const;
  const LLevelConfig& GetLevelConfigByID(int id) const;
  const LLevelTypeConfig& GetLevelTypeConfig(int type) const;
  const LChapterConfig* GetChapterConfig(int id) const;  // nullptr when missing
  const LDarkSpaceConfig& GetDarkSpaceConfigByID(int floor) const;
  int GetDarkSpaceConfigLenth() const;  // the top floor
  const Table<LMonsterConfig>& GetLMonsterConfig() const;
  const Table<LLevelConfig>& GetLevelTable() const;
  const Table<LChapterConfig>& GetChapterTable() const;

  // Items, equipment, rewards
  const LItemConfig& GetItemConfigByID(int id) const;  // gems are items too
  const LGetWayConfig& GetGetWayConfigByID(int id) const;
  const LEquipConfig& GetEquipConfigByID(int id) const;
  const LEquipQualityConfig& GetEquipQualityConfigByID(int equipAndQuality) const;
  const LEquipStarConfig& GetEquipStarConfigByID(int equipAndStar) const;
  const LCostConfig& GetLCostConfig(int level) const;
  const LSmeltConfig& GetSmeltConfigByID(int kind) const;
  const LAwardBoxConfig& GetLAwardBoxConfigByID(int id) const;
  const AwardLevelBand* GetAwardLevelConfig(int award, int playerLevel) const;  // nullptr for award 0
  const Table<LItemConfig>& GetItemTable() const;
  const Table<LGetWayConfig>& GetLGetWayConfig() const;
  const Table<LEquipStarConfig>& GetEquipStarConfig() const;

  // Gems and emblems
  const LNuclearElementConfig& GetLNuclearElementConfigByID(int id) const;
  const LNuclearSetConfig& GetLNuclearSetConfigByID(int id) const;
  const LNuclearEffectConfig& GetLNuclearEffectConfigByID(int id) const;
  const LTattooConfig& GetLTattooConfigByID(int id) const;
  const LTattooStarConfig& GetLTattooStarConfigById(int star) const;
  const Table<LNuclearElementConfig>& GetLNuclearElementConfig() const;
  const Table<LNuclearSetConfig>& GetLNuclearSetConfig() const;
  const Table<LNuclearEffectConfig>& GetLNuclearEffectConfig() const;
  const Table<LTattooConfig>& GetLTattooConfig() const;
  const Table<LTattooStarConfig>& GetLTattooStarConfig() const;

  // Shops and draws
  const LShopGoodsConfig& GetShopGoodsConfigByID(int id) const;
  const LShopShelvesConfig& GetShopShelvesConfigByID(int shopType) const;
  const LRechargeConfig& GetChargeGoodsConfigByID(int id) const;
  const LVIPConfig& GetLLVIPConfigById(int vip) const;
  const LLuckyDrawConfig& GetLuckyDrawConfigByID(int drawType) const;
  const Table<LRechargeConfig>& GetChargeGoodsConfig() const;
  const Table<LVIPConfig>& GetLLVIPConfig() const;
  const Table<LLuckyDrawConfig>& GetLuckyDrawConfigTable() const;

  // Arenas, boards, activities
  const LPVPStageConfig& GetLPVPStageConfigByID(int division) const;
  const LPVPRankingConfig& GetLPVPRankingConfigByID(int id) const;
  const LPVPRewardConfig& GetLPVPRewardConfigByID(int id) const;
  const LLadderRankingConfig& GetLadderRankingConfigByID(int rank) const;  // the row that holds the rank
  const LZCleanerEventConfig& GetZCleanerEventConfigByID(int id) const;
  const LZCleanerQuestConfig& GetZCleanerQuestConfigByID(int id) const;
  const LZCleanerReceiveConfig& GetZCleanerReceiveConfigByID(int id) const;
  const LTreasureConfig& GetLTreasureConfigByID(int playerLevel) const;
  const LActivitySignInConfig& GetActivitySignInConfigByID(int id) const;
  const LActivitySupplyConfig& GetActivitySupplyConfigByID(int id) const;
  const LActivityLianJinConfig& GetLActivityLianJinConfigByID(int resource) const;
  const LMissionConfig& GetLMissionConfigByID(int id) const;
  const Table<LPVPStageConfig>& GetLPVPStageConfig() const;
  const Table<LPVPRankingConfig>& GetLPVPRankingConfig() const;
  const Table<LLadderRankingConfig>& GetLLadderRankingConfig() const;
  const Table<LActivitySignInConfig>& GetActivitySignInTable() const;

  // Guides
  const LGuideListConfig& GetLGuideListConfigByID(int id) const;
  const LButtonManageConfig& GetLButtonManageConfigByID(int anchor) const;
  const Table<LGuideStepConfig>& GetLGuideStepsByID(std::string_view guideName) const;

  // Texts, resources, sounds
  const LDefaultConfig& GetDefaultConfigByID(int id) const;
  const LResConfig& GetResConfigByID(int id) const;  // 0 gives an empty row
  const LVoiceConfig& GetVoiceConfigByID(int id) const;
  const LVoiceConfig* GetVoiceConfigByIDIsRetuenNull(int id) const;
  const LDescriptionConfig& GetDescriptionConfigByID(int id) const;
  const LHousekeeperConfig& GetLHousekeeperConfigByID(int id) const;
  const LErrorDesConfig* GetLErrorDesConfigByID(int code) const;  // nullptr when missing
  const Table<LResConfig>& GetResTable() const;
  const Table<LVoiceConfig>& GetVoiceTable() const;

  // The shown text of a text id, in the language of the system: Chinese or English, "" in any other.
  const std::string& GetLanguageConfigByID(std::string_view id) const;
  const std::vector<SkillTextParam>& GetLanguageConfigByIDtoDecParam(std::string_view id) const;
};
