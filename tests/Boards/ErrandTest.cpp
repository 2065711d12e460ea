// The board of the timed instructions, from the dispatch to the stage quests.
#include "Boards/BoardKit.h"
#include "Controller/Clean/Records.h"
#include "Excels/Formulas/Boards.h"
#include "GetZCleanerEventInfoProto.pb.h"
#include "Manager/QualityColor.h"

namespace {

using namespace UISessionID;
using testing::ElementsAre;

class Errands : public BoardEvening {
 protected:
  static std::string Entry(int place) { return "List/Content/ItemPre" + std::to_string(place) + "/"; }
  static std::string Card(int hero) { return "Heroes/Content/" + std::to_string(hero) + "/SquareCard/"; }
  static std::string Working() { return On(CleanHome, "Counters/Working/Value").Text(); }

  void Pick(const std::vector<int>& heroes) {
    for (const int hero : heroes) PressOn(CleanEvent, Card(hero) + "But");
  }
  void Dispatch(int place, const std::vector<int>& heroes) {
    PressOn(CleanHome, Entry(place) + "StartBut");
    Pick(heroes);
    PressOn(CleanEvent, "DetermineBut");
    Settle();
  }
  void SpeedUp(int place) {
    PressOn(CleanHome, Entry(place) + "SpeedUpBut");
    PressOn(Dialog, "Frame/btnDothing");
  }
  void Claim() {
    PressOn(CleanEventResult, "Frame/OKBut");
    Settle();
  }
  void GiveHourglasses() {
    OnServer([](practice::Call& call) { call.Grant(item::SpeedUpTool, 20); });
  }
  // What the cards in the row say, from the left.
  static std::vector<std::string> Shares() {
    std::vector<std::string> shares;
    for (const Node slot : On(CleanEvent, "Party/Slots").Children())
      shares.push_back(slot.Find("Holder").Child(0).Find("FC").Text());
    return shares;
  }
};

TEST_F(Errands, AnEvening) {
  const std::vector<int> four = {1001, 1002, 1004, 1005}, others = {1010, 1016, 1019, 1021};
  GoTo("PuriftAction");
  Outgrow();
  Dispatch(1, four);
  Dispatch(2, others);
  EXPECT_EQ(Working(), "8");
  EXPECT_EQ(On(CleanHome, "Counters/Standby/Value").Text(), "0");

  OnServer([](practice::Call& call) { call.Take(item::SpeedUpTool, call.Count(item::SpeedUpTool)); });
  SpeedUp(1);
  EXPECT_EQ(Toast, "所需脉冲溶剂不足");
  GiveHourglasses();
  const int64_t gold = Game().GetGold();
  PressOn(Dialog, "Frame/btnDothing");
  Claim();
  EXPECT_FALSE(Shown(Dialog) || Shown(CleanEventResult));
  EXPECT_GT(Game().GetGold(), gold);
  EXPECT_EQ(Working(), "4");

  LogInAgain([](practice::Call&) { practice::SetNow(practice::Now() + 5 * practice::Hour); });
  GoTo("PuriftAction");
  PressOn(CleanHome, Entry(1) + "StartBut");
  PressOn(CleanEvent, "Heroes/Content/1010");
  EXPECT_THAT(Shares(), ElementsAre("", "", "", "", "")) << "he is still away";
  EXPECT_EQ(On(CleanEvent, "Heroes/Content").Child(4).Find("SquareCard/Determine").Opacity(), 1) << "and listed late";
  PressOn(CleanEvent, "CleanEventLeaveButton");
  PressOn(CleanHome, Entry(2) + "FinishBut");
  Claim();
  EXPECT_EQ(Working(), "0");

  PressOn(CleanHome, "StageBut");
  const std::string quest = "Frame/Scroll View/Content/101/";
  PressOn(ExpeditionStageReward, quest + "Button");
  EXPECT_EQ(On(ExpeditionStageReward, quest + "textTit2").Text(), "2/3");
  EXPECT_EQ(Sent<tutorial::ZCleanerTakeQuestRequest>(), 0);
  PressOn(ExpeditionStageReward, "btnExit/Text");
  Dispatch(3, {1001, 1002, 1004, 1005, 1010});
  SpeedUp(3);
  Claim();
  PressOn(CleanHome, "StageBut");
  Settle();
  const Node take = On(ExpeditionStageReward, quest + "Button");
  PressWhileItTravels<tutorial::ZCleanerTakeQuestRequest>({take, take});
  EXPECT_TRUE(Shown(AwardBox));
  CloseWindow(AwardBox);
  PressOn(ExpeditionStageReward, quest + "Button");
  EXPECT_EQ(Sent<tutorial::ZCleanerTakeQuestRequest>(), 1);
  PressOn(ExpeditionStageReward, "btnExit/Text");
  PressOn(CleanHome, "StageBut");
  Settle();
  EXPECT_EQ(On(ExpeditionStageReward, quest + "Button/Text").Text(), "已领取");
  PressOn(ExpeditionStageReward, "btnExit/Text");
  PressOn(CleanHome, "LeaveBut");
  EXPECT_TRUE(UntilShown(ZCHome));
}

TEST_F(Errands, ThePreviewFollowsThePicks) {
  // It asks 2700, and category 1 counts one and a half times. The other one wishes for 1016.
  CleanEventData errand;
  errand.data.set_id(1205);
  errand.otherData = {errand.data, errand.data};
  errand.otherData[1].set_id(1207);
  OnServer([](practice::Call& call) {
    for (tutorial::Hero& hero : *call.Game().mutable_herolist()) {
      call.Changed(hero);
      hero.set_fc(hero.heroid() == 1004 ? 1350 : 5400);
    }
  });
  OpenWindow(errand);
  Pick({1001, 1004, 1002, 1010, 1016, 1019});
  EXPECT_EQ(Toast, Tid("TID_Tips_Common_0002"));
  EXPECT_THAT(Shares(), ElementsAre("获胜+60%", "获胜+10%", "获胜+40%", "宝物+40%", "宝物+40%"));
  EXPECT_EQ(On(CleanEvent, "Party/Win/Value").Text(), "100%");
  EXPECT_EQ(On(CleanEvent, "Party/Treasure/Value").Text(), "80%");
  EXPECT_EQ(On(CleanEvent, Card(1004) + "FC").Tint(), RedColor);
  EXPECT_EQ(On(CleanEvent, Card(1002) + "FC").Tint(), BlackColor);
  EXPECT_TRUE(On(CleanEvent, Card(1016) + "Remind").Active());
  EXPECT_FALSE(On(CleanEvent, Card(1001) + "Remind").Active());

  Advance(0.6);
  Tap(On(CleanEvent, "Party/Slots").Child(0).Find("Holder").Child(0));
  EXPECT_THAT(Shares(), ElementsAre("获胜+10%", "获胜+40%", "获胜+40%", "获胜+40%", "")) << "his card still glides";
  Pick({1019});
  EXPECT_EQ(Shares().back(), "宝物+40%");
  Advance(0.7);
  Pick({1019});
  Pick({1001, 1001});  // a double click
  Advance(0.7);
  EXPECT_EQ(Shares().back(), "宝物+60%");

  PressOn(CleanEvent, "CleanEventMagicBtn");
  std::vector<std::string> listed;
  for (const Node cell : On(CleanEvent, "Heroes/Content").Children())
    if (cell.Active()) listed.push_back(cell.Name());
  EXPECT_THAT(listed, ElementsAre("1010", "1002", "0/0", "0/0"));
}

TEST_F(Errands, PressesWaitForTheAnswer) {
  GoTo("PuriftAction");
  PressOn(CleanHome, Entry(1) + "StartBut");
  PressOn(CleanEvent, "DetermineBut");
  EXPECT_EQ(Toast, Tid("TID_Tips_Common_0001"));
  Pick({1001});
  OnServer([](practice::Call& call) { call.Take(item::ActionPower, call.Count(item::ActionPower) - 1); });
  PressOn(CleanEvent, "DetermineBut");
  EXPECT_EQ(Toast, "执行失败，驱动力不足");
  OnServer([](practice::Call& call) { call.Grant(item::ActionPower, 1); });

  const Node execute = On(CleanEvent, "DetermineBut");
  PressWhileItTravels<tutorial::ExecuteZCleanerEventRequest>(
      {execute, execute, On(CleanEvent, "CleanEventLeaveButton")});
  EXPECT_EQ(Sent<tutorial::ExecuteZCleanerEventRequest>(), 1);
  EXPECT_FALSE(Shown(ZCHome));
  EXPECT_EQ(Working(), "1");

  GiveHourglasses();
  SpeedUp(1);
  Settle();
  const Node ok = On(CleanEventResult, "Frame/OKBut");
  PressWhileItTravels<tutorial::GetRewardZCleanerEventRequest>({ok, ok});
  EXPECT_EQ(Sent<tutorial::GetRewardZCleanerEventRequest>(), 1);
  EXPECT_FALSE(Shown(PromptTips));
}

TEST_F(Errands, LostAnswersCostNothingTwiceAndLeadBackToTheBoard) {
  GoTo("PuriftAction");
  Outgrow();
  Dispatch(1, {1001, 1002, 1004, 1005, 1010});
  GiveHourglasses();
  PressOn(CleanHome, Entry(1) + "SpeedUpBut");
  const int64_t held = Game().GetItemCount(item::SpeedUpTool);
  Advance(0.5);
  Press(On(Dialog, "Frame/btnDothing"));
  ASSERT_TRUE(Until(m_Wire->CutOnceServed<tutorial::UseToolZCleanerEventRequest>()));
  ASSERT_TRUE(UntilShown(PromptTips, 20));
  EXPECT_NE(Toast, Tid("TID_Tips_Board_NoSpeedUp"));
  ASSERT_TRUE(Until([&] { return Game().GetItemCount(item::SpeedUpTool) < held; }, 20));
  const int64_t left = Game().GetItemCount(item::SpeedUpTool);
  CloseWindow(PromptTips);
  PressOn(Dialog, "Frame/btnDothing");
  Settle();
  EXPECT_EQ(Game().GetItemCount(item::SpeedUpTool), left);

  const int64_t gold = Game().GetGold();
  Press(On(CleanEventResult, "Frame/OKBut"));
  ASSERT_TRUE(Until(m_Wire->CutOnceServed<tutorial::GetRewardZCleanerEventRequest>()));
  ASSERT_TRUE(UntilShown(PromptTips, 20));
  EXPECT_FALSE(Shown(CleanEventResult) || Shown(Dialog));
  CloseWindow(PromptTips);
  PressOn(CleanHome, Entry(1) + "StartBut");
  EXPECT_GT(Game().GetGold(), gold);
}

TEST_F(Errands, TheBoardCountsDownAndAsksForWhatItLacks) {
  m_Wire->Rewrite<tutorial::GetZCleanerEventInfoRequest>([](auto& answer) {
    for (const auto& [place, seconds] : {std::pair(0, 5), std::pair(1, 3600), std::pair(2, 3599)}) {
      answer.mutable_zcleanerevent(place)->set_eventstate(event_state::UnderWay);
      answer.mutable_zcleanerevent(place)->set_eventdowntime(seconds);
    }
    answer.mutable_zcleanerevent(3)->set_eventstate(event_state::Over);
    answer.mutable_zcleanerevent(4)->set_id(77);
  });
  m_Wire->ToGame = [rewrite = m_Wire->ToGame, refusals = 1](const kit::Wire::Frame& frame) mutable {
    const bool isRefused = frame.Key == Wire<tutorial::ZCleanerLoadQuestRequest>::Key && refusals-- > 0;
    return isRefused ? std::vector{kit::Wire::Frame{frame.Key, practice::Fault}} : rewrite(frame);
  };
  GoTo("PuriftAction");
  EXPECT_EQ(TakeErrors().size(), 1u);
  CloseWindow(PromptTips);
  EXPECT_EQ(On(CleanHome, "List/Content").ChildCount(), 5);
  EXPECT_TRUE(On(CleanHome, Entry(4) + "StartBut").Active());
  Advance(6);
  EXPECT_EQ(On(CleanHome, Entry(1) + "Time/Value").Text(), "00:00:00");

  for (const auto& [place, count] : {std::pair(1, "1"), std::pair(2, "3"), std::pair(3, "2")}) {
    PressOn(CleanHome, Entry(place) + "SpeedUpBut");
    ASSERT_TRUE(UntilShown(Dialog));
    EXPECT_EQ(On(Dialog, "Frame/Text1").Text(), std::string("请确认是否加速，此次加速将消耗") + count + "个加速道具。");
    PressOn(Dialog, "Frame/btnNothing");
  }

  const int64_t loads = Sent<tutorial::GetZCleanerEventInfoRequest>();
  practice::SetNow(practice::Now() + practice::Hour);  // the machine has slept
  Advance(2);
  EXPECT_EQ(Sent<tutorial::GetZCleanerEventInfoRequest>(), loads + 1);
  EXPECT_EQ(TakeErrors().size(), 1u) << "the unknown errand";
  EXPECT_EQ(On(CleanHome, "List/Content").ChildCount(), 5);
  PressOn(CleanHome, "StageBut");
  ASSERT_TRUE(UntilShown(ExpeditionStageReward));
  EXPECT_EQ(On(ExpeditionStageReward, "Frame/Scroll View/Content").ChildCount(), 8);
}

TEST_F(Errands, TheResultTellsWhatWasFound) {
  const struct {
    CleanEventResultData Result;
    std::vector<std::string> Texts;  // of the base block and its two slots, then of the extra one
  } cases[] = {
      {{}, {"结果：空手而归", "", "", "结果:没有发现宝物", "", ""}},
      {{{{item::Gold, 0}}, {{item::Gold, 0}}}, {"结果:发现宝物", "", "", "结果:没有发现宝物", "", ""}},
      {{{{item::Gold, 3}}, {{item::Gold, 0}, {item::Diamonds, 5}, {item::Gold, 9}}},
       {"结果:发现宝物", "x3", "", "结果:发现宝物", "", "x5"}},
  };
  for (const auto& each : cases) {
    OpenWindow(each.Result);
    ASSERT_TRUE(UntilShown(CleanEventResult));
    std::vector<std::string> texts;
    for (const char* name : {"Frame/Base", "Frame/Extra"}) {
      const Node block = On(CleanEventResult, name);
      texts.push_back(block.Find("Result").Text());
      for (const Node slot : block.Find("Slots").Children())
        texts.push_back(slot.Active() ? slot.Find("Count").Text() : "");
    }
    EXPECT_EQ(texts, each.Texts);
    CloseWindow(CleanEventResult);
  }
}

}  // namespace
