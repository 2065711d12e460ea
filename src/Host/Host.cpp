#include "Host/Host.h"

#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>

#include "Host/Device.h"
#include "Host/Frame.h"
#include "Host/Scene/AssetStore.h"
#include "Host/Scene/Canvas.h"
#include "Host/Scene/Press.h"
#include "Host/Scene/Record.h"

namespace host {
namespace {

struct {
  bool Started = false;
  bool Window = false;
  bool Quitting = false;
  bool InFrame = false;
} g_Host;

void RunFrame() {
  scene::ClearDead();
  if (g_Host.Window) frame::ReadWindow();
  frame::ServeSocket();
  frame::ServeHttp();
  assets::Deliver();
  frame::RunTimers();
  scene::PointerFrame();
  scene::MoveAll(frame::GameSeconds(), frame::Seconds);
  frame::SaveStorage();
}

void Draw() {
  if (scene::Canvas::Instance().IsSeen() && scene::Draw()) scene::Canvas::Instance().Show();
}

}  // namespace

void Start(const Options& options) {
  if (g_Host.Started) throw GameError("the host runs already");
  g_Host = {.Started = true, .Window = options.window};
  // One heap for all threads. With one for each that draws pictures, the holes in them grow larger than all rasters.
  mallopt(M_ARENA_MAX, 1);
  frame::SetFolders(options.data, options.home);
  frame::OpenLog(DataPath());
  frame::ReadSettings();
  frame::OpenStorage(DataPath());
  frame::OpenPassword(options.window);
  frame::StartClocks(options.window);
  assets::Start();
  scene::Start();
  if (!options.window) return;
  scene::Canvas::Instance().Open(true);
  frame::OpenSound();
}

void Stop() {
  if (!g_Host.Started) return;
  frame::StopSocket();
  frame::StopHttp();
  frame::StopTimers();
  scene::PointerStop();
  frame::StopWindow();
  frame::CloseSound();
  assets::Stop();
  scene::Stop();
  frame::CloseStorage();
  frame::ClosePassword();
  frame::CloseLog();
  g_Host.Started = false;
}

void NextFrame() {
  if (g_Host.InFrame) throw GameError("a frame runs already");
  g_Host.InFrame = true;
  Guard(RunFrame);
  g_Host.InFrame = false;
}

void Advance(double seconds) {
  for (auto frames = std::llround(seconds / frame::Seconds); frames > 0; --frames) NextFrame();
}

void Run() {
  using Clock = std::chrono::steady_clock;
  constexpr auto step = std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(frame::Seconds));
  constexpr int mostBehind = 6;  // frames to catch up with; the rest of a longer gap (the machine slept) is let go
  auto due = Clock::now();
  for (int leftOut = 0; !g_Host.Quitting;) {
    NextFrame();
    due += step;
    // A slow machine leaves out pictures, not frames: rules count those. One that never catches up still shows some.
    leftOut = Clock::now() < due + step || leftOut == mostBehind ? 0 : leftOut + 1;
    if (leftOut == 0 && g_Host.Window) Guard(Draw);
    due = std::max(due, Clock::now() - step * mostBehind);
    std::this_thread::sleep_until(due);
  }
}

void Quit() { g_Host.Quitting = true; }

}  // namespace host
