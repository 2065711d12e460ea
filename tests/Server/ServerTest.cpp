// The practice server over real sockets: what anybody on this machine could send it.
#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <iostream>
#include <random>

#include "CreateRoleProto.pb.h"
#include "EnterGame.pb.h"
#include "server/Server.h"

using namespace practice;

namespace {

// One bare connection to the server, which is served whenever the peer waits.
class Peer {
 public:
  Peer(Server& server, int port) : m_Server(server), m_Socket(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(port);
    EXPECT_EQ(connect(m_Socket, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
  }
  ~Peer() { close(m_Socket); }
  Peer(const Peer&) = delete;

  void Send(const std::string& bytes) { send(m_Socket, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
  static std::string Request(int key, const std::string& body) {
    const unsigned length = body.size() + 2;
    std::string frame;
    for (const int byte : {length >> 24, length >> 16, length >> 8, length, unsigned(key) >> 8, unsigned(key)})
      frame += static_cast<char>(byte);
    return frame + body;
  }
  // Everything that the server answers, until it has nothing more to say.
  std::string Hear() {
    std::string heard;
    char part[65536];
    for (int quiet = 0; quiet < 3; ++quiet) {
      m_Server.Step(5);
      for (ssize_t count; (count = recv(m_Socket, part, sizeof part, MSG_DONTWAIT)) >= 0; quiet = 0) {
        if (count == 0) {
          Closed = true;
          return heard;
        }
        heard.append(part, count);
      }
    }
    return heard;
  }
  // Key and code of each frame.
  std::vector<std::pair<int, int>> HearFrames() {
    const std::string heard = Hear();
    const auto number = [&](size_t at, int size) {
      unsigned value = 0;
      for (; size > 0; --size) value = value << 8 | static_cast<unsigned char>(heard.at(at++));
      return value;
    };
    std::vector<std::pair<int, int>> frames;
    for (size_t at = 0; at + 8 <= heard.size(); at += 4 + number(at, 4))
      frames.emplace_back(number(at + 4, 2), number(at + 6, 2));
    return frames;
  }
  bool Closed = false;

 private:
  Server& m_Server;
  int m_Socket;
};

using Frames = std::vector<std::pair<int, int>>;

std::string WebGet(Server& server, const std::string& target) {
  Peer peer(server, server.WebPort());
  peer.Send("GET " + target + " HTTP/1.1\r\nHost: x\r\n\r\n");
  return peer.Hear();
}

class ServerTest : public testing::Test {
 protected:
  Server m_Server{":memory:"};
};

}  // namespace

TEST_F(ServerTest, NobodyPlaysWithoutLoggingIn) {
  Peer peer(m_Server, m_Server.GamePort());
  peer.Send(Peer::Request(604, "") + Peer::Request(104, "") + Peer::Request(101, ""));
  EXPECT_EQ(peer.HearFrames(), (Frames{{604, 1}, {104, 0}, {101, 1}}));
}

TEST_F(ServerTest, ASecondDeviceEndsTheFirst) {
  Peer web(m_Server, m_Server.WebPort());
  const std::string form = "account=alice&password=secret";
  web.Send("POST /register HTTP/1.1\r\nContent-Length: " + std::to_string(form.size()) + "\r\n\r\n" + form);
  const std::string answer = web.Hear();
  const host::Json data = host::TryReadJson(answer.substr(answer.find("\r\n\r\n") + 4))["data"];

  tutorial::CreateRoleRequest create;
  create.set_token(host::TextOf(data, "token"));
  create.set_account("alice");
  create.set_areaid(1);
  create.set_nickname("星火");
  tutorial::EnterGameRequest enter;
  enter.set_token(create.token());
  enter.set_account("alice");
  enter.set_areaid(1);
  enter.set_handset("first");
  Peer first(m_Server, m_Server.GamePort()), second(m_Server, m_Server.GamePort());
  first.Send(Peer::Request(102, create.SerializeAsString()) + Peer::Request(101, enter.SerializeAsString()));
  EXPECT_EQ(first.HearFrames(), (Frames{{102, 0}, {101, 0}}));
  second.Send(Peer::Request(101, enter.SerializeAsString()));
  EXPECT_EQ(second.HearFrames(), (Frames{{101, 0}}));
  EXPECT_EQ(first.HearFrames(), (Frames{{105, 12}}));
  EXPECT_TRUE(first.Closed);
}

TEST_F(ServerTest, AnyBytesLeaveItServing) {
  std::cerr.setstate(std::ios::failbit);  // it says a lot about this
  std::mt19937 dice(11);
  const auto noise = [&](unsigned most) {
    std::string bytes;
    for (unsigned left = dice() % most; left > 0; --left) bytes += static_cast<char>(dice());
    return bytes;
  };
  for (int i = 0; i < 200; ++i) {
    const int port = i % 2 ? m_Server.GamePort() : m_Server.WebPort();
    Peer peer(m_Server, port);
    switch (i % 6) {
      case 0:
        peer.Send("POST /login HTTP/1.1\r\ncontent-length: " + noise(12) + "\r\n\r\n" + noise(300));
        break;
      case 2:
        peer.Send("GET /areas?" + noise(100) + " HTTP/1.1\r\n\r\n");
        break;
      case 1:
        peer.Send(Peer::Request(100 + dice() % 5, noise(60)));
        break;
      default:
        peer.Send(noise(400));
    }
    m_Server.Step(0);
  }
  std::cerr.clear();
  EXPECT_THAT(WebGet(m_Server, "/areas?account=a%26b&channel="), testing::HasSubstr("\"success\":true"));
}

TEST_F(ServerTest, AFrameBeyondTheLimitsEndsTheConnection) {
  for (const char* length : {"\x00\x00\x00\x01", "\x7f\x00\x00\x00"}) {
    Peer peer(m_Server, m_Server.GamePort());
    peer.Send(std::string(length, 4) + "xx");
    peer.Hear();
    EXPECT_TRUE(peer.Closed);
  }
}
