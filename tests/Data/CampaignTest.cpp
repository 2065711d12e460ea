#include "Data/DataKit.h"
#include "Excels/LevelTables.h"
#include "Excels/Table.h"
#include "Kit/SummerTime.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "MaterialDungeonSettleProto.pb.h"

using testing::ElementsAre;
using testing::Key;

namespace {

void AddLevel(tutorial::PveInfo& track, int chapter, int position, int stars) {
  tutorial::DungeonInfo& level = *track.add_dungeons();
  level.set_chapterid(chapter);
  level.set_dungeonid(position);
  level.set_flag(stars);
}

class CampaignTest : public DataTest {
 protected:
  tutorial::PveInfo& Main() { return *Game.mutable_pvenormalinfo(); }
};

TEST_F(CampaignTest, NothingBeyondTheFurthestLevelIsOpen) {
  Main().set_chapterid(102);
  Main().set_dungeonid(10202);
  Main().set_resettimes(4);
  AddLevel(Main(), 101, 1, 3);
  AddLevel(Main(), 102, 1, 2);
  AddLevel(Main(), 102, 3, 0);
  EnterGame();
  EXPECT_THAT(Data.GetPVEProgress(campaign::Main).dungeons, ElementsAre(Key(10101), Key(10201), Key(10202)));
  EXPECT_EQ(Data.GetResetTimes(10202), 4);  // open before the server lists it
  EXPECT_EQ(Data.GetMaxStar(10201), 2);
  EXPECT_EQ(Data.GetMaxStar(0) + Data.GetMaxStar(10203), 0);
  EXPECT_TRUE(Data.IsChapterUnlockByChapterId(102));
  EXPECT_FALSE(Data.IsChapterUnlockByChapterId(103));
}

TEST_F(CampaignTest, AServerAheadOfTheTablesCostsOnlyWhatTheyLack) {
  Main().set_chapterid(900);
  Main().set_dungeonid(90001);
  AddLevel(Main(), 101, 1, 3);
  AddLevel(Main(), 101, 99, 1);
  AddLevel(Main(), 900, 1, 0);
  tutorial::Hero& unknown = AddHero(1);
  unknown.set_level(1);
  AddHero(1001);
  EnterGame();
  EXPECT_THAT(Data.GetPVEProgress(campaign::Main).dungeons, ElementsAre(Key(10101)));
  EXPECT_THAT(Data.GetSaveHeroList(), ElementsAre(Key(1001)));
  EXPECT_EQ(TakeErrors().size(), 4u);  // the furthest level, two entries, one hero
}

TEST_F(CampaignTest, ANewLevelOpensItsChapter) {
  EnterGame();
  Data.UnlockNewLevels(101, 10101, 3);
  EXPECT_TRUE(Data.IsChapterUnlockByChapterId(101));
  Data.SetPVEChapterInfoByFlag(101, 10101, 3);
  Data.SetPVEChapterInfoByFlag(101, 10101, 2);
  Data.SetEliteCombatCount(101, 10101, 5);
  Data.UnlockNewLevels(101, 10101, 9);  // open already: nothing changes
  EXPECT_EQ(Data.GetCheckpointData(10101)->flag, 3);
  EXPECT_EQ(Data.GetCheckpointData(10101)->times, 5);
  EXPECT_EQ(Data.GetResetTimes(10101), 3);
  EXPECT_THROW(Data.SetEliteCombatCount(101, 10102, 1), host::GameError);
}

TEST_F(CampaignTest, AttemptsAndResetsComeBackAtFiveInTheMorning) {
  EnterGame();  // at noon
  const LLevelConfig& level = *std::ranges::find_if(LoadTable<LLevelConfig>(), [](auto& row) { return row.Reset > 0; });
  const int chapter = Data.GetChapterByLevelID(level.Id)->Id;
  Data.UnlockNewLevels(chapter, level.Id, 0);
  for (const auto& [hours, isBack] : {std::pair{16.9, false}, {0.2, true}, {23.0, false}, {7 * 24.0, true}}) {
    Data.SetEliteCombatCount(chapter, level.Id, 3);
    Data.SetPVEChapterInfoReseNumber(chapter, level.Id, 0);
    host::MoveDate(hours * 3600);
    Advance(1);
    EXPECT_EQ(Data.GetCheckpointData(level.Id)->times, isBack ? 0 : 3) << hours;
    EXPECT_EQ(Data.GetResetTimes(level.Id), isBack ? level.Reset : 0) << hours;
  }
}

TEST_F(CampaignTest, AttemptsComeBackAtFiveOnTheDayWhenSummerTimeBeginsToo) {
  const kit::SummerTime zone;
  const auto goTo = [](int dayOfMarch, int hour, int minute) {
    std::tm date{.tm_min = minute, .tm_hour = hour, .tm_mday = dayOfMarch, .tm_mon = 2, .tm_year = 126, .tm_isdst = -1};
    host::MoveDate(static_cast<double>(std::mktime(&date)) - host::Date());
    Advance(1.5);
  };
  goTo(29, 1, 0);
  EnterGame();
  Data.UnlockNewLevels(101, 10101, 0);
  Data.SetEliteCombatCount(101, 10101, 3);
  goTo(29, 4, 59);
  EXPECT_EQ(Data.GetCheckpointData(10101)->times, 3);
  goTo(29, 5, 0);
  EXPECT_EQ(Data.GetCheckpointData(10101)->times, 3) << "by the server's clock it may still be yesterday";
  Advance(5);
  EXPECT_EQ(Data.GetCheckpointData(10101)->times, 0);
}

TEST_F(CampaignTest, StarBoxesOpenWithTheStarsOfTheChapter) {
  EnterGame();
  const LChapterConfig& chapter = *Data.GetChapterConfig(101);
  EXPECT_FALSE(Data.GetChapterStarBoxInfo(101));
  for (const ChapterLevel& level : chapter.LevelList) {
    Data.UnlockNewLevels(101, level.Param, 0);
    Data.SetPVEChapterInfoByFlag(101, level.Param, 3);
  }
  for (const ChapterStarBox& box : chapter.StarBox) {
    EXPECT_TRUE(Data.GetChapterStarBoxInfo(101));
    Data.SetChapterStarBoxInfo(101, box.ID);
  }
  EXPECT_FALSE(Data.GetChapterStarBoxInfo(101));
}

TEST_F(CampaignTest, AMaterialDungeonOpensTheNextDifficultyWithTwoStars) {
  EnterGame();
  tutorial::MaterialDungeonSettleResponse settled;
  settled.set_chapter(401);
  settled.set_times(2);
  settled.set_unlockdungeonid(40102);
  EXPECT_FALSE(Data.SetHuoDongEliteInfo(40101, settled, 3));

  tutorial::LoadMaterialDungeonResponse loaded;
  tutorial::MaterialChapterInfo& chapter = *loaded.add_chapterdata();
  chapter.set_chapterid(401);
  chapter.set_countdown(2);
  for (const int level : {40101, 40102}) chapter.add_dungeondata()->set_dungeonid(level);
  loaded.add_chapterdata()->set_chapterid(402);
  Data.SetHuoDongEliteInfoAll(loaded);
  const MaterialChapter& held = Data.GetHuoDongEliteInfoAll()->chapterData[0];
  Data.SetHuoDongEliteInfo(40101, settled, 1);
  EXPECT_EQ(held.dungeonData[1].status, 0);
  Data.SetHuoDongEliteInfo(40101, settled, 2);
  EXPECT_EQ(held.dungeonData[0].star, 2);
  EXPECT_EQ(held.dungeonData[1].status, 1);
  EXPECT_EQ(held.count, 2);
  Data.SetHuoDongEliteInfo(40102, settled, 3);
  Data.SetHuoDongEliteInfo(40101, settled, 1);
  EXPECT_EQ(held.dungeonData[0].star, 2) << "the best result counts";
  EXPECT_EQ(held.dungeonData[1].status, 1);
  EXPECT_EQ(held.dungeonData[1].star, 3);
  Advance(5);
  EXPECT_EQ(held.countDown, 0);
  EXPECT_FALSE(Data.GetHuoDongEliteInfoAll()->chapterData[1].countDown.has_value());
}

}  // namespace
