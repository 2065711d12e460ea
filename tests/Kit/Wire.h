#pragma once
#include <arpa/inet.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <list>
#include <memory>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "Common/Protocol.h"

namespace kit {

// Stands between the game and its server, and does to the connection what networks do: cuts it at any moment, also
// inside a frame, and delays, doubles, changes or loses answers.
class Wire {
 public:
  explicit Wire(int serverPort) : m_ServerPort(serverPort) { Listen(); }
  ~Wire() {
    Cut();
    if (m_Listener >= 0) close(m_Listener);
  }
  Wire(const Wire&) = delete;

  int Port() const { return m_Port; }

  // What becomes of one frame of the server (key, result code, body): the frames that arrive instead of it.
  struct Frame {
    int Key = 0, Code = 0;
    std::string Body;
  };
  std::function<std::vector<Frame>(const Frame&)> ToGame;
  std::vector<int> Sent;  // keys of the game's requests, in order

  // From now on, until ToGame is set anew, the frames of one key reach the game changed.
  void OnAnswer(int key, std::function<std::vector<Frame>(Frame)> change) {
    ToGame = [=](const Frame& frame) { return frame.Key == key ? change(frame) : std::vector{frame}; };
  }
  template <typename Request>
  void Refuse(int code) {
    OnAnswer(::Wire<Request>::Key, [=](const Frame& frame) { return std::vector{Frame{frame.Key, code, {}}}; });
  }
  template <typename Request>
  void Lose() {
    OnAnswer(::Wire<Request>::Key, [](const Frame&) { return std::vector<Frame>(); });
  }
  template <typename Request>
  void Rewrite(std::function<void(typename ::Wire<Request>::Answer&)> change) {
    OnAnswer(::Wire<Request>::Key, [=](const Frame& frame) {
      typename ::Wire<Request>::Answer answer;
      answer.ParseFromString(frame.Body);
      change(answer);
      return std::vector{Frame{frame.Key, 0, answer.SerializeAsString()}};
    });
  }

  void Step() {
    for (int socket; m_Listener >= 0 && (socket = accept4(m_Listener, nullptr, nullptr, SOCK_NONBLOCK)) >= 0;)
      m_Lines.push_back({AtOnce(socket), AtOnce(ConnectToServer()), {}, {}});
    for (auto line = m_Lines.begin(); line != m_Lines.end();) {
      const bool game = Read(line->Game, line->FromGame), server = Read(line->Server, line->FromServer);
      PassRequests(*line);
      PassAnswers(*line);
      if (game && server) {
        ++line;
      } else {
        close(line->Game);
        close(line->Server);
        line = m_Lines.erase(line);
      }
    }
  }

  // The network fails: both ends see their connection break.
  void Cut() {
    for (Line& line : m_Lines)
      for (const int socket : {line.Game, line.Server}) {
        const linger hard{1, 0};
        setsockopt(socket, SOL_SOCKET, SO_LINGER, &hard, sizeof hard);
        close(socket);
      }
    m_Lines.clear();
  }
  // The server serves the next request of that key, and the connection breaks before its answer arrives; `overheard`
  // gets that answer. Gives what to wait for: Until(m_Wire->CutOnceServed<tutorial::BuyGoodsRequest>()).
  template <typename Request>
  std::function<bool()> CutOnceServed(std::function<void(const std::string& body)> overheard = {}) {
    return CutOnceServed(::Wire<Request>::Key, std::move(overheard));
  }
  std::function<bool()> CutOnceServed(int key, std::function<void(const std::string& body)> overheard = {}) {
    return CutBefore([=](const Frame& frame) {
      if (frame.Key == key && overheard) overheard(frame.Body);
      return frame.Key == key;
    });
  }
  // The same for the first frame of which `isLost` says so.
  std::function<bool()> CutBefore(std::function<bool(const Frame&)> isLost) {
    const auto isOver = std::make_shared<bool>(false);
    ToGame = [=](const Frame& frame) {
      *isOver = *isOver || isLost(frame);
      return *isOver ? std::vector<Frame>{} : std::vector{frame};
    };
    return [this, isOver] {
      if (*isOver && std::exchange(ToGame, {})) Cut();
      return *isOver;
    };
  }
  // Nothing can be reached until Mend.
  void Break() {
    Cut();
    close(m_Listener);
    m_Listener = -1;
  }
  void Mend() {
    if (m_Listener < 0) Listen();
  }
  // Any bytes, as if the server had sent them.
  void SendRaw(const std::string& bytes) {
    for (Line& line : m_Lines) send(line.Game, bytes.data(), bytes.size(), MSG_NOSIGNAL);
  }
  static std::string Write(const Frame& frame) {
    std::string bytes;
    const auto number = [&](unsigned value, int size) {
      while (size-- > 0) bytes += static_cast<char>(value >> 8 * size);
    };
    number(frame.Body.size() + 4, 4);
    number(frame.Key, 2);
    number(frame.Code, 2);
    return bytes + frame.Body;
  }

 private:
  struct Line {
    int Game, Server;
    std::string FromGame, FromServer;
  };

  static sockaddr_in Address(int port) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(port);
    return address;
  }
  void Listen() {
    m_Listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
    const int on = 1;
    setsockopt(m_Listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address = Address(m_Port);
    socklen_t size = sizeof address;
    if (bind(m_Listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(m_Listener, 16) != 0)
      throw std::runtime_error("the test's wire can't listen");
    getsockname(m_Listener, reinterpret_cast<sockaddr*>(&address), &size);
    m_Port = ntohs(address.sin_port);
  }
  int ConnectToServer() const {
    const int server = socket(AF_INET, SOCK_STREAM, 0);
    const sockaddr_in address = Address(m_ServerPort);
    if (connect(server, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0)
      throw std::runtime_error("no server behind the test's wire");
    return server;
  }
  static int AtOnce(int socket) {  // lets small parts go without waiting for more
    const int on = 1;
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    return socket;
  }
  static bool Read(int socket, std::string& bytes) {
    char part[65536];
    for (;;) {
      const ssize_t count = recv(socket, part, sizeof part, MSG_DONTWAIT);
      if (count <= 0) return count < 0 && errno == EAGAIN;
      bytes.append(part, count);
    }
  }
  // Takes one whole frame off the front; empty while more must come.
  static std::string TakeFrame(std::string& bytes) {
    if (bytes.size() < 4) return {};
    const size_t length = 4 + Number(bytes, 0, 4);
    if (bytes.size() < length) return {};
    std::string frame = bytes.substr(0, length);
    bytes.erase(0, length);
    return frame;
  }
  static unsigned Number(const std::string& bytes, size_t at, int size) {
    unsigned value = 0;
    while (size-- > 0) value = value << 8 | static_cast<unsigned char>(bytes[at++]);
    return value;
  }
  void PassRequests(Line& line) {
    for (std::string frame; !(frame = TakeFrame(line.FromGame)).empty();) {
      Sent.push_back(Number(frame, 4, 2));
      send(line.Server, frame.data(), frame.size(), MSG_NOSIGNAL);
    }
  }
  void PassAnswers(Line& line) {
    for (std::string bytes; !(bytes = TakeFrame(line.FromServer)).empty();) {
      const Frame frame{static_cast<int>(Number(bytes, 4, 2)), static_cast<int>(Number(bytes, 6, 2)), bytes.substr(8)};
      for (const Frame& passed : ToGame ? ToGame(frame) : std::vector{frame}) {
        const std::string out = Write(passed);
        send(line.Game, out.data(), out.size(), MSG_NOSIGNAL);
      }
    }
  }

  int m_ServerPort, m_Listener = -1, m_Port = 0;
  std::list<Line> m_Lines;
};

}  // namespace kit
