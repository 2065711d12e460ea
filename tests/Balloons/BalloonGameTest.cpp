#include <algorithm>
#include <array>
#include <map>
#include <set>

#include "BalloonActivityAllRankDataProto.pb.h"
#include "Controller/BalloonGame/Records.h"
#include "Host/Random.h"
#include "Kit/PlayerTest.h"
#include "UIScripts/Activity.h"
#include "server/Rules/Ranking.h"

namespace {

using namespace UISessionID;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

class Balloons : public kit::PlayerTest {
 protected:
  Balloons() {
    host::SeedRandom(2);
    SendToServer = [this, send = SendToServer](int key, const std::string& body, MessageCallback answered) {
      send(key, body, [=, this](const MessageAnswer& answer) {
        answered(m_Refusals.contains(key) ? MessageAnswer{m_Refusals[key], {}} : answer);
      });
    };
    m_Entry.activityId = m_Entry.activityType = static_cast<int>(ENUM_Event::ActivityBalloon);
    OpenWindow(BalloonGame, ActivityScreenData{m_Entry});
    Advance(0.5);
  }

  static std::string TextAt(const std::string& path) { return On(BalloonGame, path).Text(); }
  static void Tap(std::string_view screen, const std::string& path) {
    Press(On(screen, path));
    Advance(0.5);
  }
  static Node Lane(int number) { return On(BalloonGame, "Field/StartingPoint" + std::to_string(number)); }
  static std::vector<Node> Rising() {
    std::vector<Node> balloons;
    for (int lane = 1; lane <= 6; ++lane)
      for (const Node carrier : Lane(lane).Children())
        if (carrier.Child(0).Active()) balloons.push_back(carrier);
    return balloons;
  }
  static int KindOf(Node carrier) { return carrier.Child(0).Name().at(std::size("BalloonPrefab") - 1) - '0'; }

  // To the end of the countdown.
  static void Start() {
    Tap(BalloonGame, "UI/FightBut");
    Advance(3.6);
  }
  // Touches every balloon that has come into sight, but those of that lane. Counts what that pops.
  void Play(double seconds, int sparedLane = 0) {
    for (int step = 0; step < seconds * 10; ++step) {
      for (const Node carrier : Rising()) {
        if (carrier.Pos().y < 300 || (sparedLane && carrier.Parent() == Lane(sparedLane))) continue;
        const std::vector<Node> before = Rising();
        Press(carrier.Child(0));
        for (const Node each : before) m_Hits[KindOf(each) - 1] += !each.Child(0).Active();
      }
      Advance(0.1);
    }
  }
  int Points() const { return 10 * m_Hits[0] + 20 * m_Hits[1] + 30 * m_Hits[2] + 40 * m_Hits[3] + 50 * m_Hits[4]; }
  int Settled() const {
    return static_cast<int>(std::ranges::count(Asked, Wire<tutorial::BalloonActivitySettleRequest>::Key));
  }

  ActivityListEntry m_Entry;
  std::array<int, 5> m_Hits = {};
  std::map<int, int> m_Refusals;  // codes that take the place of the server's answers, by key
};

TEST_F(Balloons, AWholeGameGrowsHarderAndIsSettledWhenTheTimeIsUp) {
  EXPECT_EQ(TextAt("UI/Score_Tops"), "未上榜");
  Start();
  EXPECT_EQ(TextAt("GameUI/Time/Text"), "01:30");
  EXPECT_THAT(Rising(), IsEmpty());
  Play(30);
  EXPECT_EQ(TextAt("GameUI/Time/Text"), "01:00");
  EXPECT_EQ(m_Hits[3] + m_Hits[4], 0);
  Play(30);
  EXPECT_GT(m_Hits[3], 0);
  EXPECT_EQ(m_Hits[4], 0);
  Play(29.5);
  EXPECT_GT(m_Hits[4], 0);
  EXPECT_EQ(TextAt("GameUI/Life/Text"), "5");
  EXPECT_EQ(Settled(), 0);

  Advance(1.5);
  ASSERT_TRUE(Shown(BalloonFinish));
  EXPECT_EQ(Settled(), 1);
  EXPECT_NEAR(m_Hits[0] + m_Hits[1] + m_Hits[2] + m_Hits[3] + m_Hits[4], 20 * 3 + 20 * 3 + 19 * 4, 1);
  EXPECT_FALSE(On(BalloonGame, "UI").Visible());
  EXPECT_EQ(On(BalloonFinish, "Frame/Point5/Num").Text(), "x" + std::to_string(m_Hits[4]));
  EXPECT_EQ(On(BalloonFinish, "Frame/Total").Text(), std::to_string(Points()));
  EXPECT_EQ(On(BalloonFinish, "Frame/TopInfo/UpText").Text(), "");
  EXPECT_EQ(On(BalloonFinish, "Frame/ScoreInfo/UpText").Text(), "(↑" + std::to_string(Points()) + ")");
  Tap(BalloonFinish, "Frame/DetermineBut");
  EXPECT_TRUE(On(BalloonGame, "UI").Visible());
  EXPECT_EQ(TextAt("UI/Score_Max"), std::to_string(Points()));
  EXPECT_EQ(TextAt("UI/Score_Tops"), "1");
}

TEST_F(Balloons, APoppedOneScoresOnceAndStaysForAMoment) {
  Start();
  Advance(2);
  ASSERT_THAT(Rising(), SizeIs(3));
  const Node carrier = Rising().front(), body = carrier.Child(0);
  const double height = carrier.Pos().y;
  Hold(body);
  const std::string points = std::to_string(10 * KindOf(carrier));
  EXPECT_EQ(TextAt("GameUI/Score/Text"), points) << "already when the finger comes down";
  LetGo();
  Press(body);
  Advance(0.15);
  Shot("balloon-pop");
  Advance(0.45);
  EXPECT_EQ(TextAt("GameUI/Score/Text"), points);
  EXPECT_EQ(carrier.Pos().y, height);
  EXPECT_EQ(carrier.Find("ColorTest/wenben/Kill").Text(), "+" + points);
  EXPECT_EQ(carrier.Find("ColorTest/wenben/Kill").Opacity(), 1);
  Advance(0.1);
  EXPECT_FALSE(carrier);
}

TEST_F(Balloons, OneThatGetsAwayCostsALifeInEveryLane) {
  for (int lane = 1; lane <= 6; ++lane) {
    SCOPED_TRACE(lane);
    Start();
    EXPECT_EQ(TextAt("GameUI/Score/Text"), "0");
    Node spared;
    while (!(spared = Lane(lane).Child(0))) Play(0.1, lane);
    for (int step = 0; spared && step < 60; ++step) {
      for (const Node other : Rising())
        if (other != spared) other.Destroy();
      Advance(0.1);
    }
    EXPECT_EQ(TextAt("GameUI/Life/Text"), "4");

    Advance(9);  // the others go too
    ASSERT_TRUE(Shown(BalloonFinish));
    EXPECT_EQ(Settled(), lane);
    EXPECT_THAT(Rising(), IsEmpty());
    Tap(BalloonFinish, "Frame/DetermineBut");
  }
}

TEST_F(Balloons, NoneStartsWhereTheOneBeforeDid) {
  Start();
  Advance(1.2);
  for (int spawn = 0; spawn < 40; ++spawn) {  // of three each, so that two at the most can share a lane
    std::set<Node> lanes;
    for (const Node carrier : Rising()) {
      lanes.insert(carrier.Parent());
      carrier.Destroy();
    }
    ASSERT_GE(lanes.size(), 2u);
    Advance(1.5);
  }
}

TEST_F(Balloons, ARefusedScoreLeadsBackToTheLobby) {
  Start();
  m_Refusals[Wire<tutorial::BalloonActivitySettleRequest>::Key] = MessageAnswer::Lost;
  for (int second = 0; second < 12 && !Settled(); ++second) Advance(1);
  Advance(0.5);
  EXPECT_EQ(Settled(), 1);
  EXPECT_FALSE(Shown(BalloonFinish));
  EXPECT_TRUE(Shown(PromptTips));
  EXPECT_TRUE(On(BalloonGame, "UI").Visible());
}

TEST_F(Balloons, AGameThatIsClosedIsNotSettled) {
  Start();
  Advance(2);
  CloseWindow(BalloonGame);
  Advance(95);
  EXPECT_EQ(Settled(), 0);
}

TEST_F(Balloons, AClosedEventLeavesAnUnrankedLobbyThatActs) {
  Start();
  Advance(12);
  Tap(BalloonFinish, "Frame/DetermineBut");
  ASSERT_EQ(TextAt("UI/Score_Tops"), "36");
  CloseWindow(BalloonGame);
  m_Refusals[Wire<tutorial::BalloonActivityPlayerRankDataRequest>::Key] = practice::ActivityClosed;
  OpenWindow(BalloonGame, ActivityScreenData{m_Entry});
  Advance(0.5);
  EXPECT_EQ(TextAt("UI/Score_Tops"), "未上榜");
  Tap(BalloonGame, "UI/RuleBut");
  EXPECT_TRUE(Shown(BalloonRule));
}

TEST_F(Balloons, TheRulesShowWhatThePlaceEarns) {
  struct Case {
    int Rank;
    std::string Place, Hint;
  };
  const auto at = [](const std::string& path) { return On(BalloonRule, "Frame/Scroll View/Content/" + path); };
  for (const Case& each : std::vector<Case>{
           {1, "第1名", "第1名奖励"}, {10, "第10名", "第4至10名奖励"}, {250, "第250名", ""}, {-1, "未上榜", ""}}) {
    SCOPED_TRACE(each.Rank);
    OpenWindow(BalloonRuleData{each.Rank});
    Advance(0.5);
    EXPECT_EQ(at("Own/Num").Text(), each.Place);
    EXPECT_EQ(at("Own/TopInfo").Text(), each.Hint);
    EXPECT_EQ(at("Own/Corp").ChildCount(), each.Hint.empty() ? 0 : 3);
    EXPECT_EQ(at("Own/NotFight").Visible(), each.Rank == -1);
    EXPECT_EQ(std::ranges::count_if(at("Arena").Parent().FindAll("NameBg"), &Node::Visible), 7);
    EXPECT_THAT(at("Arena").Text(), HasSubstr("\r\n2、每局90秒"));
    CloseWindow(BalloonRule);
  }
}

TEST_F(Balloons, AClaimShowsItsRewardThoughTheRefetchBringsNothing) {
  Start();
  Advance(12);
  Tap(BalloonFinish, "Frame/DetermineBut");
  OpenWindow(BalloonStageRewardData{m_Entry, {{1, 5, false}, {77, 1, false}, {2, 2, true}, {3, 2, false}}});
  Advance(0.5);
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  const auto row = [](int task) {
    const Node node = On(BalloonStageReward, "Frame/Scroll View/Content/" + std::to_string(task));
    std::vector<std::string> seen = {node.Find("textTit2").Text()};
    for (const char* state : {"GotBtn", "CanGetBtn", "CantGetBtn"})
      if (node.Find(state).Visible()) seen.push_back(state);
    return seen;
  };
  EXPECT_THAT(row(1), ElementsAre("[ 1/1 ]", "CanGetBtn"));
  EXPECT_THAT(row(2), ElementsAre("[ 2/2 ]", "GotBtn"));
  EXPECT_THAT(row(3), ElementsAre("[ 2/3 ]", "CantGetBtn"));

  m_Refusals[Wire<tutorial::BalloonActivityPlayerRankDataRequest>::Key] = practice::ActivityClosed;
  Tap(BalloonStageReward, "Frame/Scroll View/Content/1/CanGetBtn");
  EXPECT_TRUE(Shown(AwardBox));
  EXPECT_THAT(row(1), ElementsAre("[ 1/1 ]", "GotBtn"));
}

TEST_F(Balloons, AClaimWhoseAnswerIsLostIsNotOfferedAgain) {
  Start();
  Advance(12);
  Tap(BalloonFinish, "Frame/DetermineBut");
  Tap(BalloonGame, "UI/AwardBut");
  m_Refusals[Wire<tutorial::BalloonActivityGetRewardRequest>::Key] = MessageAnswer::Lost;
  Tap(BalloonStageReward, "Frame/Scroll View/Content/1/CanGetBtn");
  EXPECT_TRUE(On(BalloonStageReward, "Frame/Scroll View/Content/1/GotBtn").Visible());
}

TEST_F(Balloons, FarDownTheRankingStillShowsTheBestScoreOfNow) {
  const auto look = [&](int rank) {
    tutorial::BalloonActivityAllRankDataResponse ranking;
    OnServer([&](practice::Call& call) {
      *ranking.mutable_plyaerrank() = practice::RankInfoOf(call.Game(), rank, 777, {});
    });
    Answer<tutorial::BalloonActivityAllRankDataRequest>(ranking);
    Tap(BalloonGame, "UI/TopBut");
    const Node own = On(BalloonTop, "Frame/MyDesign");
    const std::string place = own.Find(own.Find("GridImg1").Visible() ? "GridImg1" : "GridImg2").Text();
    const std::vector<std::string> seen = {place, own.Find("Grade/Value").Text()};
    CloseWindow(BalloonTop);
    return seen;
  };
  EXPECT_THAT(look(99), ElementsAre("99", "777"));
  EXPECT_THAT(look(100), ElementsAre(Tid("TID_UI_Common_0401"), "0"));

  Start();
  Play(3);
  Advance(12);
  Tap(BalloonFinish, "Frame/DetermineBut");
  ASSERT_GT(Points(), 0);
  EXPECT_THAT(look(100), ElementsAre(Tid("TID_UI_Common_0401"), std::to_string(Points())));

  Answers.erase(Wire<tutorial::BalloonActivityAllRankDataRequest>::Key);
  practice::SetNow(practice::Now() + practice::Day);
  Tap(BalloonGame, "UI/TopBut");
  EXPECT_EQ(On(BalloonTop, "Frame/MyDesign/Grade/Value").Text(), "0");
}

}  // namespace
