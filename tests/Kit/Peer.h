#pragma once
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <utility>
#include <vector>

#include "server/Server.h"

namespace kit {

// One bare connection to the server, which is served whenever the peer waits.
class Peer {
 public:
  Peer(practice::Server& server, int port) : m_Server(server), m_Socket(socket(AF_INET, SOCK_STREAM, 0)) {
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
  practice::Server& m_Server;
  int m_Socket;
};

}  // namespace kit
