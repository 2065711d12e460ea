#pragma once
#include <cstdint>
#include <map>
#include <set>

// The player's heroes, bag and gold at one moment. When the answer to a draw is lost, the server's pushes still tell
// what he has by then, and so what the draw gave.
class Belongings {
 public:
  static Belongings Now();

  bool HasHero(int hero) const { return m_Heroes.contains(hero); }
  int64_t GainedSince(int item) const;  // below 0 when he has less now

 private:
  std::set<int> m_Heroes;
  std::map<int, int64_t> m_Items;
};
