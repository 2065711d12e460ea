#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Excels/Rows.h"

struct HousekeeperTalkEntry {
  std::string text;  // text id
  int typevalue;     // 1 chatter, 2 offer of a weak guide
  int Id;            // running number, or the guide
  const LGuideListConfig* data = nullptr;
  std::optional<int> HGuildID;
};

// What the housekeeper says, and which weak guides are open to the player.
class Housekeeper {
 public:
  struct WeakGuide {
    int id;
    int startStep;
  };
  std::vector<HousekeeperTalkEntry> GetLHousekeeperConfigTalkList() const;
  // The weak guide that this screen starts by itself.
  std::optional<WeakGuide> ReturnWeakGuide(std::string_view screen) const;
};
