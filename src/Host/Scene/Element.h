#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "Host/Types.h"

namespace host::scene {

struct Record;
struct StyleValue {
  std::string name, value;
  std::string origin;  // file and line
};

// One element of a template or of the theme: its own attributes over those of its styles. Who reads an attribute knows
// it; what nobody read is reported as unknown. Mistakes are errors that name file and line, and the rest goes on.
class Element {
 public:
  struct Source;  // the parsed file

  std::string_view Kind() const { return m_Kind; }  // "Button"
  bool Has(std::string_view name) const;
  std::string Text(std::string_view name, std::string_view otherwise = {}) const;
  double Number(std::string_view name, double otherwise = 0) const;
  bool Flag(std::string_view name, bool otherwise = false) const;
  Color Colour(std::string_view name, Color otherwise = {}) const;  // "#RRGGBB", "#RRGGBBAA" or a name of the theme
  std::vector<double> Numbers(std::string_view name, size_t count) const;  // empty when absent or broken
  std::vector<Element> Children() const;
  std::vector<StyleValue> Values() const;   // all attributes
  void Error(std::string_view text) const;  // logs it with file and line
  void ReportUnknown() const;               // one error for each own attribute that nobody has read

 private:
  friend class Reader;
  struct Attribute {
    std::string name, value;
    std::string origin;  // of a style's: its file and line; empty: the element's own
    bool known = false;
  };
  const Attribute* Find(std::string_view name) const;
  void AddStyles(std::string_view names) const;
  std::string Place() const;  // file and line
  void Broken(const Attribute& attribute, const std::string& needs) const;

  std::string m_Kind;
  int m_Line = 0;
  mutable std::vector<Attribute> m_Attributes;
  mutable bool m_Styled = false;  // styles are looked up at the first question: they may stand just before
  std::shared_ptr<const Source> m_Source;
  const void* m_Place = nullptr;  // in the parsed file
};

// Gives a new node what is special to its kind of element (Toggle, Slider, Input, Scroll …); place and looks are done.
void ReadWidget(Record& record, const Element& element);
// The same after all its child nodes were made.
void FinishWidget(Record& record, const Element& element);

}  // namespace host::scene
