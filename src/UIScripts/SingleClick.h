#pragma once
#include <functional>
#include <memory>
#include <utility>

#include "Host/Clock.h"

// For a button that gives away what can't be had back, and stays under the pointer:
//   button.OnPress(SingleClick([this] { Sell(); }));
// The second click of a double click does nothing.
inline std::function<void()> SingleClick(std::function<void()> action) {
  return [action = std::move(action), pause = std::make_shared<host::Timer>()] {
    if (pause->Active()) return;
    pause->Once(host::Clock::Real, 0.5);
    action();
  };
}
