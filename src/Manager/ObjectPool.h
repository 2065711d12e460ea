#pragma once
#include <utility>
#include <vector>

#include "Host/Assets.h"
#include "Host/Node.h"

// The instances of one template, each handed out or free. A free one stays where and as it was left.
class ObjectPool {
 public:
  explicit ObjectPool(host::Template form) : m_Prefab(std::move(form)) {}

  host::Node GetObj() {
    std::erase_if(m_List, [](const Entry& entry) { return !entry.Obj; });
    for (Entry& entry : m_List)
      if (!std::exchange(entry.Use, true)) return entry.Obj;
    m_List.push_back({true, m_Prefab.Create()});
    return m_List.back().Obj;
  }
  void Recover(host::Node object) {
    for (Entry& entry : m_List)
      if (entry.Obj == object) entry.Use = false;
  }
  void Clear() {
    for (Entry& entry : std::exchange(m_List, {})) entry.Obj.Destroy();
  }

 protected:
  struct Entry {
    bool Use;
    host::Node Obj;
  };
  host::Template m_Prefab;
  std::vector<Entry> m_List;
};

// The same for the sliders of an action bar, which all go at once when a wave ends.
class ActionSliderPool : public ObjectPool {
 public:
  using ObjectPool::ObjectPool;

  void AllHide() {
    for (Entry& entry : m_List) {
      entry.Use = false;
      entry.Obj.SetActive(false);
    }
  }
};
