// Shelves, recharges and the bag on the practice server.
#include "Kit/ServerTest.h"
#include "BuyGoodsProto.pb.h"
#include "Common/Ids.h"
#include "EmailNewNotifyProto.pb.h"
#include "Excels/ItemTables.h"
#include "Excels/ShopTables.h"
#include "GetRefreshShopsInfoProto.pb.h"
#include "Kit/SummerTime.h"
#include "LoadMaterialDungeonProto.pb.h"
#include "ManualRefreshShopsInfoProto.pb.h"
#include "RoleVipUpProto.pb.h"
#include "SaleItemProto.pb.h"
#include "ShopNoticeNotReadProto.pb.h"
#include "ShopNoticeReadedProto.pb.h"
#include "ShopRechargeGetDataProto.pb.h"
#include "ShopRefreshNotifyProto.pb.h"
#include "UseItemProto.pb.h"
#include "VipPackProto.pb.h"
#include "VipPackPurchaseProto.pb.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"
#include "server/Tables.h"

using namespace practice;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

constexpr int Soup = 710031, Tonic = 302000, ChipBox = 502131;
constexpr int SoupGoods = 1001, DrawingGoods = 1002, EnergyGoods = 4001, SundayGoods = 4006, VipGoods = 4010;
constexpr int SmallPack = 1, SecondPack = 2, WeekCard = 101, YearCard = 103;

class ShopServer : public kit::ServerTest {
 protected:
  ShopServer() {
    Change([](Call& call) {
      call.Role().set_level(30);
      call.Give({{item::Gold, 500000}, {item::Diamonds, 9000}});
    });
  }

  tutorial::GetRefreshShopsInfoResponse Shelf(int tab) {
    tutorial::GetRefreshShopsInfoRequest request;
    request.set_shoptype(tab);
    return *Ask(request);
  }
  std::optional<tutorial::ShopGoods> Entry(int goods) {
    const auto shelf = Shelf(goods / 1000);
    const auto entry = std::ranges::find(shelf.goods(), goods, &tutorial::ShopGoods::goodsid);
    return entry == shelf.goods().end() ? std::nullopt : std::optional(*entry);
  }
  int Buy(const tutorial::ShopGoods& entry) {
    tutorial::BuyGoodsRequest request;
    request.set_shoptype(entry.goodsid() / 1000);
    request.set_goodsid(entry.goodsid());
    request.set_createtime(entry.createtime());
    return Ask(request).Code;
  }
  int Buy(int goods) { return Buy(Entry(goods).value()); }
  int Refresh(int tab) {
    tutorial::ManualRefreshShopsInfoRequest request;
    request.set_shoptype(tab);
    return Ask(request).Code;
  }
  void SetVip(int level) {
    Change([=](Call& call) { call.Role().set_viplevel(level); });
  }

  host::Json Web(const WebRequest& request) {
    WebCall call{request, m_Store, {}};
    const std::string answer = AnswerWebCall(call);
    m_Pushes = call.Pushes;
    return host::ReadJson(answer);
  }
  std::string Order(int offer, const std::string& account = "艾达") {  // empty when refused
    const WebRequest request{
        "/order", {{"roleId", std::to_string(m_Role)}, {"account", account}, {"rechargeId", std::to_string(offer)}}};
    return host::TextOf(Web(request)["data"], "orderId");
  }
  bool Report(const std::string& order) { return Web({"/paid", {{"orderid", order}}})["success"]; }

  auto Use(int item, int count, int chosen = 0) {
    tutorial::UseItemRequest request;
    request.set_itemid(item);
    request.set_itemcount(count);
    request.set_targetitemid(chosen);
    return Ask(request);
  }
};

TEST_F(ShopServer, NothingSellsForItsPriceOrMore) {
  for (const LShopGoodsConfig& goods : LoadTable<LShopGoodsConfig>()) {
    const int64_t worth = int64_t{RowOf<LItemConfig>(goods.GoodsItems).SellingPrice} * goods.Amount;
    EXPECT_GT(goods.Price, goods.CostType == item::Gold ? worth : 0) << goods.Id;
    EXPECT_GT(goods.Amount, 0) << goods.Id;
  }
}

TEST_F(ShopServer, APurchaseSentTwiceBuysOnceAndAShelfSellsOut) {
  const tutorial::ShopGoods entry = *Entry(DrawingGoods);
  const int64_t gold = Count(item::Gold);
  EXPECT_EQ(Buy(entry), Done);
  EXPECT_EQ(Buy(entry), ShelfRenewed);
  EXPECT_EQ(Count(304101), 1);
  EXPECT_EQ(Count(item::Gold), gold - 3000);
  EXPECT_EQ(Buy(DrawingGoods), Done);
  EXPECT_EQ(Buy(DrawingGoods), LimitReached);
  Change([](Call& call) { EXPECT_EQ(Tally(call, Deed::ShopPurchase), 2); });
}

TEST_F(ShopServer, RefreshesGetDearerEndAndLeaveTheDaysLimits) {
  const tutorial::ShopGoods old = *Entry(DrawingGoods);
  EXPECT_EQ(Buy(SoupGoods), Done);
  const int64_t gold = Count(item::Gold);
  for (int refreshes = 0; refreshes < 3; ++refreshes) EXPECT_EQ(Refresh(shop_tab::General), Done);
  EXPECT_EQ(Count(item::Gold), gold - 1000 - 3000 - 8000);
  EXPECT_EQ(Refresh(shop_tab::General), LimitReached);
  EXPECT_EQ(Refresh(shop_tab::NightMarket), LimitReached);
  EXPECT_EQ(Buy(old), ShelfRenewed);
  EXPECT_EQ(Entry(SoupGoods)->stock(), 0);
  SetNow(Now() + Day);
  EXPECT_EQ(Shelf(shop_tab::General).refreshnum(), 3);
  EXPECT_EQ(Entry(SoupGoods)->stock(), 1);
}

TEST_F(ShopServer, SundaysGoodsAreAnnouncedSoldAndWithdrawn) {
  EXPECT_EQ(Entry(SundayGoods)->preselltime(), MomentOf({2026, 3, 15, 5}));
  EXPECT_EQ(Buy(SundayGoods), NotOpenYet);
  SetNow(MomentOf({2026, 3, 15, 22}));
  EXPECT_EQ(Entry(SundayGoods)->downtime(), 7 * Hour);
  EXPECT_EQ(Buy(SundayGoods), Done);
  SetNow(Now() + 8 * Hour);
  EXPECT_EQ(Entry(SundayGoods)->downtime(), 0);
  EXPECT_EQ(Buy(SundayGoods), NotAllowed);
}

TEST_F(ShopServer, ARenewalIsToldOnceButNotWithAShelf) {
  using Push = tutorial::ShopRefreshNotifyResponse;
  Change([](Call& call) { call.Role().set_level(9); });
  const std::string shelf = Shelf(shop_tab::General).SerializeAsString();
  SetNow(Now() + 5 * Hour);
  EXPECT_EQ(Shelf(shop_tab::General).SerializeAsString(), shelf);
  SetNow(Now() + Hour + Minute);
  EXPECT_EQ(Shelf(shop_tab::General).refreshtimepoint(), "21:00");
  EXPECT_THAT(Pushed<Push>(), IsEmpty());
  EXPECT_THAT(Ask(tutorial::ShopNoticeNotReadRequest())->shoptypelist(), ElementsAre(4));

  SetNow(Now() + 30 * Day);
  Change([](Call&) {});
  ASSERT_THAT(Pushed<Push>(), SizeIs(1));
  EXPECT_THAT(Pushed<Push>()[0].shoptypelist(), ElementsAre(1, 4));
  for (const int tab : {1, 4}) {
    tutorial::ShopNoticeReadedRequest read;
    read.set_shoptypeid(tab);
    Ask(read);
    EXPECT_THAT(Pushed<Push>(), SizeIs(tab == 4));
  }
  EXPECT_THAT(Shelf(shop_tab::Arena).goods(), IsEmpty());
}

TEST_F(ShopServer, VipKeepsItsPromises) {
  const auto tries = [&] { return Ask(tutorial::LoadMaterialDungeonRequest())->chapterdata(0).count(); };
  const auto newsOfTheMarket = [&] { return std::ranges::count(m_Pushes, 903, &Frame::Key); };
  const int plainTries = tries();
  EXPECT_EQ(Buy(EnergyGoods), Done);
  EXPECT_EQ(Buy(EnergyGoods), LimitReached);
  SetVip(7);
  EXPECT_EQ(newsOfTheMarket(), 0);
  EXPECT_EQ(Entry(EnergyGoods)->stock(), 7);
  EXPECT_EQ(tries(), plainTries + 2);
  EXPECT_FALSE(Entry(VipGoods));
  SetVip(8);
  EXPECT_EQ(newsOfTheMarket(), 1);
  EXPECT_EQ(Buy(VipGoods), Done);
  EXPECT_EQ(newsOfTheMarket(), 0);
}

TEST_F(ShopServer, AnOrderPaysOnceAndOnlyItsOwner) {
  AddPlayer("bob", 1);
  EXPECT_EQ(Order(SmallPack, "bob"), "");
  const int64_t diamonds = Count(item::Diamonds);
  const std::string order = Order(SecondPack);
  for (const std::string& wrong : {order + "0", std::string("7"), std::string()}) EXPECT_FALSE(Report(wrong));
  EXPECT_EQ(Count(item::Diamonds), diamonds);

  EXPECT_TRUE(Report(order));
  ASSERT_THAT(Pushed<tutorial::RoleVipUpResponse>(m_Role), SizeIs(1));
  EXPECT_EQ(Pushed<tutorial::RoleVipUpResponse>(m_Role)[0].level(), 2);
  EXPECT_TRUE(Report(order));
  EXPECT_EQ(Count(item::Diamonds), diamonds + 300 + 300);
  Report(Order(SecondPack));
  EXPECT_EQ(Count(item::Diamonds), diamonds + 600 + 300 + 15);
  Change([](Call& call) { EXPECT_EQ(Tally(call, Deed::DiamondsRecharged, Today()), 600); });
}

TEST_F(ShopServer, ACardMailsEachOfItsDaysAndIsRenewedNearItsEnd) {
  const auto mailsAfter = [&](int64_t seconds) {
    SetNow(Now() + seconds);
    Change([](Call&) {});
    return Pushed<tutorial::EmailNewNotifyResponse>().size();
  };
  Report(Order(WeekCard));
  EXPECT_EQ(mailsAfter(11 * Hour), 0u);
  EXPECT_EQ(mailsAfter(3 * Day + 12 * Hour), 4u);
  EXPECT_EQ(Order(WeekCard), "");  // three days and an hour are left
  SetNow(Now() + 2 * Hour);
  EXPECT_TRUE(Report(Order(WeekCard)));
  EXPECT_EQ(mailsAfter(60 * Day), 2u) << "a week and three days";
  EXPECT_TRUE(Report(Order(WeekCard)));
  EXPECT_EQ(mailsAfter(Day), 1u);
}

TEST_F(ShopServer, ACardGivesAsMuchToWhoSeldomComes) {
  Report(Order(YearCard));
  std::map<int64_t, int64_t> gifts;
  size_t letters = 0;
  for (const int daysAway : {1, 100, 3, 20, 300}) {
    SetNow(Now() + daysAway * Day);
    Change([](Call&) {});
    for (const auto& push : Pushed<tutorial::EmailNewNotifyResponse>()) {
      ++letters;
      for (const host::Json& gift : host::ReadJson(push.email().items()))
        gifts[gift["id"]] += gift["num"].get<int64_t>();
    }
  }
  for (const ItemCount& daily : RowOf<LRechargeConfig>(YearCard).MonthCard_DailyMailGift)
    EXPECT_EQ(gifts[daily.Id], 365 * daily.Count) << daily.Id;
  EXPECT_LT(letters, 100u);
  SetNow(Now() + 40 * Day);
  Call call = Stored();
  EXPECT_GT(std::ranges::count(LettersOf(call), true, &Letter::Lasting), 40) << "weeks wait until he takes them";
}

TEST_F(ShopServer, ACardHasAllItsDaysWhenTheClocksGoBack) {
  const kit::SummerTime zone;
  SetNow(MomentOf({2026, 10, 22, 0, 30}));
  Report(Order(WeekCard));
  const auto shelf = *Ask(tutorial::ShopRechargeGetDataRequest());
  EXPECT_EQ(std::ranges::find(shelf.goods(), WeekCard, &tutorial::RechargeGoods::goodsid)->remaintime(), 7 * Day - 1);
  SetNow(Now() + 10 * Day);
  Change([](Call&) {});
  EXPECT_EQ(Pushed<tutorial::EmailNewNotifyResponse>().size(), 7u);
}

TEST_F(ShopServer, AVipPackIsSoldOnceFromItsVipLevelAtAnyLevel) {
  Change([](Call& call) { call.Role().set_level(1); });
  tutorial::VipPackPurchaseRequest request;
  request.set_level(1);
  EXPECT_EQ(Ask(request).Code, NotAllowed);
  SetVip(1);
  const int64_t diamonds = Count(item::Diamonds);
  EXPECT_THAT(Ask(request)->item(), SizeIs(3));
  EXPECT_EQ(Ask(request).Code, AlreadyTaken);
  EXPECT_EQ(Count(item::Diamonds), diamonds - 110);
  const auto packs = *Ask(tutorial::VipPackRequest());
  for (const auto& pack : packs.packlist()) EXPECT_EQ(pack.haspurchase(), pack.vip() == 1);
}

TEST_F(ShopServer, ItemsAreUsedWholeOrNotAtAll) {
  Change([](Call& call) { call.Give({{Soup, 20}, {ChipBox, 2}}); });
  const int chip = RowOf<LItemConfig>(ChipBox).SelectGift->ItemList[1].Id;
  for (const auto [item, count, chosen] :
       {std::tuple{Soup, 0, 0}, {Soup, -1, 0}, {Soup, 21, 0}, {Tonic, 1, 0}, {ChipBox, 1, item::Diamonds}}) {
    EXPECT_EQ(Use(item, count, chosen).Code, 130) << item << " x" << count;
  }
  EXPECT_EQ(Use(Soup, 20)->causestr(), "TID_Data_ErrorDes_Description_17");
  EXPECT_EQ(Count(Soup), 20);
  EXPECT_TRUE(Use(ChipBox, 2, chip)->isok());
  EXPECT_EQ(Count(chip), 10);
  EXPECT_EQ(Count(ChipBox), 0);
}

TEST_F(ShopServer, OnlyWhatIsHeldAndForSaleIsSold) {
  Change([](Call& call) { call.Give(Soup, 1); });
  const int64_t gold = Count(item::Gold);
  for (const auto [item, count, code] :
       {std::tuple{Soup, 1, NotAllowed}, {Tonic, 0, NotAllowed}, {Tonic, 21, NotEnough}, {Tonic, 20, Done}}) {
    tutorial::SaleItemRequest request;
    request.set_itemid(item);
    request.set_itemcount(count);
    EXPECT_EQ(Ask(request).Code, code) << item << " x" << count;
  }
  EXPECT_EQ(Count(item::Gold), gold + 100);
}

}  // namespace
