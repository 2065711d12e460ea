#pragma once
#include <cmath>
#include <sstream>
#include <string>
#include <utility>
#include <vector>

#include "EventSystem/Event.h"
#include "Host/Clock.h"

namespace kit {

// What happened and when, as lines "what@seconds": on the real clock, to a twentieth of a second.
class Notes {
 public:
  // Words and numbers with spaces between them.
  template <typename... Parts>
  static std::string Words(const Parts&... parts) {
    std::ostringstream text;
    const char* space = "";
    ((text << std::exchange(space, " ") << parts), ...);
    return text.str();
  }

  void StartClock() { m_Start = host::Now(host::Clock::Real); }
  void Add(const std::string& what) {
    const double seconds = std::round((host::Now(host::Clock::Real) - m_Start) * 20) / 20;
    if (!what.empty()) m_Lines.push_back(what + "@" + Words(seconds));
  }
  // `describe` gets the event's arguments, and gives "" for what is not worth a line.
  template <typename... Args, typename Describe>
  void Hear(const Event<Args...>& event, Describe describe) {
    m_Listeners.push_back(event.Add([this, describe](const auto&... args) { Add(describe(args...)); }));
  }
  template <typename... Args>
  void Hear(const Event<Args...>& event, const char* what) {
    Hear(event, [what](const auto&...) { return what; });
  }
  std::vector<std::string> Take() { return std::exchange(m_Lines, {}); }

 private:
  double m_Start = host::Now(host::Clock::Real);
  std::vector<std::string> m_Lines;
  std::vector<Listener> m_Listeners;
};

}  // namespace kit
