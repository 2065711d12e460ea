#pragma once
#include <vector>

// A ring of fixed size whose entries can be withdrawn while they wait. One place always stays free: a ring of 20 holds
// 19, and one more is dropped. A withdrawn entry keeps its place until its turn, which then gives nothing. Entries are
// pointers.
template <typename Entry>
class LQueue {
 public:
  explicit LQueue(int capacity) : m_Queue(capacity) {}

  void EnQueue(Entry element) {
    if (m_Size == 0) {
      m_Head = 0;
      m_Rear = 0;
    }
    const int next = Next(m_Rear);
    if (next == m_Head) return;
    m_Rear = next;
    m_Queue[m_Rear] = element;
    ++m_Size;
  }
  Entry DeQueue() {
    if (m_Size == 0) return {};
    --m_Size;
    m_Head = Next(m_Head);
    return m_Queue[m_Head];
  }
  void Remove(Entry element) {
    for (Entry& slot : m_Queue)
      if (slot == element) slot = {};
  }
  void Clear() { *this = LQueue(static_cast<int>(m_Queue.size())); }
  bool IsEmpty() const { return m_Size == 0; }
  int Size() const { return m_Size; }  // withdrawn entries included

 private:
  int Next(int slot) const { return (slot + 1) % static_cast<int>(m_Queue.size()); }

  std::vector<Entry> m_Queue;
  int m_Size = 0;
  int m_Head = 0;  // the slot taken last
  int m_Rear = 0;  // the slot filled last
};

// Two rings: entries of priority 1 go first, all others after them.
template <typename Entry>
class LQueueAdvanced {
 public:
  explicit LQueueAdvanced(int capacity) : m_Queue1(capacity), m_Queue2(capacity) {}

  void EnQueue(Entry element, int priority) { (priority == 1 ? m_Queue1 : m_Queue2).EnQueue(element); }
  // The next entry; withdrawn ones are passed over. Nothing while the pair is locked.
  Entry DeQueue() {
    if (m_Locked) return {};
    Entry next{};
    while (!next && !IsEmpty()) next = TakeOne();
    return next;
  }
  Entry DeQueueAndLock() {
    if (m_Locked) return {};
    const Entry next = DeQueue();
    m_Locked = static_cast<bool>(next);
    return next;
  }
  // Takes one place without looking at the lock: a withdrawn entry gives nothing.
  Entry DeQueueForceAndLock() {
    const Entry next = TakeOne();
    m_Locked = next && Size() != 1;
    return next;
  }
  void Remove(Entry element) {
    m_Queue1.Remove(element);
    m_Queue2.Remove(element);
  }
  void Clear() {
    m_Locked = false;
    m_Queue1.Clear();
    m_Queue2.Clear();
  }
  bool IsEmpty() const { return m_Queue1.IsEmpty() && m_Queue2.IsEmpty(); }
  int Size() const { return m_Queue1.Size() + m_Queue2.Size(); }

 private:
  Entry TakeOne() { return m_Queue1.IsEmpty() ? m_Queue2.DeQueue() : m_Queue1.DeQueue(); }

  LQueue<Entry> m_Queue1, m_Queue2;
  bool m_Locked = false;
};
