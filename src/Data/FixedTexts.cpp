/*
 * Swaps fixed Chinese texts and the names of made-up players for their English twins when the
 * device language is English, and words the age of an entry with them.
 */
#include "Data/FixedTexts.h"

#include "Common/TimeText.h"
#include "EventSystem/SharedEnums.h"
#include "Excels/Formulas/RobotNames.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"
#include "Host/Device.h"
#include "Host/Text.h"

namespace {

bool ReadsEnglish() { return host::Language() == static_cast<int>(Enum_SystemLanguage::English); }

}  // namespace

std::string Twin(std::string_view chinese) {
  // Both the Chinese and the id prefix must match, so equal wording under another id is passed
  // over.
  if (ReadsEnglish())
    for (const LLanguageConfig& row : LoadTable<LLanguageConfig>())
      if (row.Chinese == chinese && row.Id.starts_with("TID_Fixed_")) return row.English;
  return std::string(chinese);
}

std::string ShownName(std::string_view nickname) {
  if (ReadsEnglish())
    for (const formula::RobotName& name : formula::RobotNames())
      if (name.Chinese == nickname) return name.English;
  return std::string(nickname);
}

std::string IntTimeToText(double secondsAgo) {
  const Duration time = DayToClock(secondsAgo);
  // The largest unit that is not zero decides, and the pattern is translated before its number
  // goes in, because the lookup needs the exact "%s".
  const std::string ago = time.days > 0      ? host::Format(Twin("%s天前"), time.days)
                          : time.hours > 0   ? host::Format(Twin("%s小时前"), time.hours)
                          : time.minutes > 0 ? host::Format(Twin("%s分钟前"), time.minutes)
                                             : Twin("刚刚");
  return "<color=#ffea00>[" + ago + "]:</color>";
}
