#pragma once
#include <map>
#include <string>
#include <string_view>

#include "Host/Assets.h"
#include "Host/Node.h"

// Remembers the children of widgets that are filled again and again. A node is its own text, picture and button, so
// a child is all there is to remember. One that has ended or moved since is sought anew.
class ComponentManager {
 public:
  host::Node RewriteGetChild(host::Node object, int index);               // empty beyond the last
  host::Node RewriteFindChild(host::Node object, std::string_view path);  // throws when it is missing
  host::Sprite GetBuffSprite(int resId);                                  // the asset dictionary keeps it for good
  void ClearBuffComponent() { ObjTable.clear(); }
  size_t Count() const { return ObjTable.size(); }  // of objects

 private:
  struct Children {
    std::map<int, host::Node> ByIndex;
    std::map<std::string, host::Node, std::less<>> ByPath;
  };
  Children& Of(host::Node object);

  std::map<host::Node, Children> ObjTable;
  size_t m_SweepAt = 0;  // at this size the objects that have ended are forgotten
};
