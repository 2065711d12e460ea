#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

#include "Director/FWStartcommand.h"
#include "Host/Host.h"
#include "Host/Scene/Record.h"
#include "UIScripts/Screen.h"

// A frame has 16.7 ms. Opening a pop-up whose template is cached, its first layout and picture included, must fit.
static void OpenAPopUp(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "dummy", 0);
  host::Start({.window = true, .data = "", .home = std::filesystem::temp_directory_path() / "pemmix-bench"});
  FWStartcommand::RegisterManagers();
  const auto open = [&state] {
    OpenWindow(UISessionID::PromptTips, PromptTipsData{"The mail has expired.", [] {}});
    host::NextFrame();
    host::scene::Draw();
    if (!TheUI().IsShownScene(UISessionID::PromptTips)) state.SkipWithError("it did not open");
  };
  OpenWindow(UISessionID::PromptTips);
  host::Advance(0.1);  // the template arrives
  CloseWindow(UISessionID::PromptTips);
  for (auto _ : state) {
    open();
    state.PauseTiming();
    CloseWindow(UISessionID::PromptTips);
    host::NextFrame();
    state.ResumeTiming();
  }
  FWFacade::Instance().RemoveAllMgr();
  host::Stop();
}
BENCHMARK(OpenAPopUp)->Unit(benchmark::kMicrosecond);
