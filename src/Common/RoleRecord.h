#pragma once
#include "Host/Device.h"

// What a channel's SDK is told about a role.
inline host::ChannelSdk::Record RoleRecord(int64_t id, const std::string& name, int level, int64_t createdMillis,
                                           int area, const std::string& areaName) {
  return {{"playerId", std::to_string(id)}, {"nickname", name},
          {"level", std::to_string(level)}, {"createTime", std::to_string(createdMillis)},
          {"areaId", std::to_string(area)}, {"areaName", areaName}};
}
