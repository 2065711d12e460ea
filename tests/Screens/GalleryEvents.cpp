/*
 * Shows the event hub and the pages that open from it, for a player who has already paid, spent,
 * won and logged in a little. Page makes an exhibit for one activity: it opens the hub at that
 * activity, scrolls the row until the entry can be seen, and then opens the page with the
 * activity's own record. One screen can serve several activities, so screen and type are given
 * separately.
 */
#include <algorithm>

#include "Controller/Event/Records.h"
#include "Data/LDataManager.h"
#include "Screens/Gallery.h"
#include "UIScripts/Screen.h"
#include "server/Rules/Deeds.h"

namespace gallery {
namespace {

using enum ENUM_Event;

// A page below the hub, whose row shows its entry.
Exhibit Page(std::string_view screen, ENUM_Event type, std::string name = {}, std::function<void()> then = {}) {
  // Only the type is captured. The activity itself is looked up when the exhibit runs, and it must
  // exist by then, since the result is dereferenced unchecked.
  const auto openHub = [type] {
    OpenWindow(EventHomeData{FindActivity(type)->displayType, type});
    // The hub's row has to be there before it can be measured and scrolled.
    Wait(0.5);
    const Node row = TheUI().Return(UISessionID::EventHome)->View().Root.Find("Scroll View");
    const auto& ids = Game().ActivityList;
    // The entry's index in the activity list. A type that is not listed gives the list's length,
    // which scrolls to the far end.
    const double place = static_cast<double>(std::ranges::find(ids, static_cast<int>(type)) - ids.begin());
    // Each entry takes 129 units, and two are kept in view to the left: index 5 scrolls by (5 - 2)
    // * 129 = 387, indexes 0 to 2 not at all. The position is negative because the content moves
    // left. The upper limit stops at the last entry, and needs content at least as wide as the
    // row.
    row.SetScrollPos({-std::clamp((place - 2) * 129, 0.0, row.Content().Size().x - row.Size().x), 0});
    Wait(0.5);
  };
  return {.Opens = {screen, [type] { return ActivityScreenData{*FindActivity(type)}; }},
          .Name = std::move(name),
          .Then = std::move(then),
          .Before = openHub};
}

void PlayAWhile(practice::Call& call) {
  using practice::Deed;
  Did(call, Deed::Recharge);
  Did(call, Deed::DiamondsRecharged, 300);
  Did(call, Deed::DiamondsSpent, 700);
  Did(call, Deed::MainLevelWon, 12);
  Did(call, Deed::LoginDay, 5);
  call.Role().set_vipexp(5600);
}

// A plain page comes before its variants, because some of those claim or draw something, and the
// page would no longer look untouched after them.
const std::vector<Exhibit> Exhibits = {
    {EventHomeData{}},
    Page(UISessionID::FirstPay, ActivityFirstPay),
    Page(UISessionID::DailySignOn, ActivitySignIn),
    Page(UISessionID::DailySignOn, ActivitySignIn, "signed",
         [] { Tap("Scroll/Content/1/But"), CloseWindow(UISessionID::AwardBox); }),
    Page(UISessionID::DailySupply, ActivitySupply),
    Page(UISessionID::VipGift, ActivityVipGift),
    Page(UISessionID::CreateSignOn, ActivityCreateSignOn),
    Page(UISessionID::AccumulateSignIn, ActivityCumulativeSignIn),
    Page(UISessionID::DailyFirstPay, ActivityDailyFirstPay),
    Page(UISessionID::GrowUpFund, ActivityFundBuying),
    Page(UISessionID::VipWelfare, ActivityVipWelfare),
    Page(UISessionID::VipWelfare, ActivityVipWelfare, "weekly",
         [] { Tap("WeekGiftBtn"), Tap("Scroll2/Content/2517/ReceiveOver/GoBut"), CloseWindow(UISessionID::AwardBox); }),
    Page(UISessionID::TimeCardEvent, ActivityMonthCard),
    Page(UISessionID::AlchemyTime, ActivityAlchemy),
    Page(UISessionID::MiniGameRdClear, ActivityBalloon),
    Page(UISessionID::FirstOpen, ActivitySevenDay),
    Page(UISessionID::EnergyReward, ActivityEnergyReward),
    Page(UISessionID::AccumulateConsume, AccumulateConsume),
    Page(UISessionID::AccumulateConsume, ActivitySaleGift, "sale"),
    Page(UISessionID::AccumulatePay, ActivityCumulativePay),
    Page(UISessionID::SinglePay, ActivitySinglePay),
    Page(UISessionID::ContinuityPay, ActivityContinuityPay),
    Page(UISessionID::TopPay, ActivityRechargeRank),
    Page(UISessionID::HeroTopPay, ActivityHeroTopPay),
    Page(UISessionID::HeroTopPay, ActivityHeroTopPay, "drawn", Taps({"Shici/Btn"})),
    Page(UISessionID::HeroTopPay, ActivityHeroTopPay, "ranks", Taps({"Own/TopBtn"})),
    Page(UISessionID::EventLeveOpen, ActivityEventLeveOpen),
    Page(UISessionID::SoulChip, ActivitySoulChip),
    Page(UISessionID::ActivityByWorldBoss, ActivityWorldBoss1),
};
const Wing Events("Events", Exhibits, PlayAWhile);

}  // namespace
}  // namespace gallery
