#pragma once
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

#include "Host/Host.h"
#include "Host/Scene/Canvas.h"
#include "Host/Scene/Record.h"

namespace kit {

// Runs one frame for each iteration and draws it without a graphics card. Reports the share of a frame's sixtieth of a
// second that this takes of the processor: "used" on average, and "worst".
template <typename Before>
void MeasureFrames(benchmark::State& state, Before beforeEach) {
  double used = 0, worst = 0;
  for (auto _ : state) {
    const std::clock_t start = std::clock();
    beforeEach();
    host::NextFrame();
    host::scene::Moved();
    host::scene::Draw();
    host::scene::Canvas::Instance().Show();
    const double share = 60.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    used += share;
    worst = std::max(worst, share);
  }
  state.counters["used"] = used / static_cast<double>(state.iterations());
  state.counters["worst"] = worst;
}

}  // namespace kit
