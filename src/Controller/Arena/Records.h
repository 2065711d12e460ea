#pragma once
#include "ArenaLoadDataProto.pb.h"
#include "Common/UISessionID.h"

// ArenaRule: the player's standing on the ladder.
struct ArenaRuleData {
  static constexpr auto Id = UISessionID::ArenaRule;
  tutorial::ArenaLoadDataResponse ArenaData;
};
