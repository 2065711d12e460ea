#pragma once
#include <functional>
#include <string>

#include "Common/Message.h"
#include "Host/Clock.h"
#include "Host/Network.h"

// Carries every exchange with the game server: requests leave in order, one of each key at a time, and each callback
// gets its answer once, be it the server's or, when the connection was lost, the result -1. Pushes go into the data
// model. A refused send starts one reconnection, after which everything unsent leaves in order.
class NetworkManager {
 public:
  static NetworkManager& Instance();

  void SendMessage(int key, std::string body = {}, MessageCallback callback = {});

  // Asks for a connection to the address that was set last; `connected` runs once it stands.
  void SendConnect(std::function<void()> connected);
  // Closes the connection and forgets whatever was on its way or waited to leave.
  void RemoveSocket();
  // The channel's SDK changed the account or logged out: back to the login.
  void GameSDKChange();
  // Finds out, after a rest in the background, whether the connection still stands.
  void RecoverFromBackground();

  void SendHeartBeat();
  void StopAllTimer();
  void OnSocketData(int key, host::ByteBuffer buffer);

  bool m_LogInRemotely = false;  // connected, and not logged out from there
};
