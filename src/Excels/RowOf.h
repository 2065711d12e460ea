#pragma once
#include <string>

#include "Excels/DefaultTable.h"
#include "Excels/Table.h"

// The tables for those who have no data model to ask: the formulas and the practice server.
namespace tables {

// One row. A key that the table lacks throws GameError.
template <typename Row>
const Row& RowOf(int id) {
  const Row* row = LoadTable<Row>().Find(id);
  if (!row) throw host::GameError(std::string(Row::TableName) + " has no row " + std::to_string(id));
  return *row;
}

inline const LDefaultConfig& Constants() { return RowOf<LDefaultConfig>(1); }

}  // namespace tables
