#include <set>

#include "server/Registry.h"
#include "server/Rules/Calendar.h"

// The list of activities, and the notice that it has something new.
namespace practice {
namespace {

constexpr int Running = 2;

// What the client knows of the list: its entries, and those with a red dot.
struct ActivityNews {
  std::set<int> Listed, Lit;
  int Day = EventDay().Number;
  bool IsAwaited = false;  // a notice has left, and the client has yet to ask
  STORED(ActivityNews, Listed, Lit, Day, IsAwaited)

  void Note(const tutorial::ActivityListEntry& entry) {
    Listed.insert(entry.activityid());
    if (entry.activitygetrewardstate() == 1) Lit.insert(entry.activityid());
  }
};

void Describe(Call& call, const Activity& activity, tutorial::ActivityListEntry& entry) {
  enum { Once = 1, Daily, Weekly };
  const Period run = RunOf(call, activity);
  host::Json params = activity.Params;
  if (activity.Type == ENUM_Event::ActivityEventLeveOpen) params["OpenChapter"] = {ChapterOfTheWeek()};
  entry.set_activityid(activity.Id());
  entry.set_activitytype(activity.Id());
  entry.set_activitystate(Running);
  entry.set_activitytimetype(activity.Renewed == Cycle::Daily    ? Daily
                             : activity.Renewed == Cycle::Weekly ? Weekly
                                                                 : Once);
  entry.set_activityseconds(run.SecondsLeft());
  entry.set_starthourstr(DateText(run.Begin));
  entry.set_endhourstr(DateText(run.End - 1));
  entry.set_levellimit(activity.Level);
  entry.set_displaytype(activity.Tab);
  entry.set_resid(activity.Banner);
  entry.set_acticon(activity.Icon);
  entry.set_acttitle(activity.Title);
  entry.set_effecttypeparamstr(host::WriteJson(params));
  entry.set_createroledays(DaysOfRole(call));
}

void ListActivities(Call& call, const tutorial::ActivityListGetRequest&, tutorial::ActivityListGetResponse& answer) {
  ActivityNews news;
  for (const Activity& activity : Calendar()) {
    if (!IsListed(call, activity)) continue;
    auto& entry = *answer.add_activitylist();
    Describe(call, activity, entry);
    entry.set_displayorder(answer.activitylist_size());
    CompleteListing(call, activity.Type, entry);
    news.Note(entry);
  }
  call.Me.Get<ActivityNews>() = news;
  answer.set_currentdate(DateText(Now()));
}

// One notice is enough however much is new. It names the points event if it can, since that one's dot is read from its
// details. A new day also has another world boss, of whom a page that is open would not hear.
void TellNews(Call& call) {
  ActivityNews& known = call.Me.Get<ActivityNews>();
  if (known.Listed.empty()) return;  // he has yet to ask
  ActivityNews news;
  const bool isNewDay = known.Day != news.Day;  // which renews some and ends others
  int named = 0;
  for (const Activity& activity : Calendar()) {
    if (!IsListed(call, activity)) continue;
    const int id = activity.Id();
    tutorial::ActivityListEntry entry;
    entry.set_activityid(id);
    CompleteListing(call, activity.Type, entry);
    news.Note(entry);
    const bool isNew = isNewDay || !known.Listed.contains(id) || (news.Lit.contains(id) && !known.Lit.contains(id));
    if (isNew && (!named || activity.Type == ENUM_Event::ActivityEnergyReward)) named = id;
  }
  news.IsAwaited = named || known.IsAwaited;
  known = news;
  if (named) Notify(call, named);
  constexpr int Boss = static_cast<int>(ENUM_Event::ActivityWorldBoss1);
  if (isNewDay && named != Boss && news.Listed.contains(Boss)) Notify(call, Boss);
}

// The notice was lost with the line. No day has that number, so all is news again.
void TellAgain(Call& call) {
  ActivityNews& known = call.Me.Get<ActivityNews>();
  if (known.IsAwaited) known.Day = 0;
}

}  // namespace

FAMILY(Activities) {
  serve(ListActivities);
  serve.After(TellNews);
  serve.OnReEntry(TellAgain);
}

}  // namespace practice
