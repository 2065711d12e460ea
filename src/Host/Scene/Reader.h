#pragma once
#include <memory>
#include <string>

#include <optional>

#include "Host/Node.h"
#include "Host/Scene/Element.h"

namespace host {

struct TemplateData {
  std::string name;
  Node form;  // the template's own tree, on the shelf; instances are copies of it
  size_t nodes = 0;
  ~TemplateData();
};

}  // namespace host

namespace host::scene {

// Reads XML files into elements, and elements into the forms of templates.
class Reader {
 public:
  // Empty, with an error line, when the file can't be read at all.
  static std::optional<Element> Open(const std::string& file);
  static std::shared_ptr<const TemplateData> ReadTemplate(const std::string& name, const std::string& file);

 private:
  friend class Element;
  static Element Make(const std::shared_ptr<const Element::Source>& source, const void* place);
  static Record* ReadNode(const Element& element, Record& parent);
  static void ReadLabel(const Element& button, Record& record);
};

}  // namespace host::scene
