#include <benchmark/benchmark.h>

#include "Director/FWStartcommand.h"
#include "EventSystem/BattleEvents.h"
#include "Excels/LevelTables.h"
#include "Host/Scene/Canvas.h"
#include "Host/Scene/Record.h"
#include "Kit/Battle.h"
#include "Kit/Kit.h"
#include "UIScripts/Screen.h"

namespace {

// The game with a battle of two full teams under way.
class Battle {
 public:
  Battle() {
    host::Start({.window = false, .data = {}, .home = m_Home.Path()});
    FWStartcommand::RegisterManagers();
    LDataManager::Instance().SetNewLevel(11008);
    for (const int hero : {1003, 1005, 1010, 1011, 1017}) m_Setup.own.push_back(kit::MakeHero(hero, 50, 5, 9, 30));
    host::SeedRandom(3);
    host::scene::Canvas::Instance().Open(false);
  }
  void Begin() {
    kit::StartBattle(m_Setup, [](const BattleResultData&) {});
  }
  ~Battle() {
    LBattlePVE::Instance().LeaveBattle();
    FWFacade::Instance().RemoveAllMgr();
    host::Stop();
  }
  // One frame, drawn; gives the seconds that it took.
  static double Frame() {
    const auto start = std::chrono::steady_clock::now();
    host::NextFrame();
    host::scene::Moved();
    host::scene::Draw();
    host::scene::Canvas::Instance().Show();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  }

 private:
  kit::TempFolder m_Home;
  kit::BattleSetup m_Setup{.level = 11008};
};

}  // namespace

// What loading adds to the waits that a battle's beginning has anyway: work beyond the frames' own time.
static void BattleLoading(benchmark::State& state) {
  for (auto _ : state) {
    Battle battle;
    const auto start = std::chrono::steady_clock::now();
    battle.Begin();
    double late = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count(), worst = 0;
    bool begun = false;
    const Listener listener = EVENT_BATTLE_START.Add([&begun](double) { begun = true; });
    while (!begun) {
      const double seconds = Battle::Frame();
      worst = std::max(worst, seconds);
      late += std::max(0.0, seconds - 1.0 / 60);
    }
    state.counters["late"] = late;
    state.counters["worst"] = worst;
  }
}
BENCHMARK(BattleLoading)->Unit(benchmark::kMillisecond)->Iterations(1);

// A frame of a battle of two full teams, drawn without a graphics card at 720 by 1280. "used" is the share of the
// frame's sixtieth of a second that it takes.
static void BattleFrame(benchmark::State& state) {
  Battle battle;
  battle.Begin();
  host::Advance(12);
  double seconds = 0;
  for (auto _ : state) seconds += Battle::Frame();
  state.counters["used"] = seconds / static_cast<double>(state.iterations()) * 60;
}
BENCHMARK(BattleFrame)->Unit(benchmark::kMillisecond)->Iterations(600);
