#pragma once
#include <algorithm>
#include <cctype>
#include <string>
#include <string_view>

#include "Excels/HeroTables.h"
#include "Excels/Table.h"

namespace formula {

// Words of Latin letters are sought in small letters with blanks around each, so that the table's " admin" is in
// "我是Admin" and not in "badminton".
inline bool HasForbiddenWord(std::string_view text) {
  std::string latin = " ";
  for (const unsigned char sign : text) latin += std::isalpha(sign) ? static_cast<char>(std::tolower(sign)) : ' ';
  latin += ' ';
  return std::ranges::any_of(LoadTable<LShieldTextConfig>(), [&](const LShieldTextConfig& row) {
    const std::string& word = row.ShieldText;
    return !word.empty() && (text.find(word) != text.npos || latin.find(word) != latin.npos);
  });
}

}  // namespace formula
