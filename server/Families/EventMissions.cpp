#include <algorithm>
#include <limits>
#include <map>
#include <utility>

#include "Common/Ids.h"
#include "FundBuyingDataProto.pb.h"
#include "GiftsBuyingActivityProto.pb.h"
#include "OperationsActivityGetDataProto.pb.h"
#include "OperationsActivityGetRewardProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/ByPeriod.h"
#include "server/Rules/Calendar.h"
#include "server/Rules/Deeds.h"
#include "server/Tables.h"

// The missions of all activities that have some: goals to reach and claim, gifts to buy, and the growth fund.
namespace practice {
namespace {

using namespace mission_status;

constexpr int LimitedTime = 1;  // tab

struct EventClaim {
  int Period = 0, Count = 0;
  STORED(EventClaim, Period, Count)
};
struct EventClaims {
  std::map<int, EventClaim> ByMission;  // purchases too
  bool OwnsFund = false;
  STORED(EventClaims, ByMission, OwnsFund)
};

// What the tally of deeds does not tell of one week's recharges.
struct WeekOfRecharges {
  int Week = 0;
  std::map<int, int> ByPrice;
  int StreakDays = 0, LastStreakDay = 0;
  STORED(WeekOfRecharges, Week, ByPrice, StreakDays, LastStreakDay)
};

// How one player stands in one activity at this moment.
class Standing {
 public:
  Standing(Call& call, const Activity& activity) : m_Call(call), m_Activity(activity) {}

  int64_t SecondsRun() const { return std::max<int64_t>(1, Now() - RunOf(m_Call, m_Activity).Begin); }

  int64_t Step(const EventMission& mission) const {
    const auto tally = [&](Deed deed) {
      return mission.Renewed == Cycle::Never ? Tally(m_Call, deed) : Tally(m_Call, deed, PeriodOf(mission));
    };
    switch (mission.Counts) {
      case EventMission::None:
      case EventMission::Price:
        return 0;
      case EventMission::Level:
        return m_Call.Role().level();
      case EventMission::Vip:
        return m_Call.Role().viplevel();
      case EventMission::Logins:
        return tally(Deed::LoginDay);
      case EventMission::Wins:
        return tally(Deed::MainLevelWon) + tally(Deed::EliteLevelWon);
      case EventMission::Energy:
        return tally(Deed::EnergySpent);
      case EventMission::Draws:
        return tally(Deed::Draw);
      case EventMission::Spent:
        return tally(Deed::DiamondsSpent);
      case EventMission::Recharges:
        return tally(Deed::Recharge);
      case EventMission::Recharged:
        return tally(Deed::DiamondsRecharged);
      case EventMission::Streak:
        return DaysAhead(mission) == 0 ? Tally(m_Call, Deed::DiamondsRecharged, m_Day) : 0;
      case EventMission::Points:
        return Points();
    }
    return 0;
  }

  int StatusOf(const EventMission& mission) const {
    if (mission.Counts == EventMission::Vip && mission.Need < Step(mission)) return Passed;
    if (Taken(mission) >= mission.Times) return Claimed;
    if (Earned(mission) > Taken(mission)) return IsInReach() ? Claimable : Open;
    if (mission.Counts != EventMission::Streak) return Open;
    const bool isLastDay = m_Day.End == m_Week.End;  // then the streak starts over
    return DaysAhead(mission) == 0 ? OpenToday : DaysAhead(mission) == 1 && !isLastDay ? OpensTomorrow : Open;
  }

  // The limited-time events open with a player's level. Until then their banner must not promise a reward.
  bool IsInReach() const { return m_Activity.Tab != LimitedTime || m_Call.HasFeature(feature::Events); }

  // By the rule with which its page shows a lock.
  bool IsLocked(const EventMission& mission) const {
    if (mission.Unlock == 0) return false;
    switch (m_Activity.Type) {
      case ENUM_Event::ActivitySevenDay:
        return mission.Unlock > (SecondsRun() + Day - 1) / Day;
      case ENUM_Event::ActivityCreateSignOn:
        return mission.Unlock > DaysOfRole(m_Call);
      case ENUM_Event::ActivityVipWelfare:
        return mission.Unlock > m_Call.Role().viplevel();
      default:
        return mission.Unlock > SecondsRun() / Day;
    }
  }

  bool CanClaim(const EventMission& mission) const {
    if (m_Activity.Type == ENUM_Event::ActivityFundBuying && !Claims().OwnsFund) return false;
    return !mission.IsTask && StatusOf(mission) == Claimable && !IsLocked(mission);
  }

  int Taken(const EventMission& mission) const {
    const auto found = Claims().ByMission.find(mission.Id);
    return found != Claims().ByMission.end() && found->second.Period == PeriodOf(mission).Number ? found->second.Count
                                                                                                 : 0;
  }

  Rewards Pay(const EventMission& mission) {
    const EventClaim claim{PeriodOf(mission).Number, Taken(mission) + 1};
    Claims().ByMission[mission.Id] = claim;
    return m_Call.Give(mission.Award);
  }

  WeekOfRecharges& Recharges() const {
    return m_Call.Me.Get<ByPeriod<WeekOfRecharges, &WeekOfRecharges::Week>>().At(m_Week.Number);
  }

 private:
  EventClaims& Claims() const { return m_Call.Me.Get<EventClaims>(); }

  Period PeriodOf(const EventMission& mission) const {
    return mission.Renewed == Cycle::Daily ? m_Day : mission.Renewed == Cycle::Weekly ? m_Week : Period();
  }

  int Earned(const EventMission& mission) const {
    if (mission.Way == EventMission::Buy) return 0;
    if (mission.Counts == EventMission::Streak) return PlaceOf(mission) < Recharges().StreakDays;
    if (mission.Counts != EventMission::Price) return Step(mission) >= mission.Need;
    const auto found = Recharges().ByPrice.find(mission.Need);
    return found == Recharges().ByPrice.end() ? 0 : found->second;
  }

  int PlaceOf(const EventMission& mission) const { return static_cast<int>(&mission - m_Activity.Missions.data()); }

  // Of a streak: when this mission's turn comes at the earliest.
  int DaysAhead(const EventMission& mission) const {
    return PlaceOf(mission) - Recharges().StreakDays + (Recharges().LastStreakDay == m_Day.Number);
  }

  int64_t Points() const {
    int64_t points = 0;
    for (const EventMission& task : m_Activity.Missions)
      if (task.IsTask && Earned(task)) points += task.Award.back().Count;
    return points;
  }

  Call& m_Call;
  const Activity& m_Activity;
  const Period m_Day = EventDay(), m_Week = EventWeek();
};

void Describe(const Standing& standing, const EventMission& mission, tutorial::ActivityMission& row) {
  host::Json award = host::Json::array(), jump = host::Json::object();
  for (const Goods& goods : mission.Award) award.push_back({goods.Item, goods.Count});
  if (mission.Way != EventMission::NoButton) jump["GetWayType"] = mission.Way;
  row.set_missionid(mission.Id);
  // A claimed row makes room for the next one. Bargains come last, so that no price moves under the player's finger.
  row.set_classid(mission.Id + (mission.Way == EventMission::Buy ? 1000 : 0));
  row.set_title(mission.Title);
  row.set_targetneed(mission.Need);
  row.set_step(static_cast<int>(std::min<int64_t>(standing.Step(mission), std::numeric_limits<int>::max())));
  row.set_status(standing.StatusOf(mission));
  row.set_awardstr(host::WriteJson(award));
  row.set_unlockparam(mission.Unlock);
  row.set_jump(host::WriteJson(jump));
  if (mission.Way == EventMission::Buy)
    row.set_shopgiftstr(host::WriteJson({{"CostNum", mission.Cost}, {"Discount", mission.Discount}}));
  row.set_donenum(mission.Times - standing.Taken(mission));
  row.set_totalnum(mission.Times);
}

void LoadMissions(Call& call, const tutorial::OperationsActivityGetDataRequest& request,
                  tutorial::OperationsActivityGetDataResponse& answer) {
  const Activity& activity = ListedActivity(call, request.actid());
  const Standing standing(call, activity);
  for (const EventMission& mission : activity.Missions) {
    auto& row = *answer.add_actmissionlist();
    row.set_actid(activity.Id());
    Describe(standing, mission, row);
  }
  answer.set_actstartseconds(standing.SecondsRun());
}

std::pair<const Activity&, const EventMission&> AskedMission(Call& call, int id) {
  for (const Activity& activity : Calendar())
    for (const EventMission& mission : activity.Missions)
      if (mission.Id == id) {
        if (!IsListed(call, activity)) Refuse(NotOpenYet);
        return {activity, mission};
      }
  Refuse(Unknown);
}

void Claim(Call& call, const tutorial::OperationsActivityGetRewardRequest& request,
           tutorial::OperationsActivityGetRewardResponse& answer) {
  const auto [activity, mission] = AskedMission(call, request.actmissionid());
  Standing standing(call, activity);
  if (standing.StatusOf(mission) == Claimed) Refuse(AlreadyTaken);
  if (!standing.CanClaim(mission)) Refuse(NotAllowed);
  *answer.mutable_item() = standing.Pay(mission);
}

void BuyGift(Call& call, const tutorial::GiftsBuyingActivityRequest& request,
             tutorial::GiftsBuyingActivityResponse& answer) {
  const auto [activity, gift] = AskedMission(call, request.actmnid());
  if (activity.Id() != request.actid() || gift.Way != EventMission::Buy) Refuse(Unknown);
  Standing standing(call, activity);
  if (standing.StatusOf(gift) == Claimed) Refuse(AlreadyTaken);
  if (standing.IsLocked(gift)) Refuse(NotAllowed);
  call.Take(item::Diamonds, gift.Cost);
  *answer.mutable_itemlist() = standing.Pay(gift);
}

void BuyFund(Call& call, const tutorial::FundBuyingDataRequest&, tutorial::FundBuyingDataResponse&) {
  const host::Json& terms = ActivityOf(ENUM_Event::ActivityFundBuying).Params;
  if (std::exchange(call.Me.Get<EventClaims>().OwnsFund, true)) Refuse(AlreadyTaken);
  if (call.Role().viplevel() < terms.at("VIP").get<int>()) Refuse(NotAllowed);
  call.Take(item::Diamonds, terms.at("CostNum").get<int>());
}

void CountRecharge(Call& call, Deed deed, int64_t diamonds) {
  if (deed != Deed::DiamondsRecharged) return;
  const Activity& streak = ActivityOf(ENUM_Event::ActivityContinuityPay);
  const Standing standing(call, streak);
  WeekOfRecharges& recharges = standing.Recharges();
  ++recharges.ByPrice[static_cast<int>(diamonds / Constants().RechargeProportion)];
  for (const EventMission& day : streak.Missions)
    if (standing.StatusOf(day) == OpenToday && standing.Step(day) >= day.Need) {
      ++recharges.StreakDays;
      recharges.LastStreakDay = EventDay().Number;
    }
}

void CompleteEntry(Call& call, tutorial::ActivityListEntry& entry) {
  constexpr int LastOfAll = 1000;
  const Activity& activity = ActivityOf(static_cast<ENUM_Event>(entry.activityid()));
  const Standing standing(call, activity);
  entry.set_activitygetrewardstate(
      std::ranges::any_of(activity.Missions, [&](const EventMission& mission) { return standing.CanClaim(mission); }));
  if (activity.Type == ENUM_Event::ActivityFundBuying) entry.set_actboolflag(call.Me.Get<EventClaims>().OwnsFund);
  if (activity.Type == ENUM_Event::ActivityFirstPay && standing.Taken(activity.Missions.front()) > 0)
    entry.set_displayorder(LastOfAll);
}

}  // namespace

FAMILY(EventMissions) {
  serve(LoadMissions);
  serve(Claim);
  serve(BuyGift);
  serve(BuyFund);
  serve.OnDeed(CountRecharge);
  for (const Activity& activity : Calendar())
    if (!activity.Missions.empty()) OnListing(activity.Type, CompleteEntry);
}

}  // namespace practice
