// The map and the screen before a battle: what they show and what they refuse.
#include "Controller/Level/Records.h"
#include "Data/ServerHour.h"
#include "Excels/LevelTables.h"
#include "Kit/PlayerTest.h"
#include "LoadMaterialDungeonProto.pb.h"

namespace {

class MapTest : public kit::PlayerTest {
 protected:
  static void Open(const Destination& screen) {
    TheUI().ClosePoP();
    CloseWindow(screen.Screen());
    OpenWindow(screen);
    Advance(1.5);
  }
  static Node Map(const std::string& path) {
    return TheUI().Return(UISessionID::NLevel)->View().Root.Find("Content/" + path);
  }
  static Node Row(int level) { return Map("ScrollViewInfo/Content").TryFind(std::to_string(level)); }
  static bool IsInSight(int level) {
    const auto middle = [](Node node) { return node.WorldPos().y * 100 + (0.5 - node.Pivot().y) * node.Size().y; };
    const Node list = Map("ScrollViewInfo");
    return std::abs(middle(Row(level)) - middle(list)) < list.Size().y / 2;
  }
  // Wins every level of the main story before that one.
  void Reach(int newest) {
    for (const LLevelConfig& level : Data.GetLevelTable()) {
      if (level.Id < 10101 || level.Id > newest) continue;
      Data.UnlockNewLevels(level.Id / 100, level.Id, 0);
      if (level.Id < newest) Data.SetPVEChapterInfoByFlag(level.Id / 100, level.Id, 3);
    }
  }
};

TEST_F(MapTest, ChaptersAndTheEliteTabOpenOnlyOnceTheyAreReached) {
  Open(NLevelData{});
  Press(Map("btnWaiFan"));
  EXPECT_EQ(Toast, Tid("TID_Level_Tips_Elite"));
  EXPECT_TRUE(Map("btnWaiFan/UnLock").Visible());
  Press(Map("ScrollView/Content/102"));
  EXPECT_EQ(Toast, Tid("TID_Level_Tips_Front"));
  EXPECT_TRUE(Row(10101).Visible());

  Reach(10201);
  Data.GetUserData().player.level = 4;
  Open(NLevelData{});
  EXPECT_FALSE(Map("btnWaiFan/UnLock").Visible());
  EXPECT_EQ(Map("btnWaiFan").Material(), "UIGray");
  Press(Map("btnWaiFan"));
  EXPECT_EQ(Toast, Tid("TID_Des_Level_0005", 5));

  Data.UnlockNewLevels(201, 20101, 0);
  Open(NLevelData{});
  EXPECT_TRUE(Row(10201).Visible());
  Press(Map("ScrollView/Content/101"));
  EXPECT_TRUE(Row(10101).Visible());
  EXPECT_EQ(Map("btnWaiFan").Material(), "");
  Press(Map("btnWaiFan"));
  EXPECT_TRUE(Row(20101).Visible());

  Reach(10202);
  Data.GetUserData().player.level = 8;
  Press(Map("ScrollView/Content/202"));
  EXPECT_EQ(Toast, Tid("TID_Level_Tips_Chapter")) << "nothing else keeps it shut";
}

TEST_F(MapTest, TheNextChapterTellsTheLevelThatItWaitsFor) {
  Data.GetUserData().player.level = 12;
  Reach(10408);
  const auto level = [] { return Map("ScrollView/Content/105/Card/Cover/Sign/Level"); };
  Open(NLevelData{});
  EXPECT_FALSE(level().Visible()) << "the last boss comes first";
  Data.SetPVEChapterInfoByFlag(104, 10408, 3);
  Open(NLevelData{});
  EXPECT_TRUE(level().Visible());
  EXPECT_EQ(level().Text(), Tid("TID_UI_Common_0101", 16));
  EXPECT_FALSE(Map("ScrollView/Content/106/Card/Cover/Sign/Level").Visible());
  Shot("map-next");
}

TEST_F(MapTest, TheListShowsTheNewestLevelOrTheOneAskedFor) {
  Reach(10408);
  Open(NLevelData{});
  EXPECT_TRUE(IsInSight(10408));
  Open(NLevelData{1, 104, 10401});
  EXPECT_TRUE(IsInSight(10401));
  EXPECT_FALSE(IsInSight(10408));
}

TEST_F(MapTest, TheListShowsTheNewestLevelAlsoAfterTheVictoryThatHasOpenedIt) {
  for (const int newest : {10402, 10405, 10407, 10408}) {
    Reach(newest);
    Open(NLevelData{});
    EXPECT_TRUE(IsInSight(newest)) << newest;
    Open(NLevelData{1, 104, newest - 1});
    for (const int level : {newest - 1, newest}) EXPECT_TRUE(IsInSight(level)) << level;
  }
  Reach(10406);
  Open(NLevelData{1, 104, 10405});
  for (const int level : {10401, 10405}) EXPECT_TRUE(IsInSight(level)) << "its top, with the edge of the sixth";
}

TEST_F(MapTest, OneLevelShinesTheOneAskedForOrElseABeginnersNewest) {
  Data.GetUserData().player.level = 5;
  Reach(10202);
  for (const auto& [asked, shines] : {std::pair(10201, 10201), std::pair(0, 10202)}) {
    Open(NLevelData{1, 102, asked});
    const int plain = Row(10203).ChildCount();
    for (const int level : {10201, 10202}) EXPECT_EQ(Row(level).ChildCount(), plain + (level == shines)) << level;
    Press(Map("ScrollView/Content/101"));
    for (const int level : {10101, 10102}) EXPECT_EQ(Row(level).ChildCount(), plain) << level;
  }
}

TEST_F(MapTest, AnUnknownDungeonOrALockedFirstDifficultyCostsNoOther) {
  tutorial::LoadMaterialDungeonResponse dungeons;
  for (const int id : {99, 401}) {
    tutorial::MaterialChapterInfo& chapter = *dungeons.add_chapterdata();
    chapter.set_chapterid(id);
    chapter.set_status(1);
    for (const int place : {1, 2}) chapter.add_dungeondata()->set_dungeonid(id * 100 + place);
  }
  Answer<tutorial::LoadMaterialDungeonRequest>(dungeons);
  Open(NLevelData{3});
  EXPECT_EQ(TakeErrors().size(), 1u);
  Press(Map("ScrollEventViewInfo/Content/401"));
  Advance(1);
  ASSERT_TRUE(TheUI().IsShownScene(UISessionID::EventLvChoose));
  Press(TheUI().Return(UISessionID::EventLvChoose)->View().Root.Find("Content/ScrollView/Content/LvItemPre2"));
  EXPECT_EQ(Toast, Tid("TID_UI_LevelEvent_0005", Tid(Data.GetLevelConfigByID(40101).Name)));
}

TEST_F(MapTest, WhatADungeonSaysAtNightIsTrueInTheMorning) {
  const auto waitUntil = [](int hour) {
    while (ServerHour() != hour) host::MoveDate(3600);
    Advance(1.5);
  };
  const auto row = [](int dungeon) { return Map("ScrollEventViewInfo/Content/" + std::to_string(dungeon)); };
  const std::string atFive = Tid("TID_UI_LevelEvent_0003"), open = Tid("TID_UI_LevelEvent_0004");
  Open(NLevelData{3});
  for (int night = 0; night < 4; ++night) {
    std::map<int, bool> opens;
    waitUntil(3);
    for (const int dungeon : {401, 402, 404}) {
      opens[dungeon] = row(dungeon).Find("State").Text() == atFive;
      Press(row(dungeon));
      EXPECT_EQ(Toast, opens[dungeon] ? Tid("TID_Tips_LevelEvent_0001") : row(dungeon).Find("WeekLock").Text());
    }
    waitUntil(6);
    for (const auto& [dungeon, isExpected] : opens)
      EXPECT_EQ(row(dungeon).Find("State").Text() == open, isExpected) << dungeon << " after night " << night;
  }
}

TEST_F(MapTest, ALevelSaysWhatIsLackingAndAsksTheServerNothing) {
  const std::string noEnergy = Tid("TID_Des_Common_0300", Tid("TID_Data_ItemName_0201002"));
  const struct {
    std::string button;
    int stars, energy, attemptsUsed;
    std::string toast;
  } cases[] = {
      {"SweepFunction/FastBut", 2, 12, 0, Tid("TID_Tips_LevelInformation_0005")},
      {"SweepFunction/NFastBut", 2, 12, 0, Tid("TID_Tips_LevelInformation_0005")},
      {"ChallengeBut", 3, 11, 0, noEnergy},
      {"SweepFunction/FastBut", 3, 11, 0, noEnergy},
      {"SweepFunction/NFastBut", 3, 11, 0, Tid("TID_Tips_LevelInformation_0006")},
      {"ChallengeBut", 3, 12, 3, Tid("TID_Des_Common_0202")},
      {"SweepFunction/ResetBut", 3, 12, 3, Tid("TID_Tips_LevelInformation_0001")},  // none is left today
  };
  Data.UnlockNewLevels(201, 20101, 0);
  for (const auto& [button, stars, energy, attemptsUsed, toast] : cases) {
    Data.SetPVEChapterInfoByFlag(201, 20101, stars);
    Data.SetEliteCombatCount(201, 20101, attemptsUsed);
    Open(PvELevelInformationData{20101});
    Data.SetVit(energy);
    Toast.clear();
    Asked.clear();
    Press(TheUI().Return(UISessionID::PvELevelInformation)->View().Root.Find("DeterminePanle/BtnBG/" + button));
    Advance(0.2);
    EXPECT_EQ(Toast, toast) << button;
    EXPECT_THAT(Asked, testing::IsEmpty()) << button;
  }
}

TEST_F(MapTest, ASweepThatWouldBeRefusedIsGrey) {
  const int opens = Data.GetLUpgradeConfigUnlockLv(feature::CampaignMultiSweep).value();
  const struct {
    int level, stars, energy;
    std::string once, often;
  } cases[] = {{opens, 2, 12, "UIGray", "UIGray"},
               {opens, 3, 12, "", ""},
               {opens, 3, 11, "UIGray", "UIGray"},
               {opens - 1, 3, 12, "", "UIGray"}};
  Data.UnlockNewLevels(201, 20101, 0);
  Data.GetUserData().player.vipLevel = 0;
  for (const auto& c : cases) {
    Data.GetUserData().player.level = c.level;
    Data.SetPVEChapterInfoByFlag(201, 20101, c.stars);
    Data.SetVit(c.energy);
    Open(PvELevelInformationData{20101});
    const Node sweeps =
        TheUI().Return(UISessionID::PvELevelInformation)->View().Root.Find("DeterminePanle/BtnBG/SweepFunction");
    EXPECT_EQ(sweeps.Find("FastBut").Material(), c.once) << c.level << ' ' << c.stars << ' ' << c.energy;
    EXPECT_EQ(sweeps.Find("NFastBut").Material(), c.often) << c.level << ' ' << c.stars << ' ' << c.energy;
  }
}

TEST_F(MapTest, WhoFightsAgainSeesTheStarsThatHeHasWon) {
  OpenWindow(UISessionID::MainPage);
  Reach(10101);
  Open(NLevelData{});
  Data.SetPVEChapterInfoByFlag(101, 10101, 2);
  Open(PvELevelInformationData{10101});
  EXPECT_EQ(TheUI().Return(UISessionID::MainPage)->View().Root.Find("Wealth/LevelStar/Text").Text(), "2/15");
}

TEST_F(MapTest, AtFiveInTheMorningOpenScreensShowTheNewAttempts) {
  const auto attempts = [] {
    return TheUI().Return(UISessionID::PvELevelInformation)->View().Root.Find("DeterminePanle/Value/PromptTxt").Text();
  };
  Data.UnlockNewLevels(201, 20101, 0);
  Data.SetEliteCombatCount(201, 20101, 3);
  Open(PvELevelInformationData{20101});
  EXPECT_THAT(attempts(), testing::HasSubstr("0/3"));
  host::MoveDate(24 * 3600.0);
  Advance(1.5);
  EXPECT_THAT(attempts(), testing::HasSubstr("3/3"));

  Open(NLevelData{3});
  for (MaterialChapter& chapter : Game().GetHuoDongEliteInfoAll()->chapterData) chapter.count = 0;
  OpenWindow(EventLevelInformationData{401, 40101});
  Advance(0.5);
  const Node text =
      TheUI().Return(UISessionID::EventLevelInformation)->View().Root.Find("DeterminePanle/Value/PromptTxt");
  EXPECT_THAT(text.Text(), testing::HasSubstr(" 0/"));
  OpenWindow(EventLvChooseData{401});
  Advance(0.5);
  const Node left =
      TheUI().Return(UISessionID::EventLvChoose)->View().Root.Find("Content/Consume/imgFrame/Cousume/textCount/Value");
  EXPECT_THAT(left.Text(), testing::StartsWith("0/"));
  Asked.clear();
  host::MoveDate(24 * 3600.0);
  Advance(1.5);
  EXPECT_THAT(text.Text(), testing::Not(testing::HasSubstr(" 0/")));
  EXPECT_THAT(left.Text(), testing::Not(testing::StartsWith("0/")));
  EXPECT_EQ(std::ranges::count(Asked, Wire<tutorial::LoadMaterialDungeonRequest>::Key), 1) << "for all screens";
  EXPECT_TRUE(Map("ScrollEventViewInfo/Content/402/WeekLock").Visible()) << "shut on this day";
}

TEST_F(MapTest, SweepsFollowTheEnergyThatComesMeanwhile) {
  OpenWindow(UISessionID::MainPage);
  Data.UnlockNewLevels(101, 10101, 0);
  Data.SetPVEChapterInfoByFlag(101, 10101, 3);
  Open(PvELevelInformationData{10101});
  const Node button =
      TheUI().Return(UISessionID::PvELevelInformation)->View().Root.Find("DeterminePanle/BtnBG/SweepFunction/NFastBut");
  for (const int runs : {0, 2}) {
    Data.SetVit(6 * runs);
    EXPECT_EQ(button.Material(), runs ? "" : "UIGray");
    EXPECT_EQ(button.Find("Text").Text(), Tid("TID_Button_Level_0022", runs));
  }
}

}  // namespace
