/*
 * Works out whom a player of the crown arena sees, exchanges places after a win, and makes up the
 * opponent for a place. Holders lists real players only, so a gap in it stands for a robot, which
 * CrownRobot derives from the place alone.
 */
#include "server/Rules/Crown.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "server/Rules/Robots.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr int Listed = 11, Below = 2;
constexpr int StepsToTheTop = 32;  // so the best of eight steps gains a quarter of the way
constexpr int WeakestLevel = 5, FirstSeed = 1000;

}  // namespace

int CrownLadder::PlaceOf(int64_t role) const {
  for (const auto& [place, holder] : Holders)
    if (holder == role) return place;
  return NoCrownPlace;
}

std::vector<int> CrownLadder::ElevenAround(int place) const {
  // Places missing below are made up for above. From place 100 the step is 100 / 32 = 3, which
  // gives 76, 79 and so on to 97, then 100, 101 and 102. Place 3 gives 1 to 11, and NoCrownPlace
  // gets ten above and none below.
  const int above = std::min(place - 1, Listed - 1 - std::clamp(NoCrownPlace - 1 - place, 0, Below));
  const int step = std::max(1, place / StepsToTheTop);
  std::vector<int> places;
  for (int far = place - above * step; far < place; far += step) {
    const auto real = Holders.lower_bound(far);  // is shown in preference, if one stands within the step
    places.push_back(real != Holders.end() && real->first < far + step ? real->first : far);
  }
  while (std::ssize(places) < Listed) places.push_back(place++);
  return places;
}

void CrownLadder::Swap(int64_t winner, int place) {
  const int old = PlaceOf(winner);
  // The old place is cleared first, so that nobody stands twice. An exchange that yields 0 means a
  // robot stood there. If the winner held no place, a beaten player drops off the ladder.
  Holders.erase(old);
  const int64_t loser = std::exchange(Holders[place], winner);
  if (loser && old != NoCrownPlace) Holders[old] = loser;
}

PlayerState CrownRobot(int place) {
  // Place 1 has height 1 and gets the highest role level; place 10000 has height 0 and gets level
  // 5.
  const double height = std::pow(1 - std::log(place) / std::log(NoCrownPlace), 0.7);
  const double level = WeakestLevel + (Constants().max_role_level - WeakestLevel) * height;
  return MakeRobot(FirstSeed + place, static_cast<int>(std::lround(level)));
}

}  // namespace practice
