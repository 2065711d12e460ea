#include <gmock/gmock.h>

#include "Campaign/CampaignKit.h"

namespace {

constexpr int First = 10101, Second = 10102;

class LoopTest : public CampaignPlay {
 protected:
  void PressLevel(int level) {
    PressOn(UISessionID::NLevel, "Content/ScrollViewInfo/Content/" + std::to_string(level) + "/Card");
  }
  static auto State() {
    return std::tuple(Player().GetMaxStar(First), Player().GetMaxStar(Second), Player().GetLevelUnlock(Second),
                      Player().IsStarBoxTaken(101, 1), Player().GetGold(), Player().GetOwnLevel(),
                      Player().GetOwnData().player.exp, Player().GetSaveHeroData(1001)->level);
  }
};

}  // namespace

TEST_F(LoopTest, ANewPlayerWinsTheFirstLevel) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  const int64_t gold = Player().GetGold();
  OpenMap();
  EXPECT_FALSE(Player().GetLevelUnlock(Second));
  PressLevel(First);
  ASSERT_NO_FATAL_FAILURE(BeginFight(UISessionID::PvELevelInformation));
  ASSERT_NO_FATAL_FAILURE(FightToTheEnd());
  ASSERT_TRUE(UntilShown(UISessionID::Settlement));
  ASSERT_GT(Player().GetMaxStar(First), 0) << "anybody can win the first level";
  EXPECT_GT(Player().GetGold(), gold);
  EXPECT_TRUE(Player().GetLevelUnlock(Second));
  Advance(3);
  Shot("loop-won");
  PressOn(UISessionID::Settlement, "LeaveBut");
  ASSERT_TRUE(UntilShown(UISessionID::NLevel));
  Advance(1.5);
  Shot("loop-map");
  const auto before = State();
  Player().LeaveGame();
  ASSERT_NO_FATAL_FAILURE(EnterAgain());
  EXPECT_EQ(State(), before);
}

TEST_F(LoopTest, AVictoryOutlivesTheConnection) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  OpenMap();
  PressLevel(First);
  ASSERT_NO_FATAL_FAILURE(BeginFight(UISessionID::PvELevelInformation));
  m_Wire->Cut();
  ASSERT_NO_FATAL_FAILURE(FightToTheEnd());
  ASSERT_TRUE(UntilShown(UISessionID::Settlement));
  EXPECT_GT(Player().GetMaxStar(First), 0);
  EXPECT_TRUE(Player().GetLevelUnlock(Second));
}

TEST_F(LoopTest, StarsBringSweepsAndBoxesAndALostBattleTakesNothing) {
  ASSERT_NO_FATAL_FAILURE(EnterWith([](practice::Call& call) {
    for (int level = 0; level < 2; ++level) {
      for (auto& info : *call.Game().mutable_pvenormalinfo()->mutable_dungeons()) info.set_flag(3);
      practice::OpenReachedLevels(call);
    }
  }));
  OpenMap();
  PressLevel(First);
  const int energy = Player().GetVit();
  PressOn(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/SweepFunction/FastBut");
  EXPECT_TRUE(Until([&] { return Player().GetVit() == energy - 6; }));
  Advance(1);
  CloseWindow(UISessionID::SweepAwardBox);
  PressOn(UISessionID::PvELevelInformation, "TopPanle/LeaveBut");

  PressOn(UISessionID::NLevel, "Content/btnXingJiJiangLi");
  PressOn(UISessionID::NLevelJiangLi, "Content/GameObject/ExpeditionStageRewardItem1/Button");
  EXPECT_TRUE(Until([] { return Player().IsStarBoxTaken(101, 1); }));
  Advance(1);
  CloseWindow(UISessionID::AwardBox);
  host::PressAt(360, 30);  // beside the boxes
  host::ReleaseAt(360, 30);

  PressLevel(Second);
  ASSERT_NO_FATAL_FAILURE(BeginFight(UISessionID::PvELevelInformation));
  EVENT_BATTLE_HALFWAY_QUIT();
  ASSERT_TRUE(UntilShown(UISessionID::Settlement, 30));
  EXPECT_EQ(Player().GetMaxStar(Second), 3);
  Advance(1);
  Shot("loop-lost");
  PressOn(UISessionID::Settlement, "AgainBut");
  PressOn(UISessionID::PvELevelInformation, "TopPanle/LeaveBut");
  ASSERT_TRUE(UntilShown(UISessionID::NLevel));

  const auto before = State();
  Player().LeaveGame();
  ASSERT_NO_FATAL_FAILURE(EnterAgain());
  EXPECT_EQ(State(), before);
}

TEST_F(LoopTest, ARefusedResultIsToldAndLeadsBackToo) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  OpenMap();
  PressLevel(First);
  ASSERT_NO_FATAL_FAILURE(BeginFight(UISessionID::PvELevelInformation));
  Change([](practice::Call& call) { call.Me.Notes().erase("fight"); });
  ASSERT_NO_FATAL_FAILURE(FightToTheEnd());
  ASSERT_TRUE(UntilShown(UISessionID::Settlement));
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::PromptTips));
  EXPECT_EQ(Player().GetMaxStar(First), 0);
  EXPECT_FALSE(Player().GetLevelUnlock(Second));
  Advance(4);  // the tip closes by itself
  PressOn(UISessionID::Settlement, "LeaveBut");
  EXPECT_TRUE(UntilShown(UISessionID::NLevel));
}
