// The tower as a player meets it.
#include "Battle/Hero/LHeroBattle.h"
#include "Battle/LBattlePVE.h"
#include "Controller/Babel/Records.h"
#include "DarkSpacePortalProto.pb.h"
#include "DarkSpaceResetProto.pb.h"
#include "DarkSpaceSettleProto.pb.h"
#include "Data/NewAttempts.h"
#include "Tower/StrongEvening.h"

using namespace UISessionID;

namespace {

class TowerEvening : public StrongEvening {
 protected:
  void OpenTower() {
    PressOn(Home, "ExpeditionBut");
    PressOn(ZCHome, "ScrollViewInfo/Content/BlackRoom");
    UntilLoaded();
  }
  void UntilLoaded() {
    ASSERT_TRUE(UntilShown(BabelHome));
    UntilAnswered();
  }
  void StartFight() {
    PressOn(BabelHome, "Floor/EnemyCorp/StartBut");
    UntilFighting();
  }
  void LetThemFight() {
    CurrentBattle().SetAutoFight(true);
    FightToTheEnd();
  }
  void FightFloor() {
    StartFight();
    LetThemFight();
    PressOn(BabelBattleStatistics, "DetermineBut");
    UntilLoaded();
  }
  void GoUp() {
    const std::string before = Progress();
    PressOn(BabelHome, "Floor/Next/Door");
    ASSERT_TRUE(Until([&] { return Progress() != before; }));
  }
  static std::string Progress() { return On(BabelHome, "Floor/Progress").Text(); }
  static bool Sees(const std::string& part) { return On(BabelHome, "Floor/" + part).Visible(); }
  static Node Card(const std::string& side, int place) {
    return On(BabelHome, side + "/Hero" + std::to_string(place)).Child(0);
  }
  // The health and energy bars of the team, then of the guards.
  static std::vector<double> Bars() {
    std::vector<double> bars;
    for (const auto& [side, health] : {std::pair("Team/Corp", "OwnHPFill"), {"Floor/EnemyCorp", "EnemyHPFill"}})
      for (int place = 1; place <= 5; ++place)
        if (const Node card = Card(side, place))
          for (const Node both = card.Find("Blood"); const char* bar : {health, "EPFill"})
            bars.push_back(both.Opacity() * both.Find(bar).Fill());
    return bars;
  }

  // --- Short cuts, past the screens ---
  template <typename Message>
  auto Ask(const Message& request) {
    std::optional<typename Wire<Message>::Answer> answer;
    AskServer(request, [&](const auto& reply) { answer = reply.Read(); });
    Until([&] { return answer.has_value(); });
    return answer.value();
  }
  static void Tell(tutorial::DarkSpaceHeroStatus& status, int64_t id, int hp) {
    status.set_heroid(id);
    status.set_hp(hp);
    status.set_energy(300);
    status.set_isalive(hp > 0);
  }
  static int64_t IdOf(int hero) { return Game().GetSaveHeroData(hero)->id; }
  void SkipFloors(int first, int last) {
    for (int floor = first; floor <= last; ++floor) {
      tutorial::DarkSpaceSettleRequest request;
      request.set_floor(floor);
      if (floor % 5) {
        request.set_issuccess(true);
        request.set_timecost(125);
        Tell(*request.add_herostatus(), IdOf(1001), INT32_MAX);
      }
      Ask(request);
      if (floor < 40) Ask(tutorial::DarkSpacePortalRequest());
    }
  }
  // A defeat on the first floor: the health of own heroes by config id, and that of the first guards.
  void Lose(const std::map<int, int>& own, const std::vector<int>& guards = {}) {
    const auto state = Ask(tutorial::DarkSpaceLoadDataRequest());
    tutorial::DarkSpaceSettleRequest request;
    request.set_floor(1);
    request.set_issuccess(false);
    for (const auto& [hero, hp] : own) Tell(*request.add_herostatus(), IdOf(hero), hp);
    for (const int hp : guards) {
      const int guard = state.enermy(request.enermystatus_size()).heroid();
      Tell(*request.add_enermystatus(), guard, hp);
    }
    Ask(request);
  }
  void EnterReadyToSweep() {  // floors 1 to 15, in 45 minutes or for two hourglasses
    EnterStrong(30);
    SkipFloors(1, 16);
    Ask(tutorial::DarkSpaceResetRequest());
    OpenTower();
    PressOn(BabelHome, "Floor/EnemyCorp/StartBut");
  }
  void HoldHourglasses(int count) {
    OnServer([count](practice::Call& call) {
      call.Take(item::SpeedUpTool, call.Count(item::SpeedUpTool));
      call.Give(item::SpeedUpTool, count);
    });
  }
};

TEST_F(TowerEvening, SixFloorsAResetAndASweep) {
  EnterStrong(40);
  OpenTower();
  EXPECT_EQ(Progress(), "1/40");
  const std::vector<double> fresh = Bars();
  FightFloor();
  EXPECT_FALSE(Sees("EnemyCorp"));
  GoUp();
  const std::vector<double> wounded = Bars();
  EXPECT_NE(wounded, fresh);

  StartFight();
  Advance(6);
  QuitTheFight();
  UntilLoaded();
  EXPECT_EQ(Bars(), wounded);
  EXPECT_EQ(Sent<tutorial::DarkSpaceSettleRequest>(), 1);
  EXPECT_TRUE(IsInPlace(MainPage));

  for (int floor = 2; floor <= 4; ++floor) FightFloor(), GoUp();
  EXPECT_FALSE(Sees("TopBut"));
  PressOn(BabelHome, "Floor/Award/Box");
  PressOn(AwardBox, "BGBut/Tips");
  GoUp();
  FightFloor();
  EXPECT_EQ(Progress(), "6/40");

  PressOn(BabelHome, "ResetBut");
  PressOn(BabelExplore, "Frame/multi/btnDothing");
  EXPECT_EQ(Bars(), fresh);
  PressOn(BabelHome, "Floor/EnemyCorp/StartBut");
  EXPECT_EQ(On(BabelExplore, "Frame/QText").Text(), "检测到探索数据，自动清剿虫洞数量为6重，耗时0小时15分钟");
  PressOn(BabelExplore, "Frame/multi/btnNothing");
  EXPECT_EQ(On(BabelExplore, "Frame/Process/Clock").Text(), "00:15:00");
  EXPECT_EQ(On(BabelExplore, "Frame/Process/Tip").Text(), "[ 当前重数:1 ] ");
  Advance(2.5);
  EXPECT_EQ(On(BabelExplore, "Frame/Process/Clock").Text(), "00:14:58");
  PressOn(BabelExplore, "Frame/multi/btnNothing");
  EXPECT_EQ(Music, music::Home);
  EXPECT_TRUE(Shown(ZCHome));

  LogInAgain([](practice::Call&) { practice::SetNow(practice::Now() + 15 * practice::Minute); });
  OpenTower();
  PressOn(BabelExplore, "Frame/btnAlone");
  EXPECT_EQ(On(BabelExploreFinish, "Frame/Report").Text(), "跃迁能级推进至6重");
  EXPECT_GT(On(BabelExploreFinish, "Frame/ItemList").ChildCount(), 2);
  PressOn(BabelExploreFinish, "BGBut/Text");
  EXPECT_EQ(Progress(), "6/40");
  EXPECT_TRUE(Sees("EnemyCorp"));
  PressOn(BabelHome, "ResetBut");
  EXPECT_TRUE(Toasts("TID_Tips_Babel_ResetsUsed"));
  EVENT_NEW_ATTEMPTS();  // a new day has begun meanwhile
  PressOn(BabelHome, "ResetBut");
  EXPECT_TRUE(Shown(BabelExplore));
}

TEST_F(TowerEvening, WhatIsCarriedOutlastsACutAndANewLogin) {
  EnterStrong(22);  // they win, but not unhurt
  OpenTower();
  StartFight();
  LetThemFight();
  std::vector<int> left;
  for (int place = 1; place <= 5; ++place)
    left.push_back(static_cast<int>(std::ceil(CurrentBattle().GetHeroByPosID(place)->m_Health)));
  CutBeforeAnswer<tutorial::DarkSpaceSettleRequest>();
  UntilErrorIsGone();
  UntilLoaded();
  GoUp();
  const std::vector<double> bars = Bars();

  LogInAgain();
  OpenTower();
  EXPECT_EQ(Bars(), bars);
  const auto state = Ask(tutorial::DarkSpaceLoadDataRequest());
  ASSERT_EQ(state.hero_size(), 5);
  int wounded = 0;
  for (int place = 0; place < 5; ++place) {
    const int full = Game().GetSaveHeroData(Heroes[place])->hp;
    const auto kept = std::ranges::find(state.hero(), IdOf(Heroes[place]), &tutorial::DarkSpaceHeroStatus::heroid);
    EXPECT_EQ(kept->hp(), std::min(left[place], full));
    wounded += kept->hp() < full;
  }
  EXPECT_GT(wounded, 0);
}

TEST_F(TowerEvening, TheFallenStayOutAndTheWoundedFightAsTheyAre) {
  EnterStrong(30);
  Lose({{1001, 0}, {1016, 777}}, {0, 0, 0, 0, 555});
  OpenTower();
  EXPECT_FALSE(Card("Team/Corp", 5));
  int fallen = 0;
  for (const Node plate : On(BabelHome, "Floor/EnemyCorp").FindAll("DetermineText")) fallen += plate.Text() == "已阵亡";
  EXPECT_EQ(fallen, 4);

  PressOn(BabelHome, "Team/AdjustmentBut");
  EXPECT_FALSE(IsInPlace(BabelHome));
  EXPECT_EQ(On(PvEOptions, "AllHero/All/1@1001").FindAll("DetermineText").at(0).Text(), Tid("TID_UI_Team_0009"));
  PressOn(PvEOptions, "DetermineBut");

  StartFight();
  const auto fighter = [](int place) { return CurrentBattle().GetHeroByPosID(place); };
  int wounded = 0;
  for (int place = 1; place <= 4; ++place)
    wounded += fighter(place)->m_HeroId == 1016 && fighter(place)->m_Health == 777;
  EXPECT_EQ(wounded, 1);
  EXPECT_EQ(fighter(6)->m_Health, 555);
  EXPECT_GE(fighter(6)->m_Energy, 300);
  EXPECT_FALSE(fighter(5) || fighter(7));
}

TEST_F(TowerEvening, ADefeatLeavesNobodyToFight) {
  EnterStrong(3);
  OpenTower();
  FightFloor();
  EXPECT_TRUE(Sees("EnemyCorp"));
  EXPECT_EQ(On(BabelHome, "Team/FC").Text(), "0");
  PressOn(BabelHome, "Floor/EnemyCorp/StartBut");
  EXPECT_TRUE(Toasts("TID_Des_PVP_0020"));
  EXPECT_TRUE(Shown(BabelHome));
}

TEST_F(TowerEvening, GuardsWhoAllFellWithTheLastHeroAreWalkedPast) {
  EnterStrong(30);
  Lose({{1001, 0}}, {0, 0, 0, 0, 0});
  OpenTower();
  PressOn(BabelHome, "Floor/EnemyCorp/StartBut");
  ASSERT_TRUE(UntilShown(BabelBattleStatistics, 20));
  PressOn(BabelBattleStatistics, "DetermineBut");
  UntilLoaded();
  EXPECT_TRUE(Sees("Next"));
}

TEST_F(TowerEvening, RefusalsLeaveAWayBack) {
  EnterStrong(60);
  m_Wire->Refuse<tutorial::DarkSpaceLoadDataRequest>(practice::Fault);
  OpenTower();
  UntilErrorIsGone();
  PressOn(BabelHome, "LeaveBut");
  m_Wire->Refuse<tutorial::DarkSpaceSettleRequest>(practice::Fault);
  PressOn(ZCHome, "ScrollViewInfo/Content/BlackRoom");
  StartFight();
  LetThemFight();
  UntilErrorIsGone();
  EXPECT_TRUE(IsInPlace(MainPage));

  m_Wire->Refuse<tutorial::DarkSpaceResetRequest>(practice::NoResetsLeft);
  PressOn(BabelHome, "ResetBut");
  const long loads = Sent<tutorial::DarkSpaceLoadDataRequest>();
  PressOn(BabelExplore, "Frame/multi/btnDothing");
  EXPECT_TRUE(Toasts("TID_Tips_Babel_NoResets"));
  EXPECT_EQ(Sent<tutorial::DarkSpaceLoadDataRequest>(), loads);
  PressOn(BabelExplore, "Frame/multi/btnNothing");
  EXPECT_FALSE(Shown(BabelExplore));
}

TEST_F(TowerEvening, ChestAndPortalAreSentOnceUnlessRefused) {
  EnterStrong(30);
  SkipFloors(1, 4);
  OpenTower();
  m_Wire->Sent.clear();
  for (int presses = 0; presses < 3; ++presses) {
    PressOn(BabelHome, "Floor/Award/Box");
    Advance(0.25);
  }
  PressOn(AwardBox, "BGBut/Tips");
  EXPECT_EQ(Sent<tutorial::DarkSpaceSettleRequest>(), 1);
  for (int presses = 0; presses < 2; ++presses) PressOn(BabelHome, "Floor/Next/Door");
  ASSERT_TRUE(Until([] { return Progress() == "6/40"; }));
  EXPECT_EQ(Sent<tutorial::DarkSpacePortalRequest>(), 1);

  SkipFloors(6, 9);
  PressOn(BabelHome, "LeaveBut");
  PressOn(ZCHome, "ScrollViewInfo/Content/BlackRoom");
  m_Wire->Sent.clear();
  m_Wire->Refuse<tutorial::DarkSpaceSettleRequest>(practice::Fault);
  for (int presses = 1; presses <= 2; ++presses) {
    PressOn(BabelHome, "Floor/Award/Box");
    UntilErrorIsGone();
    EXPECT_EQ(Sent<tutorial::DarkSpaceSettleRequest>(), presses);
  }
}

TEST_F(TowerEvening, AChestWhoseAnswerIsLostGivesWayToThePortal) {
  EnterStrong(30);
  SkipFloors(1, 4);
  OpenTower();
  Advance(1);
  Press(On(BabelHome, "Floor/Award/Box"));
  CutBeforeAnswer<tutorial::DarkSpaceSettleRequest>();
  UntilErrorIsGone();
  GoUp();
  EXPECT_EQ(Progress(), "6/40");
}

TEST_F(TowerEvening, WhoLeavesAnOpeningChestHasWhatWasInIt) {
  EnterStrong(30);
  SkipFloors(1, 4);
  OpenTower();
  const int64_t diamonds = Game().GetGem();
  PressOn(BabelHome, "Floor/Award/Box");
  Ask(tutorial::DarkSpaceLoadDataRequest());  // the chest's answer comes first
  PressOn(BabelHome, "LeaveBut");
  Advance(2);
  EXPECT_FALSE(Shown(AwardBox));
  EXPECT_GT(Game().GetGem(), diamonds);
  PressOn(ZCHome, "ScrollViewInfo/Content/BlackRoom");
  UntilLoaded();
  GoUp();
  EXPECT_EQ(Progress(), "6/40");
}

TEST_F(TowerEvening, AChestThatIsLeftAtOnceShowsNothingLater) {
  EnterStrong(30);
  SkipFloors(1, 39);
  OpenTower();
  Advance(1);
  Press(On(BabelHome, "Floor/Award/Box"));
  Press(On(BabelHome, "LeaveBut"));
  Advance(2);
  EXPECT_FALSE(Shown(AwardBox));
  PressOn(ZCHome, "ScrollViewInfo/Content/BlackRoom");
  UntilLoaded();
  EXPECT_EQ(Progress(), "40/40");
  EXPECT_FALSE(Sees("Award") || Sees("Next")) << "the top has neither";
}

TEST_F(TowerEvening, AnInstantSweepNeedsItsHourglasses) {
  EnterReadyToSweep();
  HoldHourglasses(1);
  EXPECT_EQ(On(BabelExplore, "Frame/multi/Consume/textCount").Text(), "2");
  PressOn(BabelExplore, "Frame/multi/btnDothing");
  EXPECT_TRUE(Toasts("TID_Tips_Babel_NoSpeedUps"));
  EXPECT_EQ(Sent<tutorial::DarkSpaceSweepRequest>(), 0);
  HoldHourglasses(2);
  PressOn(BabelExplore, "Frame/multi/btnDothing");
  PressOn(BabelExploreFinish, "BGBut/Text");
  EXPECT_EQ(Progress(), "16/40");
}

TEST_F(TowerEvening, ARunningSweepIsFinishedAndThenCollected) {
  EnterReadyToSweep();
  HoldHourglasses(2);
  PressOn(BabelExplore, "Frame/multi/btnNothing");
  PressOn(BabelExplore, "Frame/multi/btnDothing");
  EXPECT_EQ(On(BabelExplore, "Frame/Process/Title").Text(), "你的英雄探索至:16/40");
  EXPECT_FALSE(On(BabelExplore, "Frame/multi").Visible());
  PressOn(BabelExplore, "Frame/btnAlone");
  EXPECT_TRUE(Shown(BabelExploreFinish));
}

TEST_F(TowerEvening, ASweepWhoseAnswerIsLostShowsWhereItLed) {
  EnterReadyToSweep();
  HoldHourglasses(2);
  Press(On(BabelExplore, "Frame/multi/btnDothing"));
  CutBeforeAnswer<tutorial::DarkSpaceSweepRequest>();
  UntilErrorIsGone();
  EXPECT_EQ(Progress(), "16/40");
}

TEST_F(TowerEvening, ASweepThatEndsBeforeThePlayersEyesCostsNothing) {
  EnterReadyToSweep();
  HoldHourglasses(0);
  PressOn(BabelExplore, "Frame/multi/btnNothing");
  Advance(2);
  practice::SetNow(practice::Now() + practice::Hour);  // the machine sleeps
  Advance(2);
  EXPECT_EQ(On(BabelExplore, "Frame/Process/Clock").Text(), "00:00:00");
  PressOn(BabelExplore, "Frame/multi/btnDothing");
  PressOn(BabelExplore, "Frame/btnAlone");
  EXPECT_TRUE(UntilShown(BabelExploreFinish));
}

TEST_F(TowerEvening, RecordsRulesAndGuardsAreExplained) {
  EnterStrong(30);
  OpenTower();
  PressOn(BabelHome, "Floor/TopBut");
  EXPECT_TRUE(Toasts("TID_Tips_Babel_NoRecord"));
  SkipFloors(1, 1);
  PressOn(BabelHome, "Floor/TopBut");
  EXPECT_EQ(On(BabelTop, "Frame/Holder/Name").Text(), Game().GetOwnName());
  EXPECT_EQ(On(BabelTop, "Frame/Holder/Time").Text(), "0:2'5''000");
  PressOn(BabelTop, "BGBut/Text");
  PressOn(BabelHome, "RuleBut");
  EXPECT_EQ(On(BabelRule, "Frame/Scroll View/Content").ChildCount(), 2 + 14) << "two are the forms";
  PressOn(BabelRule, "BGBut/Text");
  Tap(Card("Floor/EnemyCorp", 1).Find("But"));
  EXPECT_TRUE(Shown(HeroInfoShow));
}

TEST_F(TowerEvening, TheRevivalAsksBeforeItTakesDiamonds) {
  EnterStrong(30);
  OnServer([](practice::Call& call) { call.Give(item::Diamonds, 50); });
  Lose({{1001, 0}});
  std::vector<tutorial::DarkSpaceHeroStatus> fallen(2);
  Tell(fallen[0], 123456, 0);
  Tell(fallen[1], IdOf(1001), 0);
  const std::string card = "Frame/Scroll View/Content/" + std::to_string(IdOf(1001)) + "/But";
  OpenWindow(BabelReviveData{fallen, 0});
  PressOn(BabelRevive, card);
  EXPECT_TRUE(Toasts("TID_Tips_Babel_NoRevives"));
  EXPECT_EQ(On(BabelRevive, "Frame/Scroll View/Content").ChildCount(), 1);
  CloseWindow(BabelRevive);
  OpenWindow(BabelReviveData{fallen, 1});
  PressOn(BabelRevive, card);
  PressOn(Dialog, "Frame/btnDothing");
  EXPECT_FALSE(Shown(Dialog));
  EXPECT_TRUE(Ask(tutorial::DarkSpaceLoadDataRequest()).hero().empty());
}

}  // namespace
