#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Host/Json.h"
#include "server/Call.h"
#include "server/Web.h"

namespace practice {

// Whom a channel's SDK logged in: gets the channel and the credential, gives the account, or nothing when the channel
// doesn't vouch for it.
using Voucher = std::function<std::optional<std::string>(const std::string& channel, const host::Json& credential)>;

// The calls around the game: registration, login, areas, notices, error reports and orders. Gives the answer's JSON
// text, or an empty text for an unknown path.
std::string AnswerWebCall(const WebRequest& request, Store& store, int gamePort, const Voucher& vouch);

// Key 101. On success the connection belongs to the role from then on.
struct Entry {
  int64_t Role = 0;
  std::vector<Frame> Frames;
};
Entry EnterGame(Store& store, const std::string& body);

// Key 102.
std::vector<Frame> CreateRole(Store& store, const std::string& body);

// Whether a player may be called that: not too long, not blank, no forbidden word.
bool GoodName(const std::string& name);

// Fills the state of a role that was just made.
void MakeNewPlayer(Call& call, const std::string& nickname);

}  // namespace practice
