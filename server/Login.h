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

bool IsPlainText(const std::string& text);  // sound UTF-8 without control characters
// Whether other players may be shown it: plain text without a forbidden word.
bool IsFitToShow(const std::string& text);
// Whether a player may be called that: plain, not too long, not blank, no forbidden word.
bool GoodName(const std::string& name);

// Fills the state of a role that was just made.
void MakeNewPlayer(Call& call, const std::string& nickname);

}  // namespace practice
