#include "BalloonActivitySettleProto.pb.h"
#include "BalloonActivityStartProto.pb.h"
#include "Kit/Evening.h"
#include "server/Clock.h"

namespace {

using namespace UISessionID;

class BalloonEvening : public kit::Evening {
 protected:
  void GoToTheBalloons() {
    PressOn(Home, "Event");
    PressOn(EventHome, "Scroll View/Viewport/Content/7/But");
    EnterTheGame();
  }
  void EnterTheGame() {
    PressOn(MiniGameRdClear, "BtnGo");
    ASSERT_TRUE(UntilShown(BalloonGame));
    UntilAnswered();
  }
  static double DotInTheRow() { return On(EventHome, "Scroll View/Viewport/Content/7/Prompt").Opacity(); }
  std::string OwnRow(const std::string& part) {
    UntilShown(BalloonTop);
    UntilAnswered();
    return On(BalloonTop, "Frame/MyDesign/" + part).Text();
  }
};

TEST_F(BalloonEvening, AGameItsRewardAndTheNextDaysMail) {
  EnterAs(8);
  GoToTheBalloons();
  EXPECT_FALSE(On(BalloonGame, "UI/AwardBut/Prompt").Visible());

  PressOn(BalloonGame, "UI/FightBut");
  Advance(6.4);
  for (const Node balloon : On(BalloonGame, "Field").FindAll("BalloonPrefab")) Press(balloon.Child(0));
  const std::string score = On(BalloonGame, "GameUI/Score/Text").Text();
  EXPECT_GE(std::stoi(score), 30);
  ASSERT_TRUE(UntilShown(BalloonFinish, 20));
  const std::string place = On(BalloonFinish, "Frame/TopInfo/Value").Text();
  PressOn(BalloonFinish, "Frame/DetermineBut");
  EXPECT_TRUE(Until([] { return On(BalloonGame, "UI/AwardBut/Prompt").Visible(); }));
  EXPECT_EQ(On(BalloonGame, "UI/Score_Tops").Text(), place);
  PressOn(BalloonGame, "UI/LeaveBut");
  EXPECT_EQ(DotInTheRow(), 1) << "its reward waits";
  EnterTheGame();

  const int64_t gold = Game().GetGold();
  PressOn(BalloonGame, "UI/AwardBut");
  PressOn(BalloonStageReward, "Frame/Scroll View/Content/1/CanGetBtn");
  PressOn(AwardBox, "BGBut/Tips");
  PressOn(BalloonStageReward, "btnExit/Text");
  EXPECT_EQ(Game().GetGold(), gold + 3000);
  EXPECT_TRUE(Until([] { return !On(BalloonGame, "UI/AwardBut/Prompt").Visible(); }));

  PressOn(BalloonGame, "UI/RuleBut");
  ASSERT_TRUE(UntilShown(BalloonRule));
  EXPECT_EQ(On(BalloonRule, "Frame/Scroll View/Content/Own/Num").Text(), "第" + place + "名");
  PressOn(BalloonRule, "BGBut/Text");
  PressOn(BalloonGame, "UI/TopBut");
  EXPECT_EQ(OwnRow("GridImg1"), place);
  Advance(0.5);
  Press(On(BalloonTop, "CloseHint"));

  PressOn(BalloonGame, "UI/LeaveBut");
  EXPECT_EQ(DotInTheRow(), 0);
  for (const auto screen : {EventHome, MiniGameRdClear}) EXPECT_EQ(On(screen).Pos().y, 0) << screen;
  PressOn(MainPage, "Wealth/Gem/GemAdd");  // a way back from here must not lead into the game again
  PressOn(Shop, "LeaveBut");
  ASSERT_TRUE(UntilShown(MiniGameRdClear));
  EXPECT_FALSE(Shown(BalloonGame));

  LogInAgain();
  PressOn(Home, "MoreBut");
  PressOn(Home, "MoreFrame/TopBut");
  PressOn(TopHome, "Modes/BallonTop");
  EXPECT_EQ(OwnRow("Grade/Value"), score);

  practice::SetNow(practice::Now() + practice::Day);
  LogInAgain();
  PressOn(Home, "MoreBut");
  PressOn(Home, "MoreFrame/MailBut");
  Node mail;
  ASSERT_TRUE(Until([&] {
    if (!Shown(Mail)) return false;
    for (const Node title : On(Mail).FindAll("Title"))
      if (title.Text() == "气球排名奖励") mail = title.Parent();
    return mail && !Shown(Load);
  }));
  Advance(0.5);
  Tap(mail);
  ASSERT_TRUE(UntilShown(MailInterface));
  EXPECT_THAT(On(MailInterface, "Frame/Sheets/Letter/Scroll View/Content/Body").Text(),
              testing::HasSubstr(score + "分获得了当天的第" + place + "名"));
  PressOn(MailInterface, "BGBut/Tips");
  PressOn(Mail, "LeaveBut");
  GoToTheBalloons();
  EXPECT_EQ(On(BalloonGame, "UI/Score_Max").Text(), "0");
  PressOn(BalloonGame, "UI/AwardBut");
  ASSERT_TRUE(UntilShown(BalloonStageReward));
  EXPECT_EQ(On(BalloonStageReward, "Frame/Scroll View/Content/1/textTit2").Text(), "[ 0/1 ]");
}

TEST_F(BalloonEvening, AnOpenLobbyTurnsToTheNewDay) {
  EnterAs(8);
  tutorial::BalloonActivitySettleRequest result;
  result.set_score(100);
  AskServer(tutorial::BalloonActivityStartRequest());
  AskServer(result);
  Advance(1);
  GoToTheBalloons();
  EXPECT_EQ(On(BalloonGame, "UI/Score_Max").Text(), "100");
  practice::SetNow(practice::MomentOf({2026, 3, 11, 23}));
  EXPECT_TRUE(Until([] { return On(BalloonGame, "UI/Score_Max").Text() == "0"; }, 15));
}

}  // namespace
