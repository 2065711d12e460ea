/*
 * Moves one cursor, m_Next, forward over the text of a table; Next skips the blanks before each
 * piece, and the other methods take or test what follows. The views handed out, and Row and Column
 * set from them, point into that text, so it must outlive them. A misfit ends in Fail, which
 * throws.
 */
#include "Excels/TableText.h"

#include <algorithm>
#include <charconv>
#include <string>

#include "Host/Errors.h"

namespace {
bool IsBlank(char sign) { return sign == ' ' || sign == '\t' || sign == '\n' || sign == '\r'; }
bool IsNameSign(char sign) {
  return (sign >= 'a' && sign <= 'z') || (sign >= 'A' && sign <= 'Z') || (sign >= '0' && sign <= '9') || sign == '_';
}
}  // namespace

char TableText::Next() {
  const char* end = TextEnd();
  while (m_Next != end && IsBlank(*m_Next)) ++m_Next;
  return m_Next == end ? '\0' : *m_Next;
}

void TableText::Open() {
  constexpr std::string_view Dashes = "--", Return = "return";
  // Looks at the cursor itself without skipping blanks, so Next has to run before it.
  const auto comes = [this](std::string_view word) {
    return std::string_view(m_Next, static_cast<size_t>(TextEnd() - m_Next)).starts_with(word);
  };
  while (Next() && comes(Dashes)) m_Next = std::find(m_Next, TextEnd(), '\n');
  if (!comes(Return)) Fail("there is no \"return\" before the rows");
  m_Next += Return.size();
  Expect('{');
}

void TableText::End() {
  // Cleared so that a fault here is not blamed on the last row.
  Row = Column = {};
  if (Next()) Fail("something follows the last row");
}

// Blanks are skipped even when the sign does not match.
bool TableText::Take(char sign) {
  if (Next() != sign) return false;
  ++m_Next;
  return true;
}

void TableText::Expect(char sign) {
  if (!Take(sign)) Fail(std::string("\"") + sign + "\" is missing");
}

bool TableText::Sees(char sign) { return Next() == sign; }

bool TableText::TakeNil() {
  // Called for its skipping of blanks; the sign it returns is not needed.
  Next();
  const std::string_view rest(m_Next, static_cast<size_t>(TextEnd() - m_Next));
  const size_t length = rest.starts_with("nil") ? 3 : rest.starts_with("\"\"") ? 2 : 0;
  m_Next += length;
  return length > 0;
}

std::string_view TableText::Name() {
  Next();
  const char* start = m_Next;
  while (m_Next != TextEnd() && IsNameSign(*m_Next)) ++m_Next;
  if (m_Next == start) Fail("a name is missing");
  const std::string_view name(start, static_cast<size_t>(m_Next - start));
  Expect('=');
  return name;
}

int64_t TableText::WholeNumber() {
  Next();
  int64_t number = 0;
  const auto [end, error] = std::from_chars(m_Next, TextEnd(), number);
  // Parsing "12.5" stops at the point and "12a" at the letter, so the sign behind the digits is
  // checked too.
  if (error != std::errc() || (end != TextEnd() && (*end == '.' || IsNameSign(*end)))) Fail("no whole number");
  m_Next = end;
  return number;
}

int TableText::ShortNumber() {
  const int64_t number = WholeNumber();
  // A number beyond 32 bits changes in the cast: 3000000000 becomes -1294967296 and no longer
  // equals itself.
  if (number != static_cast<int>(number)) Fail("the number is too large");
  return static_cast<int>(number);
}

double TableText::Number() {
  Next();
  double number = 0;
  const auto [end, error] = std::from_chars(m_Next, TextEnd(), number);
  if (error != std::errc() || (end != TextEnd() && IsNameSign(*end))) Fail("no number");
  m_Next = end;
  return number;
}

// There are no escapes: the next quote ends the text, and a backslash stays an ordinary sign. The
// cursor goes past the closing quote, which the view leaves out.
std::string_view TableText::Quoted() {
  if (!Take('"')) Fail("no text");
  const char* start = m_Next;
  m_Next = std::find(m_Next, TextEnd(), '"');
  if (m_Next == TextEnd()) Fail("the text has no end");
  return {start, static_cast<size_t>(m_Next++ - start)};
}

std::string_view TableText::Key() {
  Expect('[');
  const char* start = m_Next;
  if (Sees('"'))
    Quoted();
  else
    WholeNumber();
  // Keeps the quotes of a text key, since ReadRow compares it with the Id as written.
  const std::string_view key(start, static_cast<size_t>(m_Next - start));
  Expect(']');
  Expect('=');
  return key;
}

int TableText::Position() {
  Expect('[');
  const int position = ShortNumber();
  Expect(']');
  Expect('=');
  return position;
}

// Calls itself for nested tables. A plain value ends before its comma or brace, which is left for
// the caller to take.
void TableText::SkipValue() {
  if (Sees('"')) {
    Quoted();
  } else if (Take('{')) {
    while (!Take('}')) {
      if (Sees('['))
        Position();
      else
        Name();
      SkipValue();
      Expect(',');
    }
  } else {
    while (m_Next != TextEnd() && *m_Next != ',' && *m_Next != '}') ++m_Next;
  }
}

void TableText::Fail(std::string_view fault) const {
  std::string text = "design table " + std::string(m_Module);
  if (!Row.empty()) text += ", row " + std::string(Row);
  if (!Column.empty()) text += ", column " + std::string(Column);
  // Counts the line breaks before the cursor, so the line is where reading stopped, which can be
  // behind the faulty value.
  const auto line = 1 + std::count(m_Text.data(), m_Next, '\n');
  throw host::GameError(text + " (line " + std::to_string(line) + "): " + std::string(fault));
}
