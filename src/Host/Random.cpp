#include "Host/Random.h"

#include <random>

#include "Host/Errors.h"

namespace host {
namespace {
std::mt19937_64 g_Generator;
}

void SeedRandom(uint64_t seed) { g_Generator.seed(seed); }

int64_t Random(int64_t lowest, int64_t highest) {
  if (lowest > highest) throw GameError("no number from " + std::to_string(lowest) + " to " + std::to_string(highest));
  // Our own range: the library's may differ from one machine to the next, and with it the battle of a seed.
  const uint64_t count = static_cast<uint64_t>(highest) - static_cast<uint64_t>(lowest) + 1;
  const unsigned __int128 product = static_cast<unsigned __int128>(g_Generator()) * (count ? count : 1);
  const uint64_t offset = count ? static_cast<uint64_t>(product >> 64) : g_Generator();
  return static_cast<int64_t>(static_cast<uint64_t>(lowest) + offset);
}

}  // namespace host
