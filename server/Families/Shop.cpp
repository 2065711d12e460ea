// The four shelves. Each is drawn when the player first looks at it, and kept until the next renewal or refresh.
#include <algorithm>
#include <utility>

#include "BuyGoodsProto.pb.h"
#include "Excels/Formulas/Shop.h"
#include "GetRefreshShopsInfoProto.pb.h"
#include "ManualRefreshShopsInfoProto.pb.h"
#include "ShopNoticeNotReadProto.pb.h"
#include "ShopNoticeReadedProto.pb.h"
#include "ShopRefreshNotifyProto.pb.h"
#include "server/Dice.h"
#include "server/Registry.h"
#include "server/Rules/Deeds.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int Unlimited = -1;
constexpr int MoreMarketGoods = 903;  // a push without a body
enum Limit { EachShelf, EachDay, EachDayByVip };

// One place on a shelf.
struct ShelfOffer {
  int Goods = 0;
  int Bought = 0;
  int64_t Stamp = 0;           // a purchase names it and changes it, so that one sent twice buys once
  int64_t Begin = 0, End = 0;  // of its sale; 0: at any time
  STORED(ShelfOffer, Goods, Bought, Stamp, Begin, End)
};

struct Shops {
  std::map<int, std::vector<ShelfOffer>> Shelves;  // by tab
  int64_t NextRenewal = 0, LastStamp = 0;
  std::set<int> Unread;                            // tabs that were renewed since he looked
  bool HasNews = false;                            // the client has yet to hear of a renewal
  std::map<int, int> RefreshesToday, BoughtToday;  // by tab, by goods
  int MarketGoods = -1;                            // how many the night market had for him; -1: never counted
  STORED(Shops, Shelves, NextRenewal, LastStamp, Unread, HasNews, RefreshesToday, BoughtToday, MarketGoods)

  int64_t NewStamp() { return LastStamp = std::max(Now(), LastStamp + 1); }
};

Shops& ShopsOf(Call& call) { return call.Me.Get<Shops>(); }
int TabOf(const LShopGoodsConfig& goods) { return goods.Id / 1000; }
bool IsOffered(Call& call, const LShopGoodsConfig& goods) { return call.Role().viplevel() >= goods.VIPLv; }

void NeedShelf(Call& call, int tab) {
  if (tab < shop_tab::General || tab > shop_tab::NightMarket) Refuse(Unknown);
  call.NeedFeature(FeatureOfShop(tab));
}

// --- As time passes ---

int64_t NextRenewal() {
  const LDefaultConfig& constants = Constants();
  return std::min({Today(constants.store_refresh1).End, Today(constants.store_refresh2).End,
                   Today(constants.store_refresh3).End, Today(constants.store_refresh4).End});
}

void Renew(Call& call) {
  Shops& shops = ShopsOf(call);
  if (call.FirstToday("shops")) shops.RefreshesToday = shops.BoughtToday = {};
  const int64_t next = NextRenewal();  // an earlier one as well, after the clock ran ahead
  if (shops.NextRenewal == next) return;
  shops.Shelves.clear();
  if (std::exchange(shops.NextRenewal, next) == 0) return;
  for (int tab = shop_tab::General; tab <= shop_tab::NightMarket; ++tab)
    if (call.HasFeature(FeatureOfShop(tab))) shops.Unread.insert(tab);
  shops.HasNews = !shops.Unread.empty();
}

void PushUnread(Call& call) {
  tutorial::ShopRefreshNotifyResponse push;
  for (const int tab : ShopsOf(call).Unread) push.add_shoptypelist(tab);
  call.Push(push);
}

void TellNews(Call& call) {
  Shops& shops = ShopsOf(call);
  if (std::exchange(shops.HasNews, false)) PushUnread(call);
  int market = 0;
  if (call.HasFeature(feature::NightMarket))
    for (const LShopGoodsConfig& goods : LoadTable<LShopGoodsConfig>())
      market += TabOf(goods) == shop_tab::NightMarket && IsOffered(call, goods);
  const int before = std::exchange(shops.MarketGoods, market);
  if (before >= 0 && market > before) call.Push(Frame{MoreMarketGoods});
}

// --- Shelves ---

ShelfOffer NewOffer(const LShopGoodsConfig& goods, int64_t stamp) {
  if (goods.Weekday == 0) return {goods.Id, 0, stamp};
  Period day = Today();
  for (int ahead = (goods.Weekday - Weekday(day) + 7) % 7; ahead > 0; --ahead) day = DayOf(day.End, Morning());
  return {goods.Id, 0, stamp, day.Begin, day.End};
}

std::vector<ShelfOffer>& ShelfOf(Call& call, int tab) {
  Shops& shops = ShopsOf(call);
  std::vector<ShelfOffer>& shelf = shops.Shelves[tab];
  if (!shelf.empty()) return shelf;
  const int64_t stamp = shops.NewStamp();
  std::vector<ShelfOffer> lots;
  for (const LShopGoodsConfig& goods : LoadTable<LShopGoodsConfig>())
    if (TabOf(goods) == tab) (goods.Always == 1 ? shelf : lots).push_back(NewOffer(goods, stamp));
  Luck().Shuffle(lots);
  lots.resize(std::min<size_t>(lots.size(), RowOf<LShopShelvesConfig>(tab).Drawn));
  shelf.insert(shelf.end(), lots.begin(), lots.end());
  return shelf;
}

int StockOf(Call& call, const ShelfOffer& offer, const LShopGoodsConfig& goods) {
  if (goods.Stock == 0) return Unlimited;
  const int most = goods.Limit == EachDayByVip ? std::min(goods.Stock, 1 + call.Role().viplevel()) : goods.Stock;
  return std::max(0, most - (goods.Limit == EachShelf ? offer.Bought : ShopsOf(call).BoughtToday[goods.Id]));
}

tutorial::ShopGoods Listed(Call& call, const ShelfOffer& offer, const LShopGoodsConfig& goods) {
  const bool isEarly = Now() < offer.Begin;
  tutorial::ShopGoods entry;
  entry.set_goodsid(goods.Id);
  entry.set_stock(StockOf(call, offer, goods));
  entry.set_preselltime(isEarly ? offer.Begin : Unlimited);
  entry.set_preselldowntime(isEarly ? offer.Begin - Now() : Unlimited);
  entry.set_downtime(offer.End == 0 ? Unlimited : std::max<int64_t>(0, offer.End - Now()));
  entry.set_createtime(offer.Stamp);
  entry.set_numcost(goods.Price);
  entry.set_goodsnum(goods.Amount);
  return entry;
}

// The answers to a fetch and to a refresh have the same fields.
template <typename Answer>
void Show(Call& call, int tab, Answer& answer) {
  const auto& row = RowOf<LShopShelvesConfig>(tab);
  const int most = static_cast<int>(row.RefreshPrices.size()), used = ShopsOf(call).RefreshesToday[tab];
  answer.set_refreshnum(most == 0 ? Unlimited : std::max(0, most - used));
  answer.set_costnum(most == 0 ? Unlimited : row.RefreshPrices[std::min(used, most - 1)]);
  answer.set_costitemid(RefreshCurrency(row));
  answer.set_refreshtimepoint(std::to_string(DateOf(ShopsOf(call).NextRenewal).Hour) + ":00");
  for (const ShelfOffer& offer : ShelfOf(call, tab))
    if (const auto* goods = LoadTable<LShopGoodsConfig>().Find(offer.Goods); goods && IsOffered(call, *goods))
      *answer.add_goods() = Listed(call, offer, *goods);
}

// --- Requests ---

void Fetch(Call& call, const tutorial::GetRefreshShopsInfoRequest& request,
           tutorial::GetRefreshShopsInfoResponse& answer) {
  NeedShelf(call, request.shoptype());
  // The client would fetch again for news of a renewal, and this answer has the new shelf already.
  if (std::exchange(ShopsOf(call).HasNews, false)) ShopsOf(call).Unread.erase(request.shoptype());
  Show(call, request.shoptype(), answer);
}

void Refresh(Call& call, const tutorial::ManualRefreshShopsInfoRequest& request,
             tutorial::ManualRefreshShopsInfoResponse& answer) {
  const int tab = request.shoptype();
  NeedShelf(call, tab);
  const auto& row = RowOf<LShopShelvesConfig>(tab);
  const int used = ShopsOf(call).RefreshesToday[tab]++;
  if (used >= std::ssize(row.RefreshPrices)) Refuse(LimitReached);
  call.Take(RefreshCurrency(row), row.RefreshPrices[used]);
  ShopsOf(call).Shelves.erase(tab);
  Show(call, tab, answer);
}

void Buy(Call& call, const tutorial::BuyGoodsRequest& request, tutorial::BuyGoodsResponse&) {
  NeedShelf(call, request.shoptype());
  const auto& goods = AskedRow<LShopGoodsConfig>(request.goodsid());
  auto& shelf = ShopsOf(call).Shelves[request.shoptype()];
  const auto offer = std::ranges::find(shelf, goods.Id, &ShelfOffer::Goods);
  if (offer == shelf.end() || offer->Stamp != request.createtime()) Refuse(ShelfRenewed);
  const tutorial::ShopGoods entry = Listed(call, *offer, goods);
  if (!IsOffered(call, goods) || entry.preselltime() != Unlimited) Refuse(NotOpenYet);
  if (entry.downtime() == 0) Refuse(NotAllowed);
  if (entry.stock() == 0) Refuse(LimitReached);
  ++offer->Bought;
  ++ShopsOf(call).BoughtToday[goods.Id];
  offer->Stamp = ShopsOf(call).NewStamp();
  call.Take(goods.CostType, goods.Price);
  call.Give(goods.GoodsItems, goods.Amount);
  Did(call, Deed::ShopPurchase);
}

void ListUnread(Call& call, const tutorial::ShopNoticeNotReadRequest&, tutorial::ShopNoticeNotReadResponse& answer) {
  for (const int tab : ShopsOf(call).Unread) answer.add_shoptypelist(tab);
}

// An empty list puts out the dot on the shop's button.
void MarkRead(Call& call, const tutorial::ShopNoticeReadedRequest& request, tutorial::ShopNoticeReadedResponse&) {
  NeedShelf(call, request.shoptypeid());
  std::set<int>& unread = ShopsOf(call).Unread;
  unread.erase(request.shoptypeid());
  if (unread.empty()) PushUnread(call);
}

}  // namespace

FAMILY(Shop) {
  serve(Fetch);
  serve(Refresh);
  serve(Buy);
  serve(ListUnread);  // every login asks
  serve(MarkRead);
  serve.CatchUp(Renew);
  serve.After(TellNews);
  serve.OnReEntry(PushUnread);
}

}  // namespace practice
