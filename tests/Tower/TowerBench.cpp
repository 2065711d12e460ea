// Prints how high usual teams climb in the tower, and what they do to the world bosses:
//
//     build/tests/bench_Tower [tries for each team]
//
// The aim: level 30 clears the first floors, level 60 can reach the top. The guards' strength is set in
// server/Rules/TowerGuards.cpp, the damage of made-up players in server/Families/WorldBoss.cpp.
#include <cstdio>

#include "Kit/Kit.h"
#include "Tower/Measures.h"

int main(int argc, char** argv) {
  const int tries = argc > 1 ? std::atoi(argv[1]) : 10;
  const kit::TempFolder home;
  host::Start({.window = false, .data = {}, .home = home.Path()});
  for (const int level : {20, 30, 40, 50, 60}) {
    const std::vector<int>& team = level < 45 ? EarlyTeam : LateTeam;
    std::printf("level %d  bosses", level);
    for (const int boss : WorldBosses()) {
      double share = 0;
      for (int seed = 1; seed <= tries; ++seed) share += ShareOfBoss(boss, team, level, seed) / tries;
      std::printf(" %6.2f%%", share * 100);
    }
    std::printf("  floors");
    for (int seed = 1; seed <= tries; ++seed) std::printf(" %2d", Climb(team, level, seed));
    std::printf("\n");
    std::fflush(stdout);
  }
  host::Stop();
}
