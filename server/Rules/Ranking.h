#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "server/Call.h"

namespace practice {

// Players, real and made-up, in the order of a value: the highest first. Among equals the real ones lead, then the
// lower id.
class Ranking {
 public:
  using Rows = google::protobuf::RepeatedPtrField<tutorial::RankInfo>;

  // His row shows that team, or else his strongest heroes.
  void Add(const PlayerState& player, int64_t value);
  void Add(const PlayerState& player, int64_t value, const std::vector<const tutorial::Hero*>& team);
  void Add(tutorial::RankInfo row, int64_t value);  // one that is filled already

  Rows Top(size_t places) const;
  std::optional<tutorial::RankInfo> Find(int64_t role) const;

  // For message 1400.
  size_t Listed = 50;  // places
  int OwnValue = 0;    // when the player who asks was not added

 private:
  struct Place {
    int64_t Value;
    tutorial::RankInfo Row;
  };
  tutorial::RankInfo Numbered(size_t index) const;

  std::vector<Place> m_Places;
};

// The five of the highest power, the best one first.
std::vector<const tutorial::Hero*> StrongestHeroes(const PlayerState& player);
int64_t PowerOf(const std::vector<const tutorial::Hero*>& team);

// What others see of a hero, and of a player at some place.
tutorial::HeroBaseInfo BaseInfoOf(const tutorial::Hero& hero);
tutorial::RankInfo RankInfoOf(const PlayerState& player, int place, int64_t value,
                              const std::vector<const tutorial::Hero*>& team);

}  // namespace practice
