#pragma once
#include <optional>
#include <string>

#include "Common/UISessionID.h"
#include "Data/LDataManager.h"
#include "Excels/GuideTables.h"
#include "Kit/Altered.h"

namespace kit {

// While it lives, that lesson begins as soon as the pop-up of a new level is left. No row of ours asks for that.
class LevelUpLesson {
 public:
  explicit LevelUpLesson(int guide) : m_Row(Game().GetLGuideListConfigByID(guide)) {}

 private:
  const LGuideListConfig& m_Row;
  Altered<std::string> m_Screen{m_Row.Open_TriggerUI2, std::string(UISessionID::TeamsUpgrade)};
  Altered<std::optional<int>> m_Step{m_Row.Open_StartStep2, 2};
};

}  // namespace kit
