// Mail, missions and chat, by presses over the practice server.
#include "Common/ChatMessage.h"
#include "EmailListGetProto.pb.h"
#include "Host/Scene/Press.h"
#include "Shop/Customer.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr auto Mail = UISessionID::Mail, Letter = UISessionID::MailInterface;
constexpr auto Mission = UISessionID::Mission, Chat = UISessionID::Chat;
constexpr int Amber = 300007;

class MailTest : public Customer {
 protected:
  static std::vector<std::string> Names(Node list) {
    std::vector<std::string> names;
    for (const Node row : list.Children())
      if (row.Active()) names.push_back(row.Name());
    return names;
  }
  static Node Rows() { return On(Mail, "Scroll View/Viewport/Content"); }
};

TEST_F(MailTest, WhatIsDealtWithGoesToTheEndOfTheList) {
  EnterAs(9);
  practice::SetNow(practice::Now() + 60);
  OnServer([](Call& call) { practice::PostMail(call, {"News|7|x", "one\\ntwo"}); });
  OpenMail();
  EXPECT_THAT(Names(Rows()), ElementsAre("7", "100"));
  Tap(Rows().Find("7/Button"));
  ASSERT_TRUE(UntilShown(Letter));
  EXPECT_EQ(On(Letter, "Frame/Title").Text(), "[ News ]");
  EXPECT_EQ(On(Letter).FindAll("Body").at(0).Text(), "one\n    two");
  EXPECT_FALSE(On(Letter, "MailButton").Visible());
  PressOn(Letter, "BGBut/Tips");
  OnServer([](Call& call) { practice::PostMail(call, {"Later|8", ""}); });
  EXPECT_THAT(Names(Rows()), ElementsAre("100", "7", "8"));
  EXPECT_TRUE(Rows().Find("7/Button/State/Done").Visible());
  EXPECT_FALSE(Rows().Find("8/Button/State/Done").Visible());
  EXPECT_EQ(On(Mail, "Count/Text").Text(), "3/50");

  // The list's own spinner is long gone; that of a slow request stays, whatever arrives.
  m_Wire->Lose<tutorial::EmailReadRequest>();
  Press(Rows().Find("8/Button"));
  OnServer([](Call& call) { practice::PostMail(call, {"Last", ""}); });
  EXPECT_TRUE(Shown(UISessionID::Load));
}

TEST_F(MailTest, WhatWaitsBehindAFullListComesAsSoonAsThereIsRoom) {
  EnterAs(9, [](Call& call) {
    for (int mail = 1; mail <= 51; ++mail)
      practice::PostMail(call, {"Prize|" + std::to_string(mail), "", {{item::Gold, 1}}});
  });
  OpenMail();
  std::vector<std::string> names = Names(Rows());
  EXPECT_EQ(names.size(), 50u);
  EXPECT_EQ(names.back(), "2");
  Tap(Rows().Find("51/Button"));
  PressOn(Letter, "MailButton");
  CloseAwards();
  names = Names(Rows());
  EXPECT_THAT(std::vector(names.end() - 2, names.end()), ElementsAre("1", "51"));

  for (const EmailRecord& mail : Game().GetEmails()) Game().SetEmailReceive(mail.emailId);
  EXPECT_TRUE(Game().GetEmailChangeIncident()) << "the oldest one still waits";
}

TEST_F(MailTest, AMailWithAnUnknownItemIsTakenAndHeldMailAges) {
  EnterAs(9);
  m_Wire->Rewrite<tutorial::EmailListGetRequest>([](auto& list) {
    list.mutable_emaillist(0)->set_items(R"([{"id":999999,"num":1},{"id":200001,"num":5000}])");
    list.mutable_emaillist(0)->set_emailexpiryseconds(2 * 3600 + 600);
  });
  LogInAgain();
  Advance(2);
  practice::SetNow(practice::Now() + 3600);
  OpenMail();
  Tap(Rows().Find("100/Button"));
  ASSERT_TRUE(UntilShown(Letter));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("999999")));
  EXPECT_EQ(On(Letter, "Frame/Time").Text(), "剩余0天1小时");
  const int64_t gold = Game().GetGold();
  PressTwice(On(Letter, "MailButton"));
  CloseAwards();
  EXPECT_FALSE(Shown(Letter));
  EXPECT_TRUE(Rows().Find("100/Button/State/Done").Visible());
  EXPECT_EQ(Sent<tutorial::EmailTakePrizeRequest>(), 1);
  EXPECT_EQ(Game().GetGold(), gold + 5000);
}

TEST_F(MailTest, WhatWasTakenWhileTheLineWasCutIsKnownAfterwards) {
  EnterAs(9, [](Call& call) { practice::Did(call, practice::Deed::ShopPurchase); });
  struct Listening : Guide {
    void CompleteStep(Finish finish) override {
      if (finish != Finish::Tap) Heard.push_back(finish);
    }
    std::vector<Finish> Heard;
  };
  const auto guide = std::make_shared<Listening>();
  SetGuide(guide);
  const int64_t gold = Game().GetGold(), amber = Game().GetItemCount(Amber);
  OpenMail();
  Tap(Rows().Find("100/Button"));
  ASSERT_TRUE(UntilShown(Letter));
  PressIntoCut<tutorial::EmailTakePrizeRequest>(On(Letter, "MailButton"));
  EXPECT_FALSE(Game().GetEmailChangeIncident());
  EXPECT_TRUE(Rows().Find("100/Button/State/Done").Visible());
  CloseAwards();
  PressOn(Mail, "LeaveBut");

  PressOn(UISessionID::Home, "TaskBut");
  ASSERT_TRUE(UntilShown(Mission));
  const auto daily = [] { return On(Mission, "DailyScroll View/Viewport/Content"); };
  EXPECT_TRUE(On(Mission, "DailyBut/Dot").Visible());
  EXPECT_EQ(Names(daily()).front(), "1104");
  PressIntoCut<tutorial::MissionTakeRewardRequest>(daily().Find("1104/ReceiveBut"));
  EXPECT_EQ(Game().GetGold(), gold + 5000);
  EXPECT_EQ(Game().GetItemCount(Amber), amber + 2);
  EXPECT_THAT(guide->Heard, ElementsAre(Finish::MailTaken, Finish::MissionTaken));
  SetGuide(std::make_shared<Guide>());
  EXPECT_FALSE(On(Mission, "DailyBut/Dot").Visible());
  EXPECT_TRUE(On(Mission, "AchievementBut/Dot").Visible());
  EXPECT_EQ(Names(daily()).back(), "1104");
  EXPECT_TRUE(daily().Find("1104/Mask").Visible());
}

TEST_F(MailTest, AnOpenListOfMissionsTurnsToTheNewDay) {
  EnterAs(9, [](Call& call) {
    practice::Did(call, practice::Deed::ShopPurchase);
    practice::SetNow(practice::MomentOf({2026, 3, 12, 4, 59, 46}));
  });
  PressOn(UISessionID::Home, "TaskBut");
  ASSERT_TRUE(UntilShown(Mission));
  const auto claims = [] { return On(Mission, "DailyScroll View/Viewport/Content/1104/ReceiveBut").Visible(); };
  EXPECT_TRUE(claims());
  Advance(20);
  EXPECT_FALSE(claims());
}

TEST_F(MailTest, TheMissionsShowTheirOwnCurrenciesAgainAfterTheShop) {
  EnterAs(9);
  PressOn(UISessionID::Home, "TaskBut");
  PressOn(UISessionID::MainPage, "Wealth/Gold/GoldAdd");
  PressOn(UISessionID::Shop, "LeaveBut");
  ASSERT_TRUE(UntilShown(Mission));
  EXPECT_EQ(On(UISessionID::MainPage, "Wealth/Gold").Opacity(), 1);
  EXPECT_EQ(On(UISessionID::MainPage, "Wealth/ChallengeCoin").Opacity(), 0);
}

TEST_F(MailTest, TheTutorialHearsOfEachStepBeforeTheRewardBox) {
  struct Listening : Guide {
    void CheckGuideForce(Trigger trigger, std::string_view screen, int, int) override {
      if (trigger != Trigger::Opened && (screen == Mail || screen == Letter || screen == Mission))
        Heard.push_back(static_cast<int>(trigger));
    }
    void CompleteStep(Finish finish) override {
      if (!Shown(UISessionID::AwardBox)) Heard.push_back(static_cast<int>(finish));
    }
    std::vector<int> Heard;
  };
  EnterAs(9);
  const auto guide = std::make_shared<Listening>();
  SetGuide(guide);
  OpenMail();
  Tap(Rows().Find("100/Button"));
  PressOn(Letter, "MailButton");
  CloseAwards();
  PressOn(Mail, "LeaveBut");
  PressOn(UISessionID::Home, "TaskBut");
  Advance(1);
  PressOn(Mission, "AchievementBut");
  Advance(1);
  PressOn(Mission, "AchievementScroll View/Viewport/Content/2000/ReceiveBut");
  SetGuide(std::make_shared<Guide>());
  EXPECT_THAT(guide->Heard, ElementsAre(6, 6, 13, 6, 7, 9));
}

TEST_F(MailTest, TheChatRefusesWhatIsUnfitAndKeepsThePlaceOfWhoScrolledBack) {
  const auto hear = [] { EVENT_CHATDATA_UPDATE({.msg = "<color=#FF0000>red</color>", .playerId = 7}); };
  EnterAs(9);
  ASSERT_TRUE(UntilShown(Chat));
  for (int lines = 0; lines < 3; ++lines) hear();
  EXPECT_EQ(On(Chat, "ChatBut/Badge/Text").Text(), "3");
  PressOn(Chat, "ChatBut");
  Advance(0.5);
  const Node input = On(Chat, "Content/Frame/InputField"), list = On(Chat, "Content/Frame/Scroll View");
  std::string longest;
  for (int letters = 0; letters < 38; ++letters) longest += "好";
  for (const auto& [text, toast] : {std::pair<std::string, std::string>{"", "发送消息不能为空"},
                                    {longest + "好", "发送消息超过限制长度"},
                                    {"我是管理员", "消息含有非法字符"}}) {
    input.SetInput(text);
    PressOn(Chat, "Content/Frame/SendBut");
    EXPECT_EQ(Toast, toast);
  }
  EXPECT_EQ(Sent<tutorial::ChatWorldSendMsgRequest>(), 0);
  input.SetInput(longest);
  PressOn(Chat, "Content/Frame/SendBut");
  EXPECT_EQ(list.Cell(5).Find("Own/Bubble/Text").Text(), longest);
  EXPECT_EQ(input.Input(), "");

  Press(input);
  for (const char* text : {"一", "二"}) {  // the second before the answer
    host::TypeText(text);
    host::scene::PressKey(host::scene::FieldKey::Enter);
  }
  host::TypeText("三");
  Advance(1);
  EXPECT_EQ(list.Cell(6).Find("Own/Bubble/Text").Text(), "一");
  EXPECT_EQ(input.Input(), "二三");

  m_Wire->Refuse<tutorial::ChatWorldSendMsgRequest>(1);
  host::scene::PressKey(host::scene::FieldKey::Enter);
  Advance(1);
  m_Wire->ToGame = {};
  host::TypeText("四");
  EXPECT_EQ(input.Input(), "二三四") << "what the server refuses can be mended";

  for (int lines = 0; lines < 10; ++lines) hear();
  const Node last = list.Cell(16).Find("Other/Bubble/Text");
  const double literal = last.TextWidth();
  last.SetText("red");
  EXPECT_GT(literal, 3 * last.TextWidth());
  list.SetScrollPos({0, 100});
  hear();
  EXPECT_EQ(list.ScrollPos().y, 100);
}

}  // namespace
