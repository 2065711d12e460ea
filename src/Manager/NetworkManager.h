#pragma once
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Common/Message.h"
#include "Host/Clock.h"
#include "Host/Network.h"

// Carries every exchange with the game server: requests leave in order, one of each key at a time, and each callback
// gets its answer once, be it the server's or, when the connection was lost, the result -1. Pushes go into the data
// model. A refused send starts one reconnection, after which everything unsent leaves in order. So do the questions
// whose answers were lost: only a change gets the -1 at once.
class NetworkManager {
 public:
  static NetworkManager& Instance();

  // Takes what the host's socket delivers and what the layers below send.
  void Start();

  void SendMessage(int key, std::string body = {}, MessageCallback callback = {});

  // Asks for a connection to the address that was set last; `connected` runs once it stands.
  void SendConnect(std::function<void()> connected);
  bool Connected() const { return m_Connected; }
  // Closes the connection and forgets whatever was on its way or waited to leave.
  void RemoveSocket();
  // The channel's SDK changed the account or logged out: back to the login.
  void GameSDKChange();
  // Finds out, after a rest in the background, whether the connection still stands.
  void RecoverFromBackground();

  // Enters the game again with the token, account and area of the last login.
  void SendReEntry(MessageCallback answered);
  // Shows the notice whose one button leads back to the login. The first one stays.
  void ForceLogout(std::string_view textId);

  void SendHeartBeat();
  void StopAllTimer();
  void OnSocketData(int key, host::ByteBuffer buffer);

  bool m_LogInRemotely = false;  // connected, and not logged out from there

 private:
  struct Message {
    int Key = 0;
    std::string Body;
    MessageCallback CallBack;
    bool IsRepeated = false;  // a question that was lost once
  };
  // One message key: the request that waits for its answer, and those that wait behind it.
  struct Lane {
    bool Waiting = false;
    Message Asked;
    std::deque<Message> Held;
    host::Timer GiveUp;  // tells the request that no answer comes
  };

  void Queue(Message message, bool first);  // `first`: ahead of all that wait
  void SendNext(int key);
  void Release(int key);
  void Transmit(Message message);
  void OnRefused(Message message);
  void Answer(int key, const MessageAnswer& answer);
  void LoseAnswers();

  void StartReconnection();
  void ReConnectSocket();
  void OnReEntered(int result);
  void SendUnsent();
  MessageCallback BehindSpinner(MessageCallback answered);
  bool IsAnyAwaited() const;
  void HoldSpinner();
  void RetryLater();

  void OnSocketEvent(int event);
  void OnPush(int key, const MessageAnswer& answer);
  void OnKickOut(int reason);

  std::map<int, Lane> m_Lanes;
  std::function<void()> m_OnConnected;
  bool m_Connected = false;
  bool m_Entered = false;        // this login has entered the game
  bool m_Reconnecting = false;   // until the game is entered again
  bool m_LogoutPending = false;  // the notice that leads back to the login is up
  std::vector<Message> m_Unsent;
  std::vector<std::weak_ptr<bool>> m_Awaited;  // requests that were made behind the spinner
  bool m_HoldsSpinner = false;
  int m_ReconnectionCount = 0;
  host::Timer m_HeartbeatTimer, m_RetryTimer;
};
