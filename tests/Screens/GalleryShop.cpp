#include "Common/Records/ShopData.h"
#include "Controller/Backpack/Records.h"
#include "Controller/Shop/ShopRecords.h"
#include "Data/LDataManager.h"
#include "Screens/Gallery.h"
#include "server/Rules/Payments.h"

namespace gallery {
namespace {

auto Sheet(RechargeEntry entry) {
  return [entry] { return TimeCardData{entry, &Game().GetChargeGoodsConfigByID(entry.goodsId)}; };
}

void BuySoup() {
  Tap("Shelf1/Scroll View/Content/1001/Card/BuyBut");
  Tap(UISessionID::Dialog, "Frame/btnDothing");
}

void MakeCustomer(practice::Call& call) {
  call.Role().set_vipexp(7400);
  call.Me.Get<practice::Purchases>() = {
      .Payments = {{.Offer = 1}},
      .Cards = {{102, {practice::Now() + 12 * practice::Day, practice::Today(0).End}}},
      .VipPacks = {4}};
}

const std::vector<Exhibit> Exhibits = {
    {ShopData{shop_tab::General}, "", BuySoup},
    {ShopData{shop_tab::Arena}, "arena"},
    {ShopData{shop_tab::NightMarket}, "market"},
    {ShopData{shop_tab::Recharge}, "mall"},
    {ShopData{shop_tab::Recharge}, "vip", Taps({"Shelf5/Header/PrivilegeBut"})},
    {ShopData{shop_tab::Recharge}, "bought", Taps({"Shelf5/Header/PrivilegeBut", "Shelf5/Vip/Page/LeftBut"})},
    {Sheet({2})},
    {Sheet({102}), "card"},
    {Sheet({102, 1, true, 200000}), "renewal"},
    {UISessionID::Backpack},
    {UISessionID::Backpack, "consumables", Taps({"ConsumableBut"})},
    {TradeInformationData{302001, true}, "", Taps({"Frame/Quantity/MaxBut"})},
    {TradeInformationData{710031}, "use"},
    {SelectAwardData{502131}},
    {.Opens = UISessionID::Backpack,
     .Name = "empty",
     .Prepare = [](practice::Call& call) { call.Game().clear_items(); }},
    {.Opens = ShopData{}, .Name = "locked", .Prepare = [](practice::Call& call) { call.Role().set_level(5); }},
};
const Wing Shop("Shop", Exhibits, MakeCustomer);

}  // namespace
}  // namespace gallery
