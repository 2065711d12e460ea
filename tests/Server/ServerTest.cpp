// The practice server over real sockets: what anybody on this machine could send it.
#include <gmock/gmock.h>
#include <sys/resource.h>

#include <chrono>
#include <fstream>
#include <iostream>
#include <random>
#include <sstream>

#include "CreateRoleProto.pb.h"
#include "EnterGame.pb.h"
#include "Kit/Kit.h"
#include "Kit/Peer.h"
#include "RoleVipUpProto.pb.h"
#include "server/Registry.h"

using namespace practice;
using kit::Peer;

namespace {

using Frames = std::vector<std::pair<int, int>>;

std::string WebGet(Server& server, const std::string& target) {
  Peer peer(server, server.WebPort());
  peer.Send("GET " + target + " HTTP/1.1\r\nHost: x\r\n\r\n");
  return peer.Hear();
}

std::string LogIn(Server& server, const std::string& account) {
  const std::string answer = WebGet(server, "/register?password=secret&account=" + account);
  return host::TextOf(host::TryReadJson(answer.substr(answer.find("\r\n\r\n") + 4))["data"], "token");
}

std::string NewRole(const std::string& account, const std::string& token) {
  tutorial::CreateRoleRequest create;
  create.set_token(token);
  create.set_account(account);
  create.set_areaid(1);
  create.set_nickname(account);
  return Peer::Request(102, create.SerializeAsString());
}

std::string Entering(const std::string& account, const std::string& token) {
  tutorial::EnterGameRequest enter;
  enter.set_token(token);
  enter.set_account(account);
  enter.set_areaid(1);
  enter.set_handset("device");
  return Peer::Request(101, enter.SerializeAsString());
}

// While this counts, every request is answered at length.
std::optional<int> s_Flood;
constexpr size_t FloodBytes = 20000;

FAMILY(Greetings) {
  serve.After([](Call& call) {
    if (!s_Flood) return;
    ++*s_Flood;
    call.Push(Frame{1, Done, std::string(FloodBytes, 'x')});
  });
  serve.Web("/greet", [](WebCall& web) {
    const int code = web.Change(FirstRole, [](Call& call) {
      call.Other(FirstRole + 1).Push(tutorial::RoleVipUpResponse());
      call.Give(item::Gold, 1);
    });
    return WebAnswer(code == Done, "");
  });
}

class ServerTest : public testing::Test {
 protected:
  Server m_Server{":memory:"};
};

}  // namespace

TEST_F(ServerTest, WhatKeepsItFromStartingIsNamedAndLeftAlone) {
  const auto fault = [](const std::string& file, int port) -> std::string {
    try {
      Server server(file, port);
      return "";
    } catch (const std::exception& error) {
      return error.what();
    }
  };
  const kit::TempFolder folder;
  const std::string file = folder.Path() + "/players.db";
  const auto bytes = [&] {
    std::ifstream stream(file, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(stream), {});
  };
  EXPECT_EQ(fault(file, 0), "");
  EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600)) << "nobody else reads it";
  const std::string whole = bytes();
  for (const std::string& damaged : {whole.substr(0, whole.size() / 2), std::string("no database")}) {
    folder.Write("players.db", damaged);
    EXPECT_THAT(fault(file, 0), testing::StartsWith(file + ": "));
    EXPECT_EQ(bytes(), damaged);
  }
  EXPECT_THAT(fault(":memory:", m_Server.GamePort()), testing::HasSubstr("Is the game open already?"));
}

// Any program on this machine can send one.
TEST_F(ServerTest, ErrorReportsCarryNoControlLetters) {
  testing::internal::CaptureStderr();
  WebGet(m_Server, "/error?playerId=7&log=one%0A%1B[2Jtwo%7F%C2%9B2J%E6%98%9F");
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "client 7: one\n [2Jtwo \xC2 2J星\n");
}

TEST_F(ServerTest, NobodyPlaysWithoutLoggingIn) {
  Peer peer(m_Server, m_Server.GamePort());
  peer.Send(Peer::Request(604, "") + Peer::Request(104, "") + Peer::Request(101, ""));
  EXPECT_EQ(peer.HearFrames(), (Frames{{604, 1}, {104, 0}, {101, 1}}));
}

TEST_F(ServerTest, ASecondDeviceEndsTheFirst) {
  const std::string token = LogIn(m_Server, "alice");
  Peer first(m_Server, m_Server.GamePort()), second(m_Server, m_Server.GamePort());
  first.Send(NewRole("alice", token) + Entering("alice", token));
  EXPECT_EQ(first.HearFrames(), (Frames{{102, 0}, {101, 0}}));
  second.Send(Entering("alice", token));
  EXPECT_EQ(second.HearFrames(), (Frames{{101, 0}}));
  EXPECT_EQ(first.HearFrames(), (Frames{{105, 12}}));
  EXPECT_TRUE(first.Closed);
}

TEST_F(ServerTest, PushesOfAWebCallReachTheirOwnRoles) {
  EXPECT_THAT(WebGet(m_Server, "/greet"), testing::HasSubstr("\"success\":false"));
  Peer alice(m_Server, m_Server.GamePort()), bob(m_Server, m_Server.GamePort());
  for (const auto& [peer, name] : {std::pair(&alice, "alice"), std::pair(&bob, "bob")}) {
    const std::string token = LogIn(m_Server, name);
    peer->Send(NewRole(name, token) + Entering(name, token));
    peer->Hear();
  }
  WebGet(m_Server, "/greet");
  EXPECT_EQ(alice.HearFrames(), (Frames{{306, 0}}));
  EXPECT_EQ(bob.HearFrames(), (Frames{{112, 0}}));
}

// Whatever look-up meets the damage.
TEST(DamagedFile, EveryRequestIsAnswered) {
  constexpr int PageSize = 4096;
  const kit::TempFolder folder;
  const std::string file = folder.Path() + "/damaged.db";
  std::string token;
  {
    Server server(file);
    token = LogIn(server, "alice");
    Peer peer(server, server.GamePort());
    peer.Send(NewRole("alice", token) + Entering("alice", token));
    EXPECT_EQ(peer.HearFrames(), (Frames{{102, 0}, {101, 0}}));
  }
  std::stringstream whole;
  whole << std::ifstream(file).rdbuf();
  std::cerr.setstate(std::ios::failbit);  // it reports each
  int faults = 0;
  for (size_t page = 1; page < whole.str().size() / PageSize; ++page) {
    SCOPED_TRACE(page);
    std::ofstream(file) << whole.str().replace(page * PageSize, PageSize, PageSize, '\0');
    std::optional<Server> server;
    try {
      server.emplace(file);
    } catch (const std::runtime_error&) {
      continue;  // it says so at the start
    }
    Peer peer(*server, server->GamePort());
    peer.Send(Entering("alice", token) + NewRole("bob", token) + Peer::Request(104, ""));
    const Frames answers = peer.HearFrames();
    ASSERT_EQ(answers.size(), 3u);
    EXPECT_THAT(answers[0].second, testing::AnyOf(Done, Fault));
    faults += answers[0].second == Fault;
    for (const char* call : {"/register?account=bob&password=x", "/login?channel=Pemmix&data={\"account\":\"alice\"}"})
      EXPECT_THAT(WebGet(*server, call), testing::StartsWith("HTTP/1.1 "));
  }
  std::cerr.clear();
  EXPECT_GT(faults, 0);
}

TEST_F(ServerTest, WhoDoesNotReadWaitsAndHoldsNobodyUp) {
  const std::string token = LogIn(m_Server, "alice");
  Peer deaf(m_Server, m_Server.GamePort()), other(m_Server, m_Server.GamePort());
  std::string flood = NewRole("alice", token) + Entering("alice", token);
  for (int i = 0; i < 1000; ++i) flood += Peer::Request(104, "");
  s_Flood = 0;
  deaf.Send(flood);
  other.Send(Peer::Request(104, ""));
  EXPECT_EQ(other.HearFrames(), (Frames{{104, 0}}));
  EXPECT_LT(*s_Flood, 100) << "they take turns";
  for (int step = 0; step < 200; ++step) m_Server.Step(0);
  EXPECT_LT(*s_Flood, 1000) << "answers do not pile up";
  EXPECT_GT(deaf.Hear().size(), 1000 * FloodBytes) << "and none is lost";
  s_Flood.reset();
}

TEST_F(ServerTest, IdleConnectionsEnd) {
  Peer game(m_Server, m_Server.GamePort()), web(m_Server, m_Server.WebPort());
  web.Send("GET /areas HT");
  game.Hear();
  EXPECT_FALSE(game.Closed);
  m_Server.IdleLimit = std::chrono::milliseconds(1);
  game.Hear(), web.Hear();
  EXPECT_TRUE(game.Closed && web.Closed);
}

TEST_F(ServerTest, OutOfFileHandlesItWaits) {
  Peer peer(m_Server, m_Server.GamePort());
  rlimit limit;
  getrlimit(RLIMIT_NOFILE, &limit);
  const rlimit none{3, limit.rlim_max};
  setrlimit(RLIMIT_NOFILE, &none);
  m_Server.Step(0);
  const auto begin = std::chrono::steady_clock::now();
  m_Server.Step(50);
  const auto waited = std::chrono::steady_clock::now() - begin;
  setrlimit(RLIMIT_NOFILE, &limit);
  EXPECT_GE(waited, std::chrono::milliseconds(50));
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
