#include <benchmark/benchmark.h>

#include "Host/Host.h"
#include "Kit/Kit.h"

// What waiting timers add to a frame in which none is due: WaitingTimers/10000 against WaitingTimers/0.
namespace {

void WaitingTimers(benchmark::State& state) {
  const kit::TempFolder home;
  host::Start({.window = false, .home = home.Path()});
  std::vector<host::Timer> timers(state.range(0));
  for (size_t i = 0; i < timers.size(); ++i)
    timers[i].Endless(i % 2 ? host::Clock::Real : host::Clock::Game, 1e8 + static_cast<double>(i), 1, [] {});
  for (auto _ : state) host::NextFrame();
  timers.clear();
  host::Stop();
}
BENCHMARK(WaitingTimers)->Arg(0)->Arg(10000);

void ArmAndCancel(benchmark::State& state) {
  const kit::TempFolder home;
  host::Start({.window = false, .home = home.Path()});
  host::Timer timer;
  for (auto _ : state) timer.Once(host::Clock::Game, 5, [] {});
  host::Stop();
}
BENCHMARK(ArmAndCancel);

}  // namespace
