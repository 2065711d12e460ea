#pragma once
#include <algorithm>
#include <string_view>

#include "Excels/HeroTables.h"
#include "Excels/Table.h"

namespace formula {

inline bool HasForbiddenWord(std::string_view text) {
  return std::ranges::any_of(LoadTable<LShieldTextConfig>(), [&](const LShieldTextConfig& row) {
    return !row.ShieldText.empty() && text.find(row.ShieldText) != std::string_view::npos;
  });
}

}  // namespace formula
