#include "Data/FromServer.h"

#include "Common/TextTools.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Excels/GemTables.h"
#include "Excels/ItemTables.h"
#include "Excels/Table.h"
#include "Excels/TextTables.h"
#include "Host/Text.h"

bool IsKnownItem(int itemId) {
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
  if (pieces.empty() || !LoadTable<LLanguageConfig>().Find(pieces[0])) return std::string(text);
  return host::Format(Game().GetLanguageConfigByID(pieces[0]),
                      std::vector<host::FormatValue>(pieces.begin() + 1, pieces.end()));
}
