#pragma once
#include <string>
#include <vector>

#include "server/Call.h"
#include "server/WebCalls.h"

namespace practice {

// Key 101. On success the connection belongs to the role from then on.
struct Entry {
  int64_t Role = 0;
  std::vector<Frame> Frames;
};
Entry EnterGame(Store& store, const std::string& body);

// Key 102.
std::vector<Frame> CreateRole(Store& store, const std::string& body);

// Fills the state of a role that was just made.
void MakeNewPlayer(Call& call, const std::string& nickname);

}  // namespace practice
