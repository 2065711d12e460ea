#pragma once
#include <cmath>
#include <cstdint>
#include <iterator>
#include <random>
#include <utility>

namespace practice {

// Chance. The same seed gives the same throws, whatever the standard library.
class Dice {
 public:
  explicit Dice(uint64_t seed) : m_Engine(seed) {}

  int Roll(int lowest, int highest) {  // both included
    return static_cast<int>(lowest + static_cast<int64_t>(m_Engine() % (int64_t{highest} - lowest + 1)));
  }
  double Share() { return static_cast<double>(m_Engine() >> 11) * 0x1p-53; }  // from 0 to below 1
  bool Chance(double share) { return Share() < share; }
  int64_t Around(double average) {  // one of the two whole numbers next to it
    const double whole = std::floor(average);
    return static_cast<int64_t>(whole) + Chance(average - whole);
  }

  template <typename List>
  const auto& Pick(const List& list) {  // not from an empty one
    return *std::next(list.begin(), Roll(0, static_cast<int>(list.size()) - 1));
  }
  template <typename List>
  void Shuffle(List& list) {
    for (int last = static_cast<int>(list.size()) - 1; last > 0; --last) std::swap(list[last], list[Roll(0, last)]);
  }

 private:
  std::mt19937_64 m_Engine;
};

// The dice of everything that requests leave to chance. The program seeds them at its start; a test's start alike.
inline Dice& Luck() {
  static Dice dice(1);
  return dice;
}

}  // namespace practice
