#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Common/UISessionID.h"

// AwardBox: what was just gained.
struct AwardBoxData {
  static constexpr auto Id = UISessionID::AwardBox;
  std::vector<ItemInfo> ItemInfoList;
  std::function<void()> theCallBack;  // when the player closes it
  // The special line: an amount of a currency under a title of its own.
  struct Special {
    int ItemId = 0;
    int64_t ItemValue = 0;
    std::string TitleText, OtherText;
  };
  std::optional<std::vector<Special>> SpItemInfo;
};
