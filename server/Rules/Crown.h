#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "server/Call.h"

// The places of the crown arena. Only those of real players are kept: a made-up one follows from his place.
namespace practice {

constexpr int NoCrownPlace = 10000;  // of all who hold none

// Who holds which place in one area.
struct CrownLadder {
  std::map<int, int64_t> Holders;  // real players by place

  int PlaceOf(int64_t role) const;
  // The places that whoever stands at this one sees, the best first: his own, eight above and two below.
  std::vector<int> ElevenAround(int place) const;
  // The winner takes that place. A real player who held it gets the winner's old one.
  void Swap(int64_t winner, int place);
  STORED(CrownLadder, Holders)
};

PlayerState CrownRobot(int place);  // stronger towards the top

}  // namespace practice
