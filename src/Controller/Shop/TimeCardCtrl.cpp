#include "Common/TimeText.h"
#include "Controller/Shop/ShopCtrl.h"
#include "Data/LDataManager.h"
#include "Excels/Formulas/Shop.h"
#include "Host/Device.h"
#include "Pay/LPayManager.h"
#include "View/Shop/TimeCardPanel.h"

namespace {

// What was bought has come from the server by now; the offers have changed with it.
void OnPaid(bool success) {
  const auto shop = TheUI().Shown<ShopCtrl>(UISessionID::Shop);
  if (!success || !shop) return;
  shop->ProductList.erase(shop_tab::Recharge);
  shop->SendChange();
}

// The purchase sheet: what an offer of the mall gives, and the button that orders it.
class TimeCardCtrl : public Screen<TimeCardPanel> {
 public:
  using Screen::Screen;

  void OnPostLoad() override {
    m_View.ExitBut.OnPress([this] { Close(); });
    m_View.BuyBut.OnPress([this] { Order(); });
    m_View.RenewBut.OnPress([this] { Renew(); });
    m_View.RenewBut.SetActive(false);
    if (IsCard(Goods()))
      StartPlane();
    else
      StartRechargePlane();
  }

 private:
  const RechargeEntry& Entry() const { return Data<TimeCardData>().Data; }
  const LRechargeConfig& Goods() const { return *Data<TimeCardData>().GoodsCfg; }

  void StartRechargePlane() {
    const LRechargeConfig& goods = Goods();
    m_View.Price.SetText(Tid("TID_Recharge_PackPrice", goods.Price));
    m_View.Title.SetText(Tid("TID_Recharge_Heading", Tid(goods.Des, goods.Price)));
    m_View.BuyInfo.SetActive(false);
    const RechargeBonus bonus = BonusOf(goods, Entry().times);
    m_View.DailyTitle.SetText(bonus.Des.empty() ? "" : Tid(bonus.Des, bonus.Diamonds));
    AddItem(m_View.Daily, {item::Diamonds, bonus.Diamonds});
    AddItem(m_View.Purchase, {item::Diamonds, goods.Get.value_or(0)});
    m_View.DailyTitle.SetActive(bonus.Diamonds > 0);
    m_View.Daily.SetActive(bonus.Diamonds > 0);
  }

  void StartPlane() {
    const LRechargeConfig& card = Goods();
    const int hours = card.MonthCard_Validity.value_or(0);
    m_View.Title.SetText(Tid("TID_Recharge_Heading", Tid(card.Des)));
    m_View.Price.SetText(Tid("TID_Recharge_CardPrice", card.Price));
    for (const ItemCount& gift : card.MonthCard_Get) AddItem(m_View.Purchase, {gift.Id, gift.Count});
    for (const ItemCount& gift : card.MonthCard_DailyMailGift) AddItem(m_View.Daily, {gift.Id, gift.Count});
    m_View.DailyTitle.SetText(hours == 0 ? Tid("TID_Recharge_DailyForever") : Tid("TID_Recharge_Daily", hours / 24.0));
    if (!Entry().isMonthCardActive) return m_View.BuyInfo.SetText(Tid("TID_Recharge_Lasts", ValidityText(card)));

    m_View.BuyBut.SetActive(false);
    m_View.RenewBut.SetActive(hours != 0);
    const Duration left = DayToClock(Entry().remainTime);
    const std::string span = Tid("TID_Recharge_Span", left.days, left.hours, left.minutes, left.seconds);
    m_View.BuyInfo.SetText(Tid("TID_Recharge_Left", hours == 0 ? ValidityText(card) : span));
  }

  void Renew() {
    if (!CanRenew(Goods(), Entry().remainTime)) return ShowToast(Tid("TID_Recharge_TooEarly"));
    Order();
  }

  void Order() {
    if (host::TheSettings().Channel == "Pemmix") return;  // the maker's own channel sells nothing
    const LoginRecord::UserInfo& user = Game().GetUserInfo();
    LPayManager::Instance().ToRequestOrder(
        {user.m_RoleId, user.m_AreaId, user.m_Account, user.m_PartnerId, Entry().goodsId, Entry().productId}, OnPaid);
    Close();
  }
};

}  // namespace

REGISTER_SCREEN(TimeCardCtrl, TimeCard);
