#include "Controller/POP/Records.h"
#include "Excels/DefaultTable.h"
#include "Excels/HeroTables.h"
#include "Excels/LevelTables.h"
#include "HeroResetPreviewProto.pb.h"
#include "Host/Device.h"
#include "Kit/Evening.h"
#include "Kit/Online.h"
#include "Kit/PlayerTest.h"
#include "RankLoadingProto.pb.h"
#include "Screens/Flaws.h"

// The home hub and what hangs off it.

namespace {

const std::string Home = "UILayer/NormalRoot/Home/";
const std::string Info = "UILayer/PopUpRoot/PlayInfo/Frame/";

class HomeTest : public kit::PlayerTest {
 protected:
  void Open(std::string_view screen = UISessionID::Home) {
    OpenWindow(screen);
    Advance(0.1);
    ASSERT_TRUE(TheUI().IsShownScene(screen));
    Advance(0.4);  // the opening animation
    Sounds.clear();
    Toast.clear();
  }
  void SetLevel(int level) { Data.GetUserData().player.level = level; }
  static bool Seen(const std::string& path) { return Find(path).Visible(); }
};

struct Entrance {
  const char* Button;
  int Feature;  // 0: always open
  std::string_view Screen;
  bool StaysHome = false;
};
const Entrance Entrances[] = {
    {"VipBut", 0, UISessionID::Shop},
    {"DayEventBut", 0, UISessionID::EventHome},
    {"ForgeBut", 16, UISessionID::AlchemyHome},
    {"ExpeditionBut", 46, UISessionID::ZCHome},
    {"FatoryBut", 44, UISessionID::FactoryHome},
    {"JnstanceBut", 0, UISessionID::NLevel},
    {"FormationBut", 21, UISessionID::CorpsPreset},
    {"HeroBut", 0, UISessionID::StudentsRegister},
    {"WarehouseBut", 7, UISessionID::Backpack},
    {"TaskBut", 8, UISessionID::Mission},
    {"ShopBut", 9, UISessionID::Shop},
    {"MoreFrame/MailBut", 10, UISessionID::Mail},
    {"MoreFrame/TopBut", 0, UISessionID::TopHome},
    {"MoreFrame/StoryBut", 0, UISessionID::StoryMain},
    {"PlayerBut", 0, UISessionID::PlayInfo, true},
    {"MoreFrame/GoodCodeBut", 0, UISessionID::MessagesTypeFour, true},
    {"MoreFrame/NoticeBut", 0, UISessionID::Notice, true},
};

}  // namespace

// No press leads to an empty screen: what is locked leaves the player where he is.
TEST_F(HomeTest, EveryEntranceOpensItsScreenOrRefuses) {
  for (const int level : {1, 60}) {
    SetLevel(level);
    for (const Entrance& entrance : Entrances) {
      SCOPED_TRACE(std::string(entrance.Button) + " at level " + std::to_string(level));
      CloseWindow(UISessionID::Home);
      ASSERT_NO_FATAL_FAILURE(Open());
      if (std::string_view(entrance.Button).starts_with("MoreFrame")) Press(Home + "MoreBut");
      Advance(1);  // also lets the last toast end
      Sounds.clear();
      Press(Home + entrance.Button);
      Advance(0.5);
      const int opens = Data.GetLUpgradeConfigUnlockLv(entrance.Feature).value_or(0);
      if (level < opens) {
        const Node button = Find(Home + entrance.Button), lock = button.TryFind("Lock");
        EXPECT_TRUE(lock ? lock.Active() : button.Material() == "UIGray");
        EXPECT_EQ(Toast, Tid("TID_Data_UnlockTips_01", opens));
      } else {
        EXPECT_TRUE(TheUI().IsShownScene(entrance.Screen));
        EXPECT_EQ(TheUI().IsShownScene(UISessionID::Home), entrance.StaysHome);
        EXPECT_EQ(Sounds.at(0), 5000);  // the screen may go on with a sound of its own
        CloseWindow(entrance.Screen);
        continue;
      }
      EXPECT_TRUE(TheUI().IsShownScene(UISessionID::Home));
      EXPECT_EQ(Sounds, std::vector{5002});
    }
  }
}

TEST_F(HomeTest, ItIsDeafWhileItOpens) {
  OpenWindow(UISessionID::Home);
  Advance(0.05);
  Press(Home + "PlayerBut");
  Advance(0.1);
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::PlayInfo));
}

TEST_F(HomeTest, TheGateShinesForBeginnersOnly) {
  for (const int level : {1, 60}) {
    SetLevel(level);
    ASSERT_NO_FATAL_FAILURE(Open());
    Advance(1);
    EXPECT_EQ(Find(Home + "JnstanceBut/GuideTips").Opacity() > 0, level == 1);
    CloseWindow(UISessionID::Home);
  }
}

TEST_F(HomeTest, EachRedDotHasItsOwnReason) {
  using Buttons = std::set<std::string>;
  const auto mail = [&] {
    tutorial::EmailInfo unread;
    unread.set_emailid(1);
    unread.set_emailexpiryseconds(500);
    Data.SetAddEmail(unread);
  };
  const auto mission = [&] {
    tutorial::MissionInfo done;
    done.set_missionid(1001);
    done.set_status(1);
    Data.AddMission(done);
  };
  const auto stars = [&] {
    for (const int level : {10101, 10102, 10103, 10104, 10105}) {
      Data.UnlockNewLevels(101, level, 0);
      Data.SetPVEChapterInfoByFlag(101, level, 3);
    }
  };
  const auto tonic = [&] { OnServer([](practice::Call& call) { call.Give(302000, 1); }); };
  const auto gift = [&] { Data.GetActivityTotalInfo()->emplace_back().activityGetRewardState = 1; };
  const auto goods = [&] { Data.SetShopRefreshTypeValue(true); };
  const struct {
    std::function<void()> reason;
    int level;
    Buttons lit;
  } cases[] = {
      {[] {}, 30, {}},
      {mail, 30, {"MoreBut", "MoreFrame/MailBut"}},
      {mission, 30, {"TaskBut"}},
      {stars, 30, {"JnstanceBut"}},
      {gift, 30, {"DayEventBut"}},
      {goods, 30, {"ShopBut"}},
      {goods, 1, {}},
      {tonic, 30, {"HeroBut"}},
  };
  SendToServer = [](int, const std::string&, const MessageCallback&) {};
  tutorial::EnterGameResponse poor;
  tutorial::Hero& hero = *poor.add_herolist();
  hero.set_heroid(1001), hero.set_level(1), hero.set_starlevel(1), hero.set_qualitylevel(1);
  for (const auto& [reason, level, lit] : cases) {
    poor.mutable_player()->set_level(level);
    Data.SetOwnData(poor);
    for (const EmailRecord& held : Data.GetEmails())
      Data.SetEmailRead(held.emailId), Data.SetEmailReceive(held.emailId);
    Data.GetActivityTotalInfo()->clear();
    Data.SetShopRefreshTypeValue(false);
    reason();
    ASSERT_NO_FATAL_FAILURE(Open());
    Buttons seen;
    for (const char* button :
         {"JnstanceBut", "MoreBut", "MoreFrame/MailBut", "TaskBut", "HeroBut", "ShopBut", "DayEventBut"})
      if (Find(Home + button + "/Prompt").Active()) seen.insert(button);
    EXPECT_EQ(seen, lit);
    SHOP_DATA_UPDATE();  // new goods light it at any level
    EXPECT_TRUE(Seen(Home + "ShopBut/Prompt"));
    CloseWindow(UISessionID::Home);
  }
}

TEST_F(HomeTest, ANewLevelOpensTheEntrancesAtOnce) {
  SetLevel(3);
  ASSERT_NO_FATAL_FAILURE(Open());
  for (const bool isLocked : {true, false}) {
    EXPECT_EQ(Find(Home + "ShopBut").Material(), isLocked ? "UIGray" : "");
    EXPECT_EQ(Seen(Home + "ExpeditionBut/Lock"), isLocked);
    Data.ResetPlayInfo(10, 0);
    Advance(3);
  }
}

TEST_F(HomeTest, AGiftLightsTheDotOfWhatItIsGoodFor) {
  OnServer([&](practice::Call& call) {
    for (const LItemConfig& item : Data.GetItemTable())
      if (const int64_t held = item.IsGet == 1 ? call.Count(item.Id) : 0) call.Take(item.Id, held);
    call.Take(item::Gold, call.Count(item::Gold));
  });
  ASSERT_NO_FATAL_FAILURE(Open());
  EXPECT_FALSE(Seen(Home + "HeroBut/Prompt"));
  OpenWindow(MessagesTypeFourData{});
  Advance(0.3);
  Find("UILayer/PopUpRoot/MessagesTypeFour/Frame/InputField").SetInput("PEMMIX");
  Press("UILayer/PopUpRoot/MessagesTypeFour/Frame/DetermineBut");
  Advance(0.3);
  EXPECT_TRUE(Seen(Home + "HeroBut/Prompt"));
}

TEST_F(HomeTest, ABannerThatTheTablesLackIsLeftOut) {
  auto& activities = *Data.GetActivityTotalInfo();
  activities.assign(2, {});
  for (ActivityListEntry& entry : activities) entry.displayType = 1;
  activities[0].resId = 987654;
  activities[1].resId = 60961001;
  ASSERT_NO_FATAL_FAILURE(Open());
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(Find(Home + "Event/Dots").ChildCount(), 2);  // with the hidden one
  EXPECT_EQ(Find(Home + "PlayerBut/Name").Text(), "艾达");
}

TEST_F(HomeTest, TheHousekeeperTalksAndPausesByTurns) {
  ASSERT_NO_FATAL_FAILURE(Open());
  for (const bool talks : {false, true, false, true}) {
    EXPECT_EQ(Seen(Home + "Talk"), talks);
    if (talks) Shot("Home-talk");
    Advance(10);
  }
}

TEST_F(HomeTest, TheHousekeeperStartsTheLessonThatItOffers) {
  struct Lessons : Guide {
    void CheckGuideForce(Trigger trigger, std::string_view, int lesson, int) override {
      if (trigger == Trigger::Lesson) Started = lesson;
    }
    int Started = 0;
  };
  const auto lessons = std::make_shared<Lessons>();
  SetGuide(lessons);
  SetLevel(60);
  Data.WizardInfoData.emplace().rechargeUIFlag = 1;
  ASSERT_NO_FATAL_FAILURE(Open());
  for (int turn = 0; turn < 100 && !Seen(Home + "Talk/StartBut"); ++turn) Advance(10);
  ASSERT_TRUE(Seen(Home + "Talk/StartBut"));
  Advance(1);
  Shot("Home-offer");
  Press(Home + "Talk/StartBut");
  EXPECT_GT(lessons->Started, 0);
  SetGuide(std::make_shared<Guide>());
}

TEST_F(HomeTest, TheBannerTurnsOverTheLimitedActivities) {
  auto& activities = *Data.GetActivityTotalInfo();
  activities.clear();
  for (int i = 0; i < 4; ++i) {
    ActivityListEntry entry{};
    entry.activityId = 100 + i;
    entry.activityType = static_cast<int>(ENUM_Event::ActivitySinglePay);
    entry.resId = 60961001 + i;
    entry.displayType = i == 1 ? 0 : 1;  // a daily one never shows
    entry.activityGetRewardState = i == 3;
    activities.push_back(entry);
  }
  ASSERT_NO_FATAL_FAILURE(Open());
  EXPECT_TRUE(Seen(Home + "Event/Prompt"));
  const Node dots = Find(Home + "Event/Dots");
  ASSERT_EQ(dots.ChildCount(), 4);  // and the hidden one that they are copies of
  for (const int lit : {1, 2, 3, 1}) {
    for (int dot = 1; dot <= 3; ++dot) EXPECT_EQ(dots.Child(dot).Find("On").Active(), dot == lit);
    Advance(7);
  }
  Shot("Home-banner");
}

// A hub that has closed meanwhile opens nothing over the next screen or the login.
TEST_F(HomeTest, TheFirstPayOfferComesOnceAndOnlyWhileTheHubIsShown) {
  const int level = Data.m_DefCfg.GuideFirstTips;
  Data.UnlockNewLevels(Data.GetChapterByLevelID(level)->Id, level, 0);
  Data.SetPVEChapterInfoByFlag(Data.GetChapterByLevelID(level)->Id, level, 3);
  Data.WizardInfoData.emplace().rechargeUIFlag = 0;

  const auto offer = Data.GetActivityByEnum<OperationsActivity>(static_cast<int>(ENUM_Event::ActivityFirstPay));
  offer->actMissionList.at(0).status = mission_status::Claimed;
  ASSERT_NO_FATAL_FAILURE(Open());
  Advance(0.3);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::Home)) << "its gift is taken";
  CloseWindow(UISessionID::Home);
  offer->actMissionList.at(0).status = mission_status::Open;

  OpenWindow(UISessionID::Home);
  Advance(0.3);
  CloseWindow(UISessionID::Home);
  Advance(1);
  EXPECT_EQ(Data.WizardInfoData->rechargeUIFlag, 0);
  ASSERT_NO_FATAL_FAILURE(Open());
  Advance(0.3);
  EXPECT_EQ(Data.WizardInfoData->rechargeUIFlag, 1);
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::Home));
  ASSERT_NO_FATAL_FAILURE(Open());
  Advance(1);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::Home));
  TakeErrors();
}

TEST_F(HomeTest, ANameMustBeNewCleanAndPaid) {
  ASSERT_NO_FATAL_FAILURE(Open(UISessionID::PlayInfo));
  Press(Info + "InfoPanel/NameBut");
  Advance(0.2);
  ASSERT_TRUE(Seen(Info + "NameSetPanel"));
  const auto refusal = [&](const std::string& name) {
    Advance(1.1);
    Toast.clear();
    Find(Info + "NameSetPanel/NewName").SetInput(name);
    Press(Info + "NameSetPanel/ConfirmBut");
    Advance(0.2);
    return Toast;
  };
  for (const std::string& none : {std::string(), Tid("TID_UI_PlayInfo_0005")})
    EXPECT_EQ(refusal(none), Tid("TID_Tips_Logon_0004")) << none;
  EXPECT_EQ(refusal(Data.GetOwnName()), Tid("TID_UI_PlayInfo_0006"));
  EXPECT_EQ(refusal("晨星"), "");
  EXPECT_EQ(Data.GetOwnName(), "晨星");
  EXPECT_TRUE(Seen(Info + "InfoPanel"));

  Press(Info + "InfoPanel/NameBut");  // from the second change on, a name has its price
  Advance(0.2);
  const int64_t price = std::stoll(Find(Info + "NameSetPanel/Price/Text").Text());
  ASSERT_GT(price, 0);
  Data.SetGem(price - 1);
  EXPECT_EQ(refusal("晚星"), Tid("TID_UI_PlayInfo_0007"));
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::NItemGetWayInfo));
  CloseWindow(UISessionID::NItemGetWayInfo);
  Data.SetGem(8800);
  EXPECT_EQ(refusal("晚星"), "");
  EXPECT_EQ(Data.GetGem(), 8800 - price);
}

TEST_F(HomeTest, OnlyOwnedPortraitsCanBeTaken) {
  ASSERT_NO_FATAL_FAILURE(Open(UISessionID::PlayInfo));
  Press(Info + "InfoPanel/HeadBut");
  Advance(0.2);
  const Node heads = Find(Info + "HeadSetPanel/Scroll View").Content();
  bool owned = true;  // those first
  for (int i = 1; i < heads.ChildCount(); ++i) {
    const bool isOwned = Data.HasTheCard(std::stoi(heads.Child(i).Name()));
    EXPECT_TRUE(owned || !isOwned);
    owned = isOwned;
  }
  Asked.clear();
  heads.Child(heads.ChildCount() - 1).Press();
  Node(heads.Find("1002")).Press();
  Advance(0.2);
  EXPECT_EQ(Asked, std::vector{109});
  EXPECT_EQ(Data.GetOwnIconID(), 1002);
  EXPECT_TRUE(Seen(Info + "InfoPanel"));
}

TEST_F(HomeTest, ARankingFindsThePlayerUnderAnOldNameAndFillsRowsHalfInSight) {
  const std::string ranking = "UILayer/PopUpRoot/LevelTop/Frame/";
  for (const int place : {12, 0}) {
    tutorial::RankLoadingResponse answer;
    for (int rank = 1; rank <= 30; ++rank) {
      auto& row = *answer.add_rankdata();
      row.set_rank(rank), row.set_head(0), row.set_vip(0), row.set_level(1), row.set_rankvalue(1);
      row.set_roleid(rank == place ? Data.GetOwnId() : 9000 + rank);
      row.set_nickname("No. " + std::to_string(rank));
    }
    Answer<tutorial::RankLoadingRequest>(answer);
    ASSERT_NO_FATAL_FAILURE(Open(UISessionID::TopHome));
    Press("UILayer/NormalRoot/TopHome/Modes/LevelStarTop");
    Advance(0.6);
    EXPECT_EQ(Find(ranking + "MyDesign/GridImg1").Text(), std::to_string(place));
    EXPECT_EQ(Seen(ranking + "MyDesign/GridImg2"), place == 0);  // "not ranked"
    const Node list = Find(ranking + "Scroll View");
    list.SetScrollPos({0, 50});
    Advance(0.1);
    for (const int row : {1, 9}) EXPECT_EQ(list.Cell(row).Find("Taken/Name").Text(), "No. " + std::to_string(row));
    CloseWindow(UISessionID::LevelTop);
    CloseWindow(UISessionID::TopHome);
  }
}

TEST_F(HomeTest, ARankingStandsInPlaceOfItsHub) {
  ASSERT_NO_FATAL_FAILURE(Open(UISessionID::TopHome));
  Press("UILayer/NormalRoot/TopHome/Heroes/HeroFcTop");
  Advance(0.1);
  Press("UILayer/PopUpRoot/TotalForceTop/CloseHint");  // too early: it still opens
  Advance(0.5);
  ASSERT_TRUE(TheUI().IsShownScene(UISessionID::TotalForceTop));
  Shot("TopHome-power");
  const Node hub = Find("UILayer/NormalRoot/TopHome");
  EXPECT_EQ(hub.Pos().y, 10000);
  Press("UILayer/PopUpRoot/TotalForceTop/CloseHint");
  Advance(0.2);
  EXPECT_FALSE(TheUI().IsShownScene(UISessionID::TotalForceTop));
  EXPECT_EQ(hub.Pos().y, 0);
}

// The reset screen opens on the strongest hero that the roster shows, asked for by the number the server knows it by.
TEST_F(HomeTest, TheWorkshopPreviewsTheResetOfTheStrongestHero) {
  SetLevel(60);
  HeroDataPtr strongest;
  for (const auto& [id, hero] : Data.GetSaveHeroList())
    if (Data.GetHeroConfigByID(id).Display != hero_display::Never && (!strongest || hero->fc > strongest->fc))
      strongest = hero;
  tutorial::HeroResetPreviewRequest asked;
  SendToServer = [&asked](int key, const std::string& body, const MessageCallback& answered) {
    if (key == Wire<tutorial::HeroResetPreviewRequest>::Key) asked.ParseFromString(body);
    answered({6, {}});  // refused: the hub stays, and its places still answer
  };
  ASSERT_NO_FATAL_FAILURE(Open(UISessionID::FactoryHome));
  Press("UILayer/NormalRoot/FactoryHome/ScrollViewInfo/Content/Regenerate");
  Advance(0.2);
  EXPECT_EQ(asked.heroid(), strongest->id);
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::FactoryHome));
  EXPECT_TRUE(TheUI().IsShownScene(UISessionID::PromptTips));
}

class NewPlayerTest : public kit::OnlineTest {};

TEST_F(NewPlayerTest, LandsOnTheHubAndFindsEverythingAgainAfterALogout) {
  ASSERT_NO_FATAL_FAILURE(Enter());
  ASSERT_TRUE(UntilShown(UISessionID::Home));
  Advance(1);
  Shot("Home-new");
  EXPECT_EQ(Find(Home + "PlayerBut/Name").Text(), "星火");

  Press(Home + "PlayerBut");
  ASSERT_TRUE(UntilShown(UISessionID::PlayInfo));
  Advance(0.5);
  Press(Info + "InfoPanel/NameBut");
  ASSERT_TRUE(Until([] { return Find(Info + "NameSetPanel").Visible(); }));
  Find(Info + "NameSetPanel/NewName").SetInput("晨星");
  Press(Info + "NameSetPanel/ConfirmBut");
  ASSERT_TRUE(Until([] { return Find(Info + "InfoPanel").Visible(); }));
  Press(Info + "InfoPanel/HeadBut");
  ASSERT_TRUE(Until([] { return Find(Info + "HeadSetPanel").Visible(); }));
  Press(Find(Info + "HeadSetPanel/Scroll View").Content().Find("1002"));
  ASSERT_TRUE(Until([] { return Find(Info + "InfoPanel").Visible(); }));
  EXPECT_EQ(Find(Home + "PlayerBut/Name").Text(), "晨星");

  Press(Info + "InfoPanel/LeaveBut");
  ASSERT_NO_FATAL_FAILURE(EnterAgain());
  ASSERT_TRUE(UntilShown(UISessionID::Home));
  EXPECT_EQ(Find(Home + "PlayerBut/Name").Text(), "晨星");
  EXPECT_EQ(LDataManager::Instance().GetOwnIconID(), 1002);
}

TEST_F(NewPlayerTest, MeetsNoChineseOnHisWayInWhenHePlaysInEnglish) {
  host::TheSettings().Language = static_cast<int>(Enum_SystemLanguage::English);
  const auto look = [this](const char* panel) {
    EXPECT_TRUE(Until([=] { return Find(std::string("UILayer/FixedRoot/Logon/") + panel).Visible(); })) << panel;
    Advance(0.6);
    Shot(std::string("Logon-") + panel + ".en");
    EXPECT_THAT(FlawsInSight(), testing::IsEmpty()) << panel;
  };
  StartGame();
  look("RegisterPanle");
  Logon("RegisterPanle/Card/UserName").SetInput("alice");
  Logon("RegisterPanle/Card/Password").SetInput("secret");
  Press(Logon("RegisterPanle/Card/RightBut_2"));  // nobody has that account yet
  look("RegisterPanle");
  Advance(1);
  Press(Logon("RegisterPanle/Card/LeftBut"));
  look("NoticePanle");
  EXPECT_GT(Logon("NoticePanle/Card/Scroll View").Content().ChildCount(), 1);
  Press(Logon("NoticePanle/Card/NoticePanle_BGBut"));
  Press(Logon("ChangeBut"));
  look("RegionPanle");
  Press(Logon("RegionPanle/Card/ScrollViewInfo").Content().Find("2"));
  look("StartGameBut");
  Press(Logon("StartGameBut"));
  look("HeroNamePanle");
}

using HubEvening = kit::Evening;

TEST_F(HubEvening, EachTrialOpensAtItsLevelWithItsMusic) {
  const struct {
    std::string row;
    int feature, music;
    std::string_view screen;
  } cases[] = {
      {"Wrestling", 46, 1053, UISessionID::CrownArenaHome}, {"Finding", 19, 1054, UISessionID::HuntingHome},
      {"HuntingWP", 50, 1054, UISessionID::HuntingHome},    {"Exterminate", 20, 1056, UISessionID::ExpeditionHome},
      {"BlackRoom", 33, 1056, UISessionID::BabelHome},      {"Holy", 18, 1053, UISessionID::ArenaHome},
      {"PuriftAction", 32, 1056, UISessionID::CleanHome},
  };
  EnterAs(60);
  for (const auto& [row, feature, tune, screen] : cases) {
    SCOPED_TRACE(row);
    const int opens = Game().GetLUpgradeConfigUnlockLv(feature).value();
    for (const int level : {opens - 1, opens}) {
      Game().GetUserData().player.level = level;
      TheUI().CloseNORMAL();
      OpenWindow(UISessionID::ZCHome);
      PlayMusic(music::Home);
      PressOn(UISessionID::ZCHome, "ScrollViewInfo/Content/" + row);
      if (level < opens) {
        EXPECT_TRUE(On(UISessionID::ZCHome, "ScrollViewInfo/Content/" + row + "/Row/Lock").Visible());
        EXPECT_EQ(Toast, Tid("TID_Data_UnlockTips_01", opens));
      } else {
        EXPECT_TRUE(UntilShown(screen));
        EXPECT_EQ(Music, tune);
        UntilAnswered();
      }
    }
  }
}

TEST_F(HubEvening, HearsItsOwnMusicWhateverWayLedBack) {
  const std::string forge = "ScrollViewInfo/Content/Terminal";
  EnterAs(60);
  PressOn(UISessionID::Home, "FatoryBut");
  PressOn(UISessionID::FactoryHome, forge);
  EXPECT_EQ(Music, music::Forge);
  PressOn(UISessionID::Forge, "LeaveBut");
  EXPECT_EQ(Music, music::Home);
  PressOn(UISessionID::FactoryHome, forge);
  ASSERT_TRUE(UntilShown(UISessionID::Forge));
  TheUI().GoBackHome();
  EXPECT_EQ(Music, music::Home);
  Advance(1);
  Music.reset();
  TheUI().GoBackHome();
  PressOn(UISessionID::Home, "FatoryBut");
  PressOn(UISessionID::FactoryHome, "ScrollViewInfo/Content/Regenerate");
  PressOn(UISessionID::CardReset, "TopPanle/LeaveBut");
  EXPECT_FALSE(Music) << "it would begin anew";
}

TEST_F(HubEvening, TheNoticeBoardListsTheNewsOrTellsWhyNot) {
  EnterAs(1);
  host::Settings& settings = host::TheSettings();
  const std::string areas = settings.AreaListUrl, notices = settings.NoticeUrl, nowhere = "http://127.0.0.1:1/";
  const struct {
    std::string areaList, noticeList, toast;
  } cases[] = {
      {nowhere, notices, Tid("TID_Tips_Logon_0005")},
      {settings.LoginUrl, notices, Tid("TID_Tips_Logon_0001")},  // answers, without success
      {areas, nowhere, Tid("TID_Tips_Notice_0001")},
      {areas, notices, ""},
  };
  for (const auto& [areaList, noticeList, toast] : cases) {
    settings.AreaListUrl = areaList;
    settings.NoticeUrl = noticeList;
    Toast.clear();
    OpenWindow(UISessionID::Notice);
    Advance(1);
    EXPECT_EQ(Toast, toast);
    EXPECT_EQ(On(UISessionID::Notice, "Frame/Scroll View").Content().ChildCount() > 1, toast.empty());
    PressOn(UISessionID::Notice, "Frame/NoticePanle_BGBut");
  }
}
