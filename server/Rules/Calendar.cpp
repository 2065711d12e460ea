#include "server/Rules/Calendar.h"

#include <algorithm>
#include <map>

#include "ActivityNoticeProto.pb.h"
#include "server/Dice.h"
#include "server/Rules/Deeds.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int FirstDays = 7;  // of the seven-day event

Cycle ReadCycle(const host::Json& record) {
  static const std::map<std::string, Cycle> cycles = {
      {"ever", Cycle::Never}, {"day", Cycle::Daily}, {"week", Cycle::Weekly}};
  return cycles.at(record.at("period"));
}

EventMission ReadMission(const host::Json& record) {
  using enum EventMission::Goal;
  static const std::map<std::string, EventMission::Goal> goals = {
      {"none", None},     {"level", Level},   {"vip", Vip},      {"logins", Logins},       {"wins", Wins},
      {"energy", Energy}, {"draws", Draws},   {"spent", Spent},  {"recharges", Recharges}, {"recharged", Recharged},
      {"price", Price},   {"streak", Streak}, {"points", Points}};
  EventMission mission{.Id = record.at("id"),
                       .Title = record.at("title"),
                       .Counts = goals.at(record.at("goal")),
                       .Need = record.at("need"),
                       .Renewed = ReadCycle(record),
                       .Times = record.value("times", 1),
                       .Unlock = record.value("unlock", 0),
                       .IsTask = record.value("task", false),
                       .Way = record.value("way", EventMission::NoButton),
                       .Cost = record.value("cost", 0),
                       .Discount = record.value("discount", 0)};
  for (const host::Json& pair : record.at("award")) mission.Award.emplace_back(pair.at(0), pair.at(1));
  return mission;
}

Activity ReadActivity(const host::Json& record) {
  Activity activity{.Type = record.at("type"),
                    .Tab = record.at("tab"),
                    .Icon = record.at("icon"),
                    .Banner = record.at("banner"),
                    .Level = record.at("level"),
                    .Title = record.at("title"),
                    .Renewed = ReadCycle(record),
                    .Params = record.at("params")};
  for (const host::Json& mission : record.at("missions")) activity.Missions.push_back(ReadMission(mission));
  for (const host::Json& prize : record.value("prizes", host::Json::array()))
    activity.Prizes.push_back({{prize.at("item"), prize.at("count")}, prize.at("weight")});
  return activity;
}

int FirstHour() { return Constants().sign_in_day_reset; }

Period FirstDayOfRole(Call& call) {
  const int64_t made = call.Role().createtime();
  if (made <= Now()) return DayOf(made, FirstHour());
  // The clock ran ahead then. His login days tell since when he has played.
  return DayOf(Now() - (Tally(call, Deed::LoginDay) - 1) * Day, FirstHour());
}

std::map<ENUM_Event, Listing>& Listings() {
  static std::map<ENUM_Event, Listing> listings;
  return listings;
}

}  // namespace

const std::vector<Activity>& Calendar() {
  static const std::vector<Activity> calendar = [] {
    std::vector<Activity> activities;
    for (const host::Json& record : ReadDataJson("Server/calendar.json")) activities.push_back(ReadActivity(record));
    return activities;
  }();
  return calendar;
}

const Activity& ActivityOf(ENUM_Event type) {
  const auto found = std::ranges::find(Calendar(), type, &Activity::Type);
  if (found == Calendar().end()) Refuse(ActivityClosed);
  return *found;
}

bool IsListed(Call& call, const Activity& activity) {
  switch (activity.Type) {
    case ENUM_Event::ActivitySevenDay:
      return DaysOfRole(call) <= FirstDays;
    case ENUM_Event::ActivityEventLeveOpen:
      return call.Role().level() >= activity.Level;
    default:
      return true;
  }
}

const Activity& ListedActivity(Call& call, int id) {
  const Activity& activity = ActivityOf(static_cast<ENUM_Event>(id));
  if (!IsListed(call, activity)) Refuse(ActivityClosed);
  return activity;
}

Goods DrawPrize(ENUM_Event type) {
  const std::vector<Activity::Prize>& prizes = ActivityOf(type).Prizes;
  int weights = 0;
  for (const Activity::Prize& prize : prizes) weights += prize.Weight;
  int lot = Luck().Roll(1, weights);
  return std::ranges::find_if(prizes, [&](const auto& prize) { return (lot -= prize.Weight) <= 0; })->What;
}

Period EventDay() { return Today(FirstHour()); }
Period EventWeek() { return ThisWeek(FirstHour()); }

Period RunOf(Call& call, const Activity& activity) {
  if (activity.Renewed == Cycle::Daily) return EventDay();
  if (activity.Renewed == Cycle::Weekly) return EventWeek();
  Period run = FirstDayOfRole(call);
  const int days = activity.Type == ENUM_Event::ActivitySevenDay ? FirstDays : 100 * 365;
  run.End = DayOf(run.Begin + days * Day + Day / 2, FirstHour()).Begin;
  return run;
}

int DaysOfRole(Call& call) { return std::max(1, EventDay().Number - FirstDayOfRole(call).Number + 1); }

int ChapterOfTheWeek() {
  const host::Json& chapters = ActivityOf(ENUM_Event::ActivityEventLeveOpen).Params.at("Info");
  return chapters.at(EventWeek().Number % chapters.size()).at("ChapterID");
}

void Notify(Call& call, int activity) {
  tutorial::ActivityNoticeResponse notice;
  notice.set_activitytype(activity);
  notice.set_activityid(activity);
  call.Push(notice);
}

void OnListing(ENUM_Event type, Listing complete) { Listings()[type] = std::move(complete); }

void CompleteListing(Call& call, ENUM_Event type, tutorial::ActivityListEntry& entry) {
  if (const auto found = Listings().find(type); found != Listings().end()) found->second(call, entry);
}

}  // namespace practice
