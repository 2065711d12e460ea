#include "Excels/LoadTable.h"

#include <map>

#include "Host/Assets.h"

namespace {
std::map<std::string, std::shared_ptr<const void>, std::less<>> s_Tables;
}

std::shared_ptr<const void> FindLoadedTable(std::string_view name) {
  const auto loaded = s_Tables.find(name);
  return loaded == s_Tables.end() ? nullptr : loaded->second;
}

void KeepLoadedTable(std::string_view name, std::shared_ptr<const void> table) {
  s_Tables.emplace(name, std::move(table));
}

std::string TableContent(std::string_view name) {
  auto content = host::ReadDataFile("Excels/" + std::string(name) + ".table");
  if (!content) throw host::GameError("design table " + std::string(name) + " is missing");
  return std::move(*content);
}
