#include "Kit/FrameLoad.h"
#include "Kit/PlayerTest.h"

namespace {

// A platinum draw: every card has its halo.
struct Reveal : kit::PlayerTest {
  explicit Reveal(const char* button) {
    OpenWindow(UISessionID::BgSprite);
    OpenWindow(UISessionID::MainPage);
    Advance(0.5);
    OpenWindow(UISessionID::AlchemyHome);
    Advance(0.5);
    Press("UILayer/NormalRoot/AlchemyHome/Frame/Item3/But");
    for (int frame = 0; frame < 30; ++frame) {
      host::NextFrame();
      host::scene::Draw();
    }
    Press(std::string("UILayer/NormalRoot/LiangJin/Content/") + button);
  }
  void Act() {}
  void TestBody() override {}
};

// The five seconds from the press to the end of a reveal.
void RevealFrame(benchmark::State& state, const char* button) { kit::MeasureFrames<Reveal>(state, 300, button); }
BENCHMARK_CAPTURE(RevealFrame, one, "btnYiCi")->Unit(benchmark::kMillisecond)->Iterations(5);
BENCHMARK_CAPTURE(RevealFrame, ten, "btnShiCi")->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
