#include <algorithm>
#include <map>

#include "Controller/Event/Records.h"
#include "Data/NewAttempts.h"
#include "HeartBeatProto.pb.h"
#include "Host/Device.h"
#include "Host/Pointing.h"
#include "Kit/Evening.h"
#include "Kit/Wire.h"
#include "WizardInfoListGetProto.pb.h"
#include "server/Rules/Calendar.h"
#include "server/Rules/Deeds.h"

namespace {

using enum ENUM_Event;
using practice::Call;
namespace id = UISessionID;

class EventsEvening : public kit::Evening {
 protected:
  EventsEvening() { host::TheSettings().Channel = "Practice"; }  // where recharges are free

  static std::string_view Page() { return Game().OpenUISessionID; }
  void UntilPage() {
    ASSERT_TRUE(Until([] { return Shown(Page()); }));
    UntilAnswered();
  }
  void Choose(ENUM_Event type) {
    UntilPage();
    const auto& ids = Game().ActivityList;
    const auto place = static_cast<double>(std::ranges::find(ids, static_cast<int>(type)) - ids.begin());
    const Node row = On(id::EventHome, "Scroll View");
    row.SetScrollPos({-std::min(place * 129, row.Content().Size().x - row.Size().x), 0});
    Tap(row.Content().Find(std::to_string(static_cast<int>(type)) + "/But"));
    UntilPage();
  }
  void Leave() { PressOn(Page(), "Frame/LeaveBut"); }
  // Presses what brings a reward, and closes its box.
  void Collect(const std::string& path) {
    PressOn(Page(), path);
    CloseBox();
  }
  void CloseBox() {
    ASSERT_TRUE(UntilShown(id::AwardBox));
    Advance(0.4);
    UntilAnswered();
    Press(On(id::AwardBox, "BGBut/Tips"));
    ASSERT_FALSE(Shown(id::AwardBox));
    UntilAnswered();
  }
  static bool Sees(const std::string& path) { return On(Page(), path).Visible(); }
  static bool IsMarked(ENUM_Event type) {
    const Node row = On(id::EventHome, "Scroll View");
    return row.Content().Find(std::to_string(static_cast<int>(type)) + "/Prompt").Opacity() == 1;
  }
  static bool IsHubInSight() { return On(id::EventHome).Pos().y == 0; }

  static int TextsBelow(Node node) {
    if (!node.Active()) return 0;
    int texts = node.ChildCount() == 0 && !node.Text().empty();
    for (const Node child : node.Children()) texts += TextsBelow(child);
    return texts;
  }

  std::map<int, int64_t> Holdings(const practice::Activity& activity) {
    std::map<int, int64_t> counts;
    BehindHisBack([&](Call& call) {
      for (const auto& mission : activity.Missions)
        for (const auto& goods : mission.Award)
          if (!mission.IsTask) counts[goods.Item] = call.Count(goods.Item);
    });
    return counts;
  }
  // The button that claims this mission, if one is in sight.
  static Node ClaimButton(int mission) {
    const Node root = On(Page());
    for (const Node row : root.FindAll(std::to_string(mission))) {
      if (const Node button = row.TryFind("ReceiveBut"); button.Visible()) return button;
      if (row.TryFind("BGItemGet").Visible()) return row.Find("ItemPoint").Child(0).Find("Button");
    }
    const Node offer = root.TryFind("Offer/BtnGetAward");
    return offer.Visible() ? offer : Node();
  }
};

// A patron who has done a little of everything.
void MakePatron(Call& call) {
  using practice::Deed;
  call.Role().set_viplevel(2);
  call.Grant(item::Diamonds, 1000);
  for (const int diamonds : {60, 300}) Did(call, Deed::Recharge), Did(call, Deed::DiamondsRecharged, diamonds);
  for (const Deed deed : {Deed::LoginDay, Deed::MainLevelWon}) Did(call, deed, 10);
  Did(call, Deed::DiamondsSpent, 200);
}

TEST_F(EventsEvening, TheRowMarksWhatIsNewWhileItIsOpen) {
  EnterAs(12);
  PressOn(id::Home, "Event");
  Choose(ActivityAlchemy);
  ASSERT_FALSE(IsMarked(ActivityEnergyReward));
  BehindHisBack(MakePatron);
  AskServer(tutorial::HeartBeatRequest());
  Advance(1);
  EXPECT_TRUE(IsMarked(ActivitySevenDay) && IsMarked(ActivityEnergyReward));
}

TEST_F(EventsEvening, EveryEntryOpensItsPageAndEveryClaimPaysOnce) {
  EnterAs(12, MakePatron);
  std::vector<int> paid;
  for (const char* entrance : {"DayEventBut", "Event"}) {
    PressOn(id::Home, entrance);
    UntilPage();
    for (const int activityId : std::vector(Game().ActivityList)) {
      SCOPED_TRACE(activityId);
      const practice::Activity& activity = practice::ActivityOf(static_cast<ENUM_Event>(activityId));
      Choose(activity.Type);
      EXPECT_EQ(On(Page(), "Frame/Banner/Title").Text(), Tid(activity.Title));
      EXPECT_GE(TextsBelow(On(Page())) - TextsBelow(On(Page(), "Frame")), 4);
      if (activity.Type == ActivityFundBuying) PressOn(Page(), "MyTop/BtnGo");

      auto expected = Holdings(activity);
      for (const auto& mission : activity.Missions) {
        const Node button = ClaimButton(mission.Id);
        if (!button) continue;
        Tap(button);
        CloseBox();
        EXPECT_FALSE(ClaimButton(mission.Id));
        paid.push_back(mission.Id);
        for (const auto& goods : mission.Award) expected[goods.Item] += goods.Count;
      }
      EXPECT_EQ(Holdings(activity), expected);
      if (!activity.Missions.empty()) EXPECT_FALSE(HasRedDot(*FindActivity(activity.Type)));
    }
    Leave();
    EXPECT_TRUE(Shown(id::Home) && !Shown(id::EventHome));
  }
  Advance(1);
  EXPECT_FALSE(On(id::Home, "Event/Prompt").Active());
  EXPECT_THAT(paid, testing::ElementsAre(801, 1601, 1401, 1402, 1403, 2401, 1501, 2503, 1001, 1002, 1801, 1802, 2001,
                                         2002, 1101, 1102, 2101, 2102, 2301));
}

TEST_F(EventsEvening, WhoTapsOnAfterAPurchaseBuysNothingElse) {
  EnterAs(30, [](Call& call) {
    call.Role().set_viplevel(12);
    call.Grant(item::Diamonds, 5000);
  });
  const struct {
    const char* entrance;
    ENUM_Event type;
    const char* button;
    int64_t price;
  } cases[] = {{"DayEventBut", ActivityVipGift, "Scroll/Content/2/ReceiveOver/GoBut", 160},
               {"Event", ActivityHeroTopPay, "Shici/Btn", 900}};
  for (const auto& [entrance, type, button, price] : cases) {
    PressOn(id::Home, entrance);
    Choose(type);
    const int64_t diamonds = Game().GetGem();
    const host::Vec2 place = host::RectOf(On(Page(), button)).Middle();
    PressOn(Page(), button);
    ASSERT_TRUE(UntilShown(id::AwardBox));
    Advance(1);
    UntilAnswered();
    ClickOn(place, 2, 0.6);  // the first one closes the box
    UntilAnswered();
    EXPECT_FALSE(Shown(id::AwardBox));
    EXPECT_EQ(Game().GetGem(), diamonds - price);
    Leave();
  }
}

TEST_F(EventsEvening, FromTheFirstOfferToTheNextDay) {
  practice::SetNow(practice::MomentOf({2026, 3, 11, 12, 30}));
  EnterAs(12, [](Call& call) {
    call.Grant(item::Diamonds, 500);
    call.Me.Get<tutorial::WizardInfoListGetResponse>().set_rechargeuiflag(0);
  });
  ASSERT_TRUE(UntilShown(id::FirstPay)) << "by itself";
  Leave();
  EXPECT_EQ(Game().WizardInfoData->rechargeUIFlag, 2);

  PressOn(id::Home, "DayEventBut");
  UntilPage();
  EXPECT_TRUE(Page() == id::FirstPay && Sees("Offer/BtnGo"));
  const int64_t gold = Game().GetGold(), energy = Game().GetVit();
  Choose(ActivitySignIn), Collect("Scroll/Content/1/But");
  EXPECT_EQ(Game().GetGold(), gold + 28600);
  Choose(ActivitySupply), Collect("Content/Time1/ReceiveBut");
  EXPECT_EQ(Game().GetVit(), energy + 60);
  Choose(ActivityVipGift), Collect("Scroll/Content/0/ReceiveOver/GoBut");
  EXPECT_EQ(On(Page(), "Scroll/Content").Children().back().Name(), "0");
  Leave();

  PressOn(id::Home, "VipBut");
  PressOn(id::Shop, "Shelf5/Recharge/Scroll View/Content/2/BuyBut");
  PressOn(id::TimeCard, "Frame/BuyBut");
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("chargeUrl")));  // every order logs it
  ASSERT_TRUE(Until([] { return Game().GetVipLevel() == 2; }));
  Advance(2);
  TheUI().ClosePoP();
  PressOn(id::Shop, "LeaveBut");

  PressOn(id::Home, "PayBut");
  UntilPage(), Collect("Offer/BtnGetAward");
  EXPECT_TRUE(Sees("Offer/NotGet"));
  Choose(ActivityFundBuying);
  const int64_t diamonds = Game().GetGem();
  PressOn(Page(), "MyTop/BtnGo");
  Collect("Scroll/Content/1501/ReceiveBut");
  EXPECT_EQ(Game().GetGem(), diamonds - 500 + 200);
  Leave();

  PressOn(id::Home, "Event");
  Choose(ActivityCumulativePay), Collect("Scroll/Content/1102/ReceiveBut");
  Choose(ActivitySaleGift), Collect("Scroll/Content/2901/ReceiveOver/GoBut");
  Choose(ActivityHeroTopPay), Collect("Yici/Btn");
  Choose(ActivityRechargeRank);
  EXPECT_EQ(On(Page(), "Scroll/Content/7/RankingName/Name").Text(), "星火");
  Choose(ActivityEventLeveOpen);
  EXPECT_EQ(On(Page(), "Scroll/ResPanel").ChildCount(), 2);  // and the hidden one that it is a copy of
  PressOn(Page(), "BtnGo");
  EXPECT_FALSE(IsHubInSight());
  PressOn(id::NLevel, "Content/btnFanHui");
  EXPECT_TRUE(Shown(id::EventLeveOpen) && IsHubInSight());

  LogInAgain();
  Advance(1);
  PressOn(id::Home, "Event");
  for (const auto& [type, taken] : {std::pair(ActivityCumulativePay, "1102"), {ActivitySaleGift, "2901"}}) {
    Choose(type);
    EXPECT_TRUE(Sees(std::string("Scroll/Content/") + taken + "/Mask"));
  }
  Choose(ActivityHeroTopPay);
  EXPECT_EQ(On(Page(), "Own/PointText").Text(), "我的积分：1");
  Leave();
  PressOn(id::Home, "DayEventBut");
  for (const auto& [type, taken] : {std::pair(ActivitySignIn, "Scroll/Content/1/GotTips"),
                                    {ActivitySupply, "Content/Time1/HelisReceiveBut"},
                                    {ActivityVipGift, "Scroll/Content/0/Mask"},
                                    {ActivityFundBuying, "MyTop/BtnGot"},
                                    {ActivityFirstPay, "Offer/NotGet"}}) {
    Choose(type);
    EXPECT_TRUE(Sees(taken)) << taken;
  }

  practice::SetNow(practice::MomentOf({2026, 3, 12, 15}));
  Choose(ActivitySignIn), Collect("Scroll/Content/2/But");
  Choose(ActivitySupply);
  const int64_t before = Game().GetGem();
  PressOn(Page(), "Content/Time1/ReplacementBut");
  PressOn(id::Dialog, "Frame/btnDothing");
  CloseBox();
  EXPECT_EQ(Game().GetGem(), before - 50);
  EXPECT_TRUE(Sees("Content/Time1/HelisReceiveBut"));
}

TEST_F(EventsEvening, TodaysBossIsReachedFromItsPage) {
  EnterAs(30);
  PressOn(id::Home, "Event");
  Choose(ActivityWorldBoss1);
  ASSERT_EQ(Page(), id::ActivityByWorldBoss);
  for (const Node tile : On(Page(), "Content").Children())
    if (tile.Find("Time").Visible()) Tap(tile.Find("Button"));
  ASSERT_TRUE(UntilShown(id::WorldBoss));
  EXPECT_FALSE(IsHubInSight());
}

TEST_F(EventsEvening, WhatWasPaidIsShownThoughItsAnswerIsLost) {
  EnterAs(12, MakePatron);
  const auto pressAndLose = [this](const std::string& path, int key) {
    Advance(0.5);
    Press(On(Page(), path));
    ASSERT_TRUE(Until(m_Wire->CutOnceServed(key)));
    Advance(0.2);
    UntilAnswered();
  };
  PressOn(id::Home, "DayEventBut");
  Choose(ActivityFundBuying);
  pressAndLose("MyTop/BtnGo", Wire<tutorial::FundBuyingDataRequest>::Key);
  EXPECT_TRUE(Until([] { return Sees("MyTop/BtnGot") && !Shown(id::PromptTips); }));
  pressAndLose("Scroll/Content/1501/ReceiveBut", Wire<tutorial::OperationsActivityGetRewardRequest>::Key);
  EXPECT_TRUE(Until([] { return Sees("Scroll/Content/1501/Mask") && !Shown(id::PromptTips); }));
  Leave();

  PressOn(id::Home, "Event");
  Choose(ActivityHeroTopPay);
  pressAndLose("Yici/Btn", Wire<tutorial::HerosPointsActivityRequest>::Key);
  ASSERT_TRUE(UntilShown(id::AwardBox));
  EXPECT_EQ(On(id::AwardBox).FindAll("ItemWithCount").size(), 1u);
  EXPECT_EQ(On(Page(), "Own/PointText").Text(), "我的积分：1");
}

TEST_F(EventsEvening, APageThatIsOpenOnSundayNightTurnsToTheNewWeek) {
  EnterAs(12, MakePatron);
  PressOn(id::Home, "Event");
  const auto time = [] { return On(Page(), "Frame/Banner/Period/EventTime").Text(); };
  const auto dungeon = [] { return On(Page(), "Scroll/ResPanel").Children().back().Name(); };
  for (const ENUM_Event type : {ActivityAlchemy, AccumulateConsume, ActivityEventLeveOpen, ActivityHeroTopPay}) {
    practice::SetNow(practice::ThisWeek(0).End - practice::Minute);
    Choose(type);
    if (type == ActivityHeroTopPay) Collect("Yici/Btn");
    const std::string lastWeek = time(), itsDungeon = type == ActivityEventLeveOpen ? dungeon() : "";
    practice::SetNow(practice::ThisWeek(0).End);
    EXPECT_TRUE(Until([&] { return time() != lastWeek; }, 15)) << lastWeek;
    if (type == ActivityEventLeveOpen) EXPECT_NE(dungeon(), itsDungeon);
  }
  EXPECT_EQ(On(Page(), "Own/PointText").Text(), "我的积分：0");
}

TEST_F(EventsEvening, TheRowIsInSightOnlyWithAPage) {
  EnterAs(12);
  PressOn(id::Home, "Event");
  Choose(ActivityAlchemy);
  PressOn(Page(), "BtnGo");
  ASSERT_TRUE(UntilShown(id::LiangJin));
  EXPECT_FALSE(IsHubInSight());
  PressOn(id::LiangJin, "Content/btnFanHui");
  EXPECT_TRUE(Shown(id::AlchemyTime) && IsHubInSight());

  Choose(ActivitySoulChip);
  EVENT_NEW_DATE();  // a new day begins meanwhile
  Advance(1);
  EXPECT_GT(On(Page(), "Awards/Scroll/AwardList").ChildCount(), 0);
  PressOn(Page(), "BtnGo");
  ASSERT_TRUE(UntilShown(id::NLevel));
  UntilAnswered();
  PressOn(id::MainPage, "Wealth/Vit/VitAdd");
  PressOn(id::Shop, "LeaveBut");
  ASSERT_TRUE(UntilShown(id::NLevel));
  EXPECT_FALSE(IsHubInSight()) << "under the map";
  PressOn(id::NLevel, "Content/btnFanHui");

  Choose(ActivityContinuityPay);
  PressOn(Page(), "Scroll/Content/2301/ReceiveOver/GoBut");
  ASSERT_TRUE(UntilShown(id::Shop));
  EXPECT_FALSE(IsHubInSight());
  PressOn(id::Shop, "LeaveBut");
  EXPECT_TRUE(Shown(id::ContinuityPay) && IsHubInSight());

  UntilAnswered();
  PressOn(id::MainPage, "Wealth/Gem/GemAdd");
  ASSERT_TRUE(UntilShown(id::Shop));
  EXPECT_FALSE(IsHubInSight());
  PressOn(id::Shop, "Shelf5/Header/PrivilegeBut");
  PressOn(id::Shop, "Shelf5/Vip/Gift/BuyBut");
  Advance(1);
  EXPECT_TRUE(Shown(id::VipGift) && IsHubInSight());
  EXPECT_EQ(On(id::EventHome, "Scroll View/Viewport/Content/26/BG_on").Opacity(), 1);

  PressOn(id::MainPage, "Wealth/Gem/GemAdd");
  PressOn(id::Shop, "LeaveBut");
  EXPECT_TRUE(Shown(id::VipGift) && IsHubInSight());
  Choose(ActivitySignIn);
  EXPECT_FALSE(Shown(id::VipGift));
}

}  // namespace
