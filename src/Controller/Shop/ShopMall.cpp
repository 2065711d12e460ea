// The shop's last tab: the recharge list, the VIP header and the VIP pages.
#include <algorithm>

#include "Common/ShowPart.h"
#include "Common/TimeText.h"
#include "Controller/Event/Records.h"
#include "Controller/Shop/ShopCtrl.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/Formulas/Shop.h"
#include "Excels/Table.h"
#include "Host/Device.h"
#include "Manager/Widgets.h"
#include "Pay/LPayManager.h"
#include "ShopRechargeGetDataProto.pb.h"
#include "VipPackProto.pb.h"

namespace {

constexpr int Recommended = 2, CardQuality = 5;

const LRechargeConfig& RowOf(const RechargeEntry& entry) { return Game().GetChargeGoodsConfigByID(entry.goodsId); }
std::string VipName(int level) { return "VIP" + std::to_string(level); }

std::vector<RechargeEntry> OffersOf(const tutorial::ShopRechargeGetDataResponse& answer) {
  std::vector<RechargeEntry> offers;
  for (const tutorial::RechargeGoods& goods : answer.goods()) {
    if (LoadTable<LRechargeConfig>().Find(goods.goodsid()))
      offers.push_back({goods.goodsid(), goods.times(), goods.ismonthcardactive(), goods.remaintime()});
    else
      Log::Error("LRechargeConfig has no goods", goods.goodsid());
  }
  return offers;
}

// The offers for which the channel has a product.
std::vector<RechargeEntry> SoldBySdk(const std::vector<RechargeEntry>& offers,
                                     std::vector<host::ChannelSdk::Record> products) {
  std::vector<RechargeEntry> sold;
  for (const RechargeEntry& offer : offers)
    for (host::ChannelSdk::Record& product : products)
      if (product["ID"] == RowOf(offer).product_id) sold.emplace_back(offer).productId = product["ID"];
  return sold;
}

void ShowBadge(Node badge, std::string_view textId, bool shown) {
  badge.SetActive(shown);
  badge.Find("Text").SetText(Tid(textId));
}

void CreateMonthCardItem(Node row, const RechargeEntry& entry, const LRechargeConfig& card) {
  GetMgr(mgr_name::PrefabManager).SetQualityLevel_111_130ByItem(row.Find("Quality"), CardQuality);
  row.Find("Title").SetText(Tid(card.Des));
  ShowBadge(row.Find("Active"), "TID_Recharge_Active", entry.isMonthCardActive);
  row.Find("Extra").SetActive(false);
  if (!card.MonthCard_Get.empty()) row.Find("Award/White").SetText(card.MonthCard_Get.front().Count);
  row.Find("Validity/Caption")
      .SetText(Tid(entry.isMonthCardActive ? "TID_Recharge_TimeLeft" : "TID_Recharge_Validity"));
  const bool runsOut = entry.isMonthCardActive && card.MonthCard_Validity.value_or(0) > 0;
  row.Find("Validity/Value")
      .SetText(runsOut ? Tid("TID_UI_Shop_0007", DayToClock(entry.remainTime).days + 1) : ValidityText(card));
}

void CreateChargeItem(Node row, const RechargeEntry& entry, const LRechargeConfig& goods) {
  const bool isFirst = entry.times == 0, hasFirstGift = isFirst && !goods.FirstGiftDes.empty();
  ShowBadge(row.Find("Recommended"), "TID_Recharge_Recommended", goods.Recommend == Recommended);
  ShowBadge(row.Find("First"), "TID_Recharge_FirstBadge", isFirst && goods.FirstGiftTips == 1);
  row.Find("Validity").SetActive(false);
  row.Find("Extra").SetActive(hasFirstGift || !goods.GiftDes.empty());
  row.Find("Extra/Yellow").SetText((hasFirstGift ? goods.FirstGift : goods.Gift).value_or(0));
  row.Find("Award/White").SetActive(!goods.Des.empty());
  row.Find("Award/White").SetText(goods.Get.value_or(0));
  if (!goods.Des.empty()) row.Find("Title").SetText(Tid(goods.Des, goods.Price));
}

}  // namespace

std::string ValidityText(const LRechargeConfig& card) {
  const int hours = card.MonthCard_Validity.value_or(0);
  return hours == 0 ? Tid("TID_Recharge_Forever") : Tid("TID_UI_Shop_0007", hours / 24.0);
}

// ---- The recharge list ----

void ShopCtrl::FetchOffers() {
  tutorial::ShopRechargeGetDataRequest request;
  request.set_channel(host::TheSettings().PartnerChannel);
  const auto show = [this](const tutorial::ShopRechargeGetDataResponse& answer) {
    EndRefreshSoon();
    LPayManager::Instance().SetChargeUri(answer.ip() + answer.rechargeuri());
    if (host::TheSettings().Channel != "DAVIVIZADUDO" || !host::TheSdk()) return ShowOffers(OffersOf(answer));
    host::TheSdk()->Products(Kept([this, offers = OffersOf(answer)](std::vector<host::ChannelSdk::Record> products) {
      ShowOffers(SoldBySdk(offers, std::move(products)));
    }));
  };
  Request(request, show, Again(&ShopCtrl::GetShopItemInfo));
}

void ShopCtrl::ShowOffers(std::vector<RechargeEntry> offers) {
  std::ranges::stable_sort(offers, {}, [](const RechargeEntry& offer) { return RowOf(offer).Queue; });
  ProductList[shop_tab::Recharge].offers = std::move(offers);
  if (m_Type == shop_tab::Recharge) SetTypeGoods(false);
}

void ShopCtrl::CreateRechargePlaneItem(Node list, const RechargeEntry& entry) {
  const LRechargeConfig& goods = RowOf(entry);
  const Node row = TheUI().m_AssetDic.Form("SellItem").Create(list);
  row.SetName(std::to_string(goods.Id));
  SetSprite(row.Find("Quality/Icon"), goods.Icon);
  row.Find("Award/Caption").SetText(Tid("TID_Recharge_Gives"));
  row.Find("BuyBut/Text").SetText("￥" + std::to_string(goods.Price));
  OnTap(row.Find("BuyBut"), [entry, &goods] {
    PlaySound(sound::Back);
    OpenWindow(TimeCardData{entry, &goods});
  });
  if (goods.Type.value_or(0) == 0)
    CreateChargeItem(row, entry, goods);
  else
    CreateMonthCardItem(row, entry, goods);
}

// ---- VIP ----

void ShopCtrl::SetVipPlane() {
  const int level = Game().GetVipLevel(), exp = Game().GetVipExp();
  const bool isTop = level >= TopVip;
  vipCount = std::min(level, TopVip);
  const int need = Game().GetLLVIPConfigById(vipCount).Need;
  m_View.VipLevel.SetText(level);
  m_View.NextBlock.SetActive(!isTop);
  m_View.NextLevel.SetText(isTop ? "" : VipName(level + 1));
  m_View.NeedValue.SetText(need - exp);
  m_View.ExpText.SetText(isTop ? "" : host::Format("%s/%s", exp, need));
  m_View.ExpFill.SetFill(isTop ? 1 : static_cast<double>(exp) / need);

  m_View.PrivilegeBut.OnPress([this] { OpenPrivileges(); });
  m_View.RechargeBut.OnPress([this] { ShowVipFace(false); });
  m_View.LeftBut.OnPress([this] { TurnPage(-1); });
  m_View.RightBut.OnPress([this] { TurnPage(1); });
  m_View.GiftBut.OnPress([this] {
    Close();
    OpenVipGifts();
  });
}

void ShopCtrl::ShowVipFace(bool shown) {
  ShowPart(m_View.VipFace, shown);
  ShowPart(m_View.RechargeFace, !shown);
  m_View.RechargeBut.SetActive(shown);
  m_View.PrivilegeBut.SetActive(!shown);
}

void ShopCtrl::OpenPrivileges() {
  ShowVipFace(true);
  Request(tutorial::VipPackRequest(), [this](const tutorial::VipPackResponse& answer) {
    VipInfoData.clear();
    for (const tutorial::VipPackState& pack : answer.packlist())
      if (pack.haspurchase()) VipInfoData.insert(pack.vip());
    vipCount = std::min(Game().GetVipLevel(), TopVip);
    SetVipView();
  });
}

void ShopCtrl::TurnPage(int by) {
  vipCount = (vipCount + by + TopVip + 1) % (TopVip + 1);
  SetVipView();
}

void ShopCtrl::SetVipView() {
  const LVIPConfig& row = Game().GetLLVIPConfigById(vipCount);
  m_View.PageTitle.SetText(VipName(vipCount));
  m_View.GiftTitle.SetText(VipName(vipCount));
  std::string privileges;
  for (const std::string& line : row.PrivilegeDec) privileges += Tid(line) + "\n";
  m_View.Privileges.SetText(privileges);
  m_View.FullPrice.SetText(row.VIPGift.Original.Count);
  m_View.Price.SetText(row.VIPGift.OFF.Count);
  const bool isBought = VipInfoData.contains(vipCount);
  m_View.GiftBut.SetEnabled(!isBought);
  m_View.GiftBut.Find("Text").SetText(Tid(isBought ? "TID_Vip_Bought" : "TID_Vip_Buy"));
  ReturnWidgets();
  for (const ItemCount& gift : row.VIPGift.Item) AddItem(m_View.GiftItems, {gift.Id, gift.Count});
}
