#pragma once
#include <cstdint>

#include "Host/Clock.h"
#include "Host/Json.h"

// The one entry into the login, at the end of start-up and after every logout. On the channels with an SDK it logs the
// player in there and exchanges what the SDK gives for the game's own token.
class LLoginEnter {
 public:
  static LLoginEnter& Instance();
  void Login();
  // The upper half of a logout: battle, screens, connection and timers end, and the login begins again. `isChange`: the
  // SDK itself changed the account.
  void LeaveGame(bool isChange);

 private:
  void StartSdk();
  void LoginBySdk();
  void WaitForRequestAfterLogin(const host::Json& credential);

  int64_t m_Login = 0;  // counts the logins: what belongs to an earlier one does nothing
  host::Timer m_Next;
};
