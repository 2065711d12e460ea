#include "server/Rules/Words.h"

#include <google/protobuf/stubs/common.h>

#include <algorithm>

#include "Excels/Formulas/Words.h"
#include "Host/Text.h"
#include "server/Refusal.h"
#include "server/Tables.h"

namespace practice {
namespace {

bool IsPlainText(const std::string& text) {
  const auto isControl = [](unsigned char byte) { return byte < ' ' || byte == 0x7f; };
  const auto isHighControl = [](unsigned char first, unsigned char second) { return first == 0xC2 && second < 0xA0; };
  return google::protobuf::internal::IsStructurallyValidUTF8(text) && std::ranges::none_of(text, isControl) &&
         std::ranges::adjacent_find(text, isHighControl) == text.end();
}

}  // namespace

bool IsFitToShow(const std::string& text) { return IsPlainText(text) && !formula::HasForbiddenWord(text); }

void CheckName(const std::string& name) {
  if (!IsFitToShow(name) || name.find_first_not_of(' ') == std::string::npos) Refuse(BadName);
  // A Chinese character is as wide as two letters of an alphabet, all of which begin with a byte below E2.
  int width = 0;
  for (const unsigned char byte : host::Composed(name))
    if ((byte & 0xC0) != 0x80) width += byte < 0xE2 ? 1 : 2;
  if (width > 2 * Constants().rname_long) Refuse(LongName);
}

}  // namespace practice
