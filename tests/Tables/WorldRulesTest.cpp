// Levels, items, rewards, activities, texts and assets.
#include <chrono>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>

#include "Common/Records/BattleUIData.h"
#include "Excels/ActivityTables.h"
#include "Excels/ArenaTables.h"
#include "Excels/DefaultTable.h"
#include "Excels/GemTables.h"
#include "Excels/HeroTables.h"
#include "Excels/ItemTables.h"
#include "Excels/LevelTables.h"
#include "Excels/ShopTables.h"
#include "Excels/SkillTables.h"
#include "Excels/TextTables.h"
#include "Host/Text.h"
#include "Tables/TableRules.h"

namespace {

const LDefaultConfig& Constants() { return Need<LDefaultConfig>(1, "the constants"); }

bool IsEmptyWave(const std::vector<int>& wave) { return std::ranges::count(wave, 0) == 5; }

TEST(WorldRules, WavesStandInFrontOfUnusedOnes) {
  for (const LLevelConfig& level : All<LLevelConfig>()) {
    EXPECT_FALSE(IsEmptyWave(level.Enemys1ID)) << Cell(level, "Enemys1ID");
    if (IsEmptyWave(level.Enemys2ID)) {
      EXPECT_TRUE(IsEmptyWave(level.Enemys3ID)) << Cell(level, "Enemys3ID");
    }
    EXPECT_GT(level.EnterCost + level.WinCost, 0) << Cell(level, "WinCost") << ": sweeps are counted by it";
    Need<LLevelTypeConfig>(level.Type, Cell(level, "Type"));
  }
}

// The reward goes by all damage against the health of the first wave.
TEST(WorldRules, MaterialLevelsHaveOneWave) {
  for (const LLevelConfig& level : All<LLevelConfig>()) {
    if (level.Type != static_cast<int>(LevelType::Gold)) continue;
    EXPECT_TRUE(IsEmptyWave(level.Enemys2ID)) << Cell(level, "Enemys2ID");
  }
}

TEST(WorldRules, ChaptersLeadThroughTheCampaign) {
  std::map<int, std::set<int>> sequences;
  std::set<int> levels;
  for (const LChapterConfig& chapter : All<LChapterConfig>()) {
    sequences[chapter.Type].insert(chapter.Sequence);
    ASSERT_FALSE(chapter.LevelList.empty()) << Cell(chapter, "LevelList");
    int position = 0;
    for (const ChapterLevel& entry : chapter.LevelList) {
      const LLevelConfig& level = Need<LLevelConfig>(entry.Param, Cell(chapter, "LevelList"));
      EXPECT_EQ(entry.ID, ++position) << Cell(chapter, "LevelList");
      EXPECT_EQ(entry.Param, chapter.Id * 100 + position) << Cell(chapter, "LevelList");
      EXPECT_TRUE(levels.insert(level.Id).second) << Cell(level, "Id") << ": in two chapters";
      EXPECT_TRUE(All<LChapterConfig>().Find(level.Id) == nullptr) << level.Id << " is a level and a chapter";
    }
    if (chapter.Type <= 2) {
      ASSERT_EQ(chapter.StarBox.size(), 3u) << Cell(chapter, "StarBox");
      EXPECT_EQ(chapter.StarBox[2].Star, position * 3) << Cell(chapter, "StarBox") << ": the last takes all stars";
    }
  }
  for (const int type : {1, 2}) {
    EXPECT_EQ(*sequences[type].begin(), 1) << "LChapterConfig, Sequence";
    EXPECT_EQ(*sequences[type].rbegin(), static_cast<int>(sequences[type].size())) << "LChapterConfig, Sequence";
  }
  for (const int level : {10101, 10102, 10103, 20101, 20203, Constants().GuideBattleLevelID}) {
    Need<LLevelConfig>(level, "a level that the game names");
  }
}

TEST(WorldRules, LevelTypesSuitTheirBattles) {
  for (const int type : {1, 2, 3, 4, 7, 8, 9, 10, 11, 12, 13}) {
    const LLevelTypeConfig& row = Need<LLevelTypeConfig>(type, "a level type that the game names");
    const bool ownMonsters = std::set<int>{1, 2, 4, 8, 9, 11}.contains(type);
    EXPECT_EQ(row.Type.value_or(0), ownMonsters ? type : 0) << Cell(row, "Type");
    if (!row.Type) {
      EXPECT_LE(row.AutoBattleSwitch, 0) << Cell(row, "AutoBattleSwitch") << ": the choice has no key";
    }
    if (type != 11) {
      EXPECT_EQ(row.IsSaveTeam, 1) << Cell(row, "IsSaveTeam");
    }
    if (type > 2) {
      EXPECT_EQ(row.AutoBattleUnlock, 0) << Cell(row, "AutoBattleUnlock");
    }
    EXPECT_GT(row.BattleTimeOutSeconds, 0) << Cell(row, "BattleTimeOutSeconds");
    EXPECT_EQ(row.ActionPointsOnStart.size(), 10u) << Cell(row, "ActionPointsOnStart");
  }
  EXPECT_TRUE(All<LLevelTypeConfig>().Find(9)->StarGetBuff.empty()) << "the instruction's own buffs would not apply";
}

TEST(WorldRules, EachFeatureOpensAtOneLevel) {
  std::map<int, int> opens;
  for (const LUpgradeConfig& level : All<LUpgradeConfig>()) {
    EXPECT_GT(level.Need, 0) << Cell(level, "Need");
    for (const int feature : level.Unlock) {
      EXPECT_TRUE(opens.emplace(feature, level.Level).second) << Cell(level, "Unlock") << ": " << feature << " again";
    }
  }
  const std::set<int> features{1,  2,  3,  5,  7,  8,  9,  10, 12, 13, 14, 16, 17, 18, 19, 20, 21, 24, 25, 26, 27,
                               28, 30, 31, 32, 33, 36, 37, 38, 39, 40, 41, 43, 44, 45, 46, 48, 49, 50, 52, 53};
  for (const int feature : features) EXPECT_TRUE(opens.contains(feature)) << "LUpgradeConfig, Unlock: no " << feature;
  for (const int lesson : {8, 10, 16, 36}) EXPECT_EQ(opens[lesson], 1) << "the first lessons need feature " << lesson;
  for (const int inTrialHall : {18, 19, 20, 32, 33, 50}) EXPECT_LE(opens[46], opens[inTrialHall]) << inTrialHall;
  for (const int inFactory : {17, 48, 49}) EXPECT_LE(opens[44], opens[inFactory]) << inFactory;
  EXPECT_EQ(opens[54], All<LChapterConfig>().Find(201)->UnLock) << "the elite levels are announced for another level";
  EXPECT_GE(All<LUpgradeConfig>().size(), static_cast<size_t>(Constants().max_role_level));
  EXPECT_GE(All<LHeroUpgradeConfig>().size(), All<LUpgradeConfig>().size());
}

TEST(WorldRules, CountedTablesHaveNoGap) {
  ExpectCounted<LUpgradeConfig>();
  ExpectCounted<LHeroUpgradeConfig>();
  ExpectCounted<LCostConfig>();
  ExpectCounted<LDarkSpaceConfig>();
  ExpectCounted<LRandomNameConfig>();
  ExpectCounted<LNuclearSetConfig>();
  ExpectCounted<LPVPStageConfig>();
  ExpectCounted<LPVPRankingConfig>();
  ExpectCounted<LLadderRankingConfig>();
  ExpectCounted<LActivityBalloonStartRuleConfig>();
  ExpectCounted<LActivityBalloonQuestConfig>();
  ExpectCounted<LHousekeeperConfig>();
  EXPECT_EQ(All<LPVPStageConfig>().size(), static_cast<size_t>(Constants().PVP_LevelLimit));
}

TEST(WorldRules, BandsAreClosed) {
  for (const LAwardLevelConfig& award : All<LAwardLevelConfig>()) {
    std::vector<std::pair<int64_t, int64_t>> bands;
    for (const AwardLevelBand& band : award.LevelAward) bands.emplace_back(band.LevelLower, band.LevelUpper);
    ExpectClosed(bands, 1, Constants().max_role_level, Cell(award, "LevelAward"));
  }
  std::vector<std::pair<int64_t, int64_t>> seconds, places, crown, searches;
  for (const auto& rule : All<LActivityBalloonStartRuleConfig>()) {
    seconds.emplace_back(rule.GameTime.First, rule.GameTime.Last);
  }
  ExpectClosed(seconds, 0, Constants().ActivityBalloon_Time, "LActivityBalloonStartRuleConfig, GameTime");
  for (const auto& row : All<LPVPRankingConfig>()) places.emplace_back(row.Score.First, row.Score.Last);
  EXPECT_EQ(places.back(), std::make_pair(int64_t{-1}, int64_t{-1})) << "the top division outside the ranking";
  places.pop_back();
  ExpectClosed(places, 1, 100, "LPVPRankingConfig, Score");
  for (const auto& row : All<LLadderRankingConfig>()) crown.emplace_back(row.Rank.First, row.Rank.Last);
  ExpectClosed(crown, 1, 9999, "LLadderRankingConfig, Rank");
  for (const auto& cost : Constants().ZCleanerReceiveCost) searches.emplace_back(cost.LowerLimit, cost.UpperLimit);
  ExpectClosed(searches, 0, 100, "LDefaultConfig, ZCleanerReceiveCost");
  ASSERT_EQ(Constants().HeroResetCost.size(), 3u);
  for (const HeroResetCosts& costs : Constants().HeroResetCost) {
    std::vector<std::pair<int64_t, int64_t>> resets;
    for (const ResetTimeCost& cost : costs.ResetCost) resets.emplace_back(cost.ResetTimeLower, cost.ResetTimeUpper);
    ExpectClosed(resets, 0, 1000, "LDefaultConfig, HeroResetCost");
  }
}

TEST(WorldRules, EveryGrowthHasItsPrice) {
  const int rows = static_cast<int>(All<LCostConfig>().size());
  for (const LEquipQualityConfig& piece : All<LEquipQualityConfig>()) {
    EXPECT_LE(piece.CostParam + piece.LevelUp, rows) << Cell(piece, "CostParam");
    const int type = Need<LEquipConfig>(piece.EquipId, Cell(piece, "EquipId")).Type;
    if (type >= 5) {
      ASSERT_TRUE(piece.QualityCost2) << Cell(piece, "QualityCost2");
      const LItemConfig& coin = Need<LItemConfig>(piece.QualityCost2->Id, Cell(piece, "QualityCost2"));
      EXPECT_EQ(coin.Class, type == 5 ? 12 : 13) << Cell(piece, "QualityCost2");
    }
    for (const EquipAttribute& attribute : piece.Attribute) EXPECT_NE(attribute.Type, 4) << Cell(piece, "Attribute");
    if (piece.NeedLevel.value_or(0) > 0) {
      const auto& next = Need<LEquipQualityConfig>(piece.Id + 1, Cell(piece, "NeedLevel"));
      ASSERT_EQ(next.Attribute.size(), piece.Attribute.size()) << Cell(next, "Attribute");
      for (size_t i = 0; i < next.Attribute.size(); ++i) {
        EXPECT_EQ(next.Attribute[i].Type, piece.Attribute[i].Type) << Cell(next, "Attribute");
      }
    }
  }
  EXPECT_GE(rows, Constants().max_card_level);
  for (const LCostConfig& cost : All<LCostConfig>()) {
    EXPECT_GT(cost.AccessoriesExp, 0) << Cell(cost, "AccessoriesExp");
    EXPECT_EQ(cost.ExpItem.size(), 12u) << Cell(cost, "ExpItem");
  }
  int highest = 0;
  for (const LTattooStarConfig& star : All<LTattooStarConfig>()) highest = std::max(highest, star.UpperLimit);
  for (const LTattooConfig& emblem : All<LTattooConfig>()) {
    EXPECT_GE(emblem.TattooLvParam.size(), static_cast<size_t>(highest)) << Cell(emblem, "TattooLvParam");
  }
}

TEST(WorldRules, ItemsHaveTheClassesThatTheGameCounts) {
  std::map<int, int> classes;
  std::map<int, int> chips;
  for (const LItemConfig& item : All<LItemConfig>()) {
    ++classes[item.Class];
    if (item.Type == 2) ++chips[item.UseGet.value_or(0)];
    EXPECT_TRUE(All<LNuclearElementConfig>().Find(item.Id) == nullptr) << Cell(item, "Id") << ": also a gem";
  }
  EXPECT_EQ(classes[34], 6) << "attack accessory materials";
  EXPECT_EQ(classes[35], 6) << "defence accessory materials";
  EXPECT_EQ(classes[36], 1) << "speed-up tools";
  for (const LHeroConfig& hero : All<LHeroConfig>()) EXPECT_EQ(chips[hero.Id], 1) << "chips of hero " << hero.Id;
  const auto ascending = [](const std::vector<int>& items) {
    return std::ranges::is_sorted(items, [](int a, int b) {
      return All<LItemConfig>().Find(a)->Sequence < All<LItemConfig>().Find(b)->Sequence;
    });
  };
  EXPECT_TRUE(ascending(Constants().AtkAccessoriesItemList)) << "LDefaultConfig, AtkAccessoriesItemList";
  EXPECT_TRUE(ascending(Constants().DefAccessoriesItemList)) << "LDefaultConfig, DefAccessoriesItemList";
  // An emblem is found by the item that gives its kind: nothing else may give the same number.
  std::map<int, int> givers;
  for (const LItemConfig& item : All<LItemConfig>()) ++givers[item.UseGet.value_or(0)];
  for (const LTattooConfig& emblem : All<LTattooConfig>()) EXPECT_EQ(givers[emblem.Id], 1) << Cell(emblem, "Id");
}

// A push replaces every held mission of its goal: of one goal, only a chain that is held step by step may exist.
TEST(WorldRules, MissionsHeldTogetherHaveDifferentGoals) {
  std::map<int, int> daily, chains;
  for (const LMissionConfig& mission : All<LMissionConfig>()) {
    EXPECT_GT(mission.TargetNeed, 0) << Cell(mission, "TargetNeed");
    if (mission.MissionType == 1) {
      EXPECT_EQ(++daily[mission.TargetType], 1) << Cell(mission, "TargetType");
    } else {
      const int chain = mission.Id / 20;
      EXPECT_EQ(chains.emplace(mission.TargetType, chain).first->second, chain) << Cell(mission, "TargetType");
    }
  }
  for (const auto& [goal, chain] : chains) EXPECT_FALSE(daily.contains(goal)) << "LMissionConfig, TargetType " << goal;
  Need<LMissionConfig>(2000, "the first lesson");
}

TEST(WorldRules, AMissionPaysNoMoreThanItsTwoPlacesShow) {
  for (const LMissionConfig& mission : All<LMissionConfig>())
    for (const AwardLevelBand& band : Need<LAwardLevelConfig>(mission.Award, Cell(mission, "Award")).LevelAward)
      EXPECT_LE(band.AwardList.size(), 2u) << Cell(mission, "Award");
}

TEST(WorldRules, EachWrittenMonthHasItsDays) {
  std::map<std::pair<int, int>, std::pair<std::set<int>, int>> months;
  for (const LActivitySignInConfig& row : All<LActivitySignInConfig>()) {
    auto& [days, rewards] = months[{row.Year, row.Month}];
    if (row.Type == 1) {
      days.insert(row.Times);
    } else {
      ++rewards;
    }
  }
  for (const auto& [month, content] : months) {
    const auto first = std::chrono::year(month.first) / month.second / std::chrono::last;
    EXPECT_EQ(content.first.size(), static_cast<unsigned>(first.day())) << month.first << "-" << month.second;
    EXPECT_EQ(content.second, 1) << month.first << "-" << month.second << ": the month's own reward";
  }
}

TEST(WorldRules, TextsHoldTheSamePlacesInBothLanguages) {
  const std::regex places(R"(%s|\{\d+\})");
  const auto count = [&](const std::string& text) {
    std::multiset<std::string> found;
    for (std::sregex_iterator i(text.begin(), text.end(), places), end; i != end; ++i) found.insert(i->str());
    return found;
  };
  for (const LLanguageConfig& text : All<LLanguageConfig>()) {
    EXPECT_FALSE(text.Chinese.empty() || text.English.empty()) << Cell(text, "Chinese");
    EXPECT_EQ(count(text.Chinese), count(text.English)) << Cell(text, "English");
    if (!text.DecParam.empty()) {
      EXPECT_EQ(count(text.Chinese).size(), text.DecParam.size()) << Cell(text, "DecParam");
    }
  }
}

TEST(WorldRules, EveryRandomNameFits) {
  for (const auto language : {&LLanguageConfig::Chinese, &LLanguageConfig::English}) {
    size_t longest = 0;
    for (const auto part : {&LRandomNameConfig::Name1, &LRandomNameConfig::Name2, &LRandomNameConfig::Name3}) {
      size_t most = 0;
      for (const LRandomNameConfig& row : All<LRandomNameConfig>())
        most = std::max(most, host::CountCharacters(All<LLanguageConfig>().Find(row.*part)->*language));
      longest += most;
    }
    EXPECT_LE(longest, static_cast<size_t>(Constants().rname_long)) << "LRandomNameConfig";
  }
}

TEST(WorldRules, TheBoardsCanAlwaysBeFilled) {
  std::map<std::string, std::vector<std::pair<int64_t, int64_t>>> errands;  // the powers that each one suits
  int battles = 0;
  for (const LZCleanerEventConfig& row : All<LZCleanerEventConfig>()) {
    const auto& bands = Need<LAwardLevelConfig>(row.EventAward, Cell(row, "EventAward")).LevelAward;
    for (const AwardLevelBand& band : bands)
      EXPECT_TRUE(Holds<size_t>({1, 2}, band.AwardList.size())) << Cell(row, "EventAward") << ": it has two slots";
    if (row.EventType == 2) {
      ++battles;
      EXPECT_TRUE(Holds<size_t>({1, 2, 3}, row.BattleWaves.size())) << Cell(row, "BattleWaves");
      for (const EventWave& wave : row.BattleWaves)
        EXPECT_TRUE(wave.Heroes >= 1 && wave.Heroes <= 5) << Cell(row, "BattleWaves");
      continue;
    }
    errands[row.EventName].emplace_back(row.SuitsPower.value().First, row.SuitsPower->Last);
    EXPECT_GT(row.EventFightingPower, 0) << Cell(row, "EventFightingPower");
    EXPECT_GT(row.EventTime, 0) << Cell(row, "EventTime");
    EXPECT_LE(row.ExtraCondition.size(), 1u) << Cell(row, "ExtraCondition") << ": every hero counts once for each";
    for (const EventCondition& condition : row.ExtraCondition)
      EXPECT_GT(condition.AddPro, 1) << Cell(row, "ExtraCondition") << ": AddPro is a factor";
  }
  for (const auto& [name, powers] : errands) ExpectClosed(powers, 0, 1000000, "LZCleanerEventConfig, " + name);
  EXPECT_GT(std::ssize(errands), Constants().ZCleanerEventMaxList) << "a claimed errand is replaced by another";
  EXPECT_GE(battles, Constants().ZCleanerBattleEventMaxList);
  EXPECT_GE(std::ssize(Constants().ZCleanerEventPos), Constants().ZCleanerBattleEventMaxList);
}

TEST(WorldRules, AssetsAreNamedSoThatTheGameFindsThem) {
  std::map<std::string, std::string> names;
  const auto check = [&](const std::string& path, const std::string& place) {
    std::string lower = path;
    std::ranges::transform(lower, lower.begin(), [](unsigned char c) { return std::tolower(c); });
    const size_t cut = lower.rfind('/');
    ASSERT_NE(cut, std::string::npos) << place;
    const std::string bundle = lower.substr(0, cut);
    int words = 0;
    for (const char* word : {"textures", "prefab", "sound"}) words += bundle.find(word) != std::string::npos;
    EXPECT_EQ(words, 1) << place << ": " << path << " must tell what its bundle holds";
    const auto [known, fresh] = names.emplace(lower.substr(cut + 1), lower);
    EXPECT_TRUE(fresh || known->second == lower) << place << ": another asset has the name of " << path;
    const auto exists = [&](const char* ending) { return std::filesystem::exists("data/" + path + ending); };
    EXPECT_TRUE(exists(".xml") || exists(".svg") || exists(".png") || exists(".ogg")) << place << ": no file " << path;
  };
  for (const LResConfig& res : All<LResConfig>()) check(res.ResName, Cell(res, "ResName"));
  for (const LVoiceConfig& voice : All<LVoiceConfig>()) {
    check(voice.VoicePath, Cell(voice, "VoicePath"));
    const bool music = voice.VoicePath.find("/Music/") != std::string::npos;
    EXPECT_EQ(voice.IsLoop, music ? 1 : 0) << Cell(voice, "IsLoop");
  }
  for (const int ending : {10104001, 10104002, 10104003, 10104004}) {
    EXPECT_GT(Need<LResConfig>(ending, "an end effect").LifeTime.value_or(0), 0) << "the battle waits for " << ending;
  }
}

// A shard and its hero share one picture by design; they name the same one.
TEST(WorldRules, WhatLiesSideBySideLooksDifferent) {
  std::map<std::pair<std::string, std::string>, int> pictures;
  const auto check = [&](const std::string& group, int picture, const std::string& place) {
    std::ifstream file("data/" + Need<LResConfig>(picture, place).ResName + ".svg");
    const std::string drawing{std::istreambuf_iterator<char>(file), {}};
    EXPECT_FALSE(drawing.empty()) << place;
    const int other = pictures.emplace(std::pair(group, drawing), picture).first->second;
    EXPECT_EQ(picture, other) << place << ": looks like another";
  };
  for (const LItemConfig& item : All<LItemConfig>()) check("bag", item.ItemIcon, Cell(item, "ItemIcon"));
  for (const LNuclearElementConfig& gem : All<LNuclearElementConfig>())
    check("gems", gem.ElementIcon, Cell(gem, "ElementIcon"));
  for (const LNuclearSetConfig& set : All<LNuclearSetConfig>())
    check("sets", set.NuclearSetIcon, Cell(set, "NuclearSetIcon"));
  for (const LSkillUpgradeConfig& skill : All<LSkillUpgradeConfig>())
    check("skills of " + std::to_string(skill.Id / 100), skill.SkillIcon, Cell(skill, "SkillIcon"));
}

}  // namespace
