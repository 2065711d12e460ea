// Mail, missions and chat on the practice server.
#include "Kit/ServerTest.h"
#include "ChatWorldGetMsgProto.pb.h"
#include "ChatWorldReceiveMsgProto.pb.h"
#include "ChatWorldSendMsgProto.pb.h"
#include "Common/Ids.h"
#include "EmailListGetProto.pb.h"
#include "EmailReadProto.pb.h"
#include "EmailTakePrizeProto.pb.h"
#include "MissionNotifyProto.pb.h"
#include "MissionTakeRewardProto.pb.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"

using namespace practice;
using testing::EndsWith;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class MailServer : public kit::ServerTest {
 protected:
  MailServer() {
    Change([](Call& call) { call.Role().set_level(30); });
  }

  tutorial::EmailListGetResponse Mails() { return *Ask(tutorial::EmailListGetRequest()); }
  int Take(const tutorial::EmailInfo& mail) {
    tutorial::EmailTakePrizeRequest request;
    request.set_emailid(mail.emailid());
    return Ask(request).Code;
  }
  int Claim(int mission) {
    tutorial::MissionTakeRewardRequest request;
    request.set_missionid(mission);
    return Ask(request).Code;
  }
  int Say(const std::string& text) {
    tutorial::ChatWorldSendMsgRequest request;
    request.set_msg(text);
    return Ask(request).Code;
  }
};

TEST_F(MailServer, TheWelcomeComesOnceWaitsAndPaysOnce) {
  SetNow(Now() + 100 * Day);
  ASSERT_THAT(Mails().emaillist(), SizeIs(1));
  const tutorial::EmailInfo welcome = Mails().emaillist(0);
  EXPECT_THAT(welcome.emailtile(), EndsWith("|100"));
  EXPECT_EQ(Take(welcome), Done);
  EXPECT_EQ(Count(511021), 30);
  tutorial::EmailReadRequest again;
  again.set_emailid(welcome.emailid());
  EXPECT_EQ(Ask(again).Code, Done);
  SetNow(Now() + 30 * Day - 1);
  EXPECT_EQ(Take(welcome), AlreadyTaken) << "it is still in the list";
  SetNow(Now() + 1);
  EXPECT_THAT(Mails().emaillist(), IsEmpty());
}

TEST_F(MailServer, AFullBoxGivesUpOldNewsButNoGift) {
  Change([](Call& call) {
    PostMail(call, {"News", ""});
    for (int mail = 0; mail < 50; ++mail) PostMail(call, {"Gift", "", {{item::Gold, 1}}});
  });
  const auto mails = Mails();
  EXPECT_THAT(mails.emaillist(), SizeIs(51)) << "with the welcome";
  EXPECT_EQ(std::ranges::count(mails.emaillist(), "News", &tutorial::EmailInfo::emailtile), 0);
}

TEST_F(MailServer, AnAttachmentWithoutRoomStaysInItsMail) {
  Change([](Call& call) { PostMail(call, {"Soup", "", {{item::Energy, 900}}}); });
  const tutorial::EmailInfo mail = Mails().emaillist(1);
  EXPECT_EQ(Take(mail), OverCap);
  Change([](Call& call) { call.Take(item::Energy, 100); });
  EXPECT_EQ(Take(mail), Done);
  Change([](Call& call) { call.Take(item::Energy, 900); });
  EXPECT_EQ(Take(mail), AlreadyTaken);
}

TEST_F(MailServer, ADailyMissionPaysOnceADay) {
  constexpr int Shopping = 1104;
  constexpr int Amber = 300007;
  const auto shop = [](Call& call) { Did(call, Deed::ShopPurchase); };
  const int64_t amber = Count(Amber);
  EXPECT_EQ(Claim(Shopping), NotAllowed);
  Change(shop);
  ASSERT_THAT(Pushed<tutorial::MissionNotify>(), SizeIs(1));
  EXPECT_EQ(Claim(Shopping), Done);
  SetNow(MomentOf({2026, 3, 12, 4, 59}));
  Change(shop);
  EXPECT_EQ(Claim(Shopping), AlreadyTaken);
  SetNow(Now() + Minute);
  Change([](Call&) {});
  EXPECT_THAT(Pushed<tutorial::MissionNotify>(), SizeIs(12));
  EXPECT_EQ(Claim(Shopping), NotAllowed);
  Change(shop);
  EXPECT_EQ(Claim(Shopping), Done);
  EXPECT_EQ(Count(Amber), amber + 2 * 2);
}

TEST_F(MailServer, ADailyMissionPaysMoreAtAHigherLevel) {
  constexpr int OutAndAbout = 1001;
  for (const auto& [level, gold] : {std::pair(45, 1200), {46, 1300}}) {
    const int64_t before = Count(item::Gold);
    SetNow(Now() + Day);
    Change([&](Call& call) { call.Role().set_level(level), Did(call, Deed::MainLevelWon, 5); });
    EXPECT_EQ(Claim(OutAndAbout), Done);
    EXPECT_EQ(Count(item::Gold), before + gold);
  }
}

TEST_F(MailServer, AnAchievementIsClaimedStepByStepAndItsLastStays) {
  constexpr int Level5 = 2060, Level40 = 2064, Level60 = 2066;
  EXPECT_EQ(Claim(Level5 + 1), Unknown);
  for (int step = Level5; step < Level40; ++step) EXPECT_EQ(Claim(step), Done) << step;
  EXPECT_EQ(Claim(Level5), Unknown);
  EXPECT_EQ(Claim(Level40), NotAllowed);
  Change([](Call& call) { call.Role().set_level(60); });
  for (int step = Level40; step <= Level60; ++step) EXPECT_EQ(Claim(step), Done) << step;
  SetNow(Now() + Day);
  EXPECT_EQ(Claim(Level60), AlreadyTaken);
}

TEST_F(MailServer, AnAchievementCountsItsOwnDeed) {
  for (const auto& [deed, achievement] :
       {std::pair(Deed::Draw, 2100), {Deed::NewTowerFloor, 2140}, {Deed::LadderWon, 2160}}) {
    Change([&](Call& call) { Did(call, deed); });
    std::vector<int> further;
    for (const auto& push : Pushed<tutorial::MissionNotify>())
      if (push.missioninfo().missionid() >= 2000) further.push_back(push.missioninfo().missionid());
    EXPECT_THAT(further, testing::ElementsAre(achievement));
  }
}

TEST_F(MailServer, ALineReachesTheOthersOfTheAreaIfItIsFit) {
  const int64_t neighbour = AddPlayer("bob", 1);
  AddPlayer("carol", 2);
  for (const std::string& text : {std::string(), std::string(115, 'a'), std::string("I am admin"), std::string("a\nb"),
                                  std::string("\xC2\x85"), std::string("\xE4\xBD"), std::string("\xC0\xAF")})
    EXPECT_EQ(Say(text), NotAllowed) << text;
  EXPECT_EQ(Say(std::string(114, 'a')), Done);
  EXPECT_THAT(m_Pushes, SizeIs(1));
  EXPECT_THAT(Pushed<tutorial::ChatWorldReceiveMsgResponse>(neighbour), SizeIs(1));

  for (int line = 1; line <= 50; ++line) Say(std::to_string(line));
  const auto recent = *Ask(tutorial::ChatWorldGetMsgRequest());
  ASSERT_THAT(recent.msglist(), SizeIs(50));
  EXPECT_EQ(recent.msglist(0).msg(), "1");
}

}  // namespace
