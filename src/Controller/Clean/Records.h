#pragma once
#include <vector>

#include "Controller/Expedition/Records.h"

// CleanEvent: heroes are picked for a timed instruction.
struct CleanEventData {
  static constexpr auto Id = UISessionID::CleanEvent;
  tutorial::ZCleanerEventInfo data;
  std::vector<tutorial::ZCleanerEventInfo> otherData;  // the whole board, this one too
};

// CleanEventResult: what they brought back.
struct CleanEventResultData {
  static constexpr auto Id = UISessionID::CleanEventResult;
  std::vector<ItemInfo> baseItems, extraItems;  // without a base reward it has failed
  tutorial::GetRewardZCleanerEventRequest Claim;
};
