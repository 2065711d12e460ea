#include <algorithm>
#include <set>
#include <utility>

#include "Excels/ActivityTables.h"
#include "Excels/Formulas/SignIns.h"
#include "SignActivityGetInfoProto.pb.h"
#include "SignActivityProto.pb.h"
#include "SupplyActivityGetInfoProto.pb.h"
#include "SupplyActivityTakeProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/ByPeriod.h"
#include "server/Rules/Calendar.h"
#include "server/Tables.h"

// What a player gets for coming by: the month's sign-ins and the day's supplies.
namespace practice {
namespace {

// --- Sign-in ---

enum SignType { SignToday = 1, SignBonus = 2 };
constexpr int BonusAt = 7;

struct SignIns {
  int Month = 0, Count = 0, LastDay = 0;
  bool BonusTaken = false;
  STORED(SignIns, Month, Count, LastDay, BonusTaken)
};

Period SignInMonth() { return ThisMonth(Constants().sign_in_day_reset); }

SignIns& SignInsOf(Call& call) { return call.Me.Get<ByPeriod<SignIns, &SignIns::Month>>().At(SignInMonth().Number); }

// The row that he can take now, if any.
const LActivitySignInConfig* DueRow(const SignIns& signIns, int type) {
  if (type == SignToday ? signIns.LastDay == EventDay().Number : signIns.BonusTaken || signIns.Count < BonusAt)
    return nullptr;
  const Date month = DateOf(SignInMonth().Begin);
  const int year = formula::SignInYear(month.Year);
  for (const LActivitySignInConfig& row : LoadTable<LActivitySignInConfig>())
    if (row.Year == year && row.Month == month.Month && row.Type == type &&
        (type == SignBonus || row.Times == signIns.Count + 1))
      return &row;
  return nullptr;
}

void LoadSignIns(Call& call, const tutorial::SignActivityGetInfoRequest&,
                 tutorial::SignActivityGetInfoResponse& answer) {
  const SignIns& signIns = SignInsOf(call);
  answer.set_dailysign(signIns.Count);
  answer.set_dailysigntake(signIns.LastDay == EventDay().Number);
  answer.set_monthlysign(std::min(signIns.Count, BonusAt));  // beyond it the client shows the bonus as taken
  answer.set_monthlysigntake(signIns.BonusTaken);
  answer.set_currentdate(DateText(Now()));
}

void SignIn(Call& call, const tutorial::SignActivityRequest& request, tutorial::SignActivityResponse&) {
  const int type = request.signtype();
  if (type != SignToday && type != SignBonus) Refuse(Unknown);
  SignIns& signIns = SignInsOf(call);
  const LActivitySignInConfig* row = DueRow(signIns, type);
  if (!row) Refuse(type == SignToday || signIns.BonusTaken ? AlreadyTaken : NotAllowed);
  if (type == SignToday) {
    ++signIns.Count;
    signIns.LastDay = EventDay().Number;
  } else {
    signIns.BonusTaken = true;
  }
  call.Give(row->Award.Id, row->Award.Count);
}

void LightSignIn(Call& call, tutorial::ActivityListEntry& entry) {
  const SignIns& signIns = SignInsOf(call);
  entry.set_activitygetrewardstate(DueRow(signIns, SignToday) || DueRow(signIns, SignBonus));
}

// --- Supplies ---

enum TakeType { InTime = 0, MakeUp = 1 };
enum class Hours { Before, During, After };

struct Supplies {
  int Day = 0, MakeUps = 0;
  std::set<int> Taken;  // windows, from 1
  STORED(Supplies, Day, MakeUps, Taken)
};

const LActivitySupplyConfig& SupplyRow() { return RowOf<LActivitySupplyConfig>(1); }

Supplies& SuppliesOf(Call& call) {
  Supplies& supplies = call.Me.Get<Supplies>();
  if (const int day = EventDay().Number; supplies.Day != day) supplies = {day};
  return supplies;
}

// A window is open through the first minute of its last hour.
Hours HoursOf(const SupplyWindow& window) {
  const Date now = DateOf(Now());
  if (now.Hour < Constants().sign_in_day_reset || now.Hour * 60 + now.Minute > window.EndTime * 60) return Hours::After;
  return now.Hour < window.StarTime ? Hours::Before : Hours::During;
}

void LoadSupplies(Call& call, const tutorial::SupplyActivityGetInfoRequest&,
                  tutorial::SupplyActivityGetInfoResponse& answer) {
  const Supplies& supplies = SuppliesOf(call);
  host::Json taken = host::Json::array();
  for (const SupplyWindow& window : SupplyRow().GetAward1) taken.push_back(supplies.Taken.count(window.ID));
  const Date now = DateOf(Now());
  answer.set_supplytakestate(host::WriteJson(taken));
  answer.set_num(supplies.MakeUps);
  answer.set_hour(now.Hour);
  answer.set_minute(now.Minute);
}

void TakeSupply(Call& call, const tutorial::SupplyActivityTakeRequest& request, tutorial::SupplyActivityTakeResponse&) {
  const auto window = std::ranges::find(SupplyRow().GetAward1, request.takenum(), &SupplyWindow::ID);
  const int type = request.taketype();
  if (window == SupplyRow().GetAward1.end() || (type != InTime && type != MakeUp)) Refuse(Unknown);
  Supplies& supplies = SuppliesOf(call);
  if (!supplies.Taken.insert(window->ID).second) Refuse(AlreadyTaken);
  if (HoursOf(*window) != (type == InTime ? Hours::During : Hours::After)) Refuse(NotAllowed);
  if (type == MakeUp) {
    const auto& costs = SupplyRow().SupplementCost;
    if (std::cmp_greater_equal(supplies.MakeUps, costs.size())) Refuse(LimitReached);
    const SupplyLateCost& cost = costs[supplies.MakeUps++];
    call.Take(cost.Item, cost.Cost);
  }
  call.Give(window->Award.Id, window->Award.Count);
}

void LightSupplies(Call& call, tutorial::ActivityListEntry& entry) {
  const Supplies& supplies = SuppliesOf(call);
  entry.set_activitygetrewardstate(std::ranges::any_of(SupplyRow().GetAward1, [&](const SupplyWindow& window) {
    return HoursOf(window) == Hours::During && !supplies.Taken.contains(window.ID);
  }));
}

}  // namespace

FAMILY(DailyGifts) {
  serve(LoadSignIns);
  serve(SignIn);
  serve(LoadSupplies);
  serve(TakeSupply);
  OnListing(ENUM_Event::ActivitySignIn, LightSignIn);
  OnListing(ENUM_Event::ActivitySupply, LightSupplies);
}

}  // namespace practice
