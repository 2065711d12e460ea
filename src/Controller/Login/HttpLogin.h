#pragma once
#include <functional>
#include <string>

#include "Host/Json.h"
#include "Host/Network.h"

class UISession;

// What a login or registration over HTTP answered.
struct LoginAnswer {
  bool success = false;
  std::string msg, token, account, channel, partnerId;

  LoginAnswer() = default;
  explicit LoginAnswer(const std::string& text);
  // Keeps whom the server logged in, with the area that was chosen last.
  void SetUserInfo() const;
};

// Whether players log in with an account of the maker's, and not through a channel's SDK.
bool HasOwnAccounts();

// Sends a credential to the login server: own account and password, or what the channel's SDK gave.
void HttpLogin(const host::Json& credential, const std::string& channel,
               std::function<void(const host::HttpAnswer&)> answered);

int GetLastLoginArea();

// The server areas of the logged-in account, and the notices of its channel. Without an answer the player is told, and
// the caller gets nothing. A caller that has closed meanwhile isn't called any more.
using ListAnswered = std::function<void(const host::Json* list)>;
void RequestAreaList(UISession& caller, ListAnswered answered);
void RequestNoticeList(UISession& caller, ListAnswered answered);
