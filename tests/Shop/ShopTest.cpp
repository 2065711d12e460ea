// The shop and the bag, by presses over the practice server.
#include "ChatWorldSendMsgProto.pb.h"
#include "Common/Records/NItemGetWayInfoData.h"
#include "Common/Records/ShopData.h"
#include "EnterGame.pb.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/ItemTables.h"
#include "Excels/ShopTables.h"
#include "Excels/Table.h"
#include "GetRefreshShopsInfoProto.pb.h"
#include "Host/Pointing.h"
#include "Kit/Peer.h"
#include "Pay/PracticeSdk.h"
#include "Shop/Customer.h"
#include "server/Login.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

namespace {

constexpr auto Shop = UISessionID::Shop, Bag = UISessionID::Backpack, Trade = UISessionID::TradeInformation;
constexpr int Soup = 710031, Stone = 300001, ChipBox = 502131;

class ShopTest : public Customer {
 protected:
  static Node Goods(int id, const std::string& path) {
    return On(Shop, host::Format("Shelf%s/Scroll View/Content/%s/Card/%s", id / 1000, id, path));
  }
  static Node Offer(int id, const std::string& path) {
    return On(Shop, host::Format("Shelf5/Recharge/Scroll View/Content/%s/%s", id, path));
  }
  static Node Cell(int item) { return On(Bag, "Scroll View/Content/" + std::to_string(item)); }
  static bool ShowsTab(int tab) { return Shown(Shop) && On(Shop, "Shelf" + std::to_string(tab)).Opacity() == 1; }
  std::string Tip() {
    UntilShown(UISessionID::PromptTips);
    return On(UISessionID::PromptTips).FindAll("Text").at(0).Text();
  }

  void OpenShop(int tab) {
    PressOn(UISessionID::Home, tab == shop_tab::Recharge ? "VipBut" : "ShopBut");
    PressOn(Shop, "Tab" + std::to_string(tab));
    ASSERT_TRUE(ShowsTab(tab));
  }
  void Confirm() { PressOn(UISessionID::Dialog, "Frame/btnDothing"); }
  // To the levels, where the gold for a tonic comes from, and back.
  void LookForGold() {
    Tap(Goods(1001, "BuyBut"));
    ASSERT_TRUE(UntilShown(UISessionID::NItemGetWayInfo));
    for (const Node title : On(UISessionID::NItemGetWayInfo).FindAll("Title"))
      if (title.Text() == "主线关卡") Tap(title.Parent());
    ASSERT_TRUE(UntilShown(UISessionID::NLevel));
    EXPECT_FALSE(Shown(Shop));
    PressOn(UISessionID::NLevel, "Content/btnFanHui");
  }
  // Every order logs a line.
  void Order(int offer) {
    Tap(Offer(offer, "BuyBut"));
    PressOn(UISessionID::TimeCard, "Frame/BuyBut");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("chargeUrl")));
  }
  void Say(const std::string& text) {
    PressOn(UISessionID::Chat, "ChatBut");
    On(UISessionID::Chat, "Content/Frame/InputField").SetInput(text);
    for (int presses = 0; presses < 2; ++presses) PressOn(UISessionID::Chat, "Content/Frame/SendBut");
    PressOn(UISessionID::Chat, "Content/BGBut/Tips");
  }
  // Over a connection of his own.
  void SecondPlayerSays(const std::string& text) {
    practice::Store store(m_Players.Path() + "/players.db");
    store.Register("bob", "secret");
    Call call(store, *store.AddRole("bob", 1, "鲍勃"));
    practice::MakeNewPlayer(call, "鲍勃");
    call.Role().set_level(9);
    call.Save();
    tutorial::EnterGameRequest enter;
    enter.set_account("bob");
    enter.set_token(store.NewToken("bob"));
    enter.set_areaid(1);
    tutorial::ChatWorldSendMsgRequest line;
    line.set_msg(text);
    kit::Peer peer(*m_Server, m_GamePort);
    peer.Send(kit::Peer::Request(101, enter.SerializeAsString()) + kit::Peer::Request(2600, line.SerializeAsString()));
    peer.Hear();
  }
  void Recharge(int offer) {
    Order(offer);
    PressOn(UISessionID::VipUpgrade, "Exit/Tips");
    Advance(1);
  }
};

TEST_F(ShopTest, AnEvening) {
  constexpr auto Home = UISessionID::Home, Mission = UISessionID::Mission;
  EnterWith([](Call& call) {
    kit::PlayUpTo(call, 1);
    call.Role().set_level(9);
  });
  OpenMail();
  PressOn(UISessionID::Mail, "Scroll View/Viewport/Content/100/Button");
  PressOn(UISessionID::MailInterface, "MailButton");
  CloseAwards();
  EXPECT_EQ(Game().GetItemCount(511021), 30);
  PressOn(UISessionID::Mail, "LeaveBut");

  PressOn(Home, "JnstanceBut");
  PressOn(UISessionID::NLevel, "Content/ScrollViewInfo/Content/10102/Card");
  PressOn(UISessionID::PvELevelInformation, "DeterminePanle/BtnBG/ChallengeBut");
  UntilFighting();
  // A line that is written in a pause leaves when the fight goes on, and keeps nobody from going on.
  PressOn(UISessionID::BattleUI, "Panel/Panel_Middle/Suspend/But");
  Say("稍等");
  PressOn(UISessionID::BattleUI, "SuspendPanel/ContinueGameBut/But");
  Advance(1);
  EXPECT_EQ(Sent<tutorial::ChatWorldSendMsgRequest>(), 1);
  EVENT_BATTLE_AUTOMATIC(true);  // the chat lies over the button that leads on
  PressOn(UISessionID::Chat, "ChatBut");
  FightToTheEnd();
  PressOn(UISessionID::Settlement, "LeaveBut");
  PressOn(UISessionID::NLevel, "Content/btnFanHui");
  PressOn(Home, "TaskBut");
  ASSERT_TRUE(UntilShown(Mission));
  EXPECT_EQ(On(Mission, "DailyScroll View/Viewport/Content/1001/Progress/Text").Text(), "1/5");
  PressOn(Mission, "AchievementBut");
  PressOn(Mission, "AchievementScroll View/Viewport/Content/2000/ReceiveBut");
  CloseAwards();
  EXPECT_EQ(Game().GetItemCount(511016), 10);
  EXPECT_EQ(On(Mission, "AchievementScroll View/Viewport/Content/2001/Progress/Text").Text(), "2/5");
  PressOn(Mission, "LeaveBut");

  OnServer([](Call& call) { call.Take(item::Gold, call.Count(item::Gold) - 5000); });  // he spends all that he has
  const int64_t gold = Game().GetGold(), diamonds = Game().GetGem();
  OpenShop(shop_tab::General);
  Tap(Goods(1001, "BuyBut"));
  Confirm();
  EXPECT_EQ(Toast, "购得机能汤 ×1");
  EXPECT_TRUE(Goods(1001, "SoldOut").Visible());
  PressOn(Shop, "Shelf1/RefreshBut");
  Confirm();
  EXPECT_EQ(Tip(), "好啦，商店又有新货品刷新了！");
  EXPECT_EQ(Game().GetGold(), gold - 4000 - 1000);
  PressOn(Shop, "LeaveBut");

  const int energy = Game().GetVit();
  PressOn(Home, "WarehouseBut");
  PressOn(Bag, "Scroll View/Content/710031");
  PressOn(Bag, "Detail/UseBut");
  PressOn(Trade, "Frame/Buttons/ConfirmBut");
  CloseAwards();
  EXPECT_EQ(Game().GetVit(), energy + 60);
  PressOn(Bag, "Scroll View/Content/302000");
  PressOn(Bag, "Detail/SellBut");
  PressOn(Trade, "Frame/Buttons/ConfirmBut");
  EXPECT_EQ(Game().GetGold(), gold - 5000 + 5);
  PressOn(Trade, "Frame/Buttons/CancelBut");
  PressOn(Bag, "LeaveBut");

  OpenShop(shop_tab::Recharge);
  EXPECT_TRUE(Offer(1, "First").Visible());
  EXPECT_EQ(Offer(1, "Extra/Yellow").Text(), "60");
  Recharge(1);
  EXPECT_EQ(Game().GetGem(), diamonds + 120);
  EXPECT_EQ(On(Shop, "Shelf5/Header/Exp/Text").Text(), "60/300");
  EXPECT_FALSE(Offer(1, "First").Visible());
  Recharge(102);
  EXPECT_EQ(Game().GetGem(), diamonds + 120 + 300);
  EXPECT_EQ(Offer(102, "Validity/Value").Text(), "30天");
  EXPECT_TRUE(Offer(102, "Active").Visible());
  PressOn(Shop, "LeaveBut");

  SecondPlayerSays("你好");  // the end of the fight has shut the panel, too
  EXPECT_TRUE(Until([] { return On(UISessionID::Chat, "ChatBut/Badge").Visible(); }));
  Say("晚上好");
  EXPECT_FALSE(On(UISessionID::Chat, "ChatBut/Badge").Visible());

  practice::SetNow(practice::Now() + practice::Day);
  LogInAgain();
  Advance(2);
  EXPECT_EQ(Game().GetVipLevel(), 2);
  EXPECT_THAT(Game().GetEmails().at(0).emailTile, HasSubstr("卡"));
  for (const MissionEntry& mission : Game().GetMissions().daily) EXPECT_EQ(mission.data.step, 0);
  EXPECT_TRUE(Game().ReturnShopRefreshTypeValue());
  OpenShop(shop_tab::General);
  EXPECT_FALSE(Game().ReturnShopRefreshTypeValue());
}

TEST_F(ShopTest, ARefusingServerDoesNotLockThePlayerIn) {
  EnterAs(9);
  m_Wire->Refuse<tutorial::ShopNoticeNotReadRequest>(practice::Fault);
  m_Wire->Sent.clear();
  PressOn(UISessionID::Home, "ShopBut");
  Advance(4);
  EXPECT_EQ(Sent<tutorial::ShopNoticeNotReadRequest>(), 2);
  PressOn(Shop, "LeaveBut");
  Advance(7);
  EXPECT_TRUE(Shown(UISessionID::Home));
  EXPECT_EQ(Sent<tutorial::ShopNoticeNotReadRequest>(), 2);
}

TEST_F(ShopTest, NoShelfStandsUnderTheNameOfAnotherWhoseAnswerIsLost) {
  EnterAs(9);
  OpenShop(shop_tab::General);
  const auto isCut = m_Wire->CutOnceServed<tutorial::ShopRechargeGetDataRequest>();
  Press(On(Shop, "Tab5"));
  ASSERT_TRUE(Until(isCut));
  Advance(1);
  EXPECT_FALSE(ShowsTab(shop_tab::General));
  EXPECT_TRUE(Until([] { return ShowsTab(shop_tab::Recharge); }));
}

TEST_F(ShopTest, TooLittleGoldLeadsAwayAndBackToTheSameTab) {
  EnterAs(9, [](Call& call) { call.Role().set_gold(3999); });
  OpenShop(shop_tab::General);
  PressOn(Shop, "Tab2");
  EXPECT_THAT(Toast, HasSubstr("10"));
  LookForGold();
  EXPECT_TRUE(Until([] { return ShowsTab(shop_tab::General); }));
  OnServer([](Call& call) { call.Give(item::Gold, 1); });
  Tap(Goods(1001, "BuyBut"));
  EXPECT_TRUE(Shown(UISessionID::Dialog)) << "4000 are enough";
  PressOn(UISessionID::Dialog, "Frame/btnNothing");
  OnServer([](Call& call) { call.Take(item::Gold, 1); });
  PressOn(Shop, "Tab4");
  PressOn(UISessionID::MainPage, "Wealth/Gem/GemAdd");
  EXPECT_TRUE(Until([] { return ShowsTab(shop_tab::Recharge); }));
  PressOn(Shop, "Tab1");
  LookForGold();
  EXPECT_TRUE(Until([] { return ShowsTab(shop_tab::General); })) << "not the tab on which he pressed the +";

  LogInAgain();
  PressOn(UISessionID::Home, "VipBut");
  Advance(2);
  EXPECT_TRUE(ShowsTab(shop_tab::Recharge)) << "the tab is not remembered for the next player";
}

TEST_F(ShopTest, WhatIsSoldOnceADayIsThereAgainInTheMorning) {
  practice::SetNow(practice::Today().End - practice::Hour);
  EnterAs(9);
  OpenShop(shop_tab::General);
  Tap(Goods(1001, "BuyBut"));
  Confirm();
  EXPECT_TRUE(Goods(1001, "SoldOut").Visible());
  practice::SetNow(practice::Today().End);
  EXPECT_TRUE(Until([] { return !Goods(1001, "SoldOut").Visible(); }, 15));
}

TEST_F(ShopTest, ANewcomersVipSignLeadsToTheOffers) {
  EnterAs(1);
  PressOn(UISessionID::Home, "VipBut");
  EXPECT_TRUE(Until([] { return Offer(1, "BuyBut").Visible(); }));
}

TEST_F(ShopTest, WhoComesFromTheMapToALockedShelfSeesNoStarsAboveIt) {
  EnterAs(1);
  PressOn(UISessionID::Home, "JnstanceBut");
  PressOn(UISessionID::NLevel, "Content/btnShop");
  ASSERT_TRUE(UntilShown(Shop));
  const Node amounts = On(UISessionID::MainPage, "Wealth");
  EXPECT_EQ(amounts.Find("LevelStar").Opacity(), 0);
  EXPECT_EQ(amounts.Find("Gem").Opacity(), 1);
}

TEST_F(ShopTest, AShelfShowsWhatItKnowsAndFollowsARenewal) {
  EnterAs(9);
  m_Wire->Rewrite<tutorial::GetRefreshShopsInfoRequest>([](auto& shelf) {
    shelf.mutable_goods(0)->set_goodsid(4999);
    shelf.mutable_goods(1)->set_downtime(0);
    shelf.mutable_goods(2)->set_downtime(3599);
  });
  OpenShop(shop_tab::NightMarket);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("4999")));
  EXPECT_EQ(Goods(4003, "Marks/Limited/Text").Text(), "00:59:59");
  EXPECT_EQ(Goods(4006, "Marks/Presale/Text").Text(), "3月15日开售");
  EXPECT_FALSE(Goods(4006, "Marks/Stock").Visible() || Goods(4006, "Marks/Limited").Visible());
  Tap(Goods(4002, "BuyBut"));
  EXPECT_EQ(Tip(), "已经下架");

  m_Wire->ToGame = {};
  Advance(4);
  practice::SetNow(practice::Now() + 7 * practice::Hour);
  ASSERT_TRUE(Until([&] { return Sent<tutorial::GetRefreshShopsInfoRequest>() == 2; }, 12));
  UntilAnswered();
  EXPECT_EQ(Tip(), "新货品上架咯！");
  EXPECT_TRUE(Goods(4001, "BuyBut").Visible());
  PressOn(Shop, "LeaveBut");
  EXPECT_TRUE(Shown(Shop));
  Advance(1);
  PressOn(Shop, "LeaveBut");
  EXPECT_FALSE(Shown(Shop));
}

TEST_F(ShopTest, WhatCannotBeBoughtOrRefreshedIsRefusedWithItsReason) {
  const LItemConfig& tonic = Game().GetItemConfigByID(LoadTable<LShopGoodsConfig>().Find(1001)->GoodsItems);
  EnterAs(9, [&](Call& call) {
    call.Role().set_gold(99999);
    call.Give(tonic.Id, tonic.Stack - call.Count(tonic.Id));
  });
  m_Wire->Rewrite<tutorial::GetRefreshShopsInfoRequest>([](auto& shelf) { shelf.set_refreshnum(0); });
  OpenShop(shop_tab::General);
  PressOn(Shop, "Shelf1/RefreshBut");
  Confirm();
  EXPECT_EQ(Toast, Tid("TID_Des_Shop_0002"));
  PressOn(UISessionID::Dialog, "Frame/btnNothing");
  Tap(Goods(1001, "BuyBut"));
  Confirm();
  EXPECT_EQ(Tip(), Tid("TID_Shop_Overloaded"));
  EXPECT_EQ(Sent<tutorial::ManualRefreshShopsInfoRequest>() + Sent<tutorial::BuyGoodsRequest>(), 0);
  ASSERT_TRUE(Until([] { return !Shown(UISessionID::PromptTips); }));

  OnServer([&](Call& call) { call.Take(tonic.Id, 1); });
  m_Wire->Refuse<tutorial::BuyGoodsRequest>(practice::ShelfRenewed);
  Confirm();
  EXPECT_EQ(Tip(), Tid("TID_Shop_Gone"));

  PressOn(Shop, "Tab5");
  Recharge(102);
  Tap(Offer(102, "BuyBut"));
  PressOn(UISessionID::TimeCard, "Frame/RenewBut");
  EXPECT_EQ(Toast, Tid("TID_Recharge_TooEarly"));
  EXPECT_FALSE(On(UISessionID::TimeCard, "Frame/BuyBut").Visible()) << "it would order all the same";
}

TEST_F(ShopTest, APurchaseAndARechargeArePaidOnceWhateverTheLineDoes) {
  EnterAs(9);
  OpenShop(shop_tab::NightMarket);
  const int64_t diamonds = Game().GetGem();
  Tap(Goods(4003, "BuyBut"));
  ASSERT_TRUE(UntilShown(UISessionID::Dialog));
  PressTwice(On(UISessionID::Dialog, "Frame/btnDothing"));
  Tap(Goods(4003, "BuyBut"));
  PressIntoCut<tutorial::BuyGoodsRequest>(On(UISessionID::Dialog, "Frame/btnDothing"));
  EXPECT_EQ(Game().GetGem(), diamonds - 200);
  EXPECT_EQ(Goods(4003, "Marks/Stock/Text").Text(), "3");

  PressOn(Shop, "Tab5");
  Tap(Offer(1, "BuyBut"));
  ASSERT_TRUE(UntilShown(UISessionID::TimeCard));
  PressIntoCut<tutorial::RoleVipUpResponse>(On(UISessionID::TimeCard, "Frame/BuyBut"));
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  EXPECT_EQ(Game().GetGem(), diamonds - 200 + 120);
  EXPECT_EQ(Game().GetVipLevel(), 1);
}

TEST_F(ShopTest, TheMakersOwnChannelShowsTheMallAndSellsNothing) {
  host::TheSettings().Channel = "Pemmix";
  EnterAs(9);
  OpenShop(shop_tab::Recharge);
  EXPECT_EQ(Offer(101, "Title").Parent().Order(), 0);
  Tap(Offer(1, "BuyBut"));
  PressOn(UISessionID::TimeCard, "Frame/BuyBut");
  Advance(1);
  PressOn(UISessionID::TimeCard, "Frame/ExitBut");

  const auto page = [] { return On(Shop, "Shelf5/Vip/Page/Title").Text(); };
  PressOn(Shop, "Shelf5/Header/PrivilegeBut");
  PressOn(Shop, "Shelf5/Vip/Page/LeftBut");
  EXPECT_EQ(page(), "VIP15");
  PressOn(Shop, "Shelf5/Header/RechargeBut");
  PressOn(Shop, "Shelf5/Header/PrivilegeBut");
  EXPECT_EQ(page(), "VIP0");
  EXPECT_EQ(On(Shop, "Shelf5/Vip/Gift/Items").ChildCount(), 3);

  // Another channel lists only what its SDK has a product for.
  struct Store : PracticeSdk {
    void Products(std::function<void(std::vector<Record>)> done) override {
      done({{{"ID", "diamonds_300"}}, {{"ID", "nothing of ours"}}});
    }
  };
  host::TheSettings().Channel = "DAVIVIZADUDO";
  host::SetSdk(std::make_shared<Store>());
  PressOn(Shop, "Tab1");
  PressOn(Shop, "Tab5");
  EXPECT_EQ(Offer(2, "Title").Parent().Parent().ChildCount(), 1);
}

// In a shelf at rest no price lies under the question's OK. In one that was scrolled, a second click does not buy
// unread.
TEST_F(ShopTest, TheQuestionIsReadBeforeItIsAnswered) {
  EnterAs(9, [](Call& call) { call.Role().set_gold(99999); });
  OpenShop(shop_tab::General);
  Tap(Goods(1001, "BuyBut"));
  ASSERT_TRUE(UntilShown(UISessionID::Dialog));
  Advance(1);
  const auto answer = host::RectOf(On(UISessionID::Dialog, "Frame/btnDothing"));
  const std::vector<Node> prices = On(Shop, "Shelf1").FindAll("BuyBut");
  for (const Node price : prices) EXPECT_FALSE(answer.Holds(host::RectOf(price).Middle()));
  PressOn(UISessionID::Dialog, "Frame/btnNothing");

  const Node list = host::ListAround(prices.at(5));
  list.SetScrollPos({0, 90});
  const host::Vec2 place = host::RectOf(prices[5]).Middle();
  ASSERT_TRUE(answer.Holds(place));
  const int64_t gold = Game().GetGold();
  ClickOn(place, 2, 0.6);
  UntilAnswered();
  EXPECT_TRUE(Shown(UISessionID::Dialog));
  EXPECT_EQ(Game().GetGold(), gold);
  ClickOn(place, 1, 0.6);
  UntilAnswered();
  EXPECT_LT(Game().GetGold(), gold);
}

TEST_F(ShopTest, TheBagFollowsWhatIsSoldAndChosen) {
  EnterAs(9, [](Call& call) { call.Give(ChipBox, 2); });
  PressOn(UISessionID::Home, "WarehouseBut");
  PressOn(Bag, "Detail/SellBut");  // of the first cell
  for (const char* button : {"MaxBut", "PlusBut", "MinusBut"}) PressOn(Trade, std::string("Frame/Quantity/") + button);
  EXPECT_EQ(On(Trade, "Frame/Sale/Value/Text").Text(), "180");
  PressTwice(On(Trade, "Frame/Buttons/ConfirmBut"));
  EXPECT_EQ(On(Trade, "Frame/Quantity/Number/Text").Text(), "1/1");
  EXPECT_EQ(Cell(Stone).Find("Content/Text").Text(), "x1");
  Advance(0.5);
  PressOn(Trade, "Frame/Buttons/ConfirmBut");
  EXPECT_FALSE(Shown(Trade));
  EXPECT_EQ(On(Bag, "Detail/Name").Text(), "[ 元素溶剂 ]");
  EXPECT_FALSE(On(Bag, "Detail/SellBut").Enabled());

  PressOn(Bag, "ChipBut");
  EXPECT_TRUE(On(Bag, "Empty").Visible());
  PressOn(Bag, "ConsumableBut");
  Advance(1);
  ClickOn(host::RectOf(On(Bag, "Detail/UseBut")).Middle(), 3, 1.2);  // the sheet has none of its own there
  const int chip = Game().GetItemConfigByID(ChipBox).SelectGift->ItemList[1].Id;
  const std::string row = "Frame/Scroll View/Content/" + std::to_string(chip) + "/Button";
  PressOn(UISessionID::SelectAward, row);
  for (const double y : {2000, 0}) On(UISessionID::SelectAward, "Frame/Scroll View").SetScrollPos({0, y});
  EXPECT_TRUE(On(UISessionID::SelectAward, row + "/Chosen").Visible());
  PressOn(UISessionID::SelectAward, "Frame/Quantity/MaxBut");
  PressOn(UISessionID::SelectAward, "Frame/Buttons/ConfirmBut");
  CloseAwards();
  EXPECT_FALSE(Shown(UISessionID::SelectAward));
  EXPECT_EQ(Game().GetItemCount(chip), 10);
}

TEST_F(ShopTest, AFullBagHasOnlyTheCellsInSight) {
  EnterAs(9, [](Call& call) {
    for (const LItemConfig& item : LoadTable<LItemConfig>())
      if (item.IsGet == 1) call.Give(item.Id, 2);
  });
  PressOn(UISessionID::Home, "WarehouseBut");
  ASSERT_TRUE(UntilShown(Bag));
  On(Bag, "Scroll View").SetScrollPos({0, 9000});
  Advance(1);
  EXPECT_LE(On(Bag, "Scroll View/Content").ChildCount(), 25);

  Tap(Cell(Soup));
  PressOn(Bag, "Detail/UseBut");
  ASSERT_TRUE(UntilShown(Trade));
  const int energy = Game().GetVit();
  PressIntoCut<tutorial::UseItemRequest>(On(Trade, "Frame/Buttons/ConfirmBut"));
  EXPECT_EQ(Game().GetVit(), energy + 60);
  EXPECT_EQ(Cell(Soup).Find("Content/Text").Text(), "x1");
  EXPECT_TRUE(Cell(Soup).Find("Select").Visible());
  EXPECT_EQ(On(Trade, "Frame/Quantity/Number/Text").Text(), "1/1");
}

TEST_F(ShopTest, AnItemThatTheTablesLackCostsOnlyItself) {
  EnterAs(9);
  tutorial::EnterGameResponse state;
  for (const int id : {299999, Soup}) {
    tutorial::Item& item = *state.add_items();
    item.set_itemid(id);
    item.set_itemcount(1);
  }
  Game().InitSaveItemList(state);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("299999")));
  PressOn(UISessionID::Home, "WarehouseBut");
  ASSERT_TRUE(UntilShown(Bag));

  state.mutable_items(1)->set_itemcount(4);
  Game().SetSaveItem(state.items());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("299999")));
  EXPECT_EQ(Cell(Soup).Find("Content/Text").Text(), "x4");
}

TEST_F(ShopTest, EverySourceOfAnItemLeadsToItsScreen) {
  EnterAs(60);
  const auto& items = LoadTable<LItemConfig>();
  for (const LGetWayConfig& way : LoadTable<LGetWayConfig>()) {
    SCOPED_TRACE(Tid(way.Title));
    const auto comesFromHere = [&](const LItemConfig& item) { return std::ranges::count(item.GetWayList, way.Id) > 0; };
    const auto item = std::ranges::find_if(items, comesFromHere);
    if (!way.LinkCode || item == items.end()) continue;
    OpenWindow(Bag);
    OpenWindow(NItemGetWayInfoData{item->Id, Bag});
    ASSERT_TRUE(UntilShown(UISessionID::NItemGetWayInfo));
    const auto rows = On(UISessionID::NItemGetWayInfo).FindAll("GetWayItem");
    const auto named = [](const Node& row) { return row.Find("Title").Text(); };
    const auto row = std::ranges::find(rows, Tid(way.Title), named);
    ASSERT_NE(row, rows.end());
    if (!row->Find("Locked").Active()) {
      Tap(*row);
      EXPECT_TRUE(UntilShown(UIManager::IdOf(way.LinkCode->Screen)));
      EXPECT_FALSE(Shown(Bag));
    }
    TheUI().GoBackHome();
    ASSERT_TRUE(UntilShown(UISessionID::Home));
  }
}

TEST_F(ShopTest, EveryRefusalOfAUseIsShown) {
  EnterAs(9, [](Call& call) { call.Give(Soup, 1); });
  m_Wire->Refuse<tutorial::UseItemRequest>(4711);
  PressOn(UISessionID::Home, "WarehouseBut");
  PressOn(Bag, "Scroll View/Content/710031");
  PressOn(Bag, "Detail/UseBut");
  PressOn(Trade, "Frame/Buttons/ConfirmBut");
  EXPECT_THAT(Tip(), HasSubstr("4711"));
  EXPECT_EQ(On(Trade, "Frame/Quantity/Number/Text").Text(), "1/1");
}

}  // namespace
