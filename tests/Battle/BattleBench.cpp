#include <benchmark/benchmark.h>
#include <malloc.h>

#include <chrono>

#include "Battle/PVP/LPVPMain.h"
#include "Kit/Battle.h"
#include "Kit/Kit.h"

namespace {

double AllocatedKilobytes() { return static_cast<double>(mallinfo2().uordblks) / 1024; }

// Two teams of five. "faster" tells how many times faster than on the player's clock it runs, "grown_kB" what all the
// battles together leave behind.
void TenHeroes(benchmark::State& state) {
  const kit::TempFolder home;
  host::Start({.window = false, .data = {}, .home = home.Path()});
  kit::BattleSetup setup;
  for (const int hero : {1001, 1002, 1003, 1004, 1005}) setup.own.push_back(kit::MakeHero(hero, 40, 3, 4, 5));
  setup.enemies = {setup.own};
  double seconds = 0;
  uint64_t seed = 0;
  kit::RunBattle(seed, setup);  // loads the tables
  const double memory = AllocatedKilobytes();
  const auto start = std::chrono::steady_clock::now();
  for (auto _ : state) seconds += kit::RunBattle(++seed, setup).seconds;
  const double spent = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  state.counters["faster"] = seconds / spent;
  state.counters["battle_s"] = seconds / static_cast<double>(state.iterations());
  state.counters["grown_kB"] = AllocatedKilobytes() - memory;
  host::Stop();
}
BENCHMARK(TenHeroes)->Unit(benchmark::kMillisecond)->Iterations(2000);

// Ten heroes offline, to the time limit and with the report.
void TenHeroesOffline(benchmark::State& state) {
  const kit::TempFolder home;
  host::Start({.window = false, .data = {}, .home = home.Path()});
  LPVPMain::Main(LPVPMain::SampleOwn, LPVPMain::SampleEnemy);  // loads the tables
  for (auto _ : state) benchmark::DoNotOptimize(LPVPMain::Main(LPVPMain::SampleOwn, LPVPMain::SampleEnemy));
  host::Stop();
}
BENCHMARK(TenHeroesOffline)->Unit(benchmark::kMillisecond);

}  // namespace
