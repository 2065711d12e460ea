#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

#include "Common/Records/AwardBoxData.h"
#include "Common/Records/PromptTipsData.h"
#include "Director/FWStartcommand.h"
#include "Host/Host.h"
#include "Host/Scene/Record.h"
#include "UIScripts/Screen.h"

// A frame has 16.7 ms. Opening a pop-up whose template is cached, its first layout and picture included, must fit.
static void OpenAPopUp(benchmark::State& state, const Destination& popup) {
  const std::string_view id = popup.Screen();
  setenv("SDL_VIDEODRIVER", "dummy", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  host::Start({.window = true, .data = "", .home = std::filesystem::temp_directory_path() / "pemmix-bench"});
  FWStartcommand::RegisterManagers();
  OpenWindow(popup);
  host::Advance(0.1);  // the template arrives
  CloseWindow(id);
  for (auto _ : state) {
    OpenWindow(popup);
    host::NextFrame();
    host::scene::Draw();
    if (!TheUI().IsShownScene(id)) state.SkipWithError("it did not open");
    state.PauseTiming();
    CloseWindow(id);
    host::NextFrame();
    state.ResumeTiming();
  }
  FWFacade::Instance().RemoveAllMgr();
  host::Stop();
}
BENCHMARK_CAPTURE(OpenAPopUp, Prompt, PromptTipsData{"The mail has expired.", [] {}})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(OpenAPopUp, Tip, NItemData{.cfg = 302000})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(OpenAPopUp, Rewards, AwardBoxData{std::vector(20, ItemInfo{302000, 12}), {}, {}})
    ->Unit(benchmark::kMicrosecond);
