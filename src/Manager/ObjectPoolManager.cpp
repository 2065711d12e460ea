#include "Manager/ObjectPoolManager.h"

#include <algorithm>

namespace {

constexpr size_t SkillCount = 50;  // what the groups of effects stay below

// Takes from a widget what its last user gave it.
void Strip(std::string_view group, host::Node object) {
  if (group == "ColorTest") {
    for (host::Node label : object.Children()) {
      label.SetText("");
      label.SetAlpha(0);
    }
  } else if (group == "Item" || group == "ItemWithCount") {
    host::Node button = object.Find("Button");
    button.ClearHook();
    button.OnPress({});
    object.Find(group == "Item" ? "Quality" : "imgBack").ResetPicture();
    object.Find(group == "Item" ? "Body/Icon" : "eq/Item").ResetPicture();
  } else if (group == "SquareCard") {
    object.SetInLayout(false);
    host::Node button = object.Find("But");
    button.ClearHook();
    button.OnPress({});
    object.Find("Quality").ResetPicture();
    object.Find("Body/Icon").ResetPicture();
  }
}

}  // namespace

ObjectPoolManager::ObjectPoolManager() : m_Root(host::Node::Create("ObjectPool")) { m_Root.SetActive(false); }
ObjectPoolManager::~ObjectPoolManager() { m_Root.Destroy(); }

ObjectPoolManager::Group& ObjectPoolManager::GetObjGroup(std::string_view name) {
  const auto found = m_Groups.find(name);
  if (found != m_Groups.end()) return found->second;
  return m_Groups.emplace(name, Group{host::Node::Create(name, m_Root), {}}).first->second;
}

host::Node ObjectPoolManager::GetObjsByGroup(std::string_view group, std::string_view tag, const host::Template& form) {
  auto& objects = GetObjGroup(group).Objects;
  const auto found = std::ranges::find(objects, tag, &Parked::Tag);
  if (found == objects.end()) return form.Create();
  const host::Node object = found->Object;
  objects.erase(found);
  return object ? object : form.Create();
}

// Whether it was parked now: neither gone nor parked before.
bool ObjectPoolManager::Park(Group& group, std::string_view tag, host::Node object) {
  if (!object || std::ranges::find(group.Objects, object, &Parked::Object) != group.Objects.end()) return false;
  object.SetParent(group.Root, host::Place::Local);
  group.Objects.push_back({std::string(tag), object});
  return true;
}

void ObjectPoolManager::PutObjsInGroup(std::string_view group, std::string_view tag, host::Node object) {
  if (Park(GetObjGroup(group), tag, object)) Strip(group, object);
}

void ObjectPoolManager::PutObjInPoolBaseCount(std::string_view group, std::string_view tag, host::Node object) {
  Group& parked = GetObjGroup(group);
  if (!Park(parked, tag, object) || parked.Objects.size() < SkillCount) return;
  parked.Objects.front().Object.Destroy();
  parked.Objects.erase(parked.Objects.begin());
}

void ObjectPoolManager::DestroyNotUseObj(std::string_view group, std::string_view tag) {
  auto& objects = GetObjGroup(group).Objects;
  if (objects.size() < SkillCount) return;
  const auto found = std::ranges::find(objects, tag, &Parked::Tag);
  if (found == objects.end()) return;
  found->Object.Destroy();
  objects.erase(found);
}

size_t ObjectPoolManager::Count(std::string_view group) const {
  const auto found = m_Groups.find(group);
  return found == m_Groups.end() ? 0 : found->second.Objects.size();
}

host::Node ObjectPool::GetObj() {
  for (Entry& entry : m_List) {
    if (entry.Use) continue;
    entry.Use = true;
    return entry.Obj;
  }
  return m_List.emplace_back(true, m_Prefab.Create()).Obj;
}

void ObjectPool::Recover(host::Node object) {
  const auto found = std::ranges::find(m_List, object, &Entry::Obj);
  if (found != m_List.end()) found->Use = false;
}

void ObjectPool::Clear() {
  for (Entry& entry : m_List) entry.Obj.Destroy();
  m_List.clear();
}
