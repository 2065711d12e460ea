#pragma once
#include <cstdint>
#include <map>

#include "server/Records.h"

namespace practice {

// What feeding his accessories has cost each hero since he was last reset, by server id. Their levels don't tell: it
// depends on the materials.
struct AccessoryGold {
  std::map<int64_t, int64_t> Paid;
  STORED(AccessoryGold, Paid)
};

}  // namespace practice
