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

// One HTTP call while it is served. A family's function (Registry::Web) gives the text of WebAnswer.
struct WebCall {
  const WebRequest& Request;
  Store& Players;
  const Voucher& Vouch;
  std::vector<Frame> Pushes;  // they leave before the answer

  // Changes a role as a request of his would, whole or not at all. Gives the code of a refusal, or Done.
  int Change(int64_t role, const std::function<void(Call&)>& change);
};

std::string WebAnswer(bool success, const std::string& message, host::Json data = nullptr);

// The calls around the game: registration, login, areas, notices, error reports, and those of the families. Gives the
// answer's JSON text, or an empty text for an unknown path.
std::string AnswerWebCall(WebCall& call);

// Where this process listens, for answers that name it.
struct Address {
  std::string Host = "127.0.0.1";
  int GamePort = 0, WebPort = 0;
};
Address& OwnAddress();

std::string AreaName(int area);  // empty: there is no such area

}  // namespace practice
