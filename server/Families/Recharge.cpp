// Recharges, time cards and VIP. No money is involved: whoever reports an order to /paid has paid it.
#include <algorithm>
#include <limits>
#include <vector>

#include "Common/TextTools.h"
#include "Excels/Formulas/Shop.h"
#include "RoleVipUpProto.pb.h"
#include "ShopRechargeGetDataProto.pb.h"
#include "VipPackProto.pb.h"
#include "VipPackPurchaseProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Mail.h"
#include "server/Rules/Payments.h"
#include "server/Tables.h"
#include "server/WebCalls.h"

namespace practice {
namespace {

constexpr int Midnight = 0;
constexpr int64_t Never = std::numeric_limits<int64_t>::max();
constexpr size_t MostOpenOrders = 20;

// Those that are not paid yet, the oldest first. An order's id begins with its role: "100001-57".
struct OpenOrders {
  std::vector<Payment> Orders;
  STORED(OpenOrders, Orders)
};

Purchases& PurchasesOf(Call& call) { return call.Me.Get<Purchases>(); }

int TimesBought(Call& call, int offer) {
  return static_cast<int>(std::ranges::count(PurchasesOf(call).Payments, offer, &Payment::Offer));
}

const TimeCard* RunningCard(Call& call, int offer) {
  const auto card = PurchasesOf(call).Cards.find(offer);
  return card != PurchasesOf(call).Cards.end() && card->second.Runs() ? &card->second : nullptr;
}

// --- Crediting ---

void ExtendCard(Call& call, const LRechargeConfig& row) {
  TimeCard& card = PurchasesOf(call).Cards[row.Id];
  if (!card.Runs()) card = {Now(), Today(Midnight).End};
  const int hours = row.MonthCard_Validity.value_or(0);
  Date end = DateOf(card.End);  // by the clock on the wall, or a day of 25 hours costs the last gift
  end.Hour += hours;
  card.End = hours == 0 ? Never : MomentOf(end);
  call.Grant(row.MonthCard_Get);
}

// One letter with the gifts of these days. A week's waits for good: in all they hold more energy than he can spend in
// a letter's life.
void MailGifts(Call& call, const LRechargeConfig& row, const std::vector<int64_t>& days) {
  const auto date = [](int64_t day) { return DateText(day).substr(0, 10); };
  Mail mail{"TID_Mail_Card_Title", "TID_Mail_Card_Content;" + date(days.front())};
  if (days.size() > 1) mail.Content += " – " + date(days.back());
  for (const ItemCount& gift : row.MonthCard_DailyMailGift)
    mail.Attachment.emplace_back(gift.Id, gift.Count * std::ssize(days));
  mail.Lasting = days.size() > 1;
  PostMail(call, mail);
}

void MailCardGifts(Call& call) {
  const bool isNewDay = call.FirstToday("card gifts", Midnight);
  for (auto& [offer, card] : PurchasesOf(call).Cards) {
    const auto* row = LoadTable<LRechargeConfig>().Find(offer);
    if (!row) continue;  // no longer sold
    // It would come much later when the clock had run ahead.
    if (isNewDay && card.Runs() && card.NextMail > Today(Midnight).End) MailGifts(call, *row, {Now()});
    const int64_t due = std::min(Now(), card.End);
    while (card.NextMail <= due) {
      // Who was away for long finds the old gifts by the week, or he would open letters for days.
      const size_t most = Now() - card.NextMail > 14 * Day ? 7 : 1;
      std::vector<int64_t> days;
      for (; days.size() < most && card.NextMail <= due; card.NextMail = DayOf(card.NextMail, Midnight).End)
        days.push_back(card.NextMail);
      MailGifts(call, *row, days);
    }
  }
}

void GainVipExperience(Call& call, int experience) {
  tutorial::Player& role = call.Role();
  role.set_vipexp(role.vipexp() + experience);
  while (role.viplevel() < TopVip && role.vipexp() >= RowOf<LVIPConfig>(role.viplevel()).Need)
    role.set_viplevel(role.viplevel() + 1);
  tutorial::RoleVipUpResponse push;
  push.set_level(role.viplevel());
  push.set_exp(role.vipexp());
  call.Push(push);
}

void Credit(Call& call, const std::string& order) {
  auto& payments = PurchasesOf(call).Payments;
  if (std::ranges::count(payments, order, &Payment::Order) > 0) return;
  auto& open = call.Me.Get<OpenOrders>().Orders;
  const auto found = std::ranges::find(open, order, &Payment::Order);
  if (found == open.end()) Refuse(Unknown);
  const auto& row = RowOf<LRechargeConfig>(found->Offer);
  if (IsCard(row))
    ExtendCard(call, row);
  else
    call.Grant(item::Diamonds, row.Get.value_or(0) + BonusOf(row, TimesBought(call, row.Id)).Diamonds);
  payments.emplace_back(*found).Moment = Now();
  open.erase(found);
  const int worth = row.Price * Constants().RechargeProportion;
  GainVipExperience(call, worth);
  Did(call, Deed::Recharge);
  Did(call, Deed::DiamondsRecharged, worth);
}

// --- Over HTTP ---

std::string PlaceOrder(WebCall& web) {
  const int64_t offer = ToNumber(web.Request["rechargeId"]).value_or(0);
  const LRechargeConfig* row = std::in_range<int>(offer) ? LoadTable<LRechargeConfig>().Find(offer) : nullptr;
  if (!row) return WebAnswer(false, "商品不存在");
  const int64_t role = ToNumber(web.Request["roleId"]).value_or(0);
  const std::string account = web.Players.AccountOf(role);
  if (account.empty() || account != web.Request["account"]) return WebAnswer(false, "角色不存在");

  std::string order;
  const int result = web.Change(role, [&](Call& call) {
    call.NeedFeature(feature::Recharge);
    if (const TimeCard* card = RunningCard(call, row->Id); card && !CanRenew(*row, card->SecondsLeft()))
      Refuse(NotAllowed);
    order = std::to_string(role) + "-" + std::to_string(call.NextId());
    auto& open = call.Me.Get<OpenOrders>().Orders;
    if (open.size() >= MostOpenOrders) open.erase(open.begin());
    open.push_back({order, row->Id, row->Price});
  });
  if (result != Done) return WebAnswer(false, "现在不能购买");
  return WebAnswer(true, "",
                   {{"orderId", order},
                    {"rechargeId", std::to_string(row->Id)},
                    {"basePrice", std::to_string(row->Price)},
                    {"partnerTransId", "practice-" + order}});
}

std::string ReportPaid(WebCall& web) {
  const std::string order = web.Request["orderid"];
  const int64_t role = ToNumber(order.substr(0, order.find('-'))).value_or(0);
  const bool isPaid = web.Players.AreaOf(role) && web.Change(role, [&](Call& call) { Credit(call, order); }) == Done;
  return WebAnswer(isPaid, isPaid ? "" : "订单不存在");
}

// --- Requests ---

void ListOffers(Call& call, const tutorial::ShopRechargeGetDataRequest&,
                tutorial::ShopRechargeGetDataResponse& answer) {
  answer.set_ip("http://" + OwnAddress().Host + ":" + std::to_string(OwnAddress().WebPort));
  answer.set_rechargeuri("/paid");
  for (const LRechargeConfig& row : LoadTable<LRechargeConfig>()) {
    const TimeCard* card = RunningCard(call, row.Id);
    tutorial::RechargeGoods& goods = *answer.add_goods();
    goods.set_goodsid(row.Id);
    goods.set_times(TimesBought(call, row.Id));
    goods.set_ismonthcardactive(card != nullptr);
    goods.set_remaintime(card && card->End != Never ? card->SecondsLeft() : 0);
  }
}

void ListPacks(Call& call, const tutorial::VipPackRequest&, tutorial::VipPackResponse& answer) {
  for (const LVIPConfig& row : LoadTable<LVIPConfig>()) {
    tutorial::VipPackState& pack = *answer.add_packlist();
    pack.set_vip(row.Id);
    pack.set_haspurchase(PurchasesOf(call).VipPacks.contains(row.Id));
  }
}

void BuyPack(Call& call, const tutorial::VipPackPurchaseRequest& request, tutorial::VipPackPurchaseResponse& answer) {
  const VipGift& pack = AskedRow<LVIPConfig>(request.level()).VIPGift;
  if (call.Role().viplevel() < request.level()) Refuse(NotAllowed);
  if (!PurchasesOf(call).VipPacks.insert(request.level()).second) Refuse(AlreadyTaken);
  call.Take(pack.OFF.Id, pack.OFF.Count);
  *answer.mutable_item() = call.Give(pack.Item);
}

}  // namespace

FAMILY(Recharge) {
  serve(ListOffers, feature::Recharge);
  serve(ListPacks);  // each pack asks for its VIP level
  serve(BuyPack);
  serve.Web("/order", PlaceOrder);
  serve.Web("/paid", ReportPaid);
  serve.CatchUp(MailCardGifts);
}

}  // namespace practice
