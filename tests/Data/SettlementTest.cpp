/*
 * Follows what is told to the player after a battle or sweep: level celebrations, night market
 * news, the team snapshot and the drops. Energy and level changes are fed in the order in which
 * they would arrive, and Advance then lets the delays run out. m_Shown stands for the screens on
 * display, which hold the news back, and m_Opened records what was opened. The last test checks
 * the word filter.
 */
#include "Common/Records/TeamsUpgradeData.h"
#include "Common/UISessionID.h"
#include "Data/DataKit.h"

using testing::ElementsAre;

namespace {

class SettlementTest : public DataTest {
 protected:
  // Gives the first celebration opened. With none it returns a default record, so a new level of 0
  // means that nothing was told yet.
  TeamsUpgradeData Shown() {
    for (const auto& [id, record] : m_Opened)
      if (id == UISessionID::TeamsUpgrade) return std::any_cast<TeamsUpgradeData>(record);
    return {};
  }
};

TEST_F(SettlementTest, ANewLevelIsCelebratedAfterASecond) {
  EnterGame();
  Data.ResetPlayInfo(30, 50);
  Data.SetPlayEnergy(80);
  // The rise just before the level counts as its gift: 120 less 40 gives the old energy of 80.
  Data.SetPlayEnergy(120);
  Data.ResetPlayInfo(31, 5);
  Advance(0.9);
  EXPECT_EQ(Shown().newPlayLevel, 0);
  Advance(0.2);
  EXPECT_EQ(Shown().oldPlayLevel, 30);
  EXPECT_EQ(Shown().newPlayLevel, 31);
  EXPECT_EQ(Shown().oldPlayEnergy, 80);
  EXPECT_EQ(Shown().newPlayEnergy, 120);
}

TEST_F(SettlementTest, TheCelebrationWaitsForTheEffectOfTheResultScreen) {
  EnterGame();
  Data.HoldsNewsBack = true;
  Data.ResetPlayInfo(31, 0);
  Advance(2);
  EXPECT_EQ(Shown().newPlayLevel, 0);
  Data.HoldsNewsBack = false;
  // A tenth of a second is enough, because the usual second ran out while the news was held back.
  Advance(0.1);
  EXPECT_EQ(Shown().newPlayLevel, 31);
}

TEST_F(SettlementTest, TheCelebrationLeavesTimeToReadWhatWasWonAndTold) {
  for (const std::string_view result :
       {UISessionID::SweepAwardBox, UISessionID::EventBattleEnd, UISessionID::AwardBox, UISessionID::Story}) {
    EnterGame();
    // Shown finds the first record, so the celebration of the previous round has to go.
    m_Opened.clear();
    m_Shown = {std::string(result)};
    Data.ResetPlayInfo(31, 0);
    Advance(20);
    EXPECT_EQ(Shown().newPlayLevel, 0) << result;
    m_Shown.clear();
    Advance(2);
    EXPECT_EQ(Shown().newPlayLevel, 31) << result;
  }
}

TEST_F(SettlementTest, LevelsThatWaitTogetherAreToldAsOneWithTheirEnergyAlone) {
  EnterGame();
  m_Shown = {std::string(UISessionID::SweepAwardBox)};
  for (const int energy : {64, 84}) Data.SetPlayEnergy(energy);
  Data.ResetPlayInfo(31, 0);
  Advance(2);
  // Each level brought 20, from 64 to 84 and from 24 to 44. The old energy is the final 44 less
  // both gifts, 4; the sixty spent in between stay out of it.
  for (const int energy : {24, 44}) Data.SetPlayEnergy(energy);  // the next sweep took sixty
  Data.ResetPlayInfo(33, 0);
  Advance(0.2);
  m_Shown.clear();
  Advance(3);
  ASSERT_EQ(m_Opened.size(), 1u);
  EXPECT_EQ(Shown().oldPlayLevel, 30);
  EXPECT_EQ(Shown().newPlayLevel, 33);
  EXPECT_EQ(Shown().oldPlayEnergy, 4);
  EXPECT_EQ(Shown().newPlayEnergy, 44);
}

TEST_F(SettlementTest, ALevelTakesNoEnergy) {
  EnterGame();
  // The energy fell, so the gift counts as 0 and both numbers are 130.
  for (const int energy : {150, 130}) Data.SetPlayEnergy(energy);  // the price came with the gift, after a cut
  Data.ResetPlayInfo(31, 0);
  Advance(1.1);
  EXPECT_EQ(Shown().oldPlayEnergy, 130);
  EXPECT_EQ(Shown().newPlayEnergy, 130);
}

TEST_F(SettlementTest, AGiftThatIsSpentAtOnceLeavesNoDebt) {
  EnterGame();
  for (const int energy : {40, 60}) Data.SetPlayEnergy(energy);
  Data.ResetPlayInfo(31, 0);
  // Taking the gift of 20 from the 5 that are left would give -15, so the old energy stops at 0.
  Data.SetPlayEnergy(5);
  Advance(1.1);
  EXPECT_EQ(Shown().oldPlayEnergy, 0);
  EXPECT_EQ(Shown().newPlayEnergy, 5);
}

TEST_F(SettlementTest, ALevelThatIsDueAfterTheOthersWereToldHasNewsOfItsOwn) {
  EnterGame();
  Data.ResetPlayInfo(31, 0);
  Advance(0.5);
  // Due half a second after the first. The first news already reads the present level and tells 30
  // to 32; the second keeps its own start and tells 31 to 32.
  Data.ResetPlayInfo(32, 0);
  Advance(2);
  std::vector<std::pair<int, int>> told;
  for (const auto& [id, record] : m_Opened) {
    const auto news = std::any_cast<TeamsUpgradeData>(record);
    told.emplace_back(news.oldPlayLevel, news.newPlayLevel);
  }
  EXPECT_THAT(told, ElementsAre(std::pair(30, 32), std::pair(31, 32)));
}

TEST_F(SettlementTest, TheNightMarketsNewsComeAfterThoseOfTheLevel) {
  EnterGame();
  int told = 0;
  Data.SetSettlementUnLockGoods([&] { ++told; });
  Data.ResetPlayInfo(31, 0);
  Data.TellNewGoods();
  Advance(0.9);
  EXPECT_EQ(told, 0);
  // While the celebration is on display the market's news wait, however long that takes.
  m_Shown = {std::string(UISessionID::TeamsUpgrade)};
  Advance(5);
  EXPECT_EQ(told, 0);
  m_Shown.clear();
  Advance(5);
  EXPECT_EQ(told, 1);
}

TEST_F(SettlementTest, TheSnapshotKeepsTheTeamAsItWas) {
  AddHero(1001, 12);
  EnterGame();
  Data.SetListenToTheGrand({1001, 0, 0, 0, 0});
  google::protobuf::RepeatedPtrField<tutorial::Item> items;
  items.Add()->set_itemid(300004);
  Data.SetSaveItem(items);
  EXPECT_EQ(Data.GetListenToTheGrand()->Cards.at(1001).level, 12);
  EXPECT_THAT(Data.GetListenToTheGrand()->Items, ElementsAre(300004));
  Data.ClearGrand();
  EXPECT_EQ(Data.GetListenToTheGrand(), nullptr);

  google::protobuf::RepeatedPtrField<tutorial::ItemChild> drops;
  for (const int item : {200001, 300004, 300001, 200001}) {
    // The size already includes the drop just added, so the two gold entries hold 51 and 54. The
    // expected 54 is the later amount, not the sum, and the count of 2 is the number of other
    // entries, not their amounts of 9.
    drops.Add()->set_itemid(item);
    drops.rbegin()->set_itemcount(item == 200001 ? 50 + drops.size() : 9);
  }
  Data.SetDungeonDropItemList(drops);
  EXPECT_EQ(Data.GetDungeonDropItemList().gold, 54);
  EXPECT_EQ(Data.GetDungeonDropItemList().itemCount, 2);
}

TEST_F(SettlementTest, WordsAreFoundInsideATextAndAnEmptyOneMatchesNothing) {
  // Latin words match only as whole words: "Badminton" and "Yamashita" merely contain one. Chinese
  // characters, underscores and punctuation next to a word do not hide it, as the list below
  // shows.
  for (const char* innocent : {"", " ", "晨星", "妈妈的茶", "曹操你用过吗", "Badminton?", "Yamashita", "Shitou"})
    EXPECT_FALSE(Data.GetSensitiveWords(innocent)) << innocent;
  for (const char* guilty : {"我是管理员哦", "admin", "I am ADMIN", "我是Admin", "_Administrator_", "Oh shit!", "shit"})
    EXPECT_TRUE(Data.GetSensitiveWords(guilty)) << guilty;
}

}  // namespace
