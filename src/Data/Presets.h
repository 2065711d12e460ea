#pragma once
#include <map>

#include "Data/PlayerRecords.h"

namespace tutorial {
class GetTeamsInfoResponse;
}

// The ten teams that the player can save on the server, by their position 0 to 9.
class Presets {
 public:
  void InitSaveCorpsPresetList(const tutorial::GetTeamsInfoResponse& answer);
  const std::map<int, TeamsRecord>& GetCorpsPresetList() const { return m_SaveCorpsPresets; }
  void AddOneCorpsPreset(int id, const std::string& name, std::vector<int> heroes);
  void ChangeOneCorpsPreset(int id, const std::string& name, std::vector<int> heroes);
  void RemoveOneCorpsPreset(int id) { m_SaveCorpsPresets.erase(id); }
  void ForgetPresets() { m_SaveCorpsPresets.clear(); }

 private:
  std::map<int, TeamsRecord> m_SaveCorpsPresets;
};
