#include "server/Server.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstring>
#include <iostream>
#include <stdexcept>
#include <vector>

#include "server/Login.h"
#include "server/Registry.h"
#include "server/Web.h"

namespace practice {
namespace {

using Steady = std::chrono::steady_clock;

constexpr size_t LongestFrame = 4 * 1024 * 1024;
// Who leaves that much unread is not served until he reads; who is sent far more by others is dropped.
constexpr size_t MostUnread = 256 * 1024, MostPushed = 2 * LongestFrame;
constexpr int RequestsInTurn = 8;  // then the others are served

void WriteNumber(std::string& bytes, uint32_t value, int size) {
  for (int shift = 8 * (size - 1); shift >= 0; shift -= 8) bytes += static_cast<char>(value >> shift);
}

uint32_t ReadNumber(std::string_view bytes) {
  uint32_t value = 0;
  for (const unsigned char byte : bytes) value = value << 8 | byte;
  return value;
}

int Listen(int& port) {
  const int listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
  const int on = 1;
  setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  address.sin_port = htons(port);
  socklen_t size = sizeof address;
  if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(listener, 64) != 0 ||
      getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size) != 0) {
    const std::string hint = errno == EADDRINUSE ? ". Is the game open already?" : "", error = std::strerror(errno);
    close(listener);
    throw std::runtime_error("port " + std::to_string(port) + ": " + error + hint);
  }
  port = ntohs(address.sin_port);
  return listener;
}

}  // namespace

struct Server::Connection {
  int Socket = -1;
  bool Web = false;
  bool Ending = false;  // closes once everything is written
  bool Dead = false;
  std::string In, Out;
  int64_t Role = 0;
  Steady::time_point LastRequest = Steady::now();

  bool HasRequest() const {
    return !Web && In.size() >= 4 && In.size() - 4 >= ReadNumber(std::string_view(In).substr(0, 4));
  }
  bool CanBeServed() const { return !Ending && !Dead && Out.size() < MostUnread; }

  ~Connection() {
    if (Socket >= 0) close(Socket);
  }
};

Server::Server(const std::string& file, int gamePort, int webPort)
    : m_Store(file), m_GamePort(gamePort), m_WebPort(webPort) {
  m_GameListener = Listen(m_GamePort);
  m_WebListener = Listen(m_WebPort);
  OwnAddress().GamePort = m_GamePort;
  OwnAddress().WebPort = m_WebPort;
}

Server::~Server() {
  m_Connections.clear();
  close(m_GameListener);
  if (m_WebListener >= 0) close(m_WebListener);
}

void Server::Step(int milliseconds) {
  const short newcomers = Steady::now() < m_DeafUntil ? 0 : POLLIN;
  std::vector<pollfd> watched = {{m_GameListener, newcomers, 0}, {m_WebListener, newcomers, 0}};
  for (const Connection& connection : m_Connections) {
    const bool listens = connection.CanBeServed() && !connection.HasRequest();
    watched.push_back(
        {connection.Socket, static_cast<short>((listens ? POLLIN : 0) | (connection.Out.empty() ? 0 : POLLOUT)), 0});
    if (connection.CanBeServed() && connection.HasRequest()) milliseconds = 0;
  }
  if (poll(watched.data(), watched.size(), milliseconds) < 0) return;
  auto watch = watched.begin() + 2;
  for (Connection& connection : m_Connections) {
    const short events = watch++->revents;
    if (events & POLLIN) Read(connection);
    if (connection.CanBeServed()) connection.Web ? ReadWebCall(connection) : ReadFrames(connection);
    if (!connection.Out.empty()) Write(connection);
    if (events & (POLLHUP | POLLERR)) connection.Dead = true;
  }
  if (watched[0].revents) Accept(m_GameListener, false);
  if (watched[1].revents) Accept(m_WebListener, true);
  m_Connections.remove_if([this, now = Steady::now()](const Connection& connection) {
    return connection.Dead || (connection.Ending && connection.Out.empty()) || now - connection.LastRequest > IdleLimit;
  });
}

void Server::Accept(int listener, bool web) {
  for (int socket; (socket = accept4(listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC)) >= 0;) {
    const int on = 1;
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    Connection& connection = m_Connections.emplace_back();
    connection.Socket = socket;
    connection.Web = web;
  }
  if (errno == EMFILE || errno == ENFILE) m_DeafUntil = Steady::now() + std::chrono::seconds(1);
}

void Server::Read(Connection& connection) {
  char bytes[64 * 1024];
  const ssize_t count = recv(connection.Socket, bytes, sizeof bytes, 0);
  if (count > 0)
    connection.In.append(bytes, count);
  else if (count == 0 || (errno != EAGAIN && errno != EINTR))
    connection.Dead = true;
}

void Server::ReadWebCall(Connection& connection) {
  try {
    if (const auto request = ReadWebRequest(connection.In)) {
      WebCall call{*request, m_Store, Vouch, {}};
      const std::string answer = AnswerWebCall(call);
      Deliver(connection, call.Pushes);
      connection.Out += answer.empty() ? WriteWebAnswer(404, "{}") : WriteWebAnswer(200, answer);
      connection.Ending = true;
    }
  } catch (const std::exception& error) {
    std::cerr << "web call: " << error.what() << std::endl;
    connection.Out += WriteWebAnswer(400, "{}");
    connection.Ending = true;
  }
}

void Server::ReadFrames(Connection& connection) {
  size_t at = 0;
  for (int turn = 0; turn < RequestsInTurn && connection.In.size() - at >= 4 && connection.CanBeServed(); ++turn) {
    const std::string_view rest = std::string_view(connection.In).substr(at);
    const uint32_t length = ReadNumber(rest.substr(0, 4));
    if (length < 2 || length > LongestFrame) {
      connection.Dead = true;
      return;
    }
    if (rest.size() < 4 + length) break;
    Serve(connection, static_cast<int>(ReadNumber(rest.substr(4, 2))), std::string(rest.substr(6, length - 2)));
    at += 4 + length;
    connection.LastRequest = Steady::now();
  }
  connection.In.erase(0, at);
}

void Server::Serve(Connection& connection, int key, const std::string& body) {
  std::vector<Frame> frames;
  switch (key) {
    case 101: {
      const Entry entry = EnterGame(m_Store, body);
      if (entry.Role)
        for (Connection& other : m_Connections)
          if (&other != &connection && other.Role == entry.Role) {
            Send(other, {105, Elsewhere, {}});
            other.Ending = true;
          }
      connection.Role = entry.Role;
      frames = entry.Frames;
      break;
    }
    case 102:
      frames = CreateRole(m_Store, body);
      break;
    default:
      frames = connection.Role ? Registry::Instance().Answer(m_Store, connection.Role, key, body)
                               : std::vector<Frame>{{key, key == 104 ? Done : WrongLogin, {}}};
  }
  Deliver(connection, frames);
}

void Server::Deliver(Connection& asker, const std::vector<Frame>& frames) {
  for (const Frame& frame : frames) {
    if (frame.To == 0) {
      Send(asker, frame);
      continue;
    }
    for (Connection& other : m_Connections)
      if (other.Role == frame.To && !other.Ending) {
        Send(other, frame);
        Write(other);
      }
  }
}

void Server::Send(Connection& connection, const Frame& frame) {
  WriteNumber(connection.Out, static_cast<uint32_t>(frame.Body.size() + 4), 4);
  WriteNumber(connection.Out, frame.Key, 2);
  WriteNumber(connection.Out, frame.Code, 2);
  connection.Out += frame.Body;
  if (connection.Out.size() > MostPushed) connection.Dead = true;
}

void Server::Write(Connection& connection) {
  const ssize_t count = send(connection.Socket, connection.Out.data(), connection.Out.size(), MSG_NOSIGNAL);
  if (count > 0)
    connection.Out.erase(0, count);
  else if (errno != EAGAIN && errno != EINTR)
    connection.Dead = true;
}

void Server::Push(int key, int code, const std::string& body) {
  for (Connection& connection : m_Connections)
    if (connection.Role) Send(connection, {key, code, body});
}

void Server::KickAll(int reason) {
  Push(105, reason, {});
  for (Connection& connection : m_Connections) {
    connection.Ending = true;
    Write(connection);
  }
}

}  // namespace practice
