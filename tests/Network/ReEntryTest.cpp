#include "Common/Records/LoadOpenData.h"
#include "EmailListGetProto.pb.h"
#include "GetTeamsInfoProto.pb.h"
#include "HeartBeatProto.pb.h"
#include "Kit/Evening.h"
#include "Kit/Wire.h"
#include "WizardInfoListGetProto.pb.h"
#include "server/Call.h"
#include "server/Clock.h"
#include "server/Rules/Mail.h"

namespace {

using ReEntryTest = kit::Evening;

// The game notes these by itself when their answers come. Here the server has served what it never answered.
TEST_F(ReEntryTest, BringsNamePortraitWhatWasReadAndWhatWasUsedUp) {
  EnterAs(20, [](practice::Call& call) { call.Give(item::UniversalStone, 5); });
  ASSERT_TRUE(Until([] { return !Game().GetEmails().empty(); }));
  Game().SetDungeonStoryType(10102, 2);  // its report is still to be sent
  BehindHisBack([](practice::Call& call) {
    call.Role().set_nickname("新名");
    call.Role().set_headportrait(1002);
    call.Take(item::UniversalStone, call.Count(item::UniversalStone));
    call.TakePushes();  // lost
    call.Game().mutable_pvenormalinfo()->mutable_dungeons(0)->set_story(3);
    call.Game().mutable_pvenormalinfo()->mutable_dungeons(1)->set_story(1);
    for (auto& letter : practice::LettersOf(call)) letter.Flag = practice::MailRead;
  });
  m_Wire->Cut();
  Advance(0.1);
  AskServer(tutorial::HeartBeatRequest());
  Advance(3);

  EXPECT_EQ(Game().GetOwnName(), "新名");
  EXPECT_EQ(Game().GetOwnIconID(), 1002);
  EXPECT_EQ(Game().GetItemCount(item::UniversalStone), 0);
  EXPECT_EQ(Game().GetDungeonStoryType(10101), 3);
  EXPECT_EQ(Game().GetDungeonStoryType(10102), 2);
  EXPECT_EQ(Game().GetEmails().at(0).emailFlag, practice::MailRead);
}

// Else he could leave the screen, and the answer would start his battle below another one.
TEST_F(ReEntryTest, TheSpinnerStaysForARequestThatACutHasHeldUp) {
  EnterAs(20);
  Advance(3);
  AskServer(tutorial::GetTeamsInfoRequest());
  bool isAnswered = false;
  const auto ask = [&] {
    AskServer(tutorial::WizardInfoListGetRequest());
    AskServer(tutorial::EmailListGetRequest(), [&](const auto& reply) {
      CloseWindow(UISessionID::Load);
      isAnswered = static_cast<bool>(reply);
    });
  };
  OpenWindow(LoadOpenData{false, ask});
  ASSERT_TRUE(Until(m_Wire->CutOnceServed<tutorial::GetTeamsInfoRequest>()));
  EXPECT_TRUE(Until([] { return !Shown(UISessionID::Load); }));
  EXPECT_TRUE(isAnswered);
}

// The server tells of a new day once, and nobody heard it.
TEST_F(ReEntryTest, BringsANewDaysEventsAndShelves) {
  EnterAs(20);
  Advance(3);
  Game().SetShopRefreshTypeValue(false);
  m_Wire->ToGame = [](const kit::Wire::Frame&) { return std::vector<kit::Wire::Frame>{}; };
  practice::SetNow(practice::Now() + practice::Day);
  AskServer(tutorial::HeartBeatRequest());
  Advance(1);
  m_Wire->ToGame = {};
  m_Wire->Cut();
  AskServer(tutorial::HeartBeatRequest());
  Advance(5);

  EXPECT_TRUE(Game().ReturnShopRefreshTypeValue());
  Game().CountActivitiesDown();
  for (const ActivityListEntry& activity : *Game().GetActivityTotalInfo())
    EXPECT_GT(activity.activitySeconds.value_or(0), 0) << activity.actTitle;
}

}  // namespace
