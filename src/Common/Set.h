#pragma once
#include <initializer_list>
#include <set>
#include <vector>

// A set in the order of insertion that may change while it is walked. A walk visits those who were members at its
// beginning: also one that is removed before its turn, and none that comes meanwhile.
template <typename Element>
class Set {
 public:
  Set(std::initializer_list<Element> elements = {}) {
    for (const Element& element : elements) Insert(element);
  }

  bool Contains(const Element& element) const { return m_Members.contains(element); }
  void Insert(const Element& element) {
    if (m_Members.insert(element).second) m_Order.push_back(element);
  }
  void Remove(Element element) {
    if (m_Members.erase(element)) std::erase(m_Order, element);
  }
  void RemoveIf(auto chosen) {
    for (size_t place = m_Order.size(); place-- > 0;)
      if (chosen(m_Order[place])) Remove(m_Order[place]);
  }
  // Ends early when `visit` answers true.
  void ForEach(auto visit) const {
    for (const Element& element : std::vector(m_Order))
      if (visit(element)) return;
  }

  friend Set Union(Set first, const Set& second) {
    for (const Element& element : second.m_Order) first.Insert(element);
    return first;
  }
  friend Set Intersection(Set first, const Set& second) {
    first.RemoveIf([&](const Element& element) { return !second.Contains(element); });
    return first;
  }

 private:
  std::set<Element> m_Members;
  std::vector<Element> m_Order;
};
