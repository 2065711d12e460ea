#pragma once
#include <vector>

#include "Data/PlayerRecords.h"
#include "Excels/Rows.h"

namespace tutorial {
class EnterGameResponse;
class MissionInfo;
}  // namespace tutorial

struct MissionEntry {
  const LMissionConfig* cfg;
  MissionRecord data;
};

// Daily missions and achievements.
class Missions {
 public:
  struct Lists {
    std::vector<MissionEntry> daily, achievements;  // claimable first, claimed last
  };
  void InitSaveMissionList(const tutorial::EnterGameResponse& answer);
  void AddMission(const tutorial::MissionInfo& mission);  // replaces the held one of its kind
  Lists GetMissions() const;
  int GetMissionChangeIncident() const;  // red dot: 1 an achievement, 2 a daily mission can be claimed, 3 both

 private:
  std::vector<MissionRecord> m_SaveMissions;
};
