#pragma once
#include <memory>

#include "Excels/Table.h"
#include "Excels/TableReader.h"

// What the files with the tables of one theme are made from.

std::shared_ptr<const void> FindLoadedTable(std::string_view name);  // empty before its first use
void KeepLoadedTable(std::string_view name, std::shared_ptr<const void> table);
std::string TableContent(std::string_view name);

// What rows take over from other tables.
template <typename Row>
void Prepare(std::vector<Row>&) {}

template <typename Row>
const Table<Row>& LoadTable(std::string_view name) {
  if (const auto loaded = FindLoadedTable(name)) return *static_cast<const Table<Row>*>(loaded.get());
  std::vector<Row> rows = ReadTable<Row>(name, TableContent(name));
  Prepare(rows);
  const auto table = std::make_shared<const Table<Row>>(std::move(rows));
  KeepLoadedTable(name, table);
  return *table;
}
