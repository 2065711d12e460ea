// The message layer on a bad network: cuts, closed servers, late, doubled and lost answers, and any bytes at all.
#include <gmock/gmock.h>

#include <random>

#include "Common/Records/AlertQuitData.h"
#include "Common/ShownScreens.h"
#include "Data/LDataManager.h"
#include "Kit/Online.h"
#include "Kit/Wire.h"
#include "Manager/NetworkManager.h"
#include "server/Server.h"

using kit::OnlineTest;
using testing::ElementsAre;

namespace {

constexpr int Mails = 604, Teams = 803, Draw = 1100, HeartBeat = 104, Enter101 = 101;

class ConnectionTest : public OnlineTest {
 protected:
  void SetUp() override {
    Enter();
    Advance(3);
    m_Wire->Sent.clear();
  }
  // Sends a request and notes under its name what answers it.
  void Ask(int key, const std::string& name) {
    NetworkManager::Instance().SendMessage(key, {}, [this, name](const MessageAnswer& answer) {
      m_Answers.push_back(name + ":" + std::to_string(answer.Result));
    });
  }
  static Node Notice(const std::string& path) { return Find("UILayer/PopUpRoot/AlertQuit/Frame/" + path); }
  static void PressAlone() { Press(Notice("btnAlone")); }
  std::vector<std::string> m_Answers;
};

}  // namespace

TEST_F(ConnectionTest, WhenTheConnectionBreaksAQuestionIsAskedAgainAndAChangeIsNot) {
  m_Wire->ToGame = [](const kit::Wire::Frame&) { return std::vector<kit::Wire::Frame>(); };
  Ask(Mails, "mail");
  Ask(Draw, "draw");
  Advance(1);
  EXPECT_TRUE(m_Answers.empty());
  m_Wire->ToGame = {};
  m_Wire->Cut();
  ASSERT_TRUE(Until([&] { return m_Answers.size() == 2; }));
  Advance(1);
  EXPECT_THAT(m_Answers, ElementsAre("draw:-1", "mail:0"));
  EXPECT_THAT(m_Wire->Sent, ElementsAre(Mails, Draw, Enter101, Mails));
}

TEST_F(ConnectionTest, AQuestionThatIsLostTwiceIsGivenUp) {
  Ask(Mails, "mail");
  for (const int times : {1, 2}) {
    EXPECT_TRUE(m_Answers.empty());
    ASSERT_TRUE(Until(m_Wire->CutOnceServed(Mails))) << times;
  }
  ASSERT_TRUE(Until([&] { return !m_Answers.empty(); }));
  Advance(3);
  EXPECT_THAT(m_Answers, ElementsAre("mail:-1"));
  EXPECT_EQ(Sent(Mails), 2);
}

TEST_F(ConnectionTest, ASecondTryIsRefusedWithItsReasonUnlessTheFirstMayHaveCounted) {
  constexpr int Dungeons = 570, Balloons = 2303;  // both refused: his level is too low, and no game is open
  for (const auto& [key, name] : {std::pair(Dungeons, "dungeons"), {Balloons, "balloons"}}) {
    Ask(key, name);
    ASSERT_TRUE(Until(m_Wire->CutOnceServed(key)));
    ASSERT_TRUE(Until([&] { return m_Answers.size() == (key == Dungeons ? 1 : 2); }));
  }
  EXPECT_THAT(m_Answers, ElementsAre("dungeons:106", "balloons:-1"));
}

TEST_F(ConnectionTest, WhatWasRefusedLeavesAfterOneReentry) {
  m_Wire->Cut();
  Advance(0.2);
  Ask(Mails, "mail");
  Ask(Teams, "teams");
  ASSERT_TRUE(Until([&] { return m_Answers.size() == 2; }));
  EXPECT_THAT(m_Answers, ElementsAre("mail:0", "teams:0"));
  EXPECT_THAT(m_Wire->Sent, ElementsAre(Enter101, Mails, Teams));
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::Load));
}

TEST_F(ConnectionTest, WhatIsSentAgainStaysAheadOfLaterRequestsOfItsKey) {
  m_Wire->ToGame = [](const kit::Wire::Frame&) { return std::vector<kit::Wire::Frame>(); };
  for (const char* name : {"a", "b", "c", "d", "e", "f"}) Ask(Mails, name);
  Advance(2);
  m_Wire->ToGame = {};
  m_Wire->Cut();
  ASSERT_TRUE(Until([&] { return m_Answers.size() == 6; }));
  EXPECT_THAT(m_Answers, ElementsAre("a:0", "b:0", "c:0", "d:0", "e:0", "f:0"));
}

TEST_F(ConnectionTest, ARefusedReentryLeadsToTheLoginOrIsTriedAgain) {
  const auto refuseWith = [&](int code) {
    m_Wire->ToGame = [code](const kit::Wire::Frame& frame) {
      return std::vector{frame.Key == Enter101 ? kit::Wire::Frame{Enter101, code, {}} : frame};
    };
    m_Wire->Cut();
    Advance(0.2);
    Ask(Mails, "mail");
  };
  for (const auto& [code, reason] : {std::pair(1, "验证异常"), {9, "封停"}, {501, "服务器已关闭"}}) {
    refuseWith(code);
    ASSERT_TRUE(UntilShown(UISessionID::AlertQuit)) << code;
    EXPECT_THAT(Notice("Text").Text(), testing::HasSubstr(reason));
    m_Wire->ToGame = {};
    Advance(1);
    PressAlone();
    ASSERT_NO_FATAL_FAILURE(EnterAgain());
    Advance(3);
  }
  refuseWith(13);
  ASSERT_TRUE(UntilShown(UISessionID::PromptTips));
  m_Wire->ToGame = {};
  Advance(3);
  EXPECT_THAT(m_Answers, ElementsAre("mail:0"));  // those of the earlier logins went with them
}

TEST_F(ConnectionTest, AnAnswerThatALivingServerOwesIsGivenUpAfterThirtySeconds) {
  m_Wire->Lose<tutorial::EmailListGetRequest>();
  Ask(Mails, "mail");
  Advance(29);
  EXPECT_TRUE(m_Answers.empty());
  Advance(2);
  EXPECT_THAT(m_Answers, ElementsAre("mail:-1"));
}

TEST_F(ConnectionTest, AKickOutLetsAFightGoOn) {
  const auto shown = IsShownScene;
  IsShownScene = [&](std::string_view screen) { return screen == UISessionID::BattleUI || shown(screen); };
  m_Server->Push(105, 12, {});
  Advance(15);
  IsShownScene = shown;
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::AlertQuit));
  EXPECT_EQ(host::TimeScale(), 1);
  EXPECT_EQ(Sent(HeartBeat), 0);
}

TEST_F(ConnectionTest, AFightGoesOnWithoutTheServer) {
  m_Wire->Cut();
  Advance(0.2);
  const auto shown = IsShownScene;
  IsShownScene = [&](std::string_view screen) { return screen == UISessionID::BattleUI || shown(screen); };
  Ask(Mails, "mail");
  Advance(5);
  EXPECT_TRUE(m_Wire->Sent.empty());
  IsShownScene = shown;
  ASSERT_TRUE(Until([&] { return !m_Answers.empty(); }));
  EXPECT_THAT(m_Answers, ElementsAre("mail:0"));
}

TEST_F(ConnectionTest, RequestsOfOneKeyKeepTheirOwnAnswers) {
  std::vector<kit::Wire::Frame> late;
  m_Wire->ToGame = [&](const kit::Wire::Frame& frame) {
    late.push_back(frame);
    return std::vector<kit::Wire::Frame>();
  };
  Ask(Mails, "first");
  Ask(Mails, "second");
  Advance(20);
  EXPECT_EQ(Sent(Mails), 1);  // the second waits for the answer to the first
  m_Wire->ToGame = {};
  m_Wire->SendRaw(kit::Wire::Write(late.at(0)));
  Advance(1);
  EXPECT_THAT(m_Answers, ElementsAre("first:0", "second:0"));
}

TEST_F(ConnectionTest, ALostAnswerHoldsTheNextBackForThirtySeconds) {
  m_Wire->ToGame = [](const kit::Wire::Frame&) { return std::vector<kit::Wire::Frame>(); };
  Ask(Mails, "first");
  Ask(Mails, "second");
  Advance(29);
  m_Wire->ToGame = {};
  EXPECT_EQ(Sent(Mails), 1);
  Advance(2);
  EXPECT_THAT(m_Answers, ElementsAre("first:-1", "second:0"));
}

TEST_F(ConnectionTest, ADoubledAnswerCountsOnce) {
  m_Wire->ToGame = [](const kit::Wire::Frame& frame) { return std::vector{frame, frame}; };
  Ask(Mails, "mail");
  Advance(2);
  EXPECT_THAT(m_Answers, ElementsAre("mail:0"));
}

TEST_F(ConnectionTest, ThePlayerIsAskedAfterTheSixthAttempt) {
  m_Wire->Break();
  Advance(0.2);
  Ask(Mails, "mail");
  Advance(4.5);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::Load));
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::AlertQuit));
  ASSERT_TRUE(UntilShown(UISessionID::AlertQuit, 3));
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::Load));
  m_Wire->Mend();
  PressAlone();
  ASSERT_TRUE(Until([&] { return !m_Answers.empty(); }));
  EXPECT_THAT(m_Answers, ElementsAre("mail:0"));
}

TEST_F(ConnectionTest, TheHeartGoesOnBeatingInAPausedFightToo) {
  Advance(35);
  EXPECT_EQ(Sent(HeartBeat), 3);
  host::SetTimeScale(0);
  Advance(30);
  EXPECT_EQ(Sent(HeartBeat), 6);
}

TEST_F(ConnectionTest, TheHeartGoesOnBeatingWhenTheWindowComesBackDuringABeat) {
  std::string late;
  m_Wire->OnAnswer(HeartBeat, [&](const kit::Wire::Frame& frame) {
    late += kit::Wire::Write(frame);
    return std::vector<kit::Wire::Frame>();
  });
  ASSERT_TRUE(Until([&] { return Sent(HeartBeat) == 1; }));
  NetworkManager::Instance().RecoverFromBackground();
  Advance(1.5);
  m_Wire->ToGame = {};
  m_Wire->SendRaw(late);
  const int64_t beats = Sent(HeartBeat);
  Advance(12);
  EXPECT_GT(Sent(HeartBeat), beats);
}

TEST_F(ConnectionTest, TheGameCanBeEnteredAgainOnACommand) {
  m_Wire->Break();
  Advance(0.2);
  FWFacade::Instance().SendMsgCommand(noti_const::AgainLogin);
  Advance(9);
  m_Wire->Mend();
  ASSERT_TRUE(Until([&] { return NetworkManager::Instance().Connected(); }, 15));
  Ask(Mails, "mail");
  ASSERT_TRUE(Until([&] { return !m_Answers.empty(); }));
  EXPECT_THAT(m_Wire->Sent, ElementsAre(Enter101, Mails));
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::Load));
}

TEST_F(ConnectionTest, AClosedServerLeadsBackToTheLogin) {
  m_Server->KickAll(12);
  ASSERT_TRUE(UntilShown(UISessionID::AlertQuit));
  Advance(1);
  host::SetTimeScale(1);  // as the end of an ultimate's freeze does
  EXPECT_EQ(host::TimeScale(), 0);
  EXPECT_THAT(Notice("Text").Text(), testing::HasSubstr("其他设备"));  // the closed connection after it changes nothing
  PressAlone();
  ASSERT_TRUE(UntilShown(UISessionID::Logon));
  EXPECT_EQ(host::TimeScale(), 1);
}

TEST_F(ConnectionTest, TheServerStartsAgainAndKnowsThePlayer) {
  AlertQuitData question;
  question.strShow = "放弃战斗？";
  OpenWindow(question);
  ASSERT_TRUE(UntilShown(UISessionID::AlertQuit));
  m_Server.reset();
  ASSERT_TRUE(Until([] { return Notice("btnAlone").Visible(); }));  // the notice takes the question's place
  EXPECT_THAT(Notice("Text").Text(), testing::HasSubstr("服务器已关闭"));
  StartServer();
  PressAlone();
  EnterAgain();
  EXPECT_EQ(LDataManager::Instance().GetOwnName(), "星火");
}

TEST_F(ConnectionTest, BrokenMessagesCostAnErrorLineAndNothingElse) {
  std::mt19937 dice(7);
  for (int i = 0; i < 400; ++i) {
    kit::Wire::Frame frame;
    const int keys[] = {103, 112,  200,  300,  306,  307,  552,  601,  903,
                        906, 1500, 1603, 2200, 2502, 2601, 2704, 2806, 5000};
    frame.Key = keys[dice() % std::size(keys)];
    frame.Code = dice() % 8 == 0 ? dice() % 600 : 0;
    for (unsigned left = dice() % 40; left > 0; --left) frame.Body += static_cast<char>(dice());
    m_Wire->SendRaw(kit::Wire::Write(frame));
    NextFrame();
  }
  TakeErrors();
  Ask(Teams, "teams");
  ASSERT_TRUE(Until([&] { return !m_Answers.empty(); }));
  m_Wire->SendRaw(std::string("\xff\xff\xff\xff nonsense", 13));  // no frame at all: the connection can't go on
  Advance(1);
  EXPECT_FALSE(TakeErrors().empty());
  Ask(Mails, "mail");
  ASSERT_TRUE(Until([&] { return m_Answers.size() == 2; }));
  EXPECT_THAT(m_Answers, ElementsAre("teams:0", "mail:0"));
  TakeErrors();
}
