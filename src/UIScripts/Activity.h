#pragma once
#include <cstdint>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Data/ActivityRecords.h"
#include "Data/FromServer.h"
#include "EventSystem/SharedEnums.h"

// How screens read what the server tells of its activities.

// What a page of the event hub, and the balloon game, open with.
struct ActivityScreenData {
  ActivityListEntry Data;
};

// ActivityListEntry.displayType.
namespace event_tab {
enum : int { Daily, LimitedTime };
}

// ActivityListEntry.activityState.
namespace activity_state {
enum : int { Coming = 1, Running, Over };
}

inline ENUM_Event TypeOf(const ActivityListEntry& entry) { return static_cast<ENUM_Event>(entry.activityType); }
// The last entry of that type, or nullptr; it lives until the next list comes.
const ActivityListEntry* FindActivity(ENUM_Event type);
bool HasRedDot(const ActivityListEntry& entry);

// A JSON text of the server, or a part of it. What can't be read, is missing or is of another kind counts as empty.
class ServerJson {
 public:
  explicit ServerJson(std::string_view text = {});

  ServerJson operator[](std::string_view key) const;
  ServerJson At(size_t place) const;  // from 1
  std::vector<ServerJson> List() const;
  std::string Text() const;  // as it is shown; also of a number
  double Real() const;
  int Number() const;
  std::vector<int> Numbers() const;
  std::string Written() const;  // as JSON again, with its texts as they are shown

 private:
  ServerJson Part(const nlohmann::ordered_json& part) const;
  std::shared_ptr<const nlohmann::ordered_json> m_Value;
};

// Without those that the tables lack.
std::vector<ItemInfo> RewardsOf(const ActivityMission& mission);
template <typename Pairs>
std::vector<ItemInfo> RewardsOf(const Pairs& ofTable) {
  std::vector<ItemInfo> items;
  for (const auto& pair : ofTable) items.push_back({pair.Id, pair.Count});
  return items;
}
