#include "Manager/ObjectPoolManager.h"

#include <algorithm>

namespace {

constexpr size_t SkillCount = 50;  // what the groups of effects stay below

// Whether the group's objects are made as new for each taker. Effects and icons are set wholly by those who take them.
bool IsWidget(std::string_view group) { return group == "Item" || group == "ItemWithCount" || group == "SquareCard"; }

void ClearLabels(host::Node floatingText) {
  for (const host::Node kind : floatingText.Children()) {
    for (const host::Node label : kind.Children()) {
      label.SetText("");
      label.SetOpacity(0);
    }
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
  if (IsWidget(group)) form.Renew(object);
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
  if (Park(GetObjGroup(group), tag, object) && group == "ColorTest") ClearLabels(object);
}

void ObjectPoolManager::PutObjInPoolBaseCount(std::string_view group, std::string_view tag, host::Node object) {
  Group& parked = GetObjGroup(group);
  if (!Park(parked, tag, object) || parked.Objects.size() < SkillCount) return;
  parked.Objects.front().Object.Destroy();
  parked.Objects.erase(parked.Objects.begin());
}

void ObjectPoolManager::PutUIInPool(std::string_view group, std::string_view name, host::Node object) {
  Group& parked = GetObjGroup(group);
  if (!Park(parked, name, object)) return;
  const auto former = std::ranges::find(parked.Objects, name, &Parked::Tag);
  if (former->Object == object) return;
  former->Object.Destroy();
  parked.Objects.erase(former);
}

void ObjectPoolManager::DestoryPoolByGroup(std::string_view group) {
  const auto found = m_Groups.find(group);
  if (found == m_Groups.end()) return;
  found->second.Root.Destroy();
  m_Groups.erase(found);
}

void ObjectPoolManager::DestoryAllGroupObj() { DestoryPoolByGroup("UI"); }

void ObjectPoolManager::DestoryPool() {
  m_Root.DestroyChildren();
  m_Groups.clear();
}

size_t ObjectPoolManager::Count(std::string_view group) const {
  const auto found = m_Groups.find(group);
  return found == m_Groups.end() ? 0 : found->second.Objects.size();
}
