#include "Manager/ObjectPoolManager.h"

#include <algorithm>

namespace {

constexpr size_t SkillCount = 50;  // what the groups of effects stay below

// Takes from a widget what its last user gave it.
void Strip(std::string_view group, host::Node object) {
  if (group == "ColorTest") {
    for (const host::Node kind : object.Children()) {
      for (host::Node label : kind.Children()) {
        label.SetText("");
        label.SetOpacity(0);
      }
    }
    return;
  }
  struct Widget {
    const char *Button, *Frame, *Icon;
  };
  static const std::map<std::string_view, Widget> widgets = {{"Item", {"Button", "Quality", "Body/Icon"}},
                                                             {"ItemWithCount", {"Button", "imgBack", "eq/Item"}},
                                                             {"SquareCard", {"But", "Quality", "Body/Icon"}}};
  const auto widget = widgets.find(group);
  if (widget == widgets.end()) return;
  host::Node button = object.Find(widget->second.Button);
  button.ClearHook();
  button.OnPress({});
  button.SetEnabled(true);
  object.Find(widget->second.Frame).ResetPicture();
  object.Find(widget->second.Icon).ResetPicture();
  object.SetMaterial("");
  object.SetInLayout(true);
  if (group == "SquareCard")
    for (const char* mark : {"Blood", "Exp", "Determine", "Choice"}) object.Find(mark).SetOpacity(0);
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

size_t ObjectPoolManager::Count(std::string_view group) const {
  const auto found = m_Groups.find(group);
  return found == m_Groups.end() ? 0 : found->second.Objects.size();
}
