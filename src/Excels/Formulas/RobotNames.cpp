#include "Excels/Formulas/RobotNames.h"

#include "Excels/HeroTables.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"

namespace formula {

// The sign after the first part sets them apart from the names that the game suggests to players.
const std::vector<RobotName>& RobotNames() {
  static const std::vector<RobotName> names = [] {
    const auto text = [](const std::string& id) {
      const LLanguageConfig* row = LoadTable<LLanguageConfig>().Find(id);
      return row ? RobotName{row->Chinese, row->English} : RobotName{};
    };
    std::vector<RobotName> made;
    const auto& parts = LoadTable<LRandomNameConfig>();
    for (const LRandomNameConfig& first : parts)
      for (const LRandomNameConfig& second : parts)
        for (const LRandomNameConfig& third : parts) {
          const RobotName a = text(first.Name1), b = text(second.Name2), c = text(third.Name3);
          made.push_back({a.Chinese + "·" + b.Chinese + c.Chinese, a.English + "'" + b.English + c.English});
        }
    return made;
  }();
  return names;
}

}  // namespace formula
