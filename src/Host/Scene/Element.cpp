#include "Host/Scene/Element.h"

#include <algorithm>
#include <charconv>
#include <pugixml.hpp>

#include "Host/Errors.h"
#include "Host/Scene/Reader.h"
#include "Host/Scene/Theme.h"

namespace host::scene {

struct Element::Source {
  std::string file;
  pugi::xml_document document;
  std::vector<ptrdiff_t> lines;  // where each line ends

  int LineAt(ptrdiff_t offset) const {
    return static_cast<int>(std::ranges::lower_bound(lines, offset) - lines.begin()) + 1;
  }
};

std::optional<Element> Reader::Open(const std::string& file) {
  auto source = std::make_shared<Element::Source>();
  source->file = file;
  const pugi::xml_parse_result result = source->document.load_file(file.c_str());
  // The parser counts in bytes; lines are found in the text itself.
  if (FILE* stream = std::fopen(file.c_str(), "rb")) {
    for (int sign, place = 0; (sign = std::fgetc(stream)) != EOF; ++place)
      if (sign == '\n') source->lines.push_back(place);
    std::fclose(stream);
  }
  const pugi::xml_node root = source->document.document_element();
  if (!result)
    WriteLog(LogType::Error, file + ":" + std::to_string(source->LineAt(result.offset)) + ": " + result.description());
  if (!root) return {};
  return Make(source, root.internal_object());
}

Element Reader::Make(const std::shared_ptr<const Element::Source>& source, const void* place) {
  const pugi::xml_node node(static_cast<pugi::xml_node_struct*>(const_cast<void*>(place)));
  Element element;
  element.m_Source = source;
  element.m_Place = place;
  element.m_Kind = node.name();
  element.m_Line = source->LineAt(node.offset_debug());
  for (const pugi::xml_attribute attribute : node.attributes()) {
    if (std::ranges::count(element.m_Attributes, attribute.name(), &Element::Attribute::name))
      element.Error("\"" + std::string(attribute.name()) + "\" stands here twice");
    else
      element.m_Attributes.push_back({attribute.name(), attribute.value()});
  }
  return element;
}

// What stands first counts: the element's own attributes, then its styles in their order.
void Element::AddStyles(std::string_view names) const {
  while (!names.empty()) {
    const size_t end = std::min(names.find(' '), names.size());
    const std::string_view name = names.substr(0, end);
    names.remove_prefix(std::min(end + 1, names.size()));
    if (name.empty()) continue;
    const StyleValues* style = FindStyle(name);
    if (!style) {
      Error("no style \"" + std::string(name) + "\"");
      continue;
    }
    for (const StyleValue& each : *style)
      if (!std::ranges::count(m_Attributes, each.name, &Attribute::name))
        m_Attributes.push_back({each.name, each.value, each.origin});
  }
}

const Element::Attribute* Element::Find(std::string_view name) const {
  if (!m_Styled) {
    m_Styled = true;
    if (const Attribute* style = Find(m_Kind == "Style" ? "base" : "style")) AddStyles(std::string(style->value));
  }
  for (Attribute& attribute : m_Attributes) {
    if (attribute.name != name) continue;
    attribute.known = true;
    return &attribute;
  }
  return nullptr;
}

bool Element::Has(std::string_view name) const { return Find(name) != nullptr; }

std::string Element::Text(std::string_view name, std::string_view otherwise) const {
  const Attribute* attribute = Find(name);
  return attribute ? attribute->value : std::string(otherwise);
}

double Element::Number(std::string_view name, double otherwise) const {
  const std::vector<double> numbers = Numbers(name, 1);
  return numbers.empty() ? otherwise : numbers[0];
}

bool Element::Flag(std::string_view name, bool otherwise) const {
  const Attribute* attribute = Find(name);
  if (!attribute) return otherwise;
  if (attribute->value != "true" && attribute->value != "false") {
    Broken(*attribute, "\"true\" or \"false\"");
    return otherwise;
  }
  return attribute->value == "true";
}

Color Element::Colour(std::string_view name, Color otherwise) const {
  const Attribute* attribute = Find(name);
  if (!attribute) return otherwise;
  if (const Color* color = FindColor(attribute->value)) return *color;
  try {
    return Color::Hex(attribute->value);
  } catch (const GameError&) {
    Broken(*attribute, "a colour");
    return otherwise;
  }
}

std::vector<double> Element::Numbers(std::string_view name, size_t count) const {
  const Attribute* attribute = Find(name);
  if (!attribute) return {};
  std::vector<double> numbers;
  const char* at = attribute->value.data();
  const char* const end = at + attribute->value.size();
  while (at != end) {
    if (*at == ' ') {
      ++at;
      continue;
    }
    const auto read = std::from_chars(at, end, numbers.emplace_back());
    if (read.ec != std::errc() || (read.ptr != end && *read.ptr != ' ')) {
      numbers.clear();
      break;
    }
    at = read.ptr;
  }
  if (numbers.size() == count) return numbers;
  Broken(*attribute, std::to_string(count) + (count == 1 ? " number" : " numbers"));
  return {};
}

std::vector<Element> Element::Children() const {
  std::vector<Element> children;
  const pugi::xml_node node(static_cast<pugi::xml_node_struct*>(const_cast<void*>(m_Place)));
  for (const pugi::xml_node child : node.children()) {
    if (child.type() == pugi::node_element)
      children.push_back(Reader::Make(m_Source, child.internal_object()));
    else if (child.type() == pugi::node_pcdata)
      Error("text outside of an attribute");
  }
  return children;
}

std::string Element::Place() const { return m_Source->file + ":" + std::to_string(m_Line); }

void Element::Error(std::string_view text) const { WriteLog(LogType::Error, Place() + ": " + std::string(text)); }

// The mistake stands where the value was written, be it in the theme.
void Element::Broken(const Attribute& attribute, const std::string& needs) const {
  WriteLog(LogType::Error, (attribute.origin.empty() ? Place() : attribute.origin) + ": " + attribute.name + " needs " +
                               needs + ", not \"" + attribute.value + "\"");
}

std::vector<StyleValue> Element::Values() const {
  std::vector<StyleValue> values;
  Find({});
  for (Attribute& attribute : m_Attributes) {
    attribute.known = true;
    values.push_back({attribute.name, attribute.value, attribute.origin.empty() ? Place() : attribute.origin});
  }
  return values;
}

void Element::ReportUnknown() const {
  for (const Attribute& attribute : m_Attributes)
    if (attribute.origin.empty() && !attribute.known) Error("<" + m_Kind + "> has no \"" + attribute.name + "\"");
}

}  // namespace host::scene
