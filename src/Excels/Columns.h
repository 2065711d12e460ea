#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// How the design tables are written down as types: a row names itself with ROW, a record inside a cell with RECORD,
// and each column stands once, as COLUMN(type, name). That line declares the member and binds it for the loader.
//
// An empty cell is an empty std::optional or list. A record may be written as a list of its fields in their order, and
// a list with one element as that element.

template <typename Owner, typename Value>
struct Column {
  std::string_view Name;
  Value Owner::* Member;
};

template <int Line>
struct AtLine {};

#define RECORD(type) \
  using Self = type; \
  static constexpr int FirstLine = __LINE__

#define ROW(type)                                      \
  static constexpr std::string_view TableName = #type; \
  RECORD(type)

#define COLUMN(type, name) \
  type name{};             \
  static constexpr Column<Self, type> At(AtLine<__LINE__>) { return {#name, &Self::name}; }

// An item with a number of it, [item id, count] in the tables.
struct ItemCount {
  RECORD(ItemCount);
  COLUMN(int, Id);
  COLUMN(int64_t, Count);
};

// The same as a record {Item, Num}.
struct ItemNum {
  RECORD(ItemNum);
  COLUMN(int, Item);
  COLUMN(int64_t, Num);
};

// A material with the number that something costs.
struct ItemCost {
  RECORD(ItemCost);
  COLUMN(int, Item);
  COLUMN(int64_t, Cost);
};

// Two bounds, both included.
struct Range {
  RECORD(Range);
  COLUMN(int, First);
  COLUMN(int, Last);
  bool Holds(int64_t value) const { return First <= value && value <= Last; }
};
