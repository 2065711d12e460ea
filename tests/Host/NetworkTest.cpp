#include <arpa/inet.h>
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <random>
#include <thread>

#include "Host/FrameReader.h"
#include "Host/Host.h"
#include "Host/Network.h"
#include "Kit/Kit.h"

static std::atomic<bool> g_IsLookedUp;

// In place of the system's: a dead line answers to no name.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* wanted, addrinfo** found) {
  static const auto usual = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
  if (!name || std::string_view(name) != "dead.line") return usual(name, service, wanted, found);
  g_IsLookedUp = true;
  std::this_thread::sleep_for(std::chrono::seconds(4));
  return EAI_AGAIN;
}

namespace {

// A listening socket of this machine, and the peer that came last.
class Listener {
 public:
  Listener() {
    m_Listening = ::socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    bind(m_Listening, reinterpret_cast<sockaddr*>(&address), sizeof address);
    const timeval longest{5, 0};  // or a test whose game never comes would not end
    setsockopt(m_Listening, SOL_SOCKET, SO_RCVTIMEO, &longest, sizeof longest);
    listen(m_Listening, 8);
    socklen_t size = sizeof address;
    getsockname(m_Listening, reinterpret_cast<sockaddr*>(&address), &size);
    Port = ntohs(address.sin_port);
  }
  ~Listener() {
    Hang();
    StopListening();
  }
  void Accept() {
    Hang();
    m_Peer = accept(m_Listening, nullptr, nullptr);
  }
  void Send(std::string_view bytes) { EXPECT_EQ(send(m_Peer, bytes.data(), bytes.size(), 0), ssize_t(bytes.size())); }
  std::string Read(size_t count) {
    std::string bytes(count, 0);
    EXPECT_EQ(recv(m_Peer, bytes.data(), count, MSG_WAITALL), ssize_t(count));
    return bytes;
  }
  // Waits for the end of a request's head, and its body when it names a length.
  std::string ReadRequest() {
    std::string text;
    char bytes[4096];
    size_t head = 0, length = 0;
    while (!(head = text.find("\r\n\r\n")) || head == std::string::npos || text.size() < head + 4 + length) {
      const ssize_t count = recv(m_Peer, bytes, sizeof bytes, 0);
      if (count <= 0) break;
      text.append(bytes, count);
      if (const size_t at = text.find("Content-Length: "); at != std::string::npos)
        length = std::stoul(text.substr(at + 16));
    }
    return text;
  }
  void Hang() {
    if (m_Peer >= 0) close(m_Peer);
    m_Peer = -1;
  }
  void Break() {  // ends without the usual goodbye
    const linger now{1, 0};
    setsockopt(m_Peer, SOL_SOCKET, SO_LINGER, &now, sizeof now);
    Hang();
  }
  void StopListening() {
    if (m_Listening >= 0) close(m_Listening);
    m_Listening = -1;
  }
  int Port = 0;

 private:
  int m_Listening = -1, m_Peer = -1;
};

class NetworkTest : public testing::Test {
 protected:
  NetworkTest() {
    host::Start({.window = false, .home = m_Home.Path()});
    host::socket::SetAddress("127.0.0.1", m_Server.Port);
    host::socket::SetReceiver([this](int key, host::ByteBuffer buffer) {
      m_Seen += std::to_string(key) + buffer.ReadRest() + ' ';
      if (m_Then) m_Then(key);
    });
  }
  ~NetworkTest() override { host::Stop(); }

  void WaitFor(const std::function<bool()>& reached) {
    for (int i = 0; i < 2000 && !reached(); ++i) {
      host::NextFrame();
      if (!reached()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(reached()) << m_Seen;
  }
  void WaitFor(const std::string& seen) {
    WaitFor([&] { return m_Seen.size() >= seen.size(); });
    EXPECT_EQ(m_Seen, seen);
  }
  void Connect() {
    host::socket::Connect();
    m_Server.Accept();
    WaitFor("-1 ");
    m_Seen.clear();
  }

  const kit::TempFolder m_Home;
  Listener m_Server;
  std::string m_Seen;
  std::function<void(int)> m_Then;
};

std::string Message(uint16_t key, std::string_view rest) {
  host::ByteBuffer buffer;
  buffer.WriteShort(key);
  buffer.WriteBytes(rest);
  return host::ToFrame(buffer.Bytes());
}

TEST_F(NetworkTest, MessagesGoBothWays) {
  EXPECT_FALSE(host::socket::Send(101, {}));
  host::socket::Connect();
  EXPECT_EQ(m_Seen, "");
  m_Server.Accept();
  m_Server.Send(Message(7, "first"));  // the connection is told before any message
  WaitFor("-1 7first ");
  EXPECT_TRUE(host::socket::Send(101, host::ByteBuffer("body")));
  EXPECT_EQ(m_Server.Read(10), std::string("\0\0\0\6\0\x65", 6) + "body");

  // Frames come whole, however the stream is cut.
  m_Seen.clear();
  for (const char byte : Message(300, "ab") + Message(301, "cd")) {
    m_Server.Send({&byte, 1});
    host::NextFrame();
  }
  WaitFor("300ab 301cd ");
}

TEST_F(NetworkTest, AFailingReceiverLosesOnlyItsOwnMessage) {
  Connect();
  m_Then = [](int key) {
    if (key == 1) throw host::GameError("broken message");
  };
  m_Server.Send(Message(1, "aa") + Message(2, "bb"));
  WaitFor("1aa 2bb ");
}

TEST_F(NetworkTest, TheServersGoodbyeIsNoDrop) {
  Connect();
  m_Server.Send(Message(105, "bye"));
  m_Server.Hang();
  WaitFor("105bye -3 ");
  EXPECT_FALSE(host::socket::Send(104, {}));
}

TEST_F(NetworkTest, ADroppedConnectionIsRefusedAndMadeAgain) {
  Connect();
  EXPECT_TRUE(host::socket::Reconnect());
  m_Server.Break();
  WaitFor("-2 ");
  EXPECT_FALSE(host::socket::Send(104, {}));
  EXPECT_TRUE(host::socket::Reconnect());
  EXPECT_TRUE(host::socket::Send(104, {}));
  WaitFor("-2 -1 ");

  m_Server.Accept();
  m_Server.Break();
  while (host::socket::Send(104, {})) {
  }
  EXPECT_TRUE(host::socket::Reconnect());  // a refusal is enough: the drop need not have been reported
  m_Server.Accept();
  WaitFor("-2 -1 -1 ");
}

TEST_F(NetworkTest, NobodyThereIsAnAnswerToo) {
  m_Server.StopListening();
  EXPECT_FALSE(host::socket::Reconnect());
  host::NextFrame();
  EXPECT_EQ(m_Seen, "");
  host::socket::Connect();
  WaitFor("-2 ");
}

TEST_F(NetworkTest, OwnCloseReportsNothing) {
  Connect();
  m_Then = [](int key) {
    if (key == 1) host::socket::Close();
  };
  m_Server.Send(Message(1, "aa") + Message(2, "bb"));
  WaitFor("1aa ");
  host::Advance(0.5);
  EXPECT_EQ(m_Seen, "1aa ");
}

TEST_F(NetworkTest, APeerThatAcknowledgesNothingCountsAsDropped) {
  Connect();
  const host::ByteBuffer much(std::string(1 << 20, 'x'));
  for (int i = 0; i < 7; ++i) EXPECT_TRUE(host::socket::Send(1, much));  // the peer reads none of it
  for (int i = 0; i < 12; ++i) {  // until the system has acknowledged what fits into its buffers
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    host::NextFrame();
  }
  host::Advance(29);
  EXPECT_EQ(m_Seen, "");
  host::Advance(2);
  EXPECT_EQ(m_Seen, "-2 ");
}

TEST_F(NetworkTest, AnImpossibleLengthEndsTheConnection) {
  Connect();
  m_Server.Send(Message(9, "ok") + std::string("\0\x50\0\0", 4) + "xxxx");
  WaitFor("9ok -2 ");
}

TEST(FrameReaderTest, RandomBytesNeverHarm) {
  std::mt19937 random(5);
  for (int round = 0; round < 2000; ++round) {
    host::FrameReader reader(4);
    std::string sent, got;
    bool broken = false;
    for (int part = 0; part < 20 && !broken; ++part) {
      std::string body(4 + random() % 40, 0), bytes;
      for (char& byte : body) byte = static_cast<char>(random());
      if (random() % 8) {
        bytes = host::ToFrame(body);
        sent += body;
      } else {
        bytes = body;  // no frame at all: its first bytes are read as a length
        broken = true;
      }
      for (size_t at = 0; at < bytes.size();) {
        const size_t count = 1 + random() % 9;
        reader.Add(std::string_view(bytes).substr(at, count));
        at += count;
        try {
          while (const auto frame = reader.Next()) got += *frame;
        } catch (const host::GameError&) {
          EXPECT_TRUE(broken);
          break;
        }
      }
    }
    EXPECT_TRUE(got.starts_with(sent));
  }
}

TEST(ByteBufferTest, ReadingPastTheEndIsAnError) {
  host::ByteBuffer buffer(std::string("\1\2\3", 3));
  EXPECT_EQ(buffer.ReadShort(), 0x102);
  EXPECT_THROW(buffer.ReadShort(), host::GameError);
  EXPECT_EQ(buffer.ReadRest(), "\3");
  EXPECT_EQ(buffer.ReadRest(), "");
}

class HttpTest : public NetworkTest {
 protected:
  std::string Url(const std::string& path) { return "http://127.0.0.1:" + std::to_string(m_Server.Port) + path; }
  std::function<void(const host::HttpAnswer&)> Take() {
    return [this](const host::HttpAnswer& answer) { m_Answers.push_back(answer ? answer.text : "!" + answer.error); };
  }
  // One answer for the next request; gives what was asked.
  std::string Serve(const std::string& status, const std::string& text) {
    std::string request;
    std::thread server([&] {
      m_Server.Accept();
      request = m_Server.ReadRequest();
      m_Server.Send("HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(text.size()) + "\r\n\r\n" + text);
      m_Server.Hang();
    });
    const size_t count = m_Answers.size() + 1;
    WaitFor([&] { return m_Answers.size() == count; });
    server.join();
    return request;
  }
  std::vector<std::string> m_Answers;
};

TEST_F(HttpTest, AFormIsPostedInOrderAndEscaped) {
  host::SetTimeScale(0);
  host::HttpPost(Url("/login"), {{"data", "{\"a\":\"ü b&c_~\"}"}, {"channel", "Pemmix"}}, Take());
  EXPECT_TRUE(m_Answers.empty());
  const std::string request = Serve("200 OK", "{\"success\":true}");
  EXPECT_TRUE(request.starts_with("POST /login HTTP"));
  EXPECT_TRUE(request.ends_with("\r\n\r\ndata=%7B%22a%22%3A%22%C3%BC+b%26c%5F%7E%22%7D&channel=Pemmix")) << request;
  EXPECT_EQ(m_Answers.back(), "{\"success\":true}");

  host::HttpGet(Url("/none"), Take());
  Serve("404 Not Found", "sorry");
  EXPECT_EQ(m_Answers.back()[0], '!');
}

TEST_F(HttpTest, TheServerOfAnAddressMayHaveAnotherPort) {
  setenv("PEMMIX_CONNECT_TO", ("127.0.0.1:17701::" + std::to_string(m_Server.Port)).c_str(), 1);
  host::HttpGet("http://127.0.0.1:17701/areas", Take());
  unsetenv("PEMMIX_CONNECT_TO");
  EXPECT_TRUE(Serve("200 OK", "[]").starts_with("GET /areas HTTP"));
}

TEST_F(HttpTest, PlainAddressesOfOthersAreRefused) {
  for (const char* url : {"http://example.com/", "http://127.0.0.1@example.com/", "http://127.0.0.1.example.com/",
                          "ftp://127.0.0.1/", "file:///etc/passwd", "", "no address"}) {
    m_Answers.clear();
    host::HttpGet(url, Take());
    EXPECT_TRUE(m_Answers.empty());
    host::NextFrame();
    ASSERT_EQ(m_Answers.size(), 1u) << url;
    EXPECT_EQ(m_Answers[0][0], '!') << url;
  }
}

TEST_F(HttpTest, TheGameEndsWhileANameIsLookedUp) {
  host::HttpGet("https://dead.line/", Take());
  WaitFor([] { return g_IsLookedUp.load(); });
  const auto start = std::chrono::steady_clock::now();
  host::Stop();
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(2));
}

// A server whose certificate nobody vouches for.
TEST_F(HttpTest, UnknownCertificatesAreRefused) {
  const std::string key = m_Home.Path() + "/own.key", certificate = m_Home.Path() + "/own.crt";
  ASSERT_EQ(std::system(("openssl req -x509 -newkey rsa:2048 -nodes -days 1 -subj /CN=localhost -keyout " + key +
                         " -out " + certificate + " 2>/dev/null")
                            .c_str()),
            0);
  FILE* server = popen(("openssl s_server -accept 127.0.0.1:0 -naccept 1 -www -key " + key + " -cert " + certificate +
                        " 2>/dev/null </dev/null")
                           .c_str(),
                       "r");
  char line[200];
  std::string port;
  while (port.empty() && std::fgets(line, sizeof line, server))
    if (const std::string text = line; text.starts_with("ACCEPT ")) port = text.substr(text.rfind(':') + 1, 5);
  ASSERT_FALSE(port.empty());
  host::HttpGet("https://localhost:" + std::to_string(std::stoi(port)) + "/", Take());
  WaitFor([&] { return !m_Answers.empty(); });
  EXPECT_NE(m_Answers.at(0).find("certificate"), std::string::npos) << m_Answers[0];
  pclose(server);
}

}  // namespace
