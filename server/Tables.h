#pragma once
#include "Excels/RowOf.h"
#include "Host/Assets.h"
#include "Host/Json.h"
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

// A file of `data/` that must be there.
inline host::Json ReadDataJson(const std::string& path) {
  const auto text = host::ReadDataFile(path);
  if (!text) throw host::GameError("the file " + path + " is missing");
  return host::ReadJson(*text);
}

}  // namespace practice
