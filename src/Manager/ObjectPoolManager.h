#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "Host/Assets.h"
#include "Host/Node.h"

// Parks widgets, battle texts and effects below one hidden node instead of destroying them, in groups by name. In a
// group each object has a tag; objects of one tag come back oldest first.
class ObjectPoolManager {
 public:
  ObjectPoolManager();
  ~ObjectPoolManager();

  // A parked object of that tag, or a new instance; a widget has nothing of its last use. The taker puts it under a
  // parent of its own.
  host::Node GetObjsByGroup(std::string_view group, std::string_view tag, const host::Template& form);
  // Parks it. What is parked already stays as it is.
  void PutObjsInGroup(std::string_view group, std::string_view tag, host::Node object);
  // The same for effects: the group keeps less than 50 and lets the oldest go.
  void PutObjInPoolBaseCount(std::string_view group, std::string_view tag, host::Node object);
  // For whole views: a group keeps one of each name, the one that came last.
  host::Node GetUIFormGroup(std::string_view group, std::string_view name, const host::Template& form) {
    return GetObjsByGroup(group, name, form);
  }
  void PutUIInPool(std::string_view group, std::string_view name, host::Node object);

  size_t Count(std::string_view group) const;
  host::Node GetGroupParent(std::string_view group) { return GetObjGroup(group).Root; }

  // These destroy what is parked, not what a taker has put elsewhere.
  void DestoryPoolByGroup(std::string_view group);
  void DestoryAllGroupObj();  // the views, of the group "UI"
  void DestoryPool();

 private:
  struct Parked {
    std::string Tag;
    host::Node Object;
  };
  struct Group {
    host::Node Root;
    std::vector<Parked> Objects;
  };
  Group& GetObjGroup(std::string_view name);
  bool Park(Group& group, std::string_view tag, host::Node object);

  host::Node m_Root;
  std::map<std::string, Group, std::less<>> m_Groups;
};
