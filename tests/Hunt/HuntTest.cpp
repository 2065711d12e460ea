#include "Controller/Hunting/Records.h"
#include "Data/TeamStore.h"
#include "Kit/Evening.h"
#include "Kit/WatchedPlayer.h"
#include "Kit/Wire.h"
#include "RaiderTeamsInfoProto.pb.h"
#include "TreasureHuntGetInfoProto.pb.h"
#include "server/Dice.h"
#include "server/Rules/Robots.h"

namespace {

using namespace UISessionID;
using kit::RosterCell;
using testing::HasSubstr, testing::IsEmpty, testing::Not;

constexpr int Sword = 304101, Second = 304102;
const std::string FirstTarget = "List/Content/TargetPre1/";

tutorial::ItemChild Item(int id, int count) { return practice::Goods(id, count).Listed(); }

class HuntScreens : public kit::WatchedPlayer {
 protected:
  void OpenHunt(int secondsLeft, int rewards = 0) {
    tutorial::TreasureHuntGetInfoResponse answer;
    auto& hunt = *answer.add_trehuntinfolist();
    hunt.set_raiderstageid(4);
    hunt.set_raidertimeremaining(secondsLeft);
    for (int i = 0; i < rewards; ++i) *hunt.add_item() = Item(Sword + i, 1);
    Answer<tutorial::TreasureHuntGetInfoRequest>(answer);
    CloseWindow(HuntingHome);
    Open(HuntingHomeData{HuntingHomeData::Hunt});
  }
  void OpenTargets(int drawing) {
    if (!Shown(HuntingHome)) Open(HuntingHomeData{HuntingHomeData::Snatch});
    Tap(HuntingHome, "Snatch/" + std::to_string(drawing));
  }
  static std::string Wait() { return On(HuntingSnatch, "RefreshBut/Label/Time").Text(); }
  static std::string Rival() { return On(HuntingSnatch, FirstTarget + "Name").Text(); }
};

TEST_F(HuntScreens, TheHubShowsTheHuntAsItWasAtTheOpening) {
  OpenHunt(12 * 3600 - 8639);  // a second before the first fifth is over
  EXPECT_EQ(On(HuntingHome, "Hunt/Running/Time").Text(), "剩余9小时36分");
  EXPECT_NEAR(On(HuntingHome, "Hunt/Running/Bar/Fill").Fill(), 0.2, 0.001);
  EXPECT_EQ(On(HuntingHome, "Hunt/Running/Des").Text(), Tid("TID_Hunt_Part_1"));
  Advance(2);
  EXPECT_EQ(On(HuntingHome, "Hunt/Running/Des").Text(), Tid("TID_Hunt_Part_2"));

  OpenHunt(1);
  Advance(2);
  EXPECT_FALSE(On(HuntingHome, "Hunt/Finished").Visible());

  OpenHunt(0, 4);
  EXPECT_EQ(On(HuntingHome, "Hunt/Finished/Rewards").ChildCount(), 3);
  Tap(HuntingHome, "Hunt/Finished/ClaimBut");  // the server knows of no hunt
  EXPECT_TRUE(Shown(PromptTips));
  EXPECT_TRUE(On(HuntingHome, "Hunt/Finished/ClaimBut").Visible());
}

TEST_F(HuntScreens, TheTeamIsChosenAboveTheHubAndThePreviewFollowsIt) {
  Open(HuntingHomeData{HuntingHomeData::Hunt});
  Tap(HuntingHome, "Hunt/StartBut");
  Press(On(HuntingHome, "ShopBut"));  // lands on the screen above
  Advance(0.5);
  EXPECT_FALSE(Shown(Shop));
  EXPECT_EQ(Toast, Tid("TID_Tips_Common_0001"));
  EXPECT_THAT(Asked, IsEmpty());
  EXPECT_EQ(On(HuntingFind, "Base/BaseReward1/Text").Text(), "x0");
  EXPECT_EQ(On(HuntingFind, "Extra/ExtraReward4/Text").Text(), "25%");
  const auto cells = [] {
    return std::ranges::count_if(On(HuntingFind, "Roster/AllHero/All").Children(), &Node::Active);
  };
  EXPECT_EQ(cells(), 10);

  Hold(On(HuntingFind, RosterCell(1001)));
  Advance(2);
  LetGo();
  EXPECT_FALSE(Shown(RoleAttribute));
  const std::string gold = "x" + std::to_string(Data.GetSaveHeroData(1001)->fc * 12 / 5);
  EXPECT_EQ(On(HuntingFind, "Base/BaseReward1/Text").Text(), gold);
  EXPECT_NE(On(HuntingFind, "Extra/ExtraReward4/Text").Text(), "25%");

  Tap(HuntingFind, "Roster/MagicBut");
  EXPECT_FALSE(On(HuntingFind, RosterCell(1001)).Active());
  EXPECT_EQ(cells(), 10);
  Tap(HuntingFind, "Roster/MagicBut");
  EXPECT_THAT(Sounds, IsEmpty());

  Refuse<tutorial::TreasureHuntRequest>(practice::NotAllowed);
  Tap(HuntingFind, "DetermineBut");
  CloseWindow(PromptTips);
  EXPECT_EQ(On(HuntingFind, "Base/BaseReward1/Text").Text(), gold);
  Tap(HuntingFind, "CancelBut");
  EXPECT_THAT(Asked, IsEmpty());
  EXPECT_TRUE(On(HuntingHome, "Hunt/StartBut").Visible());
  EXPECT_EQ(On(MainPage, "Wealth/Vigor").Opacity(), 1);
}

TEST_F(HuntScreens, AfterALostAnswerTheHubShowsWhatTheServerDid) {
  Open(HuntingHomeData{HuntingHomeData::Hunt});
  Tap(HuntingHome, "Hunt/StartBut");
  Tap(HuntingFind, RosterCell(1001));
  Lose<tutorial::TreasureHuntRequest>();
  Tap(HuntingFind, "DetermineBut");
  CloseWindow(PromptTips);
  EXPECT_TRUE(On(HuntingHome, "Hunt/Running").Visible());

  OnServer([](practice::Call&) { practice::SetNow(practice::Now() + 12 * practice::Hour); });
  CloseWindow(HuntingHome);
  Open(HuntingHomeData{HuntingHomeData::Hunt});
  Lose<tutorial::TreasureHuntSettleRequest>();
  Tap(HuntingHome, "Hunt/Finished/ClaimBut");
  EXPECT_TRUE(Shown(PromptTips));
  EXPECT_FALSE(On(HuntingHome, "Hunt/Finished").Visible());
  EXPECT_TRUE(On(HuntingHome, "Hunt/StartBut").Visible());
}

TEST_F(HuntScreens, TargetsThatALostAnswerDismissedAreReplaced) {
  OpenTargets(Sword);
  const std::string dismissed = Rival();
  Lose<tutorial::RaiderTeamsInfoRequest>();
  Tap(HuntingSnatch, "RefreshBut");
  EXPECT_TRUE(Shown(PromptTips));
  EXPECT_NE(Rival(), dismissed);
}

TEST_F(HuntScreens, TheSettlementFillsThreeAreas) {
  FindFinishData end;
  auto& raid = end.logs.emplace_back();
  raid.set_areaid(2);
  raid.set_nickname("甲");
  raid.set_rolelevel(17);
  for (int i = 0; i < 3; ++i) *raid.add_robitemlist() = Item(Sword + i, 5 + i);
  Open(end);
  EXPECT_EQ(On(FindFinish, "Areas/Content/Area1/EnemyInfo/Name").Text(), "甲(Lv.17)");
  EXPECT_EQ(On(FindFinish, "Areas/Content/Area1/Reward2/Text").Text(), "6");
  EXPECT_EQ(On(FindFinish, "Areas/Content/Area3/Title").Text(), "第3领域");
  EXPECT_EQ(On(FindFinish, "Areas/Content/Area2/Report").Text(), "领域安全");
  EXPECT_FALSE(On(FindFinish, "Areas/Content/Area2/EnemyInfo").Visible());
}

TEST_F(HuntScreens, BothLogsTellTheSameRaidFromTheirSide) {
  RaidLogData log{{{}, {}}, 30 * 3600'000};
  *log.Data[0].add_robitemlist() = Item(item::Gold, 7);
  *log.Data[0].add_robitemlist() = Item(item::Diamonds, 2);
  log.Data[1].set_createtimemills(log.SysTime + 5000);
  const std::string items = " <color=#ffffff>金币x7</color>、 <color=#ffffff>钻石x2</color>";
  for (const auto& [screen, taken] : {std::pair(FindRecording, "抢走了"), std::pair(SnatchRecording, "获得了")}) {
    Open({screen, log});
    const Node rows = On(screen, "Frame/Scroll View").Content();
    EXPECT_THAT(rows.Child(0).Find("Des").Text(), testing::AllOf(HasSubstr("1天前"), testing::EndsWith(taken + items)));
    EXPECT_THAT(rows.Child(1).Find("Des").Text(), testing::AllOf(HasSubstr("刚刚"), Not(HasSubstr(taken))));
    EXPECT_EQ(rows.Child(0).Find("Win").Active(), screen == SnatchRecording);
    EXPECT_EQ(rows.Child(1).Find("Win").Active(), screen == FindRecording);
    CloseWindow(screen);
  }
}

TEST_F(HuntScreens, TargetsAreKeptAndOneWaitHoldsForAllDrawings) {
  OpenTargets(304104);  // from level 32
  EXPECT_EQ(Toast, Tid("TID_Tips_HuntingHome_0001"));
  OpenTargets(Sword);
  EXPECT_EQ(On(HuntingSnatch, "List/Content/TargetPre3/Extra").Text(), "概率追加:1-3");
  const std::string first = Rival();
  Hold(On(HuntingSnatch, FirstTarget + "InfoBut"));
  Advance(0.3);
  EXPECT_TRUE(Shown(NPlayTeamInfo));
  LetGo();
  Advance(0.3);
  EXPECT_FALSE(Shown(NPlayTeamInfo));

  Tap(HuntingSnatch, "RefreshBut");
  const std::string second = Rival();
  EXPECT_NE(second, first);
  EXPECT_EQ(On(HuntingSnatch, "List/Content").ChildCount(), 3);
  EXPECT_EQ(Wait(), "(5s)");
  Tap(HuntingSnatch, "RefreshBut");
  EXPECT_THAT(Asked, IsEmpty());

  Tap(HuntingSnatch, "CancelBut");
  OpenTargets(Second);
  EXPECT_FALSE(On(HuntingSnatch, "RefreshBut").Enabled());
  Advance(4);
  EXPECT_TRUE(On(HuntingSnatch, "RefreshBut").Enabled());
  Tap(HuntingSnatch, "CancelBut");
  OpenTargets(Sword);
  EXPECT_THAT(Asked, IsEmpty());
  EXPECT_EQ(Rival(), second);
  EXPECT_EQ(Wait(), "");
}

TEST_F(HuntScreens, AnEmptyBatchIsNotKeptAndAnUnreadableTeamIsLeftOut) {
  Answer<tutorial::RaiderTeamsInfoRequest>();
  OpenTargets(Sword);
  Tap(HuntingSnatch, "CancelBut");
  tutorial::RaiderTeamsInfoResponse batch;
  batch.add_teamlist()->set_teams("{\"id\":");
  batch.add_teamlist()->set_teams(R"({"id":7,"nn":"乙"})");
  batch.set_midpicitemstr("[1,2]");
  Answer<tutorial::RaiderTeamsInfoRequest>(batch);
  OpenTargets(Sword);
  ASSERT_EQ(On(HuntingSnatch, "List/Content").ChildCount(), 1);
  EXPECT_EQ(On(HuntingSnatch, "List/Content/TargetPre2/Extra").Text(), "概率追加:2");
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(HuntScreens, AFightNeedsVigourAndATeam) {
  SetCorpData(Data.GetLevelTypeConfig(10), {});
  Stock(item::Vigour, 9);
  OpenTargets(Sword);
  EXPECT_EQ(On(HuntingSnatch, "Team/FC").Text(), "0");
  Tap(HuntingSnatch, FirstTarget + "FightBut");
  EXPECT_EQ(Toast, "磁能不足");
  Stock(item::Vigour, 10);
  Tap(HuntingSnatch, FirstTarget + "FightBut");
  EXPECT_EQ(Toast, Tid("TID_Des_PVP_0020"));
  EXPECT_THAT(Asked, IsEmpty());

  Tap(HuntingSnatch, "Team/AdjustmentBut");
  Tap(On(PvEOptions, "AllHero/All").Child(1));
  Tap(PvEOptions, "DetermineBut");
  Refuse<tutorial::RaiderEnterFtRequest>(practice::Unknown);
  Tap(HuntingSnatch, FirstTarget + "FightBut");
  EXPECT_TRUE(Shown(PromptTips));
  EXPECT_TRUE(Shown(HuntingSnatch));
}

class HuntEvening : public kit::Evening {
 protected:
  void Begin() {
    EnterAs(16, [](practice::Call& call) {
      for (auto& hero : *call.Game().mutable_herolist()) hero = practice::UsualHero(hero.heroid(), 30, hero.id());
    });
    PressOn(Home, "ExpeditionBut");
  }
  void Attack() {
    PressOn(ZCHome, "ScrollViewInfo/Content/HuntingWP");
    PressOn(HuntingHome, "Snatch/304101");
    UntilAnswered();
    m_Rival = Rival();
    PressOn(HuntingSnatch, FirstTarget + "FightBut");
    UntilFighting();
  }
  void Quit() {
    PressOn(BattleUI, "Panel/Panel_Middle/Suspend/But");
    PressOn(BattleUI, "SuspendPanel/QuitGameBut/But");
    PressOn(AlertQuit, "Frame/Multi/btnDothing");
    ASSERT_TRUE(Until([] { return Shown(HuntingBattleStatistics); }, 60));
  }
  static std::string Rival() { return On(HuntingSnatch, FirstTarget + "Name").Text(); }

  std::string m_Rival;
};

TEST_F(HuntEvening, ATeamSetsOutAnotherSnatchesAndTheFirstComesHome) {
  practice::Luck() = practice::Dice(3);
  Begin();
  PressOn(ZCHome, "ScrollViewInfo/Content/Finding");
  PressOn(HuntingHome, "Hunt/StartBut");
  for (const auto& [id, hero] : Game().GetSaveHeroList()) PressOn(HuntingFind, RosterCell(id));
  const int64_t promised = std::stoll(On(HuntingFind, "Base/BaseReward1/Text").Text().substr(1));
  PressOn(HuntingFind, "DetermineBut");
  EXPECT_TRUE(On(HuntingHome, "Hunt/Running").Visible());
  PressOn(HuntingHome, "LeaveBut");

  const int vigour = Game().GetAreaPower();
  Attack();
  EXPECT_EQ(Game().GetArenaData().enemyName, m_Rival);
  FightToTheEnd();
  ASSERT_TRUE(UntilShown(HuntingBattleStatistics));
  EXPECT_EQ(Game().GetItemCount(Sword), 1);
  Advance(1);
  PressOn(HuntingBattleStatistics, "DetermineBut");
  EXPECT_NE(Rival(), m_Rival);
  EXPECT_EQ(Game().GetAreaPower(), vigour - 10);
  PressOn(HuntingSnatch, "CancelBut");
  EXPECT_EQ(On(HuntingHome, "Snatch/304101/Count").Text(), "1");
  PressOn(HuntingHome, "SnatchRecordBut");
  ASSERT_TRUE(UntilShown(SnatchRecording));
  EXPECT_THAT(On(SnatchRecording, "Frame/Scroll View").Content().Child(0).Find("Enemy/Name").Text(),
              HasSubstr(m_Rival));

  LogInAgain([](practice::Call&) { practice::SetNow(practice::Now() + 12 * practice::Hour); });
  const int64_t gold = Game().GetGold();
  PressOn(Home, "ExpeditionBut");
  PressOn(ZCHome, "ScrollViewInfo/Content/Finding");
  PressOn(HuntingHome, "Hunt/Finished/ClaimBut");
  ASSERT_TRUE(UntilShown(FindFinish));
  int64_t taken = 0, drawings = 0;
  for (const char* area : {"Area1", "Area2", "Area3"})
    if (const Node count = On(FindFinish, "Areas/Content").Find(area).Find("Reward1/Text"); count.Visible())
      taken += std::stoll(count.Text());
  EXPECT_EQ(Game().GetGold(), gold + promised - taken);
  for (int drawing = Sword; drawing <= 304104; ++drawing) drawings += Game().GetItemCount(drawing);
  EXPECT_EQ(drawings, 2);
  PressOn(FindFinish, "DetermineBut");
  PressOn(HuntingHome, "FindRecordBut");
  ASSERT_TRUE(UntilShown(FindRecording));
  EXPECT_GT(On(FindRecording, "Frame/Scroll View").Content().ChildCount(), 0);
  EXPECT_TRUE(On(HuntingHome, "Hunt/StartBut").Visible());
}

// Its hub waits out of sight behind the targets. A player without coins goes from them to the shop, from there to the
// trials, and all the way back.
TEST_F(HuntEvening, TheHuntOpensWhileItsHubWaitsBehindTheTargets) {
  Begin();
  PressOn(ZCHome, "ScrollViewInfo/Content/HuntingWP");
  PressOn(HuntingHome, "Snatch/304101");
  PressOn(MainPage, "Wealth/Vigor/VigorAdd");
  PressOn(Shop, "Tab2");
  PressOn(Shop, "Shelf2/Scroll View/Content/2007/Card/BuyBut");
  PressOn(NItemGetWayInfo, "Frame/Scroll View/Content/GetWayItem");
  PressOn(ZCHome, "ScrollViewInfo/Content/Finding");
  PressOn(HuntingHome, "LeaveBut");
  EXPECT_EQ(Music, music::Home);
  PressOn(ZCHome, "BackBut");
  PressOn(Shop, "LeaveBut");
  EXPECT_TRUE(Shown(HuntingSnatch));
  EXPECT_EQ(Music, music::Hunt);
}

TEST_F(HuntEvening, ALateRefillIsDrawnOnTheScreenThatIsBack) {
  Begin();
  Attack();
  std::string late;
  m_Wire->ToGame = [&](const kit::Wire::Frame& frame) {
    if (frame.Key != Wire<tutorial::RaiderTeamsInfoRequest>::Key) return std::vector{frame};
    late = kit::Wire::Write(frame);
    return std::vector<kit::Wire::Frame>();
  };
  Quit();
  PressOn(HuntingBattleStatistics, "DetermineBut");
  ASSERT_TRUE(Until([&] { return !late.empty(); }));
  EXPECT_EQ(Rival(), m_Rival);
  m_Wire->ToGame = {};
  m_Wire->SendRaw(late);
  EXPECT_TRUE(Until([&] { return Rival() != m_Rival; }, 1));
  EXPECT_TRUE(On(HuntingSnatch, "RefreshBut").Enabled());
  EXPECT_EQ(Game().GetItemCount(Sword), 0);  // who quits has lost
}

TEST_F(HuntEvening, ALostSettlementStillBringsNewTargets) {
  Begin();
  Attack();
  m_Wire->Lose<tutorial::RaiderSettleRequest>();
  Quit();
  ASSERT_TRUE(UntilShown(PromptTips));
  CloseWindow(PromptTips);
  PressOn(HuntingBattleStatistics, "DetermineBut");
  EXPECT_TRUE(Until([&] { return Rival() != m_Rival; }, 1));
}

TEST_F(HuntEvening, ARefusedSettlementIsToldAboveTheResult) {
  Begin();
  Attack();
  m_Wire->Refuse<tutorial::RaiderSettleRequest>(practice::Unknown);
  Quit();
  ASSERT_TRUE(UntilShown(PromptTips));
  CloseWindow(PromptTips);
  PressOn(HuntingBattleStatistics, "DetermineBut");
  EXPECT_TRUE(Shown(HuntingSnatch));
}

}  // namespace
