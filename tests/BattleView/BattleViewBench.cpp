#include <benchmark/benchmark.h>

#include "Director/FWStartcommand.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/LevelTables.h"
#include "Host/Scene/Canvas.h"
#include "Host/Scene/Record.h"
#include "Kit/Battle.h"
#include "Kit/Kit.h"
#include "UIScripts/Screen.h"

// A frame of a battle of two full teams, drawn without a graphics card at 720 by 1280. "used" is the share of the
// frame's sixtieth of a second that it takes.
static void BattleFrame(benchmark::State& state) {
  kit::TempFolder home;
  host::Start({.window = false, .data = {}, .home = home.Path()});
  FWStartcommand::RegisterManagers();
  LDataManager::Instance().SetNewLevel(11008);
  kit::BattleSetup setup{.level = 11008};
  for (const int hero : {1003, 1005, 1010, 1011, 1017}) setup.own.push_back(kit::MakeHero(hero, 50, 5, 9, 30));
  host::SeedRandom(3);
  kit::StartBattle(setup, [](const BattleResultData&) {});
  host::Advance(12);
  host::scene::Canvas::Instance().Open(false);
  double seconds = 0;
  for (auto _ : state) {
    const auto start = std::chrono::steady_clock::now();
    host::NextFrame();
    host::scene::Moved();
    host::scene::Draw();
    host::scene::Canvas::Instance().Show();
    seconds += std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  }
  state.counters["used"] = seconds / static_cast<double>(state.iterations()) * 60;
  LBattlePVE::Instance().LeaveBattle();
  FWFacade::Instance().RemoveAllMgr();
  host::Stop();
}
BENCHMARK(BattleFrame)->Unit(benchmark::kMillisecond)->Iterations(600);
