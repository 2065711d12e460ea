#include "Kit/ScreenTest.h"
#include "TakePreciousBoxProto.pb.h"

namespace {

struct BoxPanel : UIView {
  void Start() override {
    Button = Node::Create("Button", Root);
    Button.SetSize({200, 80});
  }
  Node Button;
};

// Asks for a box at each press.
class BoxCtrl : public Screen<BoxPanel> {
 public:
  using Screen::Screen;
  void OnPostLoad() override {
    OnTap(m_View.Button, [this] {
      tutorial::TakePreciousBoxRequest request;
      request.set_chapterid(7);
      request.set_id(1);
      request.set_dropid(0);
      Request(request, [this](const tutorial::TakePreciousBoxResponse& answer) { Taken = answer.item_size(); });
    });
  }
  int Taken = 0;
};

// A server that keeps what it gets until the test answers.
class RequestTest : public kit::ScreenTest {
 protected:
  RequestTest() {
    TheUI().Register<BoxCtrl>(UISessionID::LocalLoad);
    // The hook outlives the fixture, whose members it writes to, so the destructor has to clear
    // it.
    SendToServer = [this](int key, std::string body, MessageCallback callback) {
      m_Key = key;
      ++m_Sent;
      ASSERT_TRUE(m_Request.ParseFromString(body));
      m_Answer = std::move(callback);
    };
    OpenWindow(UISessionID::LocalLoad);
    Advance(1);
    m_Box = TheUI().Return<BoxCtrl>(UISessionID::LocalLoad);
    Press(m_Box->m_View.Button);
    Advance(0.5);
  }
  ~RequestTest() override { SendToServer = {}; }

  static MessageAnswer Items(int count) {
    tutorial::TakePreciousBoxResponse answer;
    for (int i = 0; i < count; ++i) answer.add_item()->set_itemid(200000);
    return {0, answer.SerializeAsString()};
  }

  int m_Key = 0, m_Sent = 0;
  tutorial::TakePreciousBoxRequest m_Request;
  MessageCallback m_Answer;
  std::shared_ptr<BoxCtrl> m_Box;
};

TEST_F(RequestTest, GoesOutBehindTheSpinnerAndComesBackDecoded) {
  EXPECT_EQ(m_Key, 553);
  EXPECT_EQ(m_Request.chapterid(), 7);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::Load));
  m_Answer(Items(3));
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::Load));
  EXPECT_EQ(m_Box->Taken, 3);
}

// While an answer is due, a press is dropped and the count stays at 1. Even an answer without
// items frees the button again.
TEST_F(RequestTest, ASecondTapSendsNothing) {
  Press(m_Box->m_View.Button);
  m_Answer(Items(0));
  Advance(0.5);
  EXPECT_EQ(m_Sent, 1);
  Press(m_Box->m_View.Button);
  EXPECT_EQ(m_Sent, 2);
}

TEST_F(RequestTest, ARefusalIsShownAndChangesNothing) {
  m_Answer({6, ""});
  Advance(0.5);
  EXPECT_EQ(m_Box->Taken, 0);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::PromptTips));
}

// The code 0 reports success, but a lone 0xFF byte is no valid protobuf message, so the player
// sees the same tips as after a refusal.
TEST_F(RequestTest, AnUnreadableAnswerIsARefusal) {
  m_Answer({0, "\xFF"});
  Advance(0.5);
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::PromptTips));
}

TEST_F(RequestTest, AnAnswerFindsTheControllerOfAClosedScreen) {
  // Gives up the fixture's own reference, so that after closing only the waiting callback keeps
  // the controller alive. Clearing m_Answer then has to free it.
  const std::weak_ptr<BoxCtrl> box = std::exchange(m_Box, nullptr);
  CloseWindow(UISessionID::LocalLoad);
  OpenWindow(UISessionID::LocalLoad);  // takes its place
  Advance(0.1);
  ASSERT_FALSE(box.expired());
  m_Answer(Items(1));
  EXPECT_EQ(box.lock()->Taken, 1);
  m_Answer = {};
  EXPECT_TRUE(box.expired());
}

}  // namespace
