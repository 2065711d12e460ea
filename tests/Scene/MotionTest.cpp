#include "TemplateKit.h"

using host::Clock;
using host::Node;

namespace {

class MotionTest : public TemplateTest {
 protected:
  // Writes down what ends, in order.
  std::function<void()> Note(const std::string& word) {
    return [this, word] { heard += word + " "; };
  }
  std::string Heard() { return std::exchange(heard, {}); }
  std::string heard;
};

TEST_F(MotionTest, TheOpeningReportsItsEndOncePerShowing) {
  const struct {
    const char* what;
    const char* form;
    double length;
  } cases[] = {
      {"a motion", R"(<Panel><Motion name="Open"><Track of="opacity" keys="0:0 0.5:1"/></Motion></Panel>)", 0.5},
      {"an empty one", R"(<Panel><Motion name="Open"/></Panel>)", 0},
      {"none", R"(<Panel/>)", 0},
      {"a loop, after its first round",
       R"(<Panel><Motion name="Open" loop="true"><Track of="turn" keys="0:0 0.3:90"/></Motion></Panel>)", 0.3},
  };
  for (const auto& each : cases) {
    const Node view = Show(each.form);
    view.OnAnimationEnd(Note("end"));
    EXPECT_EQ(Heard(), "") << each.what << ": never in the same call";
    if (each.length > 0) Advance(each.length - 0.05);
    EXPECT_EQ(Heard(), "") << each.what;
    Advance(0.1);
    EXPECT_EQ(Heard(), "end ") << each.what;
    Advance(2);
    EXPECT_EQ(Heard(), "") << each.what;
    view.SetActive(false);
    view.SetActive(true);
    Advance(each.length + 0.1);
    EXPECT_EQ(Heard(), "end ") << each.what << ": shown again";
  }
}

TEST_F(MotionTest, TriggersReportAlsoWhenUnknownOrCutShort) {
  const Node view = Show(R"(<Panel><Motion name="Pop"><Track of="scale" keys="0:0 0.2:1"/></Motion>
                      <Motion name="Blink" loop="true"><Track of="opacity" keys="0:0 0.1:1"/></Motion></Panel>)");
  for (const char* name : {"Pop", "Blink", "Nothing"}) view.OnAnimationEnd(name, Note(name));
  view.Trigger("Pop");
  view.Trigger("Nothing");
  Advance(0.05);
  EXPECT_EQ(Heard(), "Nothing ");
  view.Trigger("Blink");
  Advance(0.05);
  EXPECT_EQ(Heard(), "Pop ") << "who waits for it must not wait for ever";
  for (int i = 0; i < 30; ++i) {
    view.Trigger("Blink");  // every frame, as the battle clock does: the loop goes on
    host::NextFrame();
  }
  EXPECT_EQ(Heard(), "Blink ");
}

TEST_F(MotionTest, FollowsItsClock) {
  Node view =
      Show(R"(<Panel><Motion name="Open"><Track of="x" keys="0:0 1:100"/></Motion><Panel name="Inner"/></Panel>)");
  const auto x = [&] { return view.WorldPos().x * 100; };
  host::SetTimeScale(0);
  Advance(0.5);
  EXPECT_NEAR(x(), 62.5, 1) << "screens open while the game stands still";
  view.SetAnimationClock(Clock::Game);
  Advance(0.2);
  EXPECT_NEAR(x(), 62.5, 1);
  host::SetTimeScale(2);
  Advance(0.1);
  EXPECT_NEAR(x(), 84.7, 1);
  view.SetAnimationSpeed(0);
  Advance(1);
  EXPECT_NEAR(x(), 84.7, 1);
  view.SetAnimationOn(false);
  EXPECT_NEAR(x(), 0, 1e-9) << "without its animator a node stands in its own place";
}

TEST_F(MotionTest, ComesToRestAtItsEndAndLoopsOnEvenly) {
  const struct {
    const char* what;
    const char* motion;
    double speed;  // units a frame, before the end and after it
  } cases[] = {
      {"a way", R"(<Motion><Track of="x" keys="0:0 1:600"/></Motion>)", 0},
      {"a drift", R"(<Motion loop="true"><Track of="x" keys="0:0 1:600"/></Motion>)", 10},
      {"a bob", R"(<Motion loop="true"><Track of="x" keys="0:0 0.5:300 1:0"/></Motion>)", 0},
      {"a way and a rest",
       R"(<Motion loop="true"><Track of="x" keys="0:0 1:600"/><Track of="y" keys="0:0 2:0"/></Motion>)", 0},
  };
  for (const auto& each : cases) {
    const Node view = Show("<Panel>" + std::string(each.motion) + "</Panel>");
    const auto x = [&] { return view.WorldPos().x * 100; };
    for (const double until : {58 / 60.0, 2 / 60.0}) {  // the last frame, and the first of the next round
      Advance(until);
      const double before = x();
      host::NextFrame();
      EXPECT_NEAR(x() - before, each.speed, 3) << each.what;
    }
  }
}

TEST_F(MotionTest, BodiesGoBackToIdle) {
  const Node body = Show(
      R"(<Panel><Panel name="Arm"/><Motion name="Idle" loop="true"><Track target="Arm" of="y" keys="0:5 1:5"/></Motion>
                      <Motion name="Hit" then="Idle"><Track target="Arm" of="y" keys="0:50 0.2:50"/></Motion></Panel>)");
  const auto y = [&] { return body.Find("Arm").WorldPos().y * 100; };
  EXPECT_NEAR(y(), 5, 1e-9);
  body.Trigger("Hit");
  body.Trigger("Idle");
  EXPECT_NEAR(y(), 50, 1e-9) << "by itself, so the call cuts nothing";
  Advance(0.3);
  EXPECT_NEAR(y(), 5, 1e-9);
}

TEST_F(MotionTest, TweensReplaceEachOtherAndEndWithTheNode) {
  const Node node = Node::Create("Ball", host::FindAny("UILayer")),
             goal = Node::Create("Goal", host::FindAny("UILayer"));
  node.MoveTo({5, 0}, 1, Clock::Game, Note("first"));
  Advance(0.5);
  EXPECT_NEAR(node.WorldPos().x, 2.5, 0.1);
  node.GlideTo(goal, 1, Clock::Real, Note("second"));
  goal.SetWorldPos({0, 3});
  host::SetTimeScale(0);
  Advance(1.1);
  EXPECT_EQ(Heard(), "second ");
  EXPECT_NEAR(node.WorldPos().y, 3, 1e-9) << "the goal moved meanwhile";
  node.ScaleTo(2, 0.1, Clock::Real);
  node.FadeTo(0, 0.1, Clock::Real, [&] { node.ScaleTo(1, 0.1, Clock::Real, Note("again")); });
  Advance(0.3);
  EXPECT_EQ(node.Opacity(), 0);
  EXPECT_EQ(node.Scale().x, 1);
  EXPECT_EQ(Heard(), "again ");
  node.MoveTo({1, 1}, 0.1, Clock::Real, Note("stopped"));
  node.StopTweens();
  Advance(0.2);
  node.MoveTo({1, 1}, 0.1, Clock::Real, Note("dead"));
  node.Destroy();
  Advance(1);
  EXPECT_EQ(Heard(), "");
}

TEST_F(MotionTest, TypesLetterByLetter) {
  const Node text = Show(R"(<Text style="text" text="&lt;color=#FF0000&gt;一二&lt;/color&gt;三四五"/>)");
  text.SetTypeSpeed(10);
  text.Type(Note("done"));
  Advance(0.4);
  EXPECT_EQ(Heard(), "");
  Advance(0.2);
  EXPECT_EQ(Heard(), "done ");
  text.Type(Note("skipped"));
  Advance(0.4);
  EXPECT_EQ(Heard(), "") << "from the first letter again";
  text.SetTypeSpeed(1000);
  Advance(0.02);
  EXPECT_EQ(Heard(), "skipped ");
}

TEST_F(MotionTest, FrameHooksRestWhileHiddenAndMayEndTheirNode) {
  const Node node = Node::Create("Hooked", host::FindAny("UILayer"));
  int frames = 0;
  double game = 0;
  node.OnFrame([&](double seconds) {
    ++frames;
    game += seconds;
    if (frames == 5) node.Destroy();
  });
  host::SetTimeScale(2);
  Advance(0.05);
  EXPECT_EQ(frames, 3);
  EXPECT_NEAR(game, 0.1, 1e-9);
  node.SetActive(false);
  Advance(1);
  EXPECT_EQ(frames, 3);
  node.SetActive(true);
  Advance(1);
  EXPECT_EQ(frames, 5);
  EXPECT_FALSE(node);
}

TEST_F(MotionTest, PointsAndStretches) {
  const Node beam = Node::Create("Beam", host::FindAny("UILayer"));
  beam.PointAt({1, 0}, 3);
  EXPECT_NEAR(beam.Turn(), -90, 1e-9);
  EXPECT_EQ(beam.Scale(), (host::Vec2{1, 3}));
}

TEST_F(MotionTest, WhatReachesTheRemovalZoneGoes) {
  const Node layer = host::FindAny("UILayer"), movers = Node::Create("Movers", layer);
  const Node zone = Node::Create("Zone", layer);
  zone.SetSize({720, 100});
  zone.SetPos({0, 700});
  std::vector<std::string> reached;
  host::CreateRemovalZone(zone, movers, [&](Node mover) { reached.push_back(mover.Name()); });
  for (const int speed : {20, 10, 0}) {
    const Node mover = Node::Create(std::to_string(speed), movers);
    mover.OnFrame([mover, speed](double) { mover.SetPos(mover.Pos() + host::Vec2{0, 1.0 * speed}); });
  }
  Advance(3);
  EXPECT_EQ(reached, (std::vector<std::string>{"20", "10"}));
  EXPECT_EQ(movers.ChildCount(), 1);
}

TEST_F(MotionTest, MistakesNameFileAndLine) {
  for (const char* line : {R"(<Motion use="none"/>)", R"(<Motion><Track of="colour" keys="0:0"/></Motion>)",
                           R"(<Motion><Track of="x" keys="0:0 1"/></Motion>)",
                           R"(<Motion><Track of="x" keys="1:0 0:1"/></Motion>)", R"(<Motion><Step/></Motion>)"}) {
    Show("<Panel>\n" + std::string(line) + "</Panel>");
    const auto errors = TakeErrors();
    ASSERT_EQ(errors.size(), 1u) << line;
    EXPECT_THAT(errors[0], testing::HasSubstr(".xml:2: "));
  }
}

}  // namespace
