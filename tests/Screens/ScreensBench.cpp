#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>

#include "Common/Records/AwardBoxData.h"
#include "Common/Records/PromptTipsData.h"
#include "Director/FWStartcommand.h"
#include "Director/Main.h"
#include "Host/Host.h"
#include "Host/Scene/Record.h"
#include "UIScripts/Screen.h"

// From the host's start to the first picture of the login screen, in real time, and in a real window where there is a
// display. "beyond" is what that takes more than the frames that it must wait: one for each of the three first
// templates and for the preload, a hundred for the bar, and one each for the login's template and backdrop.
static void StartToLogin(benchmark::State& state) {
  if (!std::getenv("DISPLAY")) setenv("SDL_VIDEODRIVER", "dummy", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  for (auto _ : state) {
    const auto began = std::chrono::steady_clock::now();
    host::Start({.window = true, .data = "", .home = std::filesystem::temp_directory_path() / "pemmix-bench"});
    Main();
    Node::Create("Watch").OnFrame([](double) {
      if (!host::FindActive("UILayer/FixedRoot/Logon/LogonGameObject")) return;
      host::scene::Draw();
      host::Quit();
    });
    host::Run();
    const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - began;
    state.counters["beyond"] = taken.count() - 106 / 60.0;
  }
  FWFacade::Instance().RemoveAllMgr();
  SetGuide(std::make_shared<Guide>());
  host::Stop();
}
BENCHMARK(StartToLogin)->Unit(benchmark::kMillisecond)->Iterations(1);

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
