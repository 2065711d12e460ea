/*
 * Keeps a running total of each deed and its counts by hour, from which the sum of a period is
 * drawn. Did writes both and then tells the registry, so listeners already find the new count.
 */
#include "server/Rules/Deeds.h"

#include <map>

#include "server/Registry.h"

namespace practice {
namespace {

constexpr int64_t Remembered = 36 * Day;
constexpr size_t Kept = 7 * 24;  // hours that stay however old they are: the date may be wrong

struct DeedCount {
  int64_t InAll = 0;
  std::map<int64_t, int64_t> ByHour;  // by its beginning, so that a day may begin at any hour
  STORED(DeedCount, InAll, ByHour)
};
struct Deeds {
  std::map<Deed, DeedCount> Counts;
  STORED(Deeds, Counts)
};

// A deed that was never counted reads as zero, without adding an entry to the player's counts.
const DeedCount& CountOf(Call& call, Deed deed) {
  static const DeedCount none;
  const auto& counts = call.Me.Get<Deeds>().Counts;
  const auto found = counts.find(deed);
  return found == counts.end() ? none : found->second;
}

}  // namespace

void Did(Call& call, Deed deed, int64_t count) {
  if (count <= 0) return;
  const int64_t now = Now();
  const Date date = DateOf(now);
  DeedCount& counted = call.Me.Get<Deeds>().Counts[deed];
  counted.InAll += count;
  // What happens at 14:25:10 is booked under 14:00:00.
  counted.ByHour[now - date.Minute * Minute - date.Second] += count;
  // An hour goes only when more than 168 are kept and it is older than 36 days. The total in InAll
  // is not reduced.
  while (counted.ByHour.size() > Kept && counted.ByHour.begin()->first < now - Remembered)
    counted.ByHour.erase(counted.ByHour.begin());
  Registry::Instance().TellDeed(call, deed, count);
}

int64_t Tally(Call& call, Deed deed) { return CountOf(call, deed).InAll; }

int64_t Tally(Call& call, Deed deed, const Period& period) {
  int64_t sum = 0;
  // Each hour counts whole, by its beginning, and the period's end is left out.
  for (const auto& [hour, count] : CountOf(call, deed).ByHour)
    if (period.Begin <= hour && hour < period.End) sum += count;
  return sum;
}

}  // namespace practice
