// The world boss as a player meets it.
#include <set>

#include "Battle/LBattlePVE.h"
#include "Common/TimeText.h"
#include "Data/TeamStore.h"
#include "Excels/LevelTables.h"
#include "Tower/StrongEvening.h"
#include "WorldBossPKProto.pb.h"

using namespace UISessionID;

namespace {

class BossEvening : public StrongEvening {
 protected:
  void OpenEventPage() {
    PressOn(Home, "Event");
    PressOn(EventHome, "Scroll View/Viewport/Content/3");
  }
  void OpenBoss() { PressOn(ActivityByWorldBoss, "Content/Day1_event/Button"); }
  void FightAWhile() {
    PressOn(WorldBoss, "Frame/FightBut");
    UntilFighting();
    Advance(8);
    QuitTheFight();
  }
  static std::string Tries() { return On(WorldBoss, "Frame/FightBut/Tries/Num").Text(); }
  static bool IsBackOnThePage() {
    return IsInPlace(ActivityByWorldBoss) && IsInPlace(EventHome) && IsInPlace(MainPage) && !Shown(WorldBoss);
  }
};

TEST_F(BossEvening, AFightItsRankingsAndNextDaysMail) {
  EnterStrong(40);
  OpenEventPage();
  OpenBoss();
  EXPECT_EQ(Tries(), "5/5");
  double dealt = 0;
  PressOn(WorldBoss, "Frame/FightBut");
  UntilFighting();
  FightToTheEnd();
  for (const auto& [position, row] : CurrentBattle().m_TotalOutPutDamages)
    dealt += IsOwnPlace(position) ? row.damage : 0;
  const std::string damage = IntToText(static_cast<int64_t>(dealt));
  ASSERT_GT(dealt, 1000);
  PressOn(WorldBossFinish, "Frame/DetermineBut");
  EXPECT_TRUE(IsBackOnThePage());

  OpenBoss();
  EXPECT_EQ(Tries(), "4/5");
  EXPECT_EQ(On(WorldBoss, "Frame/Damage/Day/Value").Text(), damage);
  for (const auto& [button, ranking] :
       {std::pair("Frame/DpTopBut", WorldBossDayTop), {"Frame/ContributeTopBut", WorldBossWeekTop}}) {
    PressOn(WorldBoss, button);
    EXPECT_EQ(On(ranking, "Frame/MyDesign/Grade/Value").Text(), damage);
    EXPECT_TRUE(On(ranking, "Frame/MyDesign/GridImg1").Visible());
    EXPECT_EQ(On(ranking, "Frame/Scroll View").Cell(1).Find("Taken/GridImg/Text").Text(), "1");
    Advance(0.5);
    Press(On(ranking, "CloseHint"));
  }
  PressOn(WorldBoss, "Frame/RuleBut");
  ASSERT_TRUE(Shown(WorldBossRule));
  for (const std::string standing : {"DayRewards", "WeekRewards"})
    EXPECT_EQ(On(WorldBossRule, "Frame/Scroll View/Content/" + standing).FindAll("Corp").at(0).ChildCount(), 3);

  LogInAgain([](practice::Call&) { practice::SetNow(practice::Now() + practice::Day); });
  PressOn(Home, "MoreBut");
  PressOn(Home, "MoreFrame/MailBut");
  const auto titles = On(Mail).FindAll("Title");
  EXPECT_EQ(std::ranges::count(titles, Tid("TID_Mail_BossDay_Title"), &Node::Text), 1);
  PressOn(Mail, "LeaveBut");
  OpenEventPage();
  OpenBoss();
  EXPECT_EQ(Tries(), "5/5");
  EXPECT_EQ(On(WorldBoss, "Frame/Damage/Day/Value").Text(), "0");
  EXPECT_EQ(On(WorldBoss, "Frame/Damage/Week/Value").Text(), damage);
}

TEST_F(BossEvening, ARefusedOrLostResultLeadsBackToThePage) {
  EnterStrong(40);
  OpenEventPage();
  OpenBoss();
  m_Wire->Refuse<tutorial::WorldBossPKSettleRequest>(practice::Fault);
  FightAWhile();
  UntilErrorIsGone();
  EXPECT_TRUE(IsBackOnThePage());
  OpenBoss();
  FightAWhile();
  CutBeforeAnswer<tutorial::WorldBossPKSettleRequest>();
  UntilErrorIsGone();
  EXPECT_TRUE(IsBackOnThePage());
  OpenBoss();
  EXPECT_EQ(Tries(), "3/5");
  EXPECT_NE(On(WorldBoss, "Frame/Damage/Day/Value").Text(), "0");
  Advance(1);
  const auto isServed = m_Wire->CutOnceServed<tutorial::WorldBossPKRequest>();
  Press(On(WorldBoss, "Frame/FightBut"));
  EXPECT_TRUE(Until(isServed));
  UntilErrorIsGone();
  EXPECT_TRUE(Until([] { return Tries() == "2/5"; })) << "the try is gone, though the fight did not begin";
  PressOn(WorldBoss, "BGBut/Text");
  EXPECT_TRUE(IsBackOnThePage());
}

TEST_F(BossEvening, NoFightWithoutATeamOrATry) {
  EnterStrong(30);
  for (int tries = 0; tries < 5; ++tries) AskServer(tutorial::WorldBossPKRequest());
  ASSERT_TRUE(Until([this] { return Sent<tutorial::WorldBossPKRequest>() == 5; }));
  SetCorpData(Game().GetLevelTypeConfig(static_cast<int>(LevelType::WorldBoss)), {});
  OpenEventPage();
  OpenBoss();
  EXPECT_EQ(On(WorldBoss, "Frame/Team/FC").Text(), "0");
  PressOn(WorldBoss, "Frame/FightBut");
  EXPECT_TRUE(Toasts("TID_Des_PVP_0020"));

  PressOn(WorldBoss, "Frame/Team/AdjustmentBut");
  PressOn(PvEOptions, "AllHero/All/1@1001");
  PressOn(PvEOptions, "DetermineBut");
  EXPECT_EQ(On(WorldBoss, "Frame/Team/FC").Text(), std::to_string(Game().GetSaveHeroData(1001)->fc));
  Advance(1);
  PressOn(WorldBoss, "Frame/FightBut");
  EXPECT_TRUE(Toasts("TID_Tips_WorldBoss_NoTries"));
  EXPECT_EQ(Sent<tutorial::WorldBossPKRequest>(), 5);
}

TEST_F(BossEvening, WhoStaysOvernightMeetsTheNextBossWithFreshTries) {
  EnterStrong(40);
  std::set<std::string> bosses;
  for (const bool onThePage : {true, false}) {
    practice::SetNow(practice::Today(0).Begin + 13 * practice::Hour);
    for (int tries = 0; tries < 5; ++tries) AskServer(tutorial::WorldBossPKRequest());
    Advance(2);
    OpenEventPage();
    if (!onThePage) OpenBoss();
    const std::string next = On(ActivityByWorldBoss, "Content/Day2_event/LevelIcon").Picture().Name();
    practice::SetNow(practice::Today(0).End);
    Advance(30);
    EXPECT_EQ(On(ActivityByWorldBoss, "Content/Day1_event/LevelIcon").Picture().Name(), next);
    if (onThePage) OpenBoss();
    EXPECT_EQ(Tries(), "5/5");
    bosses.insert(On(WorldBoss, "Frame/Boss/Name").Text());
    PressOn(WorldBoss, "BGBut/Text");
    PressOn(ActivityByWorldBoss, "Frame/LeaveBut");
  }
  EXPECT_EQ(bosses.size(), 2);
}

TEST_F(BossEvening, ASkillIsExplainedWhileItIsHeld) {
  EnterStrong(30);
  OpenEventPage();
  OpenBoss();
  Advance(0.5);
  Hold(On(WorldBoss, "Frame/Skills/Slots/SkillIcon1"));
  EXPECT_TRUE(UntilShown(SkillIntroduce));
  LetGo();
  Advance(0.2);
  EXPECT_FALSE(Shown(SkillIntroduce));
}

TEST_F(BossEvening, WithoutABossForTodayThePlayerStaysOnThePage) {
  EnterStrong(30);
  OpenEventPage();
  Game().SetWordBoss({.weekDay = 3});
  OpenBoss();
  EXPECT_TRUE(IsBackOnThePage());
}

}  // namespace
