#pragma once
#include <cstdint>

#include "Common/UISessionID.h"

// GemConfig: explains one of the player's gems.
struct GemConfigData {
  static constexpr auto Id = UISessionID::GemConfig;
  int64_t GemId = 0;
};
