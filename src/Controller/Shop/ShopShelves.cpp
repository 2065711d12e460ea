// The shop's four shelves: drawing, refreshing and buying.

#include "BuyGoodsProto.pb.h"
#include "Common/Records/NItemGetWayInfoData.h"
#include "Common/Records/PromptTipsData.h"
#include "Common/ShowPart.h"
#include "Common/TextTools.h"
#include "Controller/POP/Records.h"
#include "Controller/Shop/ShopCtrl.h"
#include "Data/CurrencyItems.h"
#include "Data/LDataManager.h"
#include "Data/ServerHour.h"
#include "Debug/Log.h"
#include "Excels/Formulas/Shop.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "GetRefreshShopsInfoProto.pb.h"
#include "Manager/Widgets.h"
#include "ManualRefreshShopsInfoProto.pb.h"
#include "UIScripts/DownTime.h"
#include "UIScripts/IfLost.h"

namespace {

constexpr int Unlimited = -1;
constexpr int LastRenewalHour = 21;

bool HoldsTheMost(const LItemConfig& item) {
  const auto held = ItemIsCurrencies(item.Id) ? GetCurrenciesNumber(item.Id) : Game().GetItemCount(item.Id);
  return held && *held >= item.Stack;
}

void Tell(std::string_view textId) { OpenWindow(PromptTipsData{Tid(textId)}); }

// The answers to a fetch and to a refresh have the same fields.
template <typename Answer>
ShelfRecord ShelfOf(const Answer& answer) {
  ShelfRecord shelf{answer.refreshnum(), answer.costnum(), answer.costitemid(), answer.refreshtimepoint()};
  for (const tutorial::ShopGoods& goods : answer.goods()) {
    if (const auto* row = LoadTable<LShopGoodsConfig>().Find(goods.goodsid()))
      shelf.goods.push_back({row, goods.stock(), goods.numcost(), goods.goodsnum(), goods.preselltime(),
                             goods.downtime(), goods.createtime()});
    else
      Log::Error("LShopGoodsConfig has no goods", goods.goodsid());
  }
  return shelf;
}

void ShowMarks(Node card, const ShelfEntry& entry) {
  const bool isOnSale = entry.presellTime == Unlimited;
  card.Find("Marks/Stock").SetActive(isOnSale && entry.Row->Stock > 1 && entry.stock > 0);
  card.Find("Marks/Stock/Text").SetText(entry.stock);
  card.Find("Marks/Limited").SetActive(isOnSale && entry.downTime > 0);
  card.Find("Marks/Limited/Title").SetText(Tid("TID_Shop_Limited"));
  card.Find("Marks/Limited/Text").SetText(FormatDownTime(entry.downTime));
  card.Find("Marks/Presale").SetActive(!isOnSale && entry.stock != Unlimited);
  if (!isOnSale) {
    const auto start = host::ToLocalDay(entry.presellTime);
    card.Find("Marks/Presale/Text").SetText(Tid("TID_UI_Shop_0008", start.Month, start.Day));
  }
  card.Find("SoldOut").SetActive(entry.stock == 0);
  card.Find("SoldOut/Text").SetText(Tid("TID_Shop_SoldOut"));
  card.Find("Withdrawn").SetActive(entry.downTime == 0);
  card.Find("Withdrawn/Text").SetText(Tid("TID_Shop_Withdrawn"));
}

// The text id of why it can't be bought; empty when it can.
std::string_view Obstacle(const ShelfEntry& entry) {
  if (entry.presellTime != Unlimited) return "TID_Des_Shop_0011";
  if (entry.downTime == 0) return "TID_Des_Shop_0012";
  return entry.stock == 0 ? "TID_Des_Shop_0013" : "";
}

}  // namespace

void ShopCtrl::FetchShelf() {
  tutorial::GetRefreshShopsInfoRequest request;
  request.set_shoptype(m_Type);
  const auto show = [this, tab = m_Type](const tutorial::GetRefreshShopsInfoResponse& answer) {
    EndRefreshSoon();
    ProductList[tab] = ShelfOf(answer);
    if (tab == m_Type) SetTypeGoods(isRefresh == tab);
  };
  Request(request, show, Again(&ShopCtrl::GetShopItemInfo));
}

void ShopCtrl::SetTypeGoods(bool theRefresh) {
  if (!is_shown) return;
  for (int tab = shop_tab::General; tab <= shop_tab::Recharge; ++tab) ShowPart(m_View.TabOf(tab).Shelf, tab == m_Type);
  const ShelfRecord& shelf = ProductList.at(m_Type);
  if (m_Type < shop_tab::NightMarket) ShowRefresh(shelf);
  const Node list = m_View.TabOf(m_Type).Content;
  list.DestroyChildren();
  for (const ShelfEntry& entry : shelf.goods) CreateItem(list, entry, theRefresh);
  for (const RechargeEntry& offer : shelf.offers) CreateRechargePlaneItem(list, offer);
}

// ---- Refreshing ----

void ShopCtrl::ShowRefresh(const ShelfRecord& shelf) {
  ShopUIPanel::Tab& tab = m_View.TabOf(m_Type);
  tab.RefreshBut.SetActive(shelf.refreshNum != Unlimited);
  if (shelf.refreshNum == Unlimited) return;
  OnTap(tab.RefreshBut, [this] { AskRefresh(); });
  tab.RefreshTime.SetText(
      Tid(ServerHour() >= LastRenewalHour ? "TID_UI_Shop_0011" : "TID_UI_Shop_0001", shelf.refreshTimePoint));
}

void ShopCtrl::AskRefresh() {
  if (!ProductList.contains(m_Type)) return;  // new goods are on their way
  const ShelfRecord& shelf = ProductList.at(m_Type);
  PlaySound(sound::Press);
  DialogData dialog = CostDialog(Tid("TID_UI_Shop_0012", Tid(ShopUIPanel::NameOf(m_Type))), shelf.costItemId,
                                 shelf.costNum, Kept([this] { RefreshShelf(); }));
  dialog.tit2 = Tid("TID_UI_Shop_0013", shelf.refreshNum);
  OpenWindow(dialog);
}

void ShopCtrl::RefreshShelf() {
  if (isRefreshState || !ProductList.contains(m_Type)) return;
  const ShelfRecord& shelf = ProductList.at(m_Type);
  if (shelf.refreshNum == 0) return Refuse(Tid("TID_Des_Shop_0002"));
  const int currency = RefreshCurrency(Game().GetShopShelvesConfigByID(m_Type));
  if (shelf.costNum > AmountOf(currency)) {
    PlaySound(sound::Back);
    OpenWindow(NItemGetWayInfoData{currency});
    AfterEvenIfClosed(0.1, [currency] { ShowToast(Tid("TID_Des_Shop_0003", GetCurrencyPrompt(currency))); });
    return;
  }
  PlaySound(sound::Press);
  tutorial::ManualRefreshShopsInfoRequest request;
  request.set_shoptype(m_Type);
  const auto show = [this, tab = m_Type](const tutorial::ManualRefreshShopsInfoResponse& answer) {
    CloseWindow(UISessionID::Dialog);
    PlayTemporarySound(sound::Renewed);
    ProductList[tab] = ShelfOf(answer);
    Tell("TID_Shop_Refreshed");
    if (tab == m_Type) SetTypeGoods(true);
  };
  Request(request, show, [this](int result) { ShowRefusal(result); });
}

// ---- Buying ----

void ShopCtrl::CreateItem(Node list, const ShelfEntry& entry, bool theRefresh) {
  const LItemConfig& item = Game().GetItemConfigByID(entry.Row->GoodsItems);
  const Node widget = TheUI().m_AssetDic.Form("ShopItem").Create(list);
  widget.SetName(std::to_string(entry.Row->Id));
  widget.Trigger(theRefresh ? "Play" : "Idle");
  const Node card = widget.Find("Card");
  ShowMarks(card, entry);
  card.Find("Name").SetText(Tid(item.ItemName));
  GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_130ByItem(card.Find("Quality"), item.QualityLevel);
  SetSprite(card.Find("Quality/Icon"), item.ItemIcon);
  card.Find("Quality/Count").SetText("x" + std::to_string(entry.goodsNum));
  for (const Node star : card.Find("Quality/Stars").Children()) star.SetActive(star.Order() < item.StarLevel);
  HookUp(card.Find("Quality/InfoBut"), TipOf({item.Id}));
  SetCostTypeIconByItem(card.Find("BuyBut/Icon"), entry.Row->CostType);
  card.Find("BuyBut/Price").SetText(entry.numCost);
  OnTap(card.Find("BuyBut"), [this, entry] { AskPurchase(entry); });
}

void ShopCtrl::AskPurchase(const ShelfEntry& entry) {
  if (const std::string_view obstacle = Obstacle(entry); !obstacle.empty()) {
    PlaySound(sound::Back);
    return Tell(obstacle);
  }
  const int currency = entry.Row->CostType;
  if (entry.numCost > AmountOf(currency)) return Shortage(currency, m_Type);

  PlaySound(sound::Press);
  const std::string name = Tid(Game().GetItemConfigByID(entry.Row->GoodsItems).ItemName);
  DialogData dialog = CostDialog(Tid("TID_UI_Shop_0010", name, entry.goodsNum), currency, entry.numCost,
                                 Kept([this, entry] { Buy(entry); }));
  if (entry.stock > 0) {
    dialog.tit2 = Tid("TID_UI_Shop_0014", entry.stock);
  } else if (entry.downTime > 0) {
    dialog.tit2 = Tid("TID_UI_Shop_0015", FormatDownTime(entry.downTime));
    dialog.downTime = entry.downTime;
  }
  OpenWindow(dialog);
}

void ShopCtrl::Buy(const ShelfEntry& entry) {
  const LItemConfig& item = Game().GetItemConfigByID(entry.Row->GoodsItems);
  if (HoldsTheMost(item)) return Tell("TID_Shop_Overloaded");
  tutorial::BuyGoodsRequest request;
  request.set_shoptype(m_Type);
  request.set_goodsid(entry.Row->Id);
  request.set_createtime(entry.createTime);
  const auto bought = [this, &item, count = entry.goodsNum] {
    CloseWindow(UISessionID::Dialog);
    ShowToast(Tid("TID_Shop_Bought", Tid(item.ItemName), count));
    GetShopItemInfo();
  };
  Request(request, bought, [this](int result) { ShowRefusal(result); });
}

// Of a purchase or a refresh. When only the answer was lost, the shelf may have changed.
void ShopCtrl::ShowRefusal(int result) {
  CloseWindow(UISessionID::Dialog);
  if (result == result_code::ShelfRenewed) return Tell("TID_Shop_Gone");
  ShowFailure(result, [this] { GetShopItemInfo(); });
}
