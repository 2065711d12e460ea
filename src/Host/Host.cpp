#include "Host/Host.h"

#include <chrono>
#include <cmath>
#include <thread>

#include "Host/Device.h"
#include "Host/Frame.h"
#include "Host/Scene/AssetStore.h"
#include "Host/Scene/Record.h"

namespace host {
namespace {

struct {
  bool Started = false;
  bool Quitting = false;
  bool InFrame = false;
  std::function<void()> Returned;
} g_Host;

void RunFrame(bool draws) {
  scene::ClearDead();
  frame::ServeSocket();
  frame::ServeHttp();
  assets::Deliver();
  frame::RunTimers();
  scene::MoveAll(frame::GameSeconds(), frame::Seconds);
  frame::SaveStorage();
  (void)draws;
}

}  // namespace

void Start(const Options& options) {
  if (g_Host.Started) throw GameError("the host runs already");
  g_Host.Started = true;
  g_Host.Quitting = false;
  frame::SetFolders(options.data, options.home);
  frame::OpenLog(DataPath());
  frame::ReadSettings();
  frame::OpenStorage(DataPath());
  frame::OpenPassword(options.window);
  frame::StartClocks(options.window);
  assets::Start();
  scene::Start();
}

void Stop() {
  if (!g_Host.Started) return;
  frame::StopSocket();
  frame::StopHttp();
  frame::StopTimers();
  assets::Stop();
  scene::Stop();
  frame::CloseStorage();
  frame::ClosePassword();
  frame::CloseLog();
  g_Host.Returned = nullptr;
  g_Host.Started = false;
}

void NextFrame() {
  if (g_Host.InFrame) throw GameError("a frame runs already");
  g_Host.InFrame = true;
  RunFrame(true);
  g_Host.InFrame = false;
}

void Advance(double seconds) {
  for (auto frames = std::llround(seconds / frame::Seconds); frames > 0; --frames) NextFrame();
}

void Run() {
  using Clock = std::chrono::steady_clock;
  constexpr auto step = std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(frame::Seconds));
  constexpr int mostBehind = 6;  // frames to catch up with; a longer gap (the machine slept) is let go
  auto due = Clock::now();
  while (!g_Host.Quitting) {
    NextFrame();
    due += step;
    const auto now = Clock::now();
    if (now < due)
      std::this_thread::sleep_until(due);
    else if (now - due > step * mostBehind)
      due = now;
  }
}

void Quit() { g_Host.Quitting = true; }

void OnReturnFromBackground(std::function<void()> action) { g_Host.Returned = std::move(action); }

}  // namespace host
