#pragma once
#include <string>

#include "Excels/DefaultTable.h"
#include "Excels/Table.h"

namespace practice {

// One row of a design table. A key that it lacks is a fault of the server or the tables.
template <typename Row>
const Row& RowOf(int id) {
  const Row* row = LoadTable<Row>().Find(id);
  if (!row) throw host::GameError(std::string(Row::TableName) + " has no row " + std::to_string(id));
  return *row;
}

inline const LDefaultConfig& Constants() { return RowOf<LDefaultConfig>(1); }

}  // namespace practice
