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
  }
  static void Pop() {
    for (const Node carrier : Find("UILayer/NormalRoot/BalloonGame/Field").FindAll("BalloonPrefab"))
      if (carrier.Pos().y > 1200 && carrier.Child(0).Active()) Press(carrier.Child(0));
  }
  void TestBody() override {}
};

// Twenty seconds of the game's last band.
void BalloonFrame(benchmark::State& state) {
  const LatePlayer player;
  for (int frame = 0; frame < 68 * 60; ++frame) {
    player.Pop();
    host::NextFrame();
  }
  host::scene::Draw();
  kit::MeasureFrames(state, LatePlayer::Pop);
  if (TheUI().IsShownScene(UISessionID::BalloonFinish)) state.SkipWithError("the game ended early");
}
BENCHMARK(BalloonFrame)->Unit(benchmark::kMillisecond)->Iterations(1200);

}  // namespace
