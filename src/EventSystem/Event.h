#pragma once
#include <algorithm>
#include <functional>
#include <memory>
#include <string_view>
#include <type_traits>
#include <vector>

#include "Host/Errors.h"

namespace detail {
struct ListenerSlot {
  bool Removed = false;
  virtual ~ListenerSlot() = default;
};
}  // namespace detail

// Keeps a listener in its event; destroying or resetting it removes the listener.
class Listener {
 public:
  Listener() = default;
  explicit Listener(std::shared_ptr<detail::ListenerSlot> slot) : m_Slot(std::move(slot)) {}
  ~Listener() { Remove(); }
  Listener(Listener&&) noexcept = default;
  Listener& operator=(Listener&& other) noexcept {
    if (this != &other) {
      Remove();
      m_Slot = std::move(other.m_Slot);
    }
    return *this;
  }
  void Remove() {
    if (m_Slot) m_Slot->Removed = true;
    m_Slot.reset();
  }
  explicit operator bool() const { return m_Slot != nullptr; }

 private:
  std::shared_ptr<detail::ListenerSlot> m_Slot;
};

// One event with its argument types. Listeners run inside the call, in the order in which they were added. They may
// fire, add and remove, themselves included: one removed before its turn is not called, one added meanwhile first hears
// the next trigger. A listener that fails is logged and the others still run.
template <typename... Args>
class Event {
 public:
  constexpr explicit Event(std::string_view name) : m_Name(name) {}
  Event(const Event&) = delete;

  std::string_view Name() const { return m_Name; }

  [[nodiscard]] Listener Add(std::function<void(std::type_identity_t<Args>...)> action) const {
    Sweep();  // an event that nobody fires must not keep the slots of all who ever listened
    auto slot = std::make_shared<Slot>();
    slot->Action = std::move(action);
    m_Slots.push_back(slot);
    return Listener(slot);
  }

  void operator()(std::type_identity_t<Args>... args) const {
    const std::vector<std::shared_ptr<Slot>> due = m_Slots;
    for (const auto& slot : due)
      if (!slot->Removed) host::Guard([&] { slot->Action(args...); });
    Sweep();
  }

  void RemoveAllEventListener() const {
    for (const auto& slot : m_Slots) slot->Removed = true;
    Sweep();
  }

  size_t Count() const {
    return std::ranges::count_if(m_Slots, [](const auto& slot) { return !slot->Removed; });
  }

 private:
  struct Slot : detail::ListenerSlot {
    std::function<void(Args...)> Action;
  };
  void Sweep() const {
    std::erase_if(m_Slots, [](const auto& slot) { return slot->Removed; });
  }

  std::string_view m_Name;
  mutable std::vector<std::shared_ptr<Slot>> m_Slots;
};
