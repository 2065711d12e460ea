/*
 * Converts a value to JSON by choosing a branch at compile time and calling itself for columns,
 * optional contents and list entries, until plain values remain.
 */
#pragma once
#include <optional>
#include <vector>

#include "Battle/PVP/ReportNumber.h"
#include "Excels/EachColumn.h"

// A row or record with all its columns, or the value of one. An empty cell is null.
template <typename Value>
host::Json ColumnsToJson(const Value& value) {
  // The order of the tests matters. A std::string has no emplace_back, so it isn't taken for a
  // list and reaches the last branch as text.
  if constexpr (HasColumns<Value>) {
    host::Json json = host::Json::object();
    EachColumn<Value>([&]<typename Cell>(std::string_view name, size_t offset) {
      // Cell must be the column's exact type and offset its byte distance from the start of value.
      json[name] = ColumnsToJson(*reinterpret_cast<const Cell*>(reinterpret_cast<const char*>(&value) + offset));
    });
    return json;
  } else if constexpr (requires { value.has_value(); }) {
    return value ? ColumnsToJson(*value) : host::Json();
  } else if constexpr (requires(Value list) { list.emplace_back(); }) {
    host::Json json = host::Json::array();
    for (const auto& entry : value) json.push_back(ColumnsToJson(entry));
    return json;
  } else if constexpr (std::is_floating_point_v<Value>) {
    return ReportNumber(value);
  } else {
    return value;
  }
}
