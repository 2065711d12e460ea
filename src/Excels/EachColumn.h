#pragma once
#include "Excels/Columns.h"

namespace detail {

constexpr int WidestGap = 12;  // lines between two columns: a comment, a blank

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

// Hands each column of a row or record to the action, in their order.
template <typename Owner, typename Action>
void EachColumn(const Action& action) {
  detail::EachColumnFrom<Owner, Owner::FirstLine, Owner::FirstLine + detail::WidestGap>(action);
}

template <typename Type>
concept HasColumns = requires {
  Type::FirstLine;
};
