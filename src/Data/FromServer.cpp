/*
 * Fits server data to the local tables and the player's language. Item lists lose the entries that
 * neither item table has. Texts and names go through maps from Chinese to English, built from the
 * tables on first use and then kept, while text ids are formatted with their values.
 */
#include "Data/FromServer.h"

#include <unordered_map>
#include "Common/TextTools.h"
#include "Common/TimeText.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "EventSystem/SharedEnums.h"
#include "Excels/Formulas/RobotNames.h"
#include "Excels/GemTables.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"
#include "Host/Device.h"
#include "Host/Text.h"

namespace {

using EnglishByChinese = std::unordered_map<std::string_view, std::string_view>;  // the tables own the texts

std::string Translated(std::string_view text, const EnglishByChinese& known) {
  // The input comes back unchanged when the language is not English or the map lacks it.
  const auto english = known.find(text);
  return std::string(ReadsEnglish() && english != known.end() ? english->second : text);
}

const EnglishByChinese& ServerTexts() {
  static const EnglishByChinese texts = [] {
    // emplace keeps the first entry, so a Chinese text that occurs twice takes the English of its
    // earlier row.
    EnglishByChinese all;
    for (const LLanguageConfig& row : LoadTable<LLanguageConfig>())
      if (row.Id.starts_with("TID_Server_")) all.emplace(row.Chinese, row.English);
    return all;
  }();
  return texts;
}

const EnglishByChinese& MadeUpNames() {
  static const EnglishByChinese names = [] {
    EnglishByChinese all;
    for (const formula::RobotName& name : formula::RobotNames()) all.emplace(name.Chinese, name.English);
    return all;
  }();
  return names;
}

}  // namespace

bool IsKnownItem(int itemId) {
  // Gems have a table of their own, so the error is logged only after both lookups fail.
  if (LoadTable<LItemConfig>().Find(itemId) || LoadTable<LNuclearElementConfig>().Find(itemId)) return true;
  Log::Error("LItemConfig has no item", itemId);
  return false;
}

std::vector<ItemInfo> KnownItems(std::vector<ItemInfo> items) {
  std::erase_if(items, [](const ItemInfo& item) { return !IsKnownItem(item.Id); });
  return items;
}

std::string InOwnLanguage(std::string_view text) {
  const std::vector<std::string> pieces = StringSplit(text, ";");
  // Text whose first piece is no known id is looked up whole, semicolons included.
  if (pieces.empty() || !LoadTable<LLanguageConfig>().Find(pieces[0])) return Translated(text, ServerTexts());
  return host::Format(Game().GetLanguageConfigByID(pieces[0]),
                      std::vector<host::FormatValue>(pieces.begin() + 1, pieces.end()));
}

std::string ShownName(std::string_view nickname) { return Translated(nickname, MadeUpNames()); }

std::string IntTimeToText(double secondsAgo) {
  const auto text = [](const char* id, auto... count) {
    return host::Format(Game().GetLanguageConfigByID(id), count...);
  };
  const Duration time = DayToClock(secondsAgo);
  // Only the largest unit that is not zero is told: 90000 seconds are a day and an hour, and show
  // as one day.
  const std::string ago = time.days > 0      ? text("TID_Ago_Days", time.days)
                          : time.hours > 0   ? text("TID_Ago_Hours", time.hours)
                          : time.minutes > 0 ? text("TID_Ago_Minutes", time.minutes)
                                             : text("TID_Ago_Now");
  return "<color=#ffea00>[" + ago + "]:</color>";
}

bool ReadsEnglish() { return host::Language() == static_cast<int>(Enum_SystemLanguage::English); }
