// Fights every battle instruction with usual teams, and prints the share of wins at three levels:
//
//     build/tests/bench_Boards [battles for each]
//
// The aim: 85 to 100 per cent at the two lowest frames, 75 to 95 at the two highest. What to change for it is WAVES in
// data/tools/tables/boards.py.
#include <cstdio>

#include "Excels/Formulas/Boards.h"
#include "Excels/Table.h"
#include "Kit/Battle.h"
#include "Kit/Kit.h"
#include "server/Rules/Expedition.h"
#include "server/Rules/Robots.h"

namespace {

// As in the campaign: the first five heroes, then better ones.
std::vector<int> Heroes(int level) {
  if (level > 45) return {1021, 1022, 1010, 1023, 1004};
  if (level > 25) return {1021, 1005, 1010, 1019, 1004};
  return {1021, 1001, 1002, 1016, 1004};
}

int WinsOf(const LZCleanerEventConfig& row, int level, int battles) {
  kit::BattleSetup setup;
  setup.levelType = static_cast<int>(LevelType::ExpeditionaryCombat);
  setup.player.automatic = true;
  for (const int hero : Heroes(level)) setup.own.push_back(practice::UsualHero(hero, level, 100000 + hero));
  for (const EventEffect& effect : row.BattleEffects) setup.buffs.push_back({effect.Buff, 1, effect.Target});
  practice::Dice dice(row.Id);
  int wins = 0;
  for (int seed = 1; seed <= battles; ++seed) {
    const tutorial::ZCleanerBattleTeam battle = practice::MakeBattle(row, level, dice);
    setup.enemies.clear();
    for (const auto& wave : battle.herolist())
      setup.enemies.emplace_back(wave.enemyheros().begin(), wave.enemyheros().end());
    const auto result = kit::RunBattle(seed, setup).result;
    wins += result && result->isWin == Enum_Result_Type::Victory;
  }
  return wins;
}

}  // namespace

int main(int argc, char** argv) {
  const int battles = argc > 1 ? std::atoi(argv[1]) : 20;
  const kit::TempFolder home;
  host::Start({.window = false, .data = {}, .home = home.Path()});
  for (const LZCleanerEventConfig& row : LoadTable<LZCleanerEventConfig>()) {
    if (row.EventType != board::Battle) continue;
    std::printf("%d  frame %d", row.Id, row.EventLevel);
    for (const int level : {18, 35, 60})
      std::printf("  level %d: %3d%%", level, WinsOf(row, level, battles) * 100 / battles);
    std::printf("\n");
    std::fflush(stdout);
  }
  host::Stop();
}
