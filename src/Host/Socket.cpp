#include <fcntl.h>
#include <linux/sockios.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstring>
#include <deque>
#include <future>
#include <thread>

#include "Host/Clock.h"
#include "Host/Errors.h"
#include "Host/Frame.h"
#include "Host/FrameReader.h"
#include "Host/Network.h"

namespace host {
namespace {

constexpr auto ReconnectTime = std::chrono::seconds(2);
constexpr auto ConnectTime = std::chrono::seconds(10);
constexpr double SilentTime = 30;  // seconds without any acknowledgement of what was sent
constexpr int ReadsInFrame = 64;
constexpr size_t ShortestFrame = 4;  // key and result code

struct FreeAddresses {
  void operator()(addrinfo* list) const { freeaddrinfo(list); }
};
using Addresses = std::shared_ptr<addrinfo>;

Addresses ReadAddress(const std::string& address, int port, int flags) {
  addrinfo wanted{};
  wanted.ai_socktype = SOCK_STREAM;
  wanted.ai_flags = flags;
  addrinfo* list = nullptr;
  if (getaddrinfo(address.c_str(), std::to_string(port).c_str(), &wanted, &list) != 0) return nullptr;
  return Addresses(list, FreeAddresses());
}

// Names are looked up beside the script thread, since that can take long.
std::future<Addresses> LookUp(const std::string& address, int port) {
  std::promise<Addresses> promise;
  auto result = promise.get_future();
  if (auto numeric = ReadAddress(address, port, AI_NUMERICHOST)) {
    promise.set_value(std::move(numeric));
  } else {
    std::thread([promise = std::move(promise), address, port]() mutable {
      promise.set_value(ReadAddress(address, port, 0));
    }).detach();
  }
  return result;
}

// The one connection, from the wish for it to its end.
class Connection {
 public:
  std::function<void(int, ByteBuffer)> Receiver;
  std::string Address;
  int Port = 0;

  bool Connected() const { return m_State == State::Connected; }

  void Open() {
    Close();
    m_State = State::LookingUp;
    m_Since = std::chrono::steady_clock::now();
    m_Lookup = LookUp(Address, Port);
    Progress();
  }

  void Close() {
    if (m_Socket >= 0) ::close(m_Socket);
    m_Socket = -1;
    m_State = State::None;
    ++m_Life;
    m_Reader = FrameReader(ShortestFrame);
    m_Waiting.clear();
    m_Events.clear();
    m_Addresses.reset();
  }

  // Waits for the connection, but no longer than the bounded time.
  bool OpenNow() {
    if (Connected()) return true;
    if (m_State == State::None || m_State == State::Broken) Open();
    const auto end = std::chrono::steady_clock::now() + ReconnectTime;
    while (m_State != State::Connected && m_State != State::None && std::chrono::steady_clock::now() < end) {
      if (m_State == State::LookingUp) {
        m_Lookup.wait_until(end);
      } else {
        pollfd wait{m_Socket, POLLOUT, 0};
        const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(end - std::chrono::steady_clock::now());
        poll(&wait, 1, std::max<int>(0, static_cast<int>(left.count())));
      }
      Progress();
    }
    if (Connected()) return true;
    Close();  // the answer says it already: no event
    return false;
  }

  bool Send(std::string_view frame) {
    if (!Connected() || m_Waiting.size() + frame.size() > 2 * FrameReader::Longest) return false;
    m_Waiting.append(frame);
    m_Accepted += frame.size();
    return Flush();
  }

  void Serve() {
    Progress();
    const uint64_t life = m_Life;
    while (life == m_Life && !m_Events.empty()) {
      const int event = m_Events.front();
      m_Events.pop_front();
      Deliver(event, ByteBuffer());
    }
    if (life != m_Life) return;
    if (Connected()) CheckSilence();
    if (Connected() || m_State == State::Broken) Receive();
  }

 private:
  // Broken: nothing more can be sent, but what had arrived is still to be delivered.
  enum class State { None, LookingUp, Connecting, Connected, Broken };

  void Deliver(int key, ByteBuffer buffer) {
    if (!Receiver) return;
    const auto receiver = Receiver;  // may be replaced meanwhile
    Guard([&] { receiver(key, std::move(buffer)); });
  }

  // Ends the connection and tells why.
  void End(int event) {
    Close();
    Deliver(event, ByteBuffer());
  }

  // Moves the opening on as far as it goes without waiting; a failure is reported with the next frame.
  void Progress() {
    if (m_State == State::LookingUp) {
      if (m_Lookup.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return CheckTime();
      m_Addresses = m_Lookup.get();
      m_Next = m_Addresses.get();
      TryNext();
    }
    if (m_State != State::Connecting) return;
    pollfd ready{m_Socket, POLLOUT, 0};
    if (poll(&ready, 1, 0) <= 0) return CheckTime();
    int error = 0;
    socklen_t size = sizeof error;
    getsockopt(m_Socket, SOL_SOCKET, SO_ERROR, &error, &size);
    if (error) return TryNext();
    m_State = State::Connected;
    m_Addresses.reset();
    m_Accepted = m_Arrived = 0;
    m_LastSign = Now(Clock::Real);
    m_Events.push_back(socket::Connected);
  }

  void CheckTime() {
    if (std::chrono::steady_clock::now() - m_Since > ConnectTime) Fail();
  }
  void Fail() {
    Close();
    m_Events.push_back(socket::Dropped);
  }

  void TryNext() {
    for (; m_Next; m_Next = m_Next->ai_next) {
      if (m_Socket >= 0) ::close(m_Socket);
      m_Socket = ::socket(m_Next->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
      if (m_Socket < 0) continue;
      const int on = 1;
      setsockopt(m_Socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
      if (connect(m_Socket, m_Next->ai_addr, m_Next->ai_addrlen) == 0 || errno == EINPROGRESS) {
        m_Next = m_Next->ai_next;
        m_State = State::Connecting;
        return;
      }
    }
    Fail();
  }

  // Gives false when the connection is gone; the next frame reports it.
  bool Flush() {
    while (!m_Waiting.empty()) {
      const ssize_t sent = ::send(m_Socket, m_Waiting.data(), m_Waiting.size(), MSG_NOSIGNAL);
      if (sent > 0)
        m_Waiting.erase(0, sent);
      else if (errno == EAGAIN || errno == EWOULDBLOCK)
        break;
      else if (errno != EINTR) {
        m_EndsWith = errno == EPIPE ? socket::Closed : socket::Dropped;
        m_State = State::Broken;
        return false;
      }
    }
    return true;
  }

  // A peer that is gone without a word acknowledges nothing any more.
  void CheckSilence() {
    if (!Flush()) return;
    int underway = 0;
    ioctl(m_Socket, SIOCOUTQ, &underway);
    const uint64_t arrived = m_Accepted - m_Waiting.size() - underway;
    if (arrived == m_Accepted || arrived > m_Arrived) m_LastSign = Now(Clock::Real);
    m_Arrived = arrived;
    if (Now(Clock::Real) - m_LastSign >= SilentTime) End(socket::Dropped);
  }

  void Receive() {
    const uint64_t life = m_Life;
    char bytes[64 << 10];
    for (int reads = 0; reads < ReadsInFrame; ++reads) {
      const ssize_t count = recv(m_Socket, bytes, sizeof bytes, 0);
      if (count < 0 && errno == EINTR) continue;
      if (count <= 0 && m_State == State::Broken) return End(m_EndsWith);
      if (count < 0 && (errno == EAGAIN || errno == EWOULDBLOCK)) return;
      if (count <= 0) return End(count == 0 ? socket::Closed : socket::Dropped);
      m_Reader.Add({bytes, static_cast<size_t>(count)});
      try {
        while (auto frame = m_Reader.Next()) {
          ByteBuffer buffer(std::move(*frame));
          const int key = buffer.ReadShort();
          Deliver(key, std::move(buffer));
          if (life != m_Life) return;  // the receiver closed it
        }
      } catch (const GameError& error) {
        WriteLog(LogType::Error, std::string("The game server sent ") + error.what());
        return End(socket::Dropped);
      }
    }
  }

  State m_State = State::None;
  int m_Socket = -1;
  uint64_t m_Life = 0;  // counts the connections: a delivery may end its own
  std::chrono::steady_clock::time_point m_Since;
  std::future<Addresses> m_Lookup;
  Addresses m_Addresses;
  addrinfo* m_Next = nullptr;
  std::deque<int> m_Events;
  FrameReader m_Reader{ShortestFrame};
  std::string m_Waiting;                   // accepted, not yet taken by the system
  uint64_t m_Accepted = 0, m_Arrived = 0;  // bytes taken from the game and acknowledged by the peer
  double m_LastSign = 0;
  int m_EndsWith = socket::Dropped;  // the event of a broken connection
};

Connection& TheConnection() {
  static Connection& connection = *new Connection;
  return connection;
}

}  // namespace

namespace socket {

void SetReceiver(std::function<void(int, ByteBuffer)> receiver) { TheConnection().Receiver = std::move(receiver); }
void SetAddress(const std::string& address, int port) {
  TheConnection().Address = address;
  TheConnection().Port = port;
}
void Connect() { TheConnection().Open(); }
bool Reconnect() { return TheConnection().OpenNow(); }
bool Send(int key, const ByteBuffer& body) {
  ByteBuffer frame;
  frame.WriteShort(static_cast<uint16_t>(key));
  frame.WriteBytes(body.Bytes());
  if (frame.Bytes().size() > FrameReader::Longest) throw GameError("message " + std::to_string(key) + " is too long");
  return TheConnection().Send(ToFrame(frame.Bytes()));
}
void Close() { TheConnection().Close(); }

}  // namespace socket

namespace frame {
void ServeSocket() { TheConnection().Serve(); }
void StopSocket() {
  TheConnection().Close();
  TheConnection().Receiver = nullptr;
}
}  // namespace frame
}  // namespace host
