#pragma once
#include <algorithm>
#include <array>
#include <vector>

// A team by place, the front-most first: config ids of heroes, 0 for an empty place.
using LineUp = std::array<int, 5>;

inline int MembersOf(const LineUp& team) { return 5 - static_cast<int>(std::ranges::count(team, 0)); }

// Lets a hero in, and lines all up by their priority, without gaps: of equals he is the last. There must be room.
template <typename Priority>
void AddRanks(LineUp& team, int hero, Priority priority) {
  std::vector<int> members;
  std::ranges::copy_if(team, std::back_inserter(members), [](int member) { return member != 0; });
  members.push_back(hero);
  std::ranges::stable_sort(members, {}, priority);
  team = {};
  std::ranges::copy(members, team.begin());
}

// All behind the hero move up by one place.
inline void RemoveRanks(LineUp& team, int hero) {
  const auto place = std::ranges::find(team, hero);
  if (place == team.end()) return;
  std::copy(place + 1, team.end(), place);
  team.back() = 0;
}
