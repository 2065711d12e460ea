#include "Manager/ComponentManager.h"

#include "Framework/FWFacade.h"
#include "Manager/UIManager.h"

namespace {

// Whether the path still leads from the object to that child.
bool LiesAt(Node child, Node object, std::string_view path) {
  for (; child; child = child.Parent()) {
    const std::string name = child.Name();
    if (path == name) return child.Parent() == object;
    if (!path.ends_with("/" + name)) return false;
    path.remove_suffix(name.size() + 1);
  }
  return false;
}

}  // namespace

ComponentManager::Children& ComponentManager::Of(Node object) {
  if (ObjTable.size() >= m_SweepAt) {
    std::erase_if(ObjTable, [](const auto& entry) { return !entry.first; });
    m_SweepAt = 2 * ObjTable.size() + 64;
  }
  return ObjTable[object];
}

Node ComponentManager::RewriteGetChild(Node object, int index) {
  Node& child = Of(object).ByIndex[index];
  if (!child || child.Parent() != object || child.Order() != index) child = object.Child(index);
  return child;
}

Node ComponentManager::RewriteFindChild(Node object, std::string_view path) {
  auto& children = Of(object).ByPath;
  if (const auto known = children.find(path); known != children.end() && LiesAt(known->second, object, path))
    return known->second;
  return children.insert_or_assign(std::string(path), object.Find(path)).first->second;
}

host::Sprite ComponentManager::GetBuffSprite(int resId) { return TheUI().m_AssetDic.Picture(resId); }
