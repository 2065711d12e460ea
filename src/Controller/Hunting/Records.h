#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Common/UISessionID.h"
#include "Excels/DefaultTable.h"
#include "TreasureHuntSettleProto.pb.h"

// HuntingHome: 0 the treasure hunt, 1 the snatch.
struct HuntingHomeData {
  static constexpr auto Id = UISessionID::HuntingHome;
  enum : int { Hunt, Snatch };
  int UIType = Hunt;
};

// HuntingFind: the hunt that a team is chosen for.
struct HuntingFindData {
  static constexpr auto Id = UISessionID::HuntingFind;
  int StageType = 1;  // 1 for gold, 2 for hero experience
  SearchStage TimeType;
};

// HuntingFindSelTime: asks how long a hunt is to take. Without a callback it leads on to HuntingFind.
struct HuntingFindSelTimeData {
  static constexpr auto Id = UISessionID::HuntingFindSelTime;
  int StageType = 1;
  std::function<void(const HuntingFindData&)> theCallBack = {};
};

// FindFinish: what a hunt brought home, and who raided it.
struct FindFinishData {
  static constexpr auto Id = UISessionID::FindFinish;
  std::vector<tutorial::TreasureHuntRaidInfo> logs;
  std::vector<ItemInfo> items;
};

// HuntingSnatch: the drawing that the player is after.
struct HuntingSnatchData {
  static constexpr auto Id = UISessionID::HuntingSnatch;
  RobTarget data;
};

// FindRecording and SnatchRecording: raids on the player, and by him.
struct RaidLogData {
  std::vector<tutorial::RobLogInfo> Data;
  int64_t SysTime = 0;  // the server's, in ms
};
