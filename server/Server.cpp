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

#include "Host/Errors.h"
#include "Host/FrameReader.h"
#include "Host/Network.h"
#include "server/Login.h"
#include "server/Registry.h"
#include "server/Web.h"

namespace practice {
namespace {

using Steady = std::chrono::steady_clock;

// Who leaves that much unread is not served until he reads; who is sent far more by others is dropped.
constexpr size_t MostUnread = 256 * 1024, MostPushed = 2 * host::FrameReader::Longest;
constexpr int RequestsInTurn = 8;  // then the others are served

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
  std::string In, Out;  // In: of a web call
  host::FrameReader Frames{sizeof(uint16_t)};
  std::optional<std::string> Request;  // the next frame that waits to be served
  int64_t Role = 0;
  Steady::time_point LastRequest = Steady::now();

  void TakeNext() {
    Request.reset();
    try {
      Request = Frames.Next();
    } catch (const host::GameError&) {
      Dead = true;
    }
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
    const bool listens = connection.CanBeServed() && !connection.Request;
    watched.push_back(
        {connection.Socket, static_cast<short>((listens ? POLLIN : 0) | (connection.Out.empty() ? 0 : POLLOUT)), 0});
    if (connection.CanBeServed() && connection.Request) milliseconds = 0;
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
  if (count == 0 || (count < 0 && errno != EAGAIN && errno != EINTR)) connection.Dead = true;
  if (count <= 0) return;
  if (connection.Web) return void(connection.In.append(bytes, count));
  connection.Frames.Add({bytes, static_cast<size_t>(count)});
  if (!connection.Request) connection.TakeNext();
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
  for (int turn = 0; turn < RequestsInTurn && connection.Request && connection.CanBeServed(); ++turn) {
    host::ByteBuffer request(std::move(*connection.Request));
    const int key = request.ReadShort();
    Serve(connection, key, request.ReadRest());
    connection.LastRequest = Steady::now();
    connection.TakeNext();
  }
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
  host::ByteBuffer bytes;
  bytes.WriteShort(frame.Key);
  bytes.WriteShort(frame.Code);
  bytes.WriteBytes(frame.Body);
  connection.Out += host::ToFrame(bytes.Bytes());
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
