#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "Data/HeroRecord.h"

const TattooRecord* FindEmblem(int64_t id);  // in the bag; null when it is not there
void SetEmblemLock(int64_t id, bool locked);

// The order in which a screen lists the emblem bag. It holds until the next sort, whatever is locked meanwhile, and
// what joins the bag stands at its end. Locked emblems are sorted last.
class EmblemOrder {
 public:
  enum Mode { QualityDown = 1, QualityUp, LevelDown, LevelUp, CheapestFirst };
  void Sort(int mode);
  std::vector<const TattooRecord*> Listed() const;  // good until the bag changes

 private:
  std::map<int64_t, size_t> m_Places;  // by id
};
