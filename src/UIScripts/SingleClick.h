#pragma once
#include <functional>
#include <memory>
#include <utility>

#include "Host/Clock.h"

// For a button that stays under the pointer, and whose second click gives away what can't be had back or takes back
// what the first one did:
//   button.OnPress(SingleClick([this] { Sell(); }));
// The second click of a double click does nothing.
inline std::function<void()> SingleClick(std::function<void()> action) {
  return [action = std::move(action), pause = std::make_shared<host::Timer>()] {
    if (pause->Active()) return;
    pause->Once(host::Clock::Real, 0.5);
    action();
  };
}
