#pragma once
#include "Excels/Columns.h"

namespace detail {

constexpr int WidestGap = 30;  // lines from one column to the next: no comment between them is that long

template <typename Owner, int Line, int Last, typename Action>
void EachColumnFrom(const Action& action) {
  if constexpr (Line <= Last) {
    if constexpr (requires { Owner::At(AtLine<Line>{}); }) {
      action(Owner::At(AtLine<Line>{}));
      EachColumnFrom<Owner, Line + 1, Line + WidestGap>(action);
    } else {
      EachColumnFrom<Owner, Line + 1, Last>(action);
    }
  }
}

}  // namespace detail

// Hands each column of a row or record to the action, in their order: action.operator()<Value>(name, offset), where
// the offset is the value's place in its owner.
template <typename Owner, typename Action>
void EachColumn(const Action& action) {
  const Owner sample{};
  const auto handOn = [&]<typename Value>(const Column<Owner, Value>& column) {
    const auto* member = reinterpret_cast<const char*>(&(sample.*column.Member));
    action.template operator()<Value>(column.Name,
                                      static_cast<size_t>(member - reinterpret_cast<const char*>(&sample)));
  };
  detail::EachColumnFrom<Owner, Owner::FirstLine, Owner::FirstLine + detail::WidestGap>(handOn);
}

template <typename Type>
concept HasColumns = requires { Type::FirstLine; };
