#pragma once
#include "ArenaLoadDataProto.pb.h"
#include "Common/UISessionID.h"
#include "WorldBossGetRankInfoProto.pb.h"

// WorldBossRule: whose rules it shows, and the player's standing there.
struct WorldBossRuleData {
  static constexpr auto Id = UISessionID::WorldBossRule;
  enum { Boss = 1, Ladder };
  int PlaneType = 0;
  tutorial::WorldBossGetRankInfoResponse Decode = {};  // of the boss
  tutorial::ArenaLoadDataResponse ArenaData = {};      // of the ladder
};
