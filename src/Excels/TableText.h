#pragma once
#include <cstdint>
#include <string_view>

// The text of a table module, read piece by piece. What does not fit throws GameError with module, row and column.
class TableText {
 public:
  TableText(std::string_view module, std::string_view text) : m_Module(module), m_Text(text), m_Next(text.data()) {}

  void Open();  // goes past the header to the first row
  void End();   // the rows have ended: nothing may follow

  bool Take(char sign);    // goes past it when it comes next
  void Expect(char sign);  // the same, but it must come
  bool Sees(char sign);    // whether it comes next
  bool TakeNil();          // the empty marker, or an empty text in place of a value

  std::string_view Name();  // of a column or field
  int64_t WholeNumber();
  int ShortNumber();  // of 32 bits
  double Number();
  std::string_view Quoted();
  std::string_view Key();  // "[1001] =" before a row
  int Position();          // "[3] =" in a list
  void SkipValue();

  // The place reached; after Sees it is where the next value starts.
  const char* Mark() const { return m_Next; }
  void Back(const char* mark) { m_Next = mark; }

  [[noreturn]] void Fail(std::string_view fault) const;

  std::string_view Row, Column;  // for the fault's place

 private:
  char Next();  // the next sign that is no blank, or 0 at the end
  const char* TextEnd() const { return m_Text.data() + m_Text.size(); }

  std::string_view m_Module, m_Text;
  const char* m_Next;
};
