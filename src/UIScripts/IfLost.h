#pragma once
#include <functional>
#include <utility>

#include "Common/Message.h"
#include "Data/OpenErrorDesPanel.h"

// For a request that changes what the screen shows: Request(request, answered, IfLost([this] { Fetch(); })).
// Every failure is shown. A request whose answer was lost may have been served all the same, so `catchUp` follows.
inline std::function<void(int result)> IfLost(std::function<void()> catchUp) {
  return [catchUp = std::move(catchUp)](int result) {
    OpenErrorDesPanel(result);
    if (result == MessageAnswer::Lost) catchUp();
  };
}
