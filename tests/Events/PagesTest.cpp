#include "Controller/Event/Records.h"
#include "Kit/PlayerTest.h"
#include "OperationsActivityGetDataProto.pb.h"
#include "RankLoadingProto.pb.h"
#include "RechargeRankActivityDataProto.pb.h"
#include "SignActivityGetInfoProto.pb.h"
#include "SupplyActivityGetInfoProto.pb.h"
#include "SupplyActivityTakeProto.pb.h"
#include "WorldBossLoadProto.pb.h"

namespace {

using enum ENUM_Event;
using testing::ElementsAre;
namespace id = UISessionID;

// Hub and pages before a server whose answers the test dictates.
class PagesTest : public kit::PlayerTest {
 protected:
  PagesTest() {
    SendToServer = [this, send = SendToServer](int key, const std::string& body, MessageCallback answered) {
      if (!Refusals.contains(key)) return send(key, body, answered);
      host::After(0, [answered, code = Refusals[key]] { answered({code, {}}); });
    };
  }
  ~PagesTest() override { CloseWindow(id::EventHome); }  // or the next test's hub would think its page open

  static Node EntryOf(ENUM_Event type) {
    return On(id::EventHome, "Scroll View/Viewport/Content/" + std::to_string(static_cast<int>(type)));
  }
  static void Tap(Node node) {
    Press(node);
    Advance(0.5);
  }
  // The hub with that one entry, changed as the test needs it.
  void OpenOnly(ENUM_Event type, const std::function<void(ActivityListEntry&)>& change = {}) {
    for (const std::string_view screen : TheUI().ReturnNowScene()) CloseWindow(screen);
    ActivityListEntry entry =
        FindActivity(type) ? *FindActivity(type) : ActivityListEntry{.activityType = static_cast<int>(type)};
    if (change) change(entry);
    const auto all = std::exchange(*Data.GetActivityTotalInfo(), {entry});
    OpenWindow(EventHomeData{entry.displayType});
    Advance(0.6);
    *Data.GetActivityTotalInfo() = all;
    Page = Data.OpenUISessionID;
  }

  struct Mission {
    int status = 0, step = 30, need = 60, unlock = 0;
    std::string jump = "{}", award = "[[200001,5]]", title = "TID_Event_Spent";
  };
  void AnswerMissions(const std::vector<Mission>& missions, int64_t seconds = 1) {
    tutorial::OperationsActivityGetDataResponse answer;
    answer.set_actstartseconds(seconds);
    for (const Mission& each : missions) {
      auto& row = *answer.add_actmissionlist();
      row.set_missionid(answer.actmissionlist_size());
      row.set_title(each.title);
      row.set_status(each.status);
      row.set_step(each.step);
      row.set_targetneed(each.need);
      row.set_unlockparam(each.unlock);
      row.set_jump(each.jump);
      row.set_awardstr(each.award);
      row.set_shopgiftstr(R"({"CostNum":80,"Discount":8})");
      row.set_donenum(2);
      row.set_totalnum(3);
    }
    Answer<tutorial::OperationsActivityGetDataRequest>(answer);
  }

  // All that can be read below a node, but for its title and its rewards.
  static std::string Words(Node node) {
    if (!node.Active() || node.Name() == "Name" || node.Name() == "ItemList") return {};
    std::string words = node.ChildCount() == 0 ? node.Text() : "";
    for (const Node child : node.Children())
      if (const std::string more = Words(child); !more.empty()) words += (words.empty() ? "" : " ") + more;
    return words;
  }
  std::string Words(const std::string& path) const { return Words(On(Page, path)); }

  std::map<int, int> Refusals;  // result codes, by key
  std::string_view Page;
};

TEST_F(PagesTest, ARowShowsWhatItsPageMakesOfTheMission) {
  const std::string go = R"({"GetWayType":1})", recharge = R"({"GetWayType":2})", buy = R"({"GetWayType":3})";
  const struct {
    ENUM_Event type;
    Mission mission;
    int64_t seconds;
    const char* words;
  } cases[] = {
      {AccumulateConsume, {}, 1, "30/60"},
      {AccumulateConsume, {.jump = go}, 1, "30/60 前往"},
      {AccumulateConsume, {.jump = recharge}, 1, "充值"},
      {ActivitySaleGift, {.jump = buy}, 1, "8折 80 购买"},
      {ActivitySaleGift, {.status = 2, .jump = buy}, 1, "已领取"},
      {ActivitySaleGift, {.status = 3}, 1, ""},
      {ActivitySaleGift, {.unlock = 1, .jump = buy}, 86399, "第1天 开启"},
      {ActivityCumulativePay, {.status = 1, .unlock = 1}, 86399, "第1天 开启"},
      {ActivityCumulativePay, {.status = 1, .unlock = 1}, 86400, "领取"},
      {ActivityCumulativePay, {}, 1, "30/60 充值"},
      {ActivitySevenDay, {.status = 1, .unlock = 2}, 86400, "第2天 开启"},
      {ActivitySevenDay, {.unlock = 2, .jump = buy}, 86401, "80 购买"},
      {ActivityCreateSignOn, {.status = 1, .unlock = 2}, 999999, "第2天 开启"},
      {ActivityCreateSignOn, {.unlock = 1, .jump = buy}, 1, "80 购买"},
      {ActivityContinuityPay, {.status = 0}, 1, "未开放"},
      {ActivityContinuityPay, {.status = 5}, 1, "次日开启"},
      {ActivityContinuityPay, {.status = 4, .unlock = 9}, 1, "30/60 充值"},
      {ActivitySinglePay, {}, 1, "剩余次数:2/3 充值"},
      {ActivitySinglePay, {.status = 2}, 1, "已领取"},
      {ActivityCumulativeSignIn, {.unlock = 9, .jump = go}, 1, "30/60"},
      {ActivityFundBuying, {.jump = go}, 1, "30/60"},
  };
  for (const auto& each : cases) {
    AnswerMissions({each.mission}, each.seconds);
    OpenOnly(each.type);
    EXPECT_EQ(Words("Scroll/Content/1"), each.words) << "case " << &each - cases;
  }
  AnswerMissions({{.step = 18}, {.need = 0}});
  OpenOnly(ActivityCumulativePay);
  EXPECT_DOUBLE_EQ(On(Page, "Scroll/Content/1/ReceiveOver/Exp/Exp/Image").Fill(), 0.3);
  EXPECT_DOUBLE_EQ(On(Page, "Scroll/Content/2/ReceiveOver/Exp/Exp/Image").Fill(), 1);
  EXPECT_EQ(Words("Frame/Banner/Period"), "进行中 2026年03月09日00时 - 2026年03月15日23时");
}

TEST_F(PagesTest, WhatCannotBeReadCostsItsRowOrRewardAndOneErrorLine) {
  AnswerMissions(
      {{.title = "TID_Nobody_Knows"}, {.award = "[[1,5],[200001,5]]"}, {.award = "[[200001"}, {.jump = "7"}});
  OpenOnly(AccumulateConsume);
  EXPECT_EQ(TakeErrors().size(), 3u);
  std::vector<int> rewards;
  for (const Node row : On(Page, "Scroll/Content").Children())
    rewards.push_back(row.Find("ItemList/Scroll view").ChildCount());
  EXPECT_THAT(rewards, ElementsAre(1, 0, 1));

  Answers.clear();
  for (const ENUM_Event type : {ActivityFirstPay, ActivityFundBuying, ActivityVipWelfare, ActivityEnergyReward,
                                ActivityHeroTopPay, ActivityEventLeveOpen, ActivitySoulChip}) {
    OpenOnly(type, [](auto& entry) { entry.effectTypeParamStr = R"({"Hero":"x","PrefabDes":3,"Info":[4]})"; });
    EXPECT_THAT(TakeErrors(), testing::IsEmpty()) << Page;
    Tap(On(Page, "Frame/LeaveBut"));
    EXPECT_TRUE(Shown(id::Home)) << Page;
  }
}

TEST_F(PagesTest, TheHubCanBeLeftAndTriedAgainWithoutAPage) {
  OpenWindow(EventHomeData{7});
  Advance(0.5);
  Tap(On(id::EventHome, "LeaveBut"));
  EXPECT_TRUE(Shown(id::Home));
  EXPECT_FALSE(Shown(id::EventHome));

  Refusals[Wire<tutorial::LoadMaterialDungeonRequest>::Key] = result_code::LevelTooLow;
  OpenOnly(ActivityEventLeveOpen);
  EXPECT_THAT(TheUI().ReturnNowScene(), ElementsAre(id::EventHome));
  Refusals.clear();
  Tap(EntryOf(ActivityEventLeveOpen));
  ASSERT_TRUE(Shown(id::EventLeveOpen));
  Asked.clear();
  Tap(EntryOf(ActivityEventLeveOpen));
  EXPECT_THAT(Asked, testing::IsEmpty());
}

TEST_F(PagesTest, AClaimRedrawsTheRowWhereItStands) {
  OpenWindow(EventHomeData{});
  Advance(0.5);
  On(id::EventHome, "Scroll View").SetScrollPos({-300, 0});
  Tap(EntryOf(ActivityCreateSignOn));
  EXPECT_FALSE(Shown(id::FirstPay));
  EXPECT_EQ(EntryOf(ActivityCreateSignOn).Find("Prompt").Opacity(), 1);
  Tap(On(id::CreateSignOn, "Scroll/Content/1601/ReceiveBut"));
  EXPECT_EQ(EntryOf(ActivityCreateSignOn).Find("Prompt").Opacity(), 0);
  EXPECT_EQ(EntryOf(ActivityCreateSignOn).Find("BG_on").Opacity(), 1);
  EXPECT_EQ(On(id::EventHome, "Scroll View").ScrollPos().x, -300);
  EXPECT_EQ(On(id::CreateSignOn, "Scroll/Content").Children().back().Name(), "1601");
}

// A tap on an entry ends its step only after the page has opened.
TEST_F(PagesTest, TheTutorialHearsOfBothTabsAndOfTheBalloonPageAfterTheTap) {
  struct Ear : Guide {
    void CheckGuideForce(Trigger trigger, std::string_view screen, int, int) override {
      if (trigger == Trigger::Ready) Heard.push_back(screen);
    }
    void CompleteStep(Finish) override { Heard.push_back("finish"); }
    std::vector<std::string_view> Heard;
  };
  const auto ear = std::make_shared<Ear>();
  SetGuide(ear);
  OpenWindow(EventHomeData{event_tab::LimitedTime, ActivityBalloon});
  Advance(0.5);
  EXPECT_THAT(ear->Heard, testing::Contains(id::EventHome));
  Tap(EntryOf(ActivityAlchemy));
  ear->Heard.clear();
  Tap(EntryOf(ActivityBalloon));
  EXPECT_THAT(ear->Heard, ElementsAre("finish", id::MiniGameRdClear));
  SetGuide(std::make_shared<Guide>());
}

TEST_F(PagesTest, TheMealsFollowTheServersClock) {
  const struct {
    int hour, minute;
    const char* taken;
    std::vector<std::string> buttons;
  } cases[] = {
      {14, 0, "[0,0,1]", {"ReceiveBut", "NotStartedBut", "HelisReceiveBut"}},
      {14, 1, "[]", {"ReplacementBut", "NotStartedBut", "NotStartedBut"}},
      {18, 0, "[0,0,0]", {"ReplacementBut", "ReceiveBut", "NotStartedBut"}},
  };
  for (const auto& each : cases) {
    tutorial::SupplyActivityGetInfoResponse answer;
    answer.set_hour(each.hour);
    answer.set_minute(each.minute);
    answer.set_supplytakestate(each.taken);
    answer.set_num(1);
    Answer<tutorial::SupplyActivityGetInfoRequest>(answer);
    OpenOnly(ActivitySupply);
    std::vector<std::string> shown;
    for (const Node window : On(Page, "Content").Children())
      for (const Node part : window.Children())
        if (part.Name().ends_with("But") && part.Active()) shown.push_back(part.Name());
    EXPECT_EQ(shown, each.buttons);
  }

  // Its hour comes while the page is open, and the server tells of it.
  tutorial::SupplyActivityGetInfoResponse evening;
  evening.set_hour(21);
  evening.set_supplytakestate("[0,0,0]");
  evening.set_num(1);
  Answer<tutorial::SupplyActivityGetInfoRequest>(evening);
  Game().SendActivityTotalInfoByEnum(ActivitySupply, 2, [] { EVENT_DATA_UPDATE(); });
  Advance(0.5);
  EXPECT_TRUE(On(Page, "Content/Time3/ReceiveBut").Active());

  // Its answer lost, it may be paid: the question is not left to be confirmed again.
  Tap(On(Page, "Content/Time1/ReplacementBut"));
  Refusals[Wire<tutorial::SupplyActivityTakeRequest>::Key] = MessageAnswer::Lost;
  Tap(On(id::Dialog, "Frame/btnDothing"));
  EXPECT_FALSE(Shown(id::Dialog));
  Refusals.clear();
  CloseWindow(id::PromptTips);

  // Granted, though the activity closes in that moment.
  Tap(On(Page, "Content/Time1/ReplacementBut"));
  EXPECT_THAT(Words(On(id::Dialog, "Frame")), testing::HasSubstr("100"));
  Answer<tutorial::SupplyActivityTakeRequest>();
  Refusals[Wire<tutorial::SupplyActivityGetInfoRequest>::Key] = result_code::ActivityClosed;
  Tap(On(id::Dialog, "Frame/btnDothing"));
  EXPECT_TRUE(Shown(id::AwardBox));
  EXPECT_FALSE(Shown(id::Dialog) || Shown(id::Load));
}

TEST_F(PagesTest, TheMonthShowsWhatIsTakenAndDue) {
  const struct {
    int signs, today, monthly, bonusTaken;
    const char *next, *bonus;
    bool isScrolled;
  } cases[] = {
      {6, 0, 6, 0, "CanGetTips", "", false},
      {7, 1, 7, 0, "", "CanGetTips", false},
      {20, 0, 8, 0, "CanGetTips", "GotTips", false},
      {20, 1, 7, 1, "", "GotTips", true},
  };
  const auto mark = [](Node cell) {
    return std::string(cell.Find("GotTips").Active() ? "GotTips" : "") +
           (cell.Find("CanGetTips").Active() ? "CanGetTips" : "");
  };
  for (const auto& each : cases) {
    tutorial::SignActivityGetInfoResponse answer;
    answer.set_dailysign(each.signs);
    answer.set_dailysigntake(each.today);
    answer.set_monthlysign(each.monthly);
    answer.set_monthlysigntake(each.bonusTaken);
    answer.set_currentdate("2026-04-21 10:00:00");
    Answer<tutorial::SignActivityGetInfoRequest>(answer);
    OpenOnly(ActivitySignIn);
    const Node days = On(Page, "Scroll/Content");
    ASSERT_EQ(days.ChildCount(), 30);
    EXPECT_EQ(mark(days.Child(each.signs - 1)), "GotTips");
    EXPECT_EQ(mark(days.Child(each.signs)), each.next);
    EXPECT_EQ(mark(days.Child(each.signs + 1)), "");
    EXPECT_EQ(mark(On(Page, "Point/Item").Child(0)), each.bonus);
    EXPECT_NEAR(days.ScrollPos().y, each.isScrolled ? 234 : 0, 1);
  }
}

TEST_F(PagesTest, TheMonthsNeverRunOut) {
  for (const auto& [month, days] : {std::pair{"2030-01", 31}, {"2051-02", 28}, {"2052-02", 29}}) {
    tutorial::SignActivityGetInfoResponse answer;
    answer.set_currentdate(std::string(month) + "-01 10:00:00");
    Answer<tutorial::SignActivityGetInfoRequest>(answer);
    OpenOnly(ActivitySignIn);
    EXPECT_EQ(On(Page, "Scroll/Content").ChildCount(), days) << month;
  }
}

TEST_F(PagesTest, TheChestsBarRunsFromThresholdToThreshold) {
  const struct {
    int points;
    const char* lacking;
    std::vector<double> fills;
  } cases[] = {{0, "20", {0, 0, 0}}, {35, "15", {1, 0.5, 0}}, {100, "0", {1, 1, 1}}};
  for (const auto& each : cases) {
    AnswerMissions({{0, each.points, 20}, {0, each.points, 50}, {0, each.points, 100}, {.status = 1}, {}});
    OpenOnly(ActivityEnergyReward, [](auto& entry) { entry.effectTypeParamStr = R"({"RewardList":[3,1,2]})"; });
    std::vector<double> fills;
    for (const Node chest : On(Page, "Chests/AwardContent").Children())
      if (chest.Active()) fills.push_back(chest.Find("Percentage").Fill());
    EXPECT_EQ(fills, each.fills);
    EXPECT_EQ(Words("Chests/EnergyBG/Value2"), each.lacking);
    EXPECT_EQ(On(Page, "Tasks/TaskContent").Child(0).Find("Title/Name").Text(), "累计消费60钻石 (30/60)");
  }
}

TEST_F(PagesTest, TheRankingsTellTheGapToTheNextGoal) {
  const auto rowOf = [](int place, int value, bool isOwn) {
    tutorial::RankInfo row;
    row.set_rank(place), row.set_rankvalue(value), row.set_nickname(isOwn ? "艾达" : "别人");
    row.set_head(0), row.set_vip(0), row.set_level(1);
    return row;
  };
  const auto fill = [&](auto& rows, const std::vector<int>& values, int own) {
    for (int place = 1; const int value : values) *rows.Add() = rowOf(place, value, place == own), ++place;
  };
  const struct {
    std::vector<int> listed;
    int place, value;
    const char *recharge, *lottery;  // there two places are rewarded, and 10 points needed
  } cases[] = {
      {{}, 0, 4, "离上榜还差 296", "还差10积分"},
      {{900, 700}, 0, 6, "离上榜还差 294", "还差4积分"},
      {{900, 700}, 0, 300, "离上榜还差 400", nullptr},
      {{900, 700}, 1, 900, "领先第二名 200", ""},
      {{900, 700, 600, 450}, 4, 450, "离上一名还差 150", "还差250积分"},
  };
  for (const auto& each : cases) {
    tutorial::RechargeRankActivityDataResponse recharges;
    fill(*recharges.mutable_ranklist(), each.listed, each.place);
    *recharges.mutable_playerrank() = rowOf(each.place, each.value, true);
    Answer<tutorial::RechargeRankActivityDataRequest>(recharges);
    OpenOnly(ActivityRechargeRank);
    EXPECT_EQ(Words("MyTop/Gap"), each.recharge);
    EXPECT_EQ(Words("Scroll/Content/10/RankingName"), "第10名: [暂缺 ]");

    if (!each.lottery) continue;
    tutorial::RankLoadingResponse points;
    fill(*points.mutable_rankdata(), each.listed, each.place);
    points.set_myvalue(each.value);
    Answer<tutorial::RankLoadingRequest>(points);
    OpenOnly(ActivityHeroTopPay, [](auto& entry) {
      const std::string ten = R"("RankingNumber":10)";
      entry.effectTypeParamStr.replace(entry.effectTypeParamStr.find(ten), ten.size(), R"("RankingNumber":2)");
    });
    EXPECT_EQ(Words("Own/NextText"), each.lottery);
  }
}

TEST_F(PagesTest, WhatThePlayerCannotHaveIsNotAskedFor) {
  std::vector<std::string> toasts;
  const Listener listener = EVENT_MESSAGE_CHANGES.Add([&](int, const std::string& text) { toasts.push_back(text); });
  OnServer([](practice::Call& call) { call.Take(item::Diamonds, call.Count(item::Diamonds) - 99); });
  const struct {
    ENUM_Event type;
    const char *button, *toast;
  } cases[] = {
      {ActivityFundBuying, "MyTop/BtnGo", "钻石不足"},
      {ActivityFundBuying, "Scroll/Content/1501/ReceiveBut", "请购买基金"},
      {ActivityVipGift, "Scroll/Content/3/ReceiveOver/GoBut", "钻石不足"},
      {ActivityVipGift, "Scroll/Content/4/ReceiveOver/GoBut", "需达到VIP4以上才可购买"},
      {ActivityHeroTopPay, "Yici/Btn", "钻石不足"},
      {ActivityBalloon, "BtnGo", "需要玩家等级99"},
  };
  for (const auto& each : cases) {
    OpenOnly(each.type, [](auto& entry) { entry.levelLimit = 99; });
    if (each.type == ActivityVipGift) On(Page, "Scroll").SetScrollPos({0, 400});
    Asked.clear(), toasts.clear();
    Tap(On(Page, each.button));
    EXPECT_THAT(toasts, ElementsAre(each.toast));
    EXPECT_THAT(Asked, testing::IsEmpty());
  }
  OnServer([](practice::Call& call) { call.Grant(item::Diamonds, 1); });
  OpenOnly(ActivityHeroTopPay);
  Tap(On(Page, "Yici/Btn"));
  EXPECT_TRUE(Shown(id::AwardBox)) << "the last 100 diamonds pay for a draw";

  tutorial::SupplyActivityGetInfoResponse afternoon;
  afternoon.set_hour(15);
  afternoon.set_num(1);
  afternoon.set_supplytakestate("[]");
  Answer<tutorial::SupplyActivityGetInfoRequest>(afternoon);
  OpenOnly(ActivitySupply);
  Tap(On(Page, "Content/Time1/ReplacementBut"));
  Asked.clear(), toasts.clear();
  Tap(On(id::Dialog, "Frame/btnDothing"));
  EXPECT_THAT(toasts, ElementsAre(Tid("TID_Tips_DailySupply_0002")));
  EXPECT_THAT(Asked, testing::IsEmpty());
}

TEST_F(PagesTest, VipWelfareShowsTheNextLevelsGiftAndTheWeeksPacks) {
  OnServer([this](practice::Call& call) {
    call.Role().set_viplevel(1);
    Data.SetOwnData(call.Game());
  });
  Advance(1);
  OpenOnly(ActivityVipWelfare);
  const auto rows = [this](const std::string& list) {
    std::vector<std::string> words;
    for (const Node row : On(Page, list + "/Content").Children()) words.push_back(Words(row));
    return words;
  };
  EXPECT_THAT(rows("Scroll"), ElementsAre("领取", "再充值30元可领 充值"));
  EXPECT_FALSE(On(Page, "Scroll2").Active());
  Tap(On(Page, "WeekGiftBtn"));
  EXPECT_THAT(rows("Scroll2"), ElementsAre("8折 60 购买"));
  EXPECT_FALSE(On(Page, "Scroll").Active());
}

TEST_F(PagesTest, TheSevenDaysCountDown) {
  for (const auto& [state, words] : {std::pair(activity_state::Coming, "离活动开启还有 1天1小时1分0秒"),
                                     {activity_state::Running, "离活动结束还剩 1天1小时1分0秒"},
                                     {activity_state::Over, "已结束"}}) {
    OpenOnly(ActivitySevenDay, [state = state](auto& entry) {
      entry.activityState = state;
      entry.activitySeconds = 90061;
    });
    Advance(1);
    EXPECT_EQ(Words("Frame/Banner/Period/EventTime"), words);
  }
}

TEST_F(PagesTest, TheBossOfTodayAloneCanBePressed) {
  tutorial::WorldBossLoadResponse week;
  week.set_weekday(3);
  for (const auto& [day, level] : {std::pair(7, 1), {3, 30}, {3, 31}, {5, 1}, {6, 1}}) {
    auto& boss = *week.add_worldbossinfolist();
    boss.set_opentime(day);
    boss.set_needlevel(level);
    boss.set_battletimes(0), boss.set_dungenoid(80001), boss.set_bossinfo(0);
  }
  Answer<tutorial::WorldBossLoadRequest>(week);
  OpenOnly(ActivityWorldBoss2);
  std::vector<std::string> tiles;
  for (const Node tile : On(Page, "Content").Children())
    tiles.push_back(Words(tile) + (tile.Find("Button").HasPress() ? "!" : ""));
  EXPECT_THAT(tiles, ElementsAre("周日开放", "12:00 -- 22:00!", "31级开放!", "周5开放"));
}

}  // namespace
