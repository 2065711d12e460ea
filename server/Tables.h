#pragma once
#include "Excels/RowOf.h"
#include "server/Refusal.h"

namespace practice {

using tables::Constants;
using tables::RowOf;  // a row that must be there: its lack is a fault of the server or the tables

// The row of an id that came with a request. An unknown one is refused.
template <typename Row>
const Row& AskedRow(int id) {
  const Row* row = LoadTable<Row>().Find(id);
  if (!row) Refuse(Unknown);
  return *row;
}

}  // namespace practice
