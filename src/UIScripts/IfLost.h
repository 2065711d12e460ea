#pragma once
#include <functional>
#include <utility>

#include "Common/Message.h"
#include "Data/OpenErrorDesPanel.h"

// Tells why a request failed that changes what the screen shows. When its answer was lost, it may have been served all
// the same, so `catchUp` follows.
inline void ShowFailure(int result, const std::function<void()>& catchUp) {
  OpenErrorDesPanel(result);
  if (result == MessageAnswer::Lost) catchUp();
}

// The same as the last argument of a request: Request(request, answered, IfLost([this] { Fetch(); })).
inline std::function<void(int result)> IfLost(std::function<void()> catchUp) {
  return [catchUp = std::move(catchUp)](int result) { ShowFailure(result, catchUp); };
}
