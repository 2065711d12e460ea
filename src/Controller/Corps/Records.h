#pragma once
#include <optional>

#include "Common/UISessionID.h"
#include "Data/PlayerRecords.h"

// CorpsFormation: the position of a saved team, and the team that stands there now.
struct CorpsFormationData {
  static constexpr auto Id = UISessionID::CorpsFormation;
  int Position = 0;
  std::optional<TeamsRecord> Stored = {};
};
