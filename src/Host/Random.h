#pragma once
#include <cstddef>
#include <cstdint>
#include <utility>
#include <vector>

namespace host {

// The game's one seeded generator: the same seed gives the same battle. Particles and decoration have their own.
void SeedRandom(uint64_t seed);
int64_t Random(int64_t lowest, int64_t highest);  // both included

// Draws exactly one number for each element, from the last down; each may change places with any other.
template <typename T>
void Shuffle(std::vector<T>& list) {
  for (std::size_t left = list.size(); left > 0; --left)
    std::swap(list[left - 1], list[Random(0, static_cast<int64_t>(list.size()) - 1)]);
}

}  // namespace host
