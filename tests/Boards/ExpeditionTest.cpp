// The board of the battle instructions, and the pop-ups that both boards share.
#include "Battle/LBattlePVE.h"
#include "Boards/BoardKit.h"
#include "Controller/Expedition/Records.h"
#include "Data/TeamStore.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/Formulas/Boards.h"
#include "GetZCleanerEventInfoProto.pb.h"
#include "Manager/LBattleManagement.h"
#include "ZCleanerLogProto.pb.h"

namespace {

using namespace UISessionID;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using Instruction = tutorial::ZCleanerEventInfo;

class Expedition : public BoardEvening {
 protected:
  void Accept() {
    PressOn(ExpeditionHome, "AcceptBut");
    Advance(1.3);
  }
  void OpenPin(int place) {
    Tap(On(ExpeditionHome, "Map").Child(place).Find("Button"));
    Settle();
  }
  // The first instruction of the board, as a server might send it.
  void OpenChanged(const std::function<void(Instruction&)>& change) {
    m_Wire->Rewrite<tutorial::GetZCleanerEventInfoRequest>(
        [=](auto& answer) { change(*answer.mutable_zcleanerevent(0)); });
    CloseWindow(ExpeditionEvent);
    CloseWindow(ExpeditionHome);
    OpenWindow(ExpeditionHome);
    Settle();
    m_Wire->ToGame = {};
    OpenPin(0);
  }
  void GoToOneOrder() {
    SetTeam({1021, 1001, 1002, 1016, 1004});
    GoTo("Exterminate");
    Accept();
  }
  static void SetTeam(const std::array<int, 5>& heroes) { SetCorpData(Game().GetLevelTypeConfig(9), heroes); }
  static std::string Count() { return On(ExpeditionHome, "Count").Text(); }
};

TEST_F(Expedition, AnEvening) {
  GoTo("Exterminate");
  EXPECT_EQ(Count(), "指令 0/6");
  const int64_t gold = Game().GetGold();
  PressOn(ExpeditionHome, "AcceptBut");
  Advance(0.4);
  Shot("expedition-search");
  Press(On(ExpeditionHome, "AcceptBut"));  // the search still plays
  Advance(1);
  EXPECT_EQ(Sent<tutorial::CreateZCleanerEventRequest>(), 1);
  Accept();
  EXPECT_EQ(Count(), "指令 2/6");
  EXPECT_EQ(Game().GetGold(), gold - 2000);

  OpenPin(0);
  PressOn(ExpeditionEvent, "AbandonBut");
  PressOn(MessagesTypeTwo, "Frame/btnDothing");
  Settle();
  EXPECT_FALSE(Shown(ExpeditionEvent) || Shown(MessagesTypeTwo));
  EXPECT_EQ(Count(), "指令 1/6");

  Outgrow();
  SetTeam({});
  OpenPin(0);
  const std::string name = On(ExpeditionEvent, "Scenery/Name").Text();
  Hold(On(ExpeditionEvent, "EnemyBut"));
  Advance(0.5);
  EXPECT_EQ(On(NPlayTeamInfo, "Content/Corp").ChildCount(), 5);
  Shot("expedition-enemies");
  LetGo();
  PressOn(ExpeditionEvent, "FightBut");
  EXPECT_EQ(Toast, Tid("TID_Tips_Common_0001"));
  PressOn(ExpeditionEvent, "Team/AdjustmentBut");
  for (const char* hero : {"1@1021", "1@1005", "2@1010", "3@1019", "3@1004"})
    PressOn(PvEOptions, std::string("AllHero/All/") + hero);
  PressOn(PvEOptions, "DetermineBut");
  const int axis = Game().GetAxis();
  PressOn(ExpeditionEvent, "FightBut");
  UntilFighting();
  EXPECT_EQ(Game().GetAxis(), axis - 2);
  EXPECT_FALSE(Shown(ExpeditionHome));
  Shot("expedition-fight");
  FightToTheEnd();
  ASSERT_TRUE(UntilShown(ExpeditionFinish));
  EXPECT_GT(Game().GetFarawayCoin(), 0);
  Advance(2);
  Shot("expedition-won");

  PressOn(ExpeditionFinish, "DetermineBut");
  PressOn(ExpeditionHome, "LogBut");
  Settle();
  EXPECT_EQ(Count(), "指令 0/6");
  EXPECT_THAT(On(ExpeditionRecording, "Frame/Scroll View/Content/0/Des").Text(), HasSubstr("完成“" + name + "”"));
  PressOn(ExpeditionRecording, "btnExit/Text");
  PressOn(ExpeditionHome, "LeaveBut");
  EXPECT_TRUE(UntilShown(ZCHome));
}

TEST_F(Expedition, TheBoardRefusesWhatTheServerWouldAndFollowsTheDay) {
  GoTo("Exterminate");
  for (const char* price : {"1000", "1000", "1000", "3000", "3000"}) {
    EXPECT_EQ(On(ExpeditionHome, "Cost/Text").Text(), price);
    Accept();
  }
  OnServer([](practice::Call& call) { call.Take(item::Gold, call.Count(item::Gold) - 2999); });
  Accept();
  EXPECT_TRUE(Shown(NItemGetWayInfo));
  CloseWindow(NItemGetWayInfo);
  OnServer([](practice::Call& call) { call.Grant(item::Gold, 1); });
  Accept();
  Accept();
  EXPECT_EQ(Toast, Tid("TID_Tips_ZCleaner_0001")) << "a full board comes before the gold";
  EXPECT_EQ(Sent<tutorial::CreateZCleanerEventRequest>(), 6);

  practice::SetNow(practice::Today().End - 3);
  PressOn(ExpeditionHome, "ShopBut");
  PressOn(Shop, "LeaveBut");
  Settle();
  EXPECT_EQ(On(ExpeditionHome, "Cost/Text").Text(), "8000");
  PressOn(AlertQuit, "Frame/btnAlone");
  EXPECT_EQ(On(ExpeditionHome, "Cost/Text").Text(), "1000");
  EXPECT_EQ(On(ExpeditionHome, "Map").ChildCount(), 6);
  practice::SetNow(practice::Today().End + practice::Hour);  // the machine has slept
  EXPECT_TRUE(UntilShown(AlertQuit));
}

TEST_F(Expedition, NothingIsAcceptedBeforeTheBoardHasLoaded) {
  m_Wire->Refuse<tutorial::GetZCleanerEventInfoRequest>(practice::Unknown);
  GoTo("Exterminate");
  CloseWindow(PromptTips);
  Accept();
  EXPECT_EQ(Sent<tutorial::CreateZCleanerEventRequest>(), 0);
  PressOn(ExpeditionHome, "LeaveBut");
  EXPECT_TRUE(UntilShown(ZCHome));
}

TEST_F(Expedition, TheMapIsTheServersAfterALostAnswer) {
  GoTo("Exterminate");
  Press(On(ExpeditionHome, "AcceptBut"));
  ASSERT_TRUE(Until(m_Wire->CutOnceServed<tutorial::CreateZCleanerEventRequest>()));
  ASSERT_TRUE(Until([] { return Count() == "指令 1/6"; }, 20));
  CloseWindow(PromptTips);

  OpenPin(0);
  PressOn(ExpeditionEvent, "AbandonBut");
  const auto isServed = m_Wire->CutOnceServed<tutorial::DeleteZCleanerEventRequest>();
  Advance(0.5);
  Press(On(MessagesTypeTwo, "Frame/btnDothing"));
  ASSERT_TRUE(Until(isServed));
  ASSERT_TRUE(Until([] { return Shown(ExpeditionHome) && Count() == "指令 0/6"; }, 20));
  EXPECT_FALSE(Shown(ExpeditionEvent));
  CloseWindow(PromptTips);
  PressOn(ExpeditionHome, "CorpsBut");
  PressOn(CorpsPreset, "LeaveBut");
  PressOn(ExpeditionHome, "LeaveBut");
  EXPECT_TRUE(UntilShown(ZCHome));
}

TEST_F(Expedition, AnOrderWithACountdownHasTheLargePinAndReloadsTheMapOnce) {
  GoToOneOrder();
  OpenChanged([](Instruction& order) {
    order.set_id(1001);
    order.set_eventstate(event_state::UnderWay);
    order.set_eventdowntime(5);
  });
  const Node pin = On(ExpeditionHome, "Map").Child(0);
  EXPECT_TRUE(pin.Find("Countdown").Active() && !pin.Find("Over").Active());
  const int loads = Sent<tutorial::GetZCleanerEventInfoRequest>();
  Advance(12);
  EXPECT_EQ(Sent<tutorial::GetZCleanerEventInfoRequest>(), loads + 1);
  EXPECT_FALSE(pin);
  EXPECT_EQ(On(ExpeditionHome, "Map").ChildCount(), 1);
}

TEST_F(Expedition, TheDetailShowsWhatItCanAndPaysForNoBattleThatCannotBeFought) {
  GoToOneOrder();
  OpenChanged([](Instruction& order) {
    order.mutable_battleteam()->clear_battleeventtag();
    order.mutable_battleteam()->set_recomherolist("");
    order.mutable_battleteam()->clear_herolist();
    order.clear_baseitems();
    for (const practice::Goods goods :
         {practice::Goods(item::PlayerExperience, 5), {item::Gold, 6}, {item::Diamonds, 7}})
      *order.add_baseitems() = goods.Listed();
  });
  EXPECT_THAT(TakeErrors(), ElementsAre());
  EXPECT_FALSE(On(ExpeditionEvent, "Effects/Tags/Tag1").Active());
  EXPECT_FALSE(On(ExpeditionEvent, "Rewards/Reward1").Active());
  EXPECT_EQ(On(ExpeditionEvent, "Rewards/Reward2/Count").Text(), "x7");
  EXPECT_EQ(On(ExpeditionEvent, "Rewards/Reward2/item").ChildCount(), 1);
  Hold(On(ExpeditionEvent, "EnemyBut"));
  ASSERT_TRUE(UntilShown(NPlayTeamInfo));
  EXPECT_EQ(On(NPlayTeamInfo, "Content/Corp").ChildCount(), 0);
  LetGo();
  PressOn(ExpeditionEvent, "FightBut");
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("ZC battle heroList = nil")));
  ASSERT_TRUE(UntilShown(PromptTips));
  CloseWindow(PromptTips);

  for (const char* buffs : {"[[10001,", "[[10001]]", "7"}) {
    OpenChanged([=](Instruction& order) { order.mutable_battleteam()->set_buffstr(buffs); });
    PressOn(ExpeditionEvent, "FightBut");
    EXPECT_EQ(TakeErrors().size(), 1u) << buffs;
    EXPECT_TRUE(Shown(PromptTips)) << buffs;
    CloseWindow(PromptTips);
  }
  EXPECT_EQ(Sent<tutorial::ExecuteZCleanerEventRequest>(), 0);
  PressOn(ExpeditionEvent, "LeaveBut");
  PressOn(ExpeditionHome, "LeaveBut");
  EXPECT_TRUE(UntilShown(ZCHome));
}

TEST_F(Expedition, ABattleIsPaidOnceStandsOnItsSceneAndAlwaysLeadsBack) {
  constexpr int Scene = 50200009;
  GoToOneOrder();
  SetTeam({0, 1001, 0, 1004, 0});
  OpenChanged([](Instruction& order) {
    order.mutable_battleteam()->set_backgroundres(Scene);
    order.mutable_battleteam()->set_buffstr("[[7,1,3]]");  // which the tables lack
  });
  const Node fight = On(ExpeditionEvent, "FightBut");
  PressWhileItTravels<tutorial::ExecuteZCleanerEventRequest>({fight, fight, On(ExpeditionEvent, "LeaveBut")});
  UntilFighting();
  EXPECT_EQ(Sent<tutorial::ExecuteZCleanerEventRequest>(), 1);
  EXPECT_TRUE(Find("BattleCanvas/BattleScene/changjing/Picture").Picture());
  EXPECT_TRUE(GetMgr(mgr_name::BattleView).GetResourceByResID(Scene));
  EXPECT_TRUE(CurrentBattle().GetHeroByPosID(2) && !CurrentBattle().GetHeroByPosID(4)) << "the team has no gaps";

  EVENT_BATTLE_HALFWAY_QUIT();
  PressOn(ExpeditionFailure, "RetureBut");
  Settle();
  EXPECT_EQ(Count(), "指令 1/6");

  OpenPin(0);
  PressOn(ExpeditionEvent, "FightBut");
  UntilFighting();
  EXPECT_THAT(TakeErrors(), Each(HasSubstr("LBuffConfig has no buff"))) << "the fights go on without it";
  m_Wire->Refuse<tutorial::ResultZCleanerEventRequest>(practice::Unknown);
  EVENT_BATTLE_HALFWAY_QUIT();
  ASSERT_TRUE(UntilShown(PromptTips));
  CloseWindow(PromptTips);
  EXPECT_EQ(On(MainPage).Pos().y, 0);
  PressOn(ExpeditionHome, "LeaveBut");
  EXPECT_TRUE(UntilShown(ZCHome));
}

TEST_F(Expedition, TheLogTellsEveryEntryNewestFirst) {
  const std::vector<std::pair<int, std::string>> times = {
      {59, "59秒前"},         {60, "1分钟前"},     {3599, "59分钟前"},  {3600, "1小时前"},
      {86399, "23小时前"},    {86400, "1天前"},    {2591999, "29天前"}, {2592000, "1个月前"},
      {31535999, "12个月前"}, {31536000, "1年前"}, {63072000, "2年前"}, {94608000, "3年前"}};
  m_Wire->Rewrite<tutorial::ZCleanerLogRequest>([&](auto& answer) {
    for (auto time = times.rbegin(); time != times.rend(); ++time) {
      auto& entry = *answer.add_cleanerlog();
      entry.set_eventid(1002);
      entry.set_timediff(time->first);
      entry.set_issuccess(time->first != 3599);
      entry.set_reward(time->first == 60 ? "[{" : R"([{"id":200001,"num":5},{"id":200000,"num":2}])");
    }
  });
  OpenWindow(ExpeditionRecordingData{board::Timed});
  Settle();
  EXPECT_EQ(On(ExpeditionRecording, "Frame/Title").Text(), "[ 行动记录 ]");
  const Node list = On(ExpeditionRecording, "Frame/Scroll View");
  EXPECT_EQ(list.Cell(1).Find("Des").Text(), "完成“护送一锅汤”，获得金币x5、钻石x2");
  EXPECT_EQ(list.Cell(2).Find("Des").Text(), "完成“护送一锅汤”，获得");
  EXPECT_EQ(list.Cell(3).Find("Des").Text(), "“护送一锅汤”失败了");
  EXPECT_FALSE(list.Cell(11));
  for (int place = 1; place <= std::ssize(times); ++place) {
    if (place == 11) list.SetScrollPos({0, 600});
    NextFrame();
    EXPECT_EQ(list.Cell(place).Find("Time").Text(), times[place - 1].second);
  }
}

TEST_F(Expedition, TheOverlayTriesThreeTimesAndThenLogsOut) {
  int sends = 0;
  OpenWindow(ExpeditionLoadData{[&] { ++sends; }});
  Advance(9);
  CloseWindow(ExpeditionLoad);
  Advance(2);
  EXPECT_FALSE(Shown(AlertQuit));

  OpenWindow(ExpeditionLoadData{[&] { ++sends; }});
  for (const char* text : {"网络不通，请重新连接！！！", "网络不通，请重新连接！！！", "网络不通,请重启客户端！！！"}) {
    Advance(9.5);
    EXPECT_FALSE(Shown(AlertQuit));
    Advance(3);  // while he reads, no time counts
    EXPECT_EQ(On(AlertQuit, "Frame/Text").Text(), text);
    Press(On(AlertQuit, "Frame/btnAlone"));
  }
  EXPECT_EQ(sends, 4);
  EXPECT_TRUE(UntilShown(UISessionID::Logon));
}

TEST_F(Expedition, TheLongReportReckonsInItsOwnWay) {
  OnServer([](practice::Call& call) {
    for (const int hero : {1001, 1002}) {  // two women, of the categories 1 and 2
      tutorial::Hero& own = *call.FindHero(hero);
      call.Changed(own);
      own.set_fc(5000);
    }
  });
  const struct {
    int Power;
    std::vector<EventCondition> Conditions;
    const char *Base, *Extra, *Count;
  } cases[] = {
      {2000, {}, "<color=#F52F65>[ 100% ]", "<color=#F52F65>[ 0% ]", "0/5"},
      {2000, {{1, {2}, 2}}, "<color=#4AFFFF>[ 100% ]", "<color=#F52F65>[ 50% ]", "1/5"},
      {2000, {{2, {2}, 2}}, "<color=#4AFFFF>[ 100% ]", "<color=#4AFFFF>[ 100%] ", "2/5"},
      {8000, {{3, {1004}, 3}}, "<color=#F52F65>[ 50% ]", "<color=#F52F65>[ 0% ]", "1/5"},
  };
  for (const auto& each : cases) {
    const LZCleanerEventConfig row{
        .EventFightingPower = each.Power, .ExtraCondition = each.Conditions, .EventParam2 = 0};
    EventResultData report{.ZCQfig = &row, .HeroIdList = {1001, 1002, 1007}};  // the last one is not his
    report.Instruction.set_extracondstr(R"({"Param":[1002]})");
    OpenWindow(report);
    ASSERT_TRUE(UntilShown(EventResult));
    EXPECT_THAT(On(EventResult, "Frame/Base/Rate").Text(), HasSubstr(each.Base));
    EXPECT_THAT(On(EventResult, "Frame/Extra/Rate").Text(), HasSubstr(each.Extra));
    EXPECT_THAT(On(EventResult, "Frame/Wished/Count").Text(), HasSubstr(each.Count));
    EXPECT_EQ(On(EventResult, "Frame/Plain/Power").Text(), "10000/" + std::to_string(5 * each.Power));
    PressOn(EventResult, "Frame/ClaimBut");  // refused, without a word
    EXPECT_FALSE(Shown(EventResult) || Shown(PromptTips));
  }
}

TEST_F(Expedition, TheLongReportsClaimShowsTheFindsOverANewBoard) {
  GoToOneOrder();
  OpenPin(0);
  EXPECT_GT(On(ExpeditionHome).Pos().y, 5000) << "out of sight below the order";
  m_Wire->Rewrite<tutorial::GetRewardZCleanerEventRequest>([](auto&) {});  // served, though there is no such errand
  OpenWindow(EventResultData{.ZCQfig = &Game().GetZCleanerEventConfigByID(1001), .extraItems = {{item::Gold, 5}}});
  PressOn(EventResult, "Frame/ClaimBut");
  ASSERT_TRUE(UntilShown(AwardBox));
  EXPECT_FALSE(Shown(EventResult) || Shown(ExpeditionEvent));
  EXPECT_EQ(On(ExpeditionHome).Pos().y, 0);
}

}  // namespace
