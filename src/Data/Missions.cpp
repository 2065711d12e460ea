#include "Data/Missions.h"

#include <algorithm>

#include "Common/Ids.h"
#include "Data/LDataManager.h"
#include "Data/ReadRecord.h"
#include "Debug/Log.h"
#include "EnterGame.pb.h"
#include "EventSystem/EventDefine.h"
#include "Excels/ActivityTables.h"
#include "Excels/Table.h"

namespace {

constexpr int Daily = 1;

// The row of a mission, or nothing when the server is ahead of our tables.
const LMissionConfig* KnownRow(int mission) {
  const LMissionConfig* row = LoadTable<LMissionConfig>().Find(mission);
  if (!row) Log::Error("LMissionConfig has no mission", mission);
  return row;
}

// Claimable missions first, claimed ones last.
int Place(int status) { return status == mission_status::Claimable ? 0 : status + 1; }

}  // namespace

void Missions::InitSaveMissionList(const tutorial::EnterGameResponse& answer) {
  m_SaveMissions = ReadRecords<MissionRecord>(answer.mission());
  std::erase_if(m_SaveMissions, [](const MissionRecord& mission) { return !KnownRow(mission.missionId); });
}

void Missions::AddMission(const tutorial::MissionInfo& mission) {
  const LMissionConfig* row = KnownRow(mission.missionid());
  if (!row) return;
  std::erase_if(m_SaveMissions, [row](const MissionRecord& held) {
    return Game().GetLMissionConfigByID(held.missionId).TargetType == row->TargetType;
  });
  ReadRecord(mission, m_SaveMissions.emplace_back());
  MISSION_DATA_UPDATE();
}

Missions::Lists Missions::GetMissions() const {
  Lists lists;
  for (const MissionRecord& mission : m_SaveMissions) {
    const LMissionConfig& row = Game().GetLMissionConfigByID(mission.missionId);
    (row.MissionType == Daily ? lists.daily : lists.achievements).push_back({&row, mission});
  }
  for (auto* list : {&lists.daily, &lists.achievements})
    std::ranges::sort(*list, [](const MissionEntry& a, const MissionEntry& b) {
      return a.data.status != b.data.status ? Place(a.data.status) < Place(b.data.status) : a.cfg->Id < b.cfg->Id;
    });
  return lists;
}

int Missions::GetMissionChangeIncident() const {
  bool isDaily = false, isAchievement = false;
  for (const MissionRecord& mission : m_SaveMissions) {
    if (mission.status != mission_status::Claimable) continue;
    const bool daily = Game().GetLMissionConfigByID(mission.missionId).MissionType == Daily;
    (daily ? isDaily : isAchievement) = true;
  }
  return (isDaily ? 2 : 0) + (isAchievement ? 1 : 0);
}
