#pragma once
#include <cstdint>
#include <vector>

#include "Excels/Columns.h"

// What a treasure hunt brings a team of that power. A mode and stage that the tables lack bring nothing.
namespace formula {

std::vector<ItemCount> HuntRewards(int mode, int stage, int64_t power);

// The chances of the one drawing that it finds, which add up to 100. Where all weights are 0, so are they.
struct DrawingOdds {
  int Item = 0;
  int Percent = 0;
};
std::vector<DrawingOdds> HuntOdds(int mode, int stage, int64_t power, int playerLevel);

}  // namespace formula
