#include "Data/Presets.h"

#include "Data/ReadRecord.h"
#include "GetTeamsInfoProto.pb.h"

void Presets::InitSaveCorpsPresetList(const tutorial::GetTeamsInfoResponse& answer) {
  for (TeamsRecord& team : ReadRecords<TeamsRecord>(answer.teams()))
    m_SaveCorpsPresets.insert_or_assign(team.id, std::move(team));
}

void Presets::AddOneCorpsPreset(int id, const std::string& name, std::vector<int> heroes) {
  m_SaveCorpsPresets.insert_or_assign(id, TeamsRecord{id, name, std::move(heroes), 1});
}

void Presets::ChangeOneCorpsPreset(int id, const std::string& name, std::vector<int> heroes) {
  AddOneCorpsPreset(id, name, std::move(heroes));
}
