#pragma once
#include <string>
#include <string_view>

#include "Kit/PlayerTest.h"
#include "server/Server.h"

// Hands any bytes to all that reads a connection: the real server's readers, over loopback, and the game's.
// The fuzzer comes with the preset "fuzz": build-fuzz/tests/fuzz_Stream -max_total_time=60 -close_fd_mask=2
// Both players keep what an input did to them, so a finding may need the inputs before it.
class StreamFuzz : public kit::PlayerTest {
 public:
  // The first byte of an input says who gets the rest.
  enum Reader : char { ServerOfAStranger, ServerOfAPlayer, WebServer, TheGame, Readers };

  StreamFuzz();
  std::string Feed(std::string_view input);  // gives what the server answered

 private:
  std::string Tell(int port, std::string_view bytes);
  void Push(std::string_view bytes);
  void TestBody() override {}

  kit::TempFolder m_Players;
  practice::Server m_Server{m_Players.Path() + "/players.db"};
  std::string m_Entry;  // the frame that lets the server's player in
};
