#pragma once
#include <cstdint>

#include "Excels/ArenaTables.h"

// What the game and the practice server both reckon for the two instruction boards.

// `zcleanerType` of the requests, and EventType of the rows.
namespace board {
enum : int { Timed = 1, Battle = 2 };
}

// `eventState` of an instruction.
namespace event_state {
enum : int { Idle = -1, UnderWay = 0, Finished = 1, Over = 2 };
}

// EventCondition.Type.
namespace wish {
enum : int { Sex = 1, Category = 2, Hero = 3 };
}

int64_t AcceptCost(int acceptedToday);  // gold; beyond the table's brackets the last price holds
int SpeedUpCost(int64_t secondsLeft);   // speed-up items

bool MeetsCondition(int heroId, const EventCondition& condition);

// What one hero does for a timed instruction: five of the power that it asks make 1.
double ErrandShare(const LZCleanerEventConfig& errand, int power, double factor);

// The chances of a timed instruction. Heroes add to the win until that is certain; those after them seek the treasure.
class ErrandOdds {
 public:
  struct Share {
    double Size = 0;
    bool IsTreasure = false;
  };

  explicit ErrandOdds(const LZCleanerEventConfig& errand) : m_Errand(errand) {}

  // The next hero. He adds one share for each condition of the instruction, met or not; the last one is returned.
  Share Add(int heroId, int power);

  double Win() const { return m_Win; }  // both may pass 1
  double Treasure() const { return m_Treasure; }

 private:
  Share Count(double size);

  const LZCleanerEventConfig& m_Errand;
  double m_Win = 0, m_Treasure = 0;
};
