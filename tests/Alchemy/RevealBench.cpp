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
    Advance(0.5);
    host::scene::Draw();
    Press(std::string("UILayer/NormalRoot/LiangJin/Content/") + button);
  }
  void TestBody() override {}
};

// The five seconds from the press to the end of a reveal.
void RevealFrame(benchmark::State& state, const char* button) {
  const Reveal reveal(button);
  kit::MeasureFrames(state, [] {});
}
BENCHMARK_CAPTURE(RevealFrame, one, "btnYiCi")->Unit(benchmark::kMillisecond)->Iterations(300);
BENCHMARK_CAPTURE(RevealFrame, ten, "btnShiCi")->Unit(benchmark::kMillisecond)->Iterations(300);

}  // namespace
