#pragma once
#include <chrono>
#include <list>
#include <string>
#include <vector>

#include "server/Login.h"
#include "server/Store.h"

namespace practice {

// The game server's side, for play and tests on one machine. It listens on the loopback address only: the socket
// protocol on one port, the HTTP calls on the other. One thread serves everything, whenever Step is called.
class Server {
 public:
  Server(const std::string& file, int gamePort = 0, int webPort = 0);  // a port of 0 takes any free one
  ~Server();

  int GamePort() const { return m_GamePort; }
  int WebPort() const { return m_WebPort; }

  // Serves whatever has come and waits at most that long for more.
  void Step(int milliseconds);
  // Tells everybody who plays to leave (9 banned, 12 elsewhere, 501 closed) and hangs up.
  void KickAll(int reason);
  // Sends a push to everybody who plays.
  void Push(int key, int code, const std::string& body);

  Voucher Vouch;  // without one only the server's own accounts can log in
  std::chrono::milliseconds IdleLimit = std::chrono::minutes(10);  // a connection without a request for so long ends

 private:
  struct Connection;
  void Accept(int listener, bool web);
  void Read(Connection& connection);
  void ReadWebCall(Connection& connection);
  void ReadFrames(Connection& connection);
  void Serve(Connection& connection, int key, const std::string& body);
  void Deliver(Connection& asker, const std::vector<Frame>& frames);
  static void Send(Connection& connection, const Frame& frame);
  static void Write(Connection& connection);

  Store m_Store;
  int m_GameListener = -1, m_WebListener = -1, m_GamePort = 0, m_WebPort = 0;
  std::list<Connection> m_Connections;
  std::chrono::steady_clock::time_point m_DeafUntil;  // out of file handles: newcomers wait
};

}  // namespace practice
