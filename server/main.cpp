#include <sys/prctl.h>

#include <csignal>
#include <iostream>
#include <random>

#include "server/Dice.h"
#include "server/Server.h"

namespace {
volatile std::sig_atomic_t s_Ended = 0;
}

int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "usage: practice-server <players' file> <game port> <web port>\n";
    return 2;
  }
  std::signal(SIGINT, [](int) { s_Ended = 1; });
  std::signal(SIGTERM, [](int) { s_Ended = 1; });
  prctl(PR_SET_PDEATHSIG, SIGTERM);  // never outlives whoever started it
  practice::Luck() = practice::Dice(std::random_device()());
  try {
    practice::Server server(arguments[1], std::stoi(arguments[2]), std::stoi(arguments[3]));
    std::cout << "The practice server listens on ports " << server.GamePort() << " and " << server.WebPort() << "."
              << std::endl;
    while (!s_Ended) server.Step(1000);
    server.KickAll(501);
  } catch (const std::exception& error) {
    std::cerr << "practice server: " << error.what() << std::endl;
    return 1;
  }
}
