// When the line is lost with the answer to a change, it is not asked for again: the screen has to catch up.
#include "Controller/CardReset/Records.h"
#include "Controller/Hunting/Records.h"
#include "Controller/Level/Records.h"
#include "Kit/Evening.h"
#include "Kit/SceneInWords.h"
#include "Kit/Wire.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "server/Call.h"
#include "server/Rules/Deeds.h"

namespace {

using namespace UISessionID;

class LostChange : public kit::Evening {
 protected:
  struct Change {
    int Key;
    std::function<void()> Open;   // from the home hub to the screen
    std::function<void()> Press;  // sends the request
  };

  void SetUp() override {
    EnterAs(40, [](practice::Call& call) {
      call.Give(item::Diamonds, 5000);
      call.Give(item::Energy, 200);
      auto& elite = *call.Game().mutable_pveeliteinfo();
      elite.mutable_dungeons(1)->set_times(3);
      Did(call, practice::Deed::ErrandSucceeded, 3);
      tutorial::Hero& hero = call.AddHero(1004);
      hero.set_level(30);
      call.Changed(hero);
    });
    OpenDungeon();
    BehindHisBack([](practice::Call& call) {
      for (auto& chapter : *call.Me.Get<tutorial::LoadMaterialDungeonResponse>().mutable_chapterdata())
        chapter.mutable_dungeondata(0)->set_star(3);
    });
  }

  void OpenDungeon() {
    OpenWindow(NLevelData{3});
    Advance(1);
    OpenWindow(EventLevelInformationData{401, 40101});
  }

  std::string Afresh(const Change& change) {
    LogInAgain();
    Advance(2);
    CloseWindow(Home);  // its housekeeper chats
    change.Open();
    Advance(2);
    return kit::WordsInSight();
  }
};

TEST_F(LostChange, AfterTheReEntryItsScreenShowsWhatANewLoginShows) {
  const Change changes[] = {
      {Wire<tutorial::TakePreciousBoxRequest>::Key, [] { OpenWindow(NLevelJiangLiData{101}); },
       [] { Press(On(NLevelJiangLi, "Content/GameObject").Child(1).Find("Button")); }},
      {Wire<tutorial::DungeonSweepRequest>::Key, [] { OpenWindow(PvELevelInformationData{20101}); },
       [] { Press(On(PvELevelInformation, "DeterminePanle/BtnBG/SweepFunction/FastBut")); }},
      {Wire<tutorial::DungeonResetPKTimesRequest>::Key, [] { OpenWindow(PvELevelInformationData{20102}); },
       [this] {
         PressOn(PvELevelInformation, "DeterminePanle/BtnBG/SweepFunction/ResetBut");
         Advance(1);
         Press(On(Dialog, "Frame/btnDothing"));
       }},
      {Wire<tutorial::MaterialSweepRequest>::Key, [this] { OpenDungeon(); },
       [] { Press(On(EventLevelInformation, "DeterminePanle/BtnBG/SweepFunction/FastBut")); }},
      {Wire<tutorial::ZCleanerTakeQuestRequest>::Key, [] { OpenWindow(CleanHome); },
       [this] {
         PressOn(CleanHome, "StageBut");
         Advance(1);
         Press(On(ExpeditionStageReward, "Frame/Scroll View").Content().Child(0).Find("Button"));
       }},
      {Wire<tutorial::HeroResetConfirmRequest>::Key,
       [this] {
         OpenWindow(CardResetData{1001});
         PressOn(OwnDownCard, "Own/Own/1004/But");
       },
       [] { Press(On(CardReset, "Frame/Bottom/Frame/TupoBtn")); }},
      {Wire<tutorial::RoleNicknameUpdateRequest>::Key,
       [this] {
         OpenWindow(PlayInfo);
         PressOn(PlayInfo, "Frame/InfoPanel/NameBut");
       },
       [] {
         On(PlayInfo, "Frame/NameSetPanel/NewName").SetInput("晨星");
         Press(On(PlayInfo, "Frame/NameSetPanel/ConfirmBut"));
       }},
      {Wire<tutorial::ChatWorldSendMsgRequest>::Key,
       [this] {
         Game().OpenChatPlane();
         PressOn(Chat, "ChatBut");
       },
       [] {
         On(Chat, "Content/Frame/InputField").SetInput("晚上好");
         Press(On(Chat, "Content/Frame/SendBut"));
       }},
      {Wire<tutorial::RaiderTeamsInfoRequest>::Key, [] { OpenWindow(HuntingSnatchData{{1, 304101, 16}}); },
       [] { Press(On(HuntingSnatch, "RefreshBut")); }},
  };
  for (const Change& change : changes) {
    SCOPED_TRACE(change.Key);
    const std::string before = Afresh(change);
    const auto isCut = m_Wire->CutOnceServed(change.Key);
    change.Press();
    ASSERT_TRUE(Until(isCut));
    Advance(6);
    const std::string after = kit::WordsInSight();
    EXPECT_NE(after, before);
    EXPECT_EQ(after, Afresh(change));
  }
}

// Who opens a letter or takes a portrait has it after the re-entry, without a second press.
TEST_F(LostChange, WhatMayBeServedTwiceIsAskedAgain) {
  LogInAgain();
  Advance(2);
  OpenWindow(Mail);
  Advance(1);
  Press(On(Mail, "Scroll View").Content().Child(0).Find("Button"));
  ASSERT_TRUE(Until(m_Wire->CutOnceServed<tutorial::EmailReadRequest>()));
  EXPECT_TRUE(UntilShown(MailInterface));
  CloseWindow(MailInterface);

  OpenWindow(PlayInfo);
  PressOn(PlayInfo, "Frame/InfoPanel/ChangeHeadBut");
  const Node heads = On(PlayInfo, "Frame/HeadSetPanel/Scroll View").Content();
  EXPECT_TRUE(heads.Find("1001/Chosen").Active()) << "worn since the start";
  Press(heads.Find("1004"));
  ASSERT_TRUE(Until(m_Wire->CutOnceServed<tutorial::RoleHeadPortraitUpdateRequest>()));
  EXPECT_TRUE(Until([] { return On(PlayInfo, "Frame/InfoPanel").Active(); }));
  EXPECT_EQ(Game().GetOwnIconID(), 1004);
}

}  // namespace
