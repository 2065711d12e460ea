#pragma once
#include <functional>
#include <string>
#include <vector>

#include "ActivityListGetProto.pb.h"
#include "EventSystem/SharedEnums.h"
#include "server/Call.h"

// The activities of data/Server/calendar.json, which data/tools/tables/events.py writes.
namespace practice {

// What starts anew after that time: counts, claims, purchases.
enum class Cycle { Never, Daily, Weekly };

struct EventMission {
  enum Goal {
    None,
    Level,
    Vip,
    Logins,
    Wins,
    Energy,
    Draws,
    Spent,
    Recharges,
    Recharged,
    Price,   // recharges of `Need` money
    Streak,  // `Need` diamonds on a day after the one that met the mission before
    Points,  // of the activity's tasks
  };
  enum Button { NoButton = 0, Recharge = 2, Buy = 3 };

  int Id = 0;  // no other activity has it
  std::string Title;
  Goal Counts = None;
  int Need = 0;
  Cycle Renewed = Cycle::Never;
  std::vector<Goods> Award;
  int Times = 1;        // claims
  int Unlock = 0;       // the day from which it applies, or the VIP level
  bool IsTask = false;  // it is never claimed: when it is met, its award counts as points
  Button Way = NoButton;
  int Cost = 0, Discount = 0;  // of one to buy
};

// There is one of each type, and its id is its type.
struct Activity {
  struct Prize {
    Goods What;
    int Weight;
  };

  ENUM_Event Type = ENUM_Event::None;
  int Tab = 0, Icon = 0, Banner = 0, Level = 0;
  std::string Title;
  Cycle Renewed = Cycle::Never;
  host::Json Params;  // for its page
  std::vector<EventMission> Missions;
  std::vector<Prize> Prizes;  // of its lottery

  int Id() const { return static_cast<int>(Type); }
};

const std::vector<Activity>& Calendar();  // in the order of the hub
const Activity& ActivityOf(ENUM_Event type);
bool IsListed(Call& call, const Activity& activity);
const Activity& ListedActivity(Call& call, int id);  // refuses all others as closed
Goods DrawPrize(ENUM_Event type);                    // by the weights of its lottery

// Activities have days and weeks of their own, which begin at midnight.
Period EventDay();
Period EventWeek();
Period RunOf(Call& call, const Activity& activity);  // its present run; one that never ends began with the role
int DaysOfRole(Call& call);                          // 1 on the day of its creation

int ChapterOfTheWeek();  // the material dungeon that is open on every day

void Notify(Call& call, int activity);  // has the client fetch that activity and the whole list

// The family that serves an activity completes its entry in the list, above all its red dot. It says so in its FAMILY:
//   OnListing(ENUM_Event::ActivitySupply, [](Call& call, auto& entry) { entry.set_activitygetrewardstate(…); });
// That runs after every request, and the client hears of a dot that has lit up.
using Listing = std::function<void(Call&, tutorial::ActivityListEntry&)>;
void OnListing(ENUM_Event type, Listing complete);
void CompleteListing(Call& call, ENUM_Event type, tutorial::ActivityListEntry& entry);

}  // namespace practice
