// The campaign as a player lives it: the real game, the real battle and the practice server.
#include <gmock/gmock.h>

#include "Battle/LBattlePVE.h"
#include "Common/LevelData.h"
#include "Data/LDataManager.h"
#include "Host/Random.h"
#include "Kit/Online.h"
#include "UIScripts/BattleResults.h"
#include "server/Call.h"

namespace {

constexpr int First = 10101, Second = 10102;

class LoopTest : public kit::OnlineTest {
 protected:
  LoopTest() { host::SeedRandom(5); }

  static LDataManager& Player() { return LDataManager::Instance(); }
  static Node Screen(std::string_view id) { return TheUI().Return(id)->View().Root; }
  void PressOn(std::string_view screen, const std::string& path) {
    ASSERT_TRUE(UntilShown(screen)) << screen;
    Advance(1.2);  // its animation
    ASSERT_TRUE(TheUI().IsShownScene(screen));
    GameTest::Press(Screen(screen).Find(path));
  }

  void OpenMap() {
    OpenWindow(UISessionID::NLevel, NLevelData{});
    ASSERT_TRUE(UntilShown(UISessionID::NLevel));
  }
  void PressLevel(int level) {
    PressOn(UISessionID::NLevel, "Content/ScrollViewInfo/Content/" + std::to_string(level) + "/Card");
  }

  // Lets the heroes fight by themselves; the player only leads them on.
  void FightToTheEnd() {
    PressOn(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut");
    ASSERT_TRUE(Until([] { return LBattlePVE::Instance().IsInProgress(); }));
    EXPECT_FALSE(TheUI().IsShownScene(UISessionID::PvELevelInformation));
    const bool isOver = Until(
        [] {
          if (const Node next = host::FindActive("UILayer/NormalRoot/BattleUI/Panel/Panel_Middle/Clearance"))
            GameTest::Press(next);
          return TheUI().IsShownScene(UISessionID::Settlement);
        },
        400);
    ASSERT_TRUE(isOver) << "the battle has no end";
  }

  // Changes the player's state behind his back, while he is out of the game.
  void Change(const std::function<void(practice::Call&)>& change) {
    practice::Store store(m_Players.Path() + "/players.db");
    for (const int64_t role : store.Roles(1)) {
      practice::Call call(store, role);
      change(call);
      call.Me.Save();
    }
  }
};

}  // namespace

TEST_F(LoopTest, ANewPlayerWinsTakesHisBoxesSweepsLosesAndComesBack) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  const int64_t gold = Player().GetGold();

  // The first level: stars, loot, and the next one opens.
  OpenMap();
  EXPECT_FALSE(Player().GetLevelUnlock(Second));
  PressLevel(First);
  ASSERT_NO_FATAL_FAILURE(FightToTheEnd());
  ASSERT_GT(Player().GetMaxStar(First), 0) << "the first level must be won by anybody";
  EXPECT_GT(Player().GetGold(), gold);
  EXPECT_TRUE(Player().GetLevelUnlock(Second));
  Advance(4);
  Shot("loop-won");
  PressOn(UISessionID::Settlement, "LeaveBut");

  // Back on the map. With three stars on it the level can be swept.
  ASSERT_TRUE(UntilShown(UISessionID::NLevel));
  LDataManager::Instance().LeaveGame();
  Change([](practice::Call& call) {
    for (auto& level : *call.Game().mutable_pvenormalinfo()->mutable_dungeons()) level.set_flag(3);
  });
  ASSERT_NO_FATAL_FAILURE(EnterAgain());
  OpenMap();
  PressLevel(First);
  const int energy = Player().GetVit();
  PressOn(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/SweepFunction/FastBut");
  EXPECT_TRUE(Until([&] { return Player().GetVit() == energy - 6; }));
  if (TheUI().CanOpen(UISessionID::SweepAwardBox)) {
    EXPECT_TRUE(UntilShown(UISessionID::SweepAwardBox));
    CloseWindow(UISessionID::SweepAwardBox);
  }
  PressOn(UISessionID::PvELevelInformation, "TopPanle/LeaveBut");

  // Its stars open a box, once.
  PressOn(UISessionID::NLevel, "Content/btnXingJiJiangLi");
  PressOn(UISessionID::NLevelJiangLi, "Content/GameObject/ExpeditionStageRewardItem1/Button");
  EXPECT_TRUE(Until([] { return Player().IsStarBoxTaken(101, 1); }));
  CloseWindow(UISessionID::AwardBox);
  PressOn(UISessionID::NLevelJiangLi, "btnExit");

  // A battle that he gives up: no stars are lost, and "again" leads back to the level.
  PressLevel(Second);
  PressOn(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut");
  ASSERT_TRUE(Until([] { return LBattlePVE::Instance().IsInProgress(); }));
  bool isFighting = false;
  const Listener begins = EVENT_BATTLE_START.Add([&](double) { isFighting = true; });
  ASSERT_TRUE(Until([&] { return isFighting; }, 30));
  Advance(1);
  EVENT_BATTLE_HALFWAY_QUIT();
  ASSERT_TRUE(UntilShown(UISessionID::Settlement, 30));
  Advance(1);
  Shot("loop-lost");
  PressOn(UISessionID::Settlement, "AgainBut");
  PressOn(UISessionID::PvELevelInformation, "TopPanle/LeaveBut");
  ASSERT_TRUE(UntilShown(UISessionID::NLevel));
  Advance(1);
  Shot("loop-map");

  // Everything is as it was after the next login.
  const auto state = [] {
    return std::tuple(Player().GetMaxStar(First), Player().GetMaxStar(Second), Player().GetLevelUnlock(Second),
                      Player().IsStarBoxTaken(101, 1), Player().GetGold(), Player().GetOwnLevel(),
                      Player().GetOwnData().player.exp, Player().GetSaveHeroData(1001)->level);
  };
  const auto before = state();
  Player().LeaveGame();
  ASSERT_NO_FATAL_FAILURE(EnterAgain());
  EXPECT_EQ(state(), before);
}
