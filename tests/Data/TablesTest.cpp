#include "Common/Records/PromptTipsData.h"
#include "Common/UISessionID.h"
#include "Data/DataKit.h"
#include "Data/OpenErrorDesPanel.h"
#include "Excels/ArenaTables.h"
#include "Excels/DefaultTable.h"
#include "Excels/GemTables.h"
#include "Excels/GuideTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Excels/SkillTables.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"
#include "Host/Device.h"

using testing::HasSubstr;

namespace {

std::string FaultOf(const std::function<void()>& ask) {
  try {
    ask();
  } catch (const host::GameError& fault) {
    return fault.what();
  }
  return "none";
}

TEST_F(DataTest, GettersGiveTheSharedRowAndNameWhatIsMissing) {
  EXPECT_EQ(&Data.GetHeroConfigByID(1001), &Data.GetHeroConfigByID(1001));
  EXPECT_EQ(Data.GetHeroConfigByID(0).Id, 0);
  EXPECT_EQ(Data.GetResConfigByID(0).ResName, "");
  EXPECT_EQ(Data.GetChapterConfig(999), nullptr);
  EXPECT_EQ(Data.GetVoiceConfigByIDIsRetuenNull(1), nullptr);
  EXPECT_EQ(Data.GetLErrorDesConfigByID(9999), nullptr);
  EXPECT_EQ(FaultOf([&] { Data.GetBuffConfigByID(5); }), "LDataManager:GetBuffConfigByID got nil:theID:5");
  EXPECT_EQ(FaultOf([&] { Data.GetItemConfigByID(5); }), "LDataManager:GetLItemConfigByID got nil:theID:5");
  EXPECT_EQ(FaultOf([&] { Data.GetLLVIPConfigById(99); }), "LDataManager:LVIPConfig got nil:theID:99");
  EXPECT_THAT(FaultOf([&] { Data.GetLGuideStepsByID("LGuidePart_None"); }), HasSubstr("LGuidePart_None is missing"));
}

TEST_F(DataTest, GemsAreItems) {
  const LNuclearElementConfig& gem = *Data.GetLNuclearElementConfig().begin();
  EXPECT_EQ(Data.GetItemConfigByID(gem.Id).ItemIcon, gem.ElementIcon);
  EXPECT_EQ(Data.GetItemConfigByID(gem.Id).ItemName, gem.ItemName);
}

TEST_F(DataTest, LevelsCarryTheRulesOfTheirType) {
  for (const LLevelConfig& level : Data.GetLevelTable())
    ASSERT_EQ(level.BattleTimeOutSeconds, Data.GetLevelTypeConfig(level.Type).BattleTimeOutSeconds) << level.Id;
}

TEST_F(DataTest, RewardsAndRanksHaveClosedBands) {
  EXPECT_EQ(Data.GetAwardLevelConfig(0, 10), nullptr);
  for (const auto& [level, bandFrom] : {std::pair(1, 1), {45, 1}, {46, 46}, {50, 46}, {60, 56}})
    EXPECT_EQ(Data.GetAwardLevelConfig(110101, level)->LevelLower, bandFrom) << level;
  const LLadderRankingConfig& second = *std::next(Data.GetLLadderRankingConfig().begin());
  EXPECT_EQ(&Data.GetLadderRankingConfigByID(second.Rank.First), &second);
  EXPECT_EQ(&Data.GetLadderRankingConfigByID(second.Rank.Last), &second);
  EXPECT_THAT(FaultOf([&] { Data.GetLadderRankingConfigByID(10000); }), HasSubstr("theID:10000"));
}

TEST_F(DataTest, TextsFollowTheLanguageOfTheSystem) {
  const std::string_view id = "TID_Tips_Common_0100";
  const LLanguageConfig& row = *LoadTable<LLanguageConfig>().Find(id);
  host::SetLanguage(6);
  EXPECT_EQ(Data.GetLanguageConfigByID(id), row.Chinese);
  host::SetLanguage(10);
  EXPECT_EQ(Data.GetLanguageConfigByID(id), row.English);
  host::SetLanguage(2);
  EXPECT_EQ(Data.GetLanguageConfigByID(id), "");
  host::SetLanguage(6);
  EXPECT_EQ(FaultOf([&] { Data.GetLanguageConfigByID("TID_None"); }),
            "LDataManager:GetLanguageConfigByID got nil:theID:TID_None");
}

TEST_F(DataTest, ErrorCodesHaveTextsAndUnknownOnesShowTheirNumber) {
  OpenErrorDesPanel(7);
  OpenErrorDesPanel(98765);
  ASSERT_EQ(m_Opened.size(), 2u);
  EXPECT_EQ(m_Opened[0].first, UISessionID::PromptTips);
  EXPECT_EQ(std::any_cast<PromptTipsData>(m_Opened[0].second).strShow,
            Data.GetLanguageConfigByID(Data.GetLErrorDesConfigByID(7)->Description));
  EXPECT_THAT(std::any_cast<PromptTipsData>(m_Opened[1].second).strShow, HasSubstr("98765"));
}

}  // namespace
