#include "Controller/BattleStatistics/Records.h"
#include "Controller/POP/Records.h"
#include "Data/TeamStore.h"
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "Kit/PlayerTest.h"
#include "Screens/Flaws.h"
#include "Screens/GalleryBattles.h"

namespace {

using enum Enum_Result_Type;

class ModeResultsTest : public kit::PlayerTest {
 protected:
  void Open(const Destination& screen) {
    OpenWindow(screen);
    Advance(1.5);
    ASSERT_TRUE(TheUI().IsShownScene(screen.Screen())) << screen.Screen();
  }
  static Node View(std::string_view screen, const std::string& path) {
    return TheUI().Return(screen)->View().Root.Find(path);
  }
  static double CurrencyBarAt() { return TheUI().Return(UISessionID::MainPage)->View().Root.Pos().y; }
  static std::string Text(std::string_view screen, const std::string& path) { return View(screen, path).Text(); }
};

TEST_F(ModeResultsTest, EveryResultLeadsBackToWhereTheBattleBegan) {
  struct {
    Destination result;
    std::string button;
    std::string_view start;  // closed before the battle
    int music;
  } const cases[] = {
      {ArenaBattleStatisticsData{}, "DetermineBut", UISessionID::ArenaHome, 1053},
      {BabelBattleStatisticsData{}, "DetermineBut", UISessionID::BabelHome, 1056},
      {ExpeditionFinishData{}, "DetermineBut", UISessionID::ExpeditionHome, 1056},
      {ExpeditionFailureData{}, "RetureBut", UISessionID::ExpeditionHome, 1056},
      {ExpeditionFailureData{}, "ManageBut", UISessionID::ExpeditionHome, 1056},
      {HuntingBattleStatisticsData{}, "DetermineBut", UISessionID::HuntingSnatch, 1054},
      {{""}, "refused", UISessionID::CrownArenaHome, 1053},  // no result opens
  };
  Open(UISessionID::MainPage);
  Open(UISessionID::Home);
  for (const auto& [result, button, start, music] : cases) {
    const std::string_view screen = result.Screen();
    SCOPED_TRACE(std::string(screen) + " " + button);
    TheUI().Register<Screen<UIView>>(start);  // empty, so that nothing is asked of the server
    Open(start);
    CloseWindow(start);
    MoveAway(UISessionID::MainPage);
    PlayMusic(music::Home);  // stands for that of the battle
    if (screen.empty()) {
      TheUI().ReturnAfterBattle();
    } else {
      Open(result);
      Press(View(screen, button));
    }
    Advance(1);
    EXPECT_EQ(Music, music);
    EXPECT_FALSE(TheUI().IsShownScene(screen));
    ASSERT_TRUE(TheUI().IsShownScene(start));
    EXPECT_EQ(TheUI().BackStack().back()->GetSessionId(), start);
    EXPECT_EQ(CurrencyBarAt(), 0);
    CloseWindow(start);
  }
}

TEST_F(ModeResultsTest, AResultThatAnotherScreenClosesBringsTheCurrenciesBackToo) {
  Open(UISessionID::MainPage);
  MoveAway(UISessionID::MainPage);
  Open(HuntEnd(true));
  CloseWindow(UISessionID::HuntingBattleStatistics);  // as the way home after a new level does
  EXPECT_EQ(CurrencyBarAt(), 0);
}

TEST_F(ModeResultsTest, AResultThatAnotherScreenClosesEndsItsMusic) {
  for (const auto& [result, music] : {std::pair<Destination, int>(Won(), music::Home),
                                      {WonMaterials(), music::Home},
                                      {ExpeditionFailureData{}, music::Expedition}}) {
    Open(result);
    Music.reset();
    CloseWindow(result.Screen());
    EXPECT_EQ(Music, music) << result.Screen();
  }
}

TEST_F(ModeResultsTest, ARewardThatTheTablesLackIsLeftOut) {
  const std::vector<ItemInfo> loot = {{987654, 1}, {302000, 6}};
  SettlementData settlement = Won();
  settlement.GetitemData = loot;
  EventBattleEndData materials = WonMaterials();
  materials.GetitemData = loot;
  const std::pair<Destination, const char*> cases[] = {
      {ArenaBattleStatisticsData{.isWin = Victory, .itemlist = loot}, "DetermineBut"},
      {BabelBattleStatisticsData{TowerFight(true), Rivals(), loot}, "DetermineBut"},
      {ExpeditionFinishData{Report(), loot, {}}, "DetermineBut"},
      {HuntingBattleStatisticsData{Victory, Report(), {}, loot}, "DetermineBut"},
      {settlement, "LeaveBut"},
      {materials, "Settlement/LeaveBut"},
      {SweepAwardBoxData{{loot}, {}}, "OnceBox/PoPbutSue"},
  };
  Data.SetNewLevel(10301);
  Open(UISessionID::ZCHome);  // where each one leads back to
  for (const auto& [result, button] : cases) {
    SCOPED_TRACE(result.Screen());
    CloseWindow(UISessionID::ZCHome);
    ASSERT_NO_FATAL_FAILURE(Open(result));
    Advance(1);
    EXPECT_THAT(TheUI().Return(result.Screen())->View().Root.FindAll("ItemWithCount"),
                testing::Not(testing::IsEmpty()));
    EXPECT_EQ(TakeErrors().size(), 1u);
    Press(View(result.Screen(), button));
    EXPECT_FALSE(TheUI().IsShownScene(result.Screen()));
  }
}

TEST_F(ModeResultsTest, TheWorldBossBringsTheCurrenciesBack) {
  Open(UISessionID::MainPage);
  MoveAway(UISessionID::MainPage);
  WorldBossFinishData end{1234567};
  end.WorldBossData.set_hurtnum(12500);
  Open(end);
  EXPECT_EQ(Text(UISessionID::WorldBossFinish, "Frame/HurtNum"), "1,234,567");
  EXPECT_EQ(Text(UISessionID::WorldBossFinish, "Frame/Rise"), "(↑12,500)");
  EXPECT_EQ(Text(UISessionID::WorldBossFinish, "Frame/Rank"), Tid("TID_UI_WorldBoss_0011"));
  EXPECT_EQ(Text(UISessionID::WorldBossFinish, "Frame/MyDesign/Grade/Title"), Tid("TID_UI_WorldBoss_0009"));
  Press(View(UISessionID::WorldBossFinish, "Frame/DetermineBut"));
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::WorldBossFinish));
  EXPECT_EQ(Music, 1051);
  EXPECT_EQ(CurrencyBarAt(), 0);
}

TEST_F(ModeResultsTest, TheArenaTellsWhatTheFightDid) {
  const int streak = Data.m_DefCfg.PVP_DoubleKillScore;
  struct {
    int score, division, winStreak;
    std::string change, divisions;
  } const cases[] = {
      {1040, 3, 2, "+ " + std::to_string(40 - streak) + " " + Tid("TID_UI_ArenaBattleStatistics_0001", streak), "3"},
      {1040, 4, 1, "+ 40", "3 → 4"},
      {1000, 3, 5, "+ 0", "3"},
      {985, 2, 0, "- 15", "3 → 2"},
  };
  for (const auto& [score, division, winStreak, change, divisions] : cases) {
    Open(ArenaBattleStatisticsData{.Before = {1000, 3}, .After = {score, division}, .winStreak = winStreak});
    EXPECT_EQ(Text(UISessionID::ArenaBattleStatistics, "Sections/Facts/Fact1/Value"), change);
    std::string shown;  // the numbers alone
    for (const char letter : Text(UISessionID::ArenaBattleStatistics, "Sections/Facts/Fact2/Value"))
      if (std::isdigit(static_cast<unsigned char>(letter))) shown += letter;
    EXPECT_EQ(shown, divisions.size() == 1 ? divisions : divisions.substr(0, 1) + divisions.back());
    CloseWindow(UISessionID::ArenaBattleStatistics);
  }
}

TEST_F(ModeResultsTest, ExperienceFillsTheBarAndTheRestAreThings) {
  OnServer([](practice::Call& call) { call.Give(201000, 50); });
  const int need = Data.GetLUpgradeConfig(Data.GetOwnLevel()).Need;
  const double now = Data.GetOwnData().player.exp / static_cast<double>(need);
  Open(HuntingBattleStatisticsData{});  // the next one opens at once
  CloseWindow(UISessionID::HuntingBattleStatistics);
  OpenWindow(HuntingBattleStatisticsData{Victory, Report(), {}, {{201000, 50}, {200001, 3600}, {302000, 6}}});
  const auto bar = [] { return View(UISessionID::HuntingBattleStatistics, "Sections/GradeEx/ExBg/Ex").Fill(); };
  EXPECT_NEAR(bar(), now - 50.0 / need, 0.001);
  Advance(1.5);
  EXPECT_NEAR(bar(), now, 1.0 / need);
  EXPECT_EQ(Text(UISessionID::HuntingBattleStatistics, "Sections/GradeEx/AddEX"), "+50");
  EXPECT_EQ(View(UISessionID::HuntingBattleStatistics, "Sections/Goods/Scroll/Items").ChildCount(), 2);
  EXPECT_EQ(View(UISessionID::HuntingBattleStatistics, "Sections/Corp/Heroes").ChildCount(), 5);
}

TEST_F(ModeResultsTest, ALostSnatchDoesNotCallItsGoldNothing) {
  Open(HuntingBattleStatisticsData{.itemlist = {{item::Gold, 500}}});
  EXPECT_EQ(Text(UISessionID::HuntingBattleStatistics, "Sections/Goods/Title"), Tid("TID_UI_Battle_0024"));
  EXPECT_FALSE(View(UISessionID::HuntingBattleStatistics, "Sections/Caption").Active());
}

TEST_F(ModeResultsTest, TheTowerShowsWhatIsLeftOfEverybody) {
  SetCorpData(Data.GetLevelTypeConfig(7), {1001, 1016, 0, 999, 1002});
  Open(BabelBattleStatisticsData{TowerFight(false), Rivals(3), Loot(3)});
  const auto team = View(UISessionID::BabelBattleStatistics, "Sections/Corp/Heroes").Children();
  const auto guards = View(UISessionID::BabelBattleStatistics, "Sections/Enemies/Heroes").Children();
  ASSERT_EQ(team.size(), 3u);  // an empty place and a hero of somebody else left out
  ASSERT_EQ(guards.size(), 3u);
  EXPECT_NEAR(team[0].Find("Blood/OwnHPFill").Fill(), 600.0 / Data.GetSaveHeroData(1001)->hp, 0.001);
  EXPECT_EQ(team[1].Find("Determine").Opacity(), 1);  // fallen
  EXPECT_EQ(team[2].Find("Blood").Opacity(), 0);      // did not fight
  EXPECT_EQ(guards[0].Find("Blood/EnemyHPFill").Fill(), 0.5);
  EXPECT_EQ(guards[0].Find("Blood/EPFill").Fill(), 0.5);
  EXPECT_FALSE(View(UISessionID::BabelBattleStatistics, "Sections/Goods").Active());
}

TEST_F(ModeResultsTest, TheReportHoldsTheEnemiesOfAllWaves) {
  Open(ExpeditionFinishData{Report(), {}, {Rivals(2), Rivals(1), Rivals(3)}});
  std::vector<int> enemies;
  const Listener opens = UI_EVENT_WINDOW_OPEN.Add([&](std::string_view, const std::any& record) {
    if (const auto* report = std::any_cast<BattleStatisticsHurtData>(&record))
      for (const RobotDataRow& row : report->RobotData) enemies.push_back(row.heroId);
  });
  Press(View(UISessionID::ExpeditionFinish, "ReportBut"));
  EXPECT_THAT(enemies, testing::ElementsAre(1006, 1008, 1006, 1006, 1008, 1012));
}

TEST_F(ModeResultsTest, AVictoryShowsStarsRewardsAndNewLevels) {
  const auto view = [](const std::string& path) { return View(UISessionID::Settlement, "Victory/" + path); };
  Open(UISessionID::MainPage);
  MoveAway(UISessionID::MainPage);
  SettlementData end = Won();
  end.star = 2;
  Data.SetNewLevel(10301);
  Data.GetUserData().player.level += 1;
  Data.GetUserData().player.exp = Data.GetLUpgradeConfig(31).Need / 2;
  const HeroDataPtr risen = Data.GetSaveHeroData(1001);
  risen->currentExp = Data.GetHeroUpgradeConfigByID(++risen->level).Need / 4;
  OpenWindow(end);
  for (int frames = 0; frames < 300 && (!TheUI().Shown(end.Id) || view("GradeEx/Gold").Text().empty()); ++frames)
    host::NextFrame();
  EXPECT_EQ(view("GradeEx/LV").Text(), "30");
  Advance(0.9);
  Shot("Settlement-levels");
  EXPECT_THAT(FlawsInSight(), testing::IsEmpty());
  const auto cards = view("Goods/Heroes").Children();
  ASSERT_EQ(cards.size(), 5u);
  EXPECT_EQ(cards[0].Find("Exp/Bar").ChildCount(), 2) << "the fill and the light of the new level";
  EXPECT_EQ(cards[1].Find("Exp/Bar").ChildCount(), 1);
  Advance(1);
  for (const int star : {1, 2, 3}) EXPECT_EQ(view("Star/Star" + std::to_string(star) + "/star").Active(), star <= 2);
  EXPECT_EQ(view("GradeEx/Gold").Text(), "+3600");
  EXPECT_EQ(view("GradeEx/LV").Text(), "31");
  EXPECT_NEAR(view("GradeEx/ExBg/Ex").Fill(), 0.5, 0.03);
  EXPECT_EQ(view("Goods/Scroll/Items").ChildCount(), 3);
  EXPECT_EQ(cards[0].Find("Exp/Gain/Text").Text(), "+60");
  EXPECT_NEAR(cards[0].Find("Exp/Bar/Fill").Fill(), 0.25, 0.03);
  EXPECT_THAT(cards[0].Find("FC").Text(), testing::EndsWith(std::to_string(risen->fc)));
  Press(View(UISessionID::Settlement, "LeaveBut"));
  EXPECT_EQ(Music, 1051);
  EXPECT_EQ(CurrencyBarAt(), 0);
}

TEST_F(ModeResultsTest, AMaterialResultShowsDamageRewardsAndTheNewLevel) {
  const auto view = [](const std::string& path) {
    return View(UISessionID::EventBattleEnd, "Settlement/Victory/Reward/" + path);
  };
  EventBattleEndData end = WonMaterials();
  end.GetitemData.push_back({item::HeroExperience, 60});
  Data.GetUserData().player.level += 1;
  OpenWindow(end);
  for (int frames = 0; frames < 300 && (!TheUI().Shown(end.Id) || view("GradeEx/Gold").Text().empty()); ++frames)
    host::NextFrame();
  const int parts = view("GradeEx/ExBg").ChildCount();
  Advance(0.65);
  Shot("EventBattleEnd-level");
  EXPECT_THAT(FlawsInSight(), testing::IsEmpty());
  EXPECT_EQ(view("GradeEx/ExBg").ChildCount(), parts + 1) << "the light of the new level";
  EXPECT_EQ(view("GradeEx/LV").Text(), "31");
  EXPECT_EQ(view("Frame/DamageValue").Text(), "1,234,567");
  EXPECT_EQ(view("Frame/progressValue").Text(), "100%");
  EXPECT_EQ(view("Goods/Item/Item").ChildCount(), 3);  // the heroes' experience too
}

TEST_F(ModeResultsTest, TheStatisticsAddHealingToDamageAndHonourTheBestAfterAVictory) {
  const int enemy = Data.GetLevelConfigByID(10101).Enemys1ID.at(0);
  const DamageReport report = {
      {1, {1001, 1500.9, 0, 1}}, {3, {1002, 1000, 3000, 3}}, {6, {enemy, 1000, 0, 6}}, {9, {enemy, 2000, 0, 9}}};
  const struct {
    std::string row, value;
    double share;
    bool isBest;
  } rows[] = {{"Own1", "1,500", 0.37, false},
              {"Own3", "4,000", 1, true},
              {"Enemy1", "1,000", 0.25, false},
              {"Enemy2", "2,000", 0.5, true}};
  for (const bool isWon : {true, false}) {
    Open(BattleStatisticsHurtData{report, MonsterCards(report), isWon});
    for (const auto& [name, value, share, isBest] : rows) {
      const Node row = View(UISessionID::BattleStatisticsHurt, "Frame/" + name);
      EXPECT_EQ(row.Find("Value").Text(), value) << name;
      EXPECT_NEAR(row.Find("Groove/Fill").Fill(), share, 0.015) << name;
      EXPECT_EQ(row.FindAll("MVP").size(), isWon && isBest ? 1u : 0u) << name;
    }
    EXPECT_FALSE(View(UISessionID::BattleStatisticsHurt, "Frame/Own2").Active());
    CloseWindow(UISessionID::BattleStatisticsHurt);
  }
}

TEST_F(ModeResultsTest, WhoLeavesTheSettlementEarlyStillHearsOfHisNewLevel) {
  Open(UISessionID::Home);
  OpenWindow(Won());
  Data.SetNewLevel(10301);
  Data.ResetPlayInfo(Data.GetOwnLevel() + 1, 0);
  Advance(1.1);  // the pop-up is due, and waits for the flash
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::TeamsUpgrade));
  Press(View(UISessionID::Settlement, "LeaveBut"));
  Advance(0.5);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::TeamsUpgrade));
}

}  // namespace
