#pragma once
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <vector>

#include "Host/Host.h"
#include "Host/Random.h"
#include "Host/Scene/Canvas.h"
#include "Host/Scene/Record.h"
#include "server/Dice.h"

namespace kit {

// Plays a scene once for each iteration, the same each time, and draws its frames without a graphics card. `Scene` is
// made from the arguments, and its Act() runs before each frame. Reports shares of a frame's sixtieth of a second:
// "used" is the average of the processor time on all cores, "worst" the longest frame by the clock, waits included. A
// frame counts with the quickest of its playings, which leaves out what else the machine did; "first" is the longest
// frame of the first playing alone.
template <typename Scene>
void MeasureFrames(benchmark::State& state, int frames, const auto&... arguments) {
  using Frames = std::chrono::duration<double, std::ratio<1, 60>>;
  std::vector<double> quickest(frames, INFINITY);
  double used = 0;
  for (auto _ : state) {
    host::SeedRandom(1);
    practice::Luck() = practice::Dice(1);
    Scene scene(arguments...);
    const std::clock_t before = std::clock();
    for (double& share : quickest) {
      const auto start = std::chrono::steady_clock::now();
      scene.Act();
      host::NextFrame();
      host::scene::Moved();
      host::scene::Draw();
      host::scene::Canvas::Instance().Show();
      share = std::min(share, Frames(std::chrono::steady_clock::now() - start).count());
    }
    used += 60.0 * static_cast<double>(std::clock() - before) / CLOCKS_PER_SEC / frames;
    state.counters.emplace("first", std::ranges::max(quickest));
  }
  state.counters["used"] = {used, benchmark::Counter::kAvgIterations};
  state.counters["worst"] = std::ranges::max(quickest);
}

}  // namespace kit
