#include "Kit/FrameLoad.h"
#include "Kit/PlayerTest.h"
#include "UIScripts/Activity.h"

namespace {

// A player who pops each balloon only just before it gets away, so that the sky is as full as it can be.
struct LatePlayer : kit::PlayerTest {
  LatePlayer() {
    ActivityScreenData game;
    game.Data.activityId = game.Data.activityType = static_cast<int>(ENUM_Event::ActivityBalloon);
    OpenWindow(UISessionID::BgSprite);
    Advance(0.5);
    OpenWindow(UISessionID::BalloonGame, game);
    Advance(0.5);
    Press("UILayer/NormalRoot/BalloonGame/UI/FightBut");
    for (int frame = 0; frame < 68 * 60; ++frame) {
      Act();
      host::NextFrame();
    }
    host::scene::Draw();
  }
  ~LatePlayer() override { EXPECT_FALSE(TheUI().IsShownScene(UISessionID::BalloonFinish)) << "the game ended early"; }
  static void Act() {
    for (const Node carrier : Find("UILayer/NormalRoot/BalloonGame/Field").FindAll("BalloonPrefab"))
      if (carrier.Pos().y > 1200 && carrier.Child(0).Active()) Press(carrier.Child(0));
  }
  void TestBody() override {}
};

// Twenty seconds of the game's last band.
void BalloonFrame(benchmark::State& state) { kit::MeasureFrames<LatePlayer>(state, 1200); }
BENCHMARK(BalloonFrame)->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
