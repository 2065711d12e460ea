#include "UIScripts/Activity.h"

#include <algorithm>
#include <limits>

#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Host/Json.h"
#include "Host/Text.h"

namespace {

host::Json Read(std::string_view text) {
  if (text.empty()) return {};
  host::Json value = host::TryReadJson(text);
  if (value.is_null()) Log::Error("an activity's JSON can't be read:", text);
  return value;
}

void Translate(host::Json& value) {
  if (value.is_string()) value = InOwnLanguage(value.get<std::string>());
  if (value.is_structured())
    for (host::Json& part : value) Translate(part);
}

}  // namespace

const ActivityListEntry* FindActivity(ENUM_Event type) {
  const ActivityListEntry* found = nullptr;
  if (const auto* list = Game().GetActivityTotalInfo())
    for (const ActivityListEntry& entry : *list)
      if (TypeOf(entry) == type) found = &entry;
  return found;
}

// The met tasks of the points event count as claimable too, so there the chests decide.
bool HasRedDot(const ActivityListEntry& entry) {
  if (TypeOf(entry) != ENUM_Event::ActivityEnergyReward) return entry.activityGetRewardState == 1;
  const auto details = Game().GetActivityByEnum<OperationsActivity>(entry.activityId);
  if (!details) return false;
  const std::vector<int> chests = ServerJson(entry.effectTypeParamStr)["RewardList"].Numbers();
  return std::ranges::any_of(details->actMissionList, [&](const ActivityMission& mission) {
    return mission.status == mission_status::Claimable && std::ranges::count(chests, mission.missionId) > 0;
  });
}

ServerJson::ServerJson(std::string_view text) : m_Value(std::make_shared<const host::Json>(Read(text))) {}

ServerJson ServerJson::Part(const host::Json& part) const {
  ServerJson shared = *this;
  shared.m_Value = {m_Value, &part};
  return shared;
}

ServerJson ServerJson::operator[](std::string_view key) const {
  const auto found = m_Value->find(key);
  return found == m_Value->end() ? ServerJson() : Part(*found);
}

ServerJson ServerJson::At(size_t place) const {
  const bool isThere = m_Value->is_array() && place >= 1 && place <= m_Value->size();
  return isThere ? Part((*m_Value)[place - 1]) : ServerJson();
}

std::vector<ServerJson> ServerJson::List() const {
  std::vector<ServerJson> parts;
  if (m_Value->is_array())
    for (const host::Json& part : *m_Value) parts.push_back(Part(part));
  return parts;
}

std::string ServerJson::Text() const {
  if (m_Value->is_number()) return host::ShowNumber(Real());
  return m_Value->is_string() ? InOwnLanguage(m_Value->get<std::string>()) : std::string();
}

double ServerJson::Real() const { return m_Value->is_number() ? m_Value->get<double>() : 0; }

int ServerJson::Number() const {
  using Limits = std::numeric_limits<int>;
  return static_cast<int>(std::clamp<double>(Real(), Limits::min(), Limits::max()));
}

std::vector<int> ServerJson::Numbers() const {
  std::vector<int> numbers;
  for (const ServerJson& part : List()) numbers.push_back(part.Number());
  return numbers;
}

std::string ServerJson::Written() const {
  host::Json shown = *m_Value;
  Translate(shown);
  return host::WriteJson(shown);
}

std::vector<ItemInfo> RewardsOf(const ActivityMission& mission) {
  std::vector<ItemInfo> items;
  for (const ServerJson& pair : ServerJson(mission.awardStr).List())
    items.push_back({pair.At(1).Number(), pair.At(2).Number()});
  return KnownItems(std::move(items));
}
