#include "Host/Scene/Press.h"

#include "Host/Pointing.h"
#include "TemplateKit.h"

using host::Node;

namespace {

class PressTest : public TemplateTest {
 protected:
  std::function<void()> Note(char sign) {
    return [this, sign] { m_Seen += sign; };
  }
  host::PressHook Hook() {
    return {[this] { m_Seen += '('; }, [this](bool tap) { m_Seen += tap ? ')' : 'x'; }, [this] { m_Seen += '.'; }};
  }
  // Two buttons side by side on a screen, and one picture-less panel over both.
  Node Buttons() {
    const Node screen = Show(R"(<Panel stretch="0">
      <Button name="Left" style="button" x="-150" text="Left"/><Button name="Right" style="button" x="150"/><Panel name="Over" stretch="0"/></Panel>)");
    screen.SetScreenRoot(true);
    return screen;
  }
  std::string m_Seen;
};

TEST_F(PressTest, OneActionAButtonAndTheHookApart) {
  const Node left = Buttons().Find("Left");
  left.OnPress(Note('a'));
  left.OnPress(Note('b'));
  left.SetHook(Hook());
  Press(left.Find("Text"));
  EXPECT_EQ(m_Seen, "()b");
  left.ClearHook();
  left.OnPress({});
  Press(left);
  EXPECT_EQ(m_Seen, "()b");

  left.OnPress(Note('c'));
  left.SetHook(Hook());
  const Node copy = left.Clone();
  EXPECT_FALSE(copy.HasPress());
  copy.SetParent(left.Parent(), host::Place::Local);
  Press(left);  // the bare copy lies over it
  EXPECT_EQ(m_Seen, "()b");
}

TEST_F(PressTest, ShownOpaqueTakingAndEnabledAreApart) {
  const Node screen = Buttons(), left = screen.Find("Left"), over = screen.Find("Over");
  left.OnPress(Note('l'));
  over.OnPress(Note('o'));
  over.SetOpacity(0);
  Press(left);
  over.SetTakesPresses(false);
  Press(left);
  left.SetEnabled(false);
  Press(left);
  left.SetEnabled(true);
  left.SetActive(false);
  Press(left);
  left.SetActive(true);
  left.SetAlpha(0);
  left.Press();
  EXPECT_EQ(m_Seen, "oll");
}

TEST_F(PressTest, TheReleaseGoesToTheNodeThatTookThePress) {
  const Node screen = Buttons(), left = screen.Find("Left"), right = screen.Find("Right");
  left.SetHook(Hook());
  left.OnPress(Note('l'));
  right.SetHook(Hook());
  right.OnPress(Note('r'));
  host::PressAt(210, 640);
  host::Advance(0.05);
  left.SetActive(false);
  host::ReleaseAt(510, 640);
  EXPECT_EQ(m_Seen, "(...)");

  // Gone: the next press starts clean.
  m_Seen.clear();
  host::PressAt(510, 640);
  right.Destroy();
  host::ReleaseAt(510, 640);
  left.SetActive(true);
  Press(left);
  EXPECT_EQ(m_Seen, "(()l");
}

TEST_F(PressTest, WhatActsIsDrawnSmallerUnderTheFinger) {
  const auto scale = [](Node node) {
    const auto& shown = host::scene::InSight();
    return std::ranges::find(shown, host::scene::Record::Of(node), &host::scene::Shown::record)->matrix.a;
  };
  const struct {
    const char* what;
    const char* form;
    const char* pressed;
    const char* answers;
    double scale;
  } cases[] = {
      {"a tab", R"(<Panel name="Tab" w="100" h="80" color="#204060"/>)", "Tab", "Tab", 0.95},
      {"the clear cover of a card",
       R"(<Panel name="Card" w="200" h="280" color="#204060"><Panel name="Cover" stretch="0"/></Panel>)", "Card/Cover",
       "Card", 0.95},
      {"the ground of a long row",
       R"(<Panel name="Row" w="700" h="90"><Panel name="BG" stretch="0" color="#204060"/><Text name="Name"/></Panel>)",
       "Row/BG", "Row", 0.98},
      {"a button in a frame",
       R"(<Panel name="Frame" w="400" h="90"><Panel name="Buy" w="200" h="80" color="#204060"/></Panel>)", "Frame/Buy",
       "Frame", 1},
      {"a backdrop", R"(<Panel name="Back" stretch="0" color="#204060"/>)", "Back", "Back", 1},
  };
  for (const auto& each : cases) {
    const Node screen = Show("<Panel stretch=\"0\">" + std::string(each.form) + "</Panel>");
    const Node pressed = screen.Find(each.pressed), answers = screen.Find(each.answers);
    Hold(pressed);
    EXPECT_EQ(scale(answers), 1) << each.what << " without an action";
    LetGo();
    pressed.OnPress(Note('p'));
    Hold(pressed);
    EXPECT_NEAR(scale(answers), each.scale, 1e-9) << each.what;
    host::DragTo(1, 1);
    EXPECT_EQ(scale(answers), 1) << each.what << " while the finger is elsewhere";
    host::DragTo(360, 640);
    EXPECT_NEAR(scale(answers), each.scale, 1e-9) << each.what << " under the finger again";
    if (pressed != answers) pressed.Destroy();
    LetGo();
    EXPECT_EQ(scale(answers), 1) << each.what << " after the press";
    screen.Destroy();
  }
}

TEST_F(PressTest, BesideThePictureAPressReachesOnlyWhatFillsTheScreen) {
  const Node screen = Show(R"(<Panel stretch="0"><Panel name="Ground" stretch="0" color="#204060"/>
      <Panel name="Edge" at="left" w="200" h="200" color="#FFFFFF"/></Panel>)");
  screen.Find("Ground").OnPress(Note('g'));
  screen.Find("Edge").OnPress(Note('e'));
  for (const double x : {-300, 10, 1000}) {
    host::PressAt(x, 640);
    host::ReleaseAt(x, 640);
  }
  EXPECT_EQ(m_Seen, "geg");
  host::PressAt(360, 900);
  host::scene::PointerLost();
  EXPECT_EQ(m_Seen, "geg");

  const Node upper = Show(R"(<Panel stretch="0" color="#204060"/>)");
  upper.OnPress([&] { upper.SetActive(false); });
  ClickOn({-700, 0}, 2, 0.2);
  EXPECT_EQ(m_Seen, "geg") << "a double click closes one pop-up, not both";
  Advance(1);
  ClickOn({-700, 0}, 1, 0);
  EXPECT_EQ(m_Seen, "gegg");
}

TEST_F(PressTest, WhatWorksWhileItIsHeldLooksSoBesideTheFingerToo) {
  const Node left = Buttons().Find("Left");
  left.SetHook(Hook());
  host::PressAt(210, 640);
  host::DragTo(210, 900);
  host::NextFrame();
  EXPECT_EQ(m_Seen, "(.");
  EXPECT_EQ(host::scene::UnderFinger(), host::scene::Record::Of(left));
  LetGo();
  EXPECT_EQ(host::scene::UnderFinger(), nullptr);
}

TEST_F(PressTest, SwitchingOtherHooksOffLeavesTheHeldOne) {
  const Node screen = Buttons(), left = screen.Find("Left"), right = screen.Find("Right");
  left.SetHook({[&] { right.SetHookOn(false); }, [&](bool) { right.SetHookOn(true); }, Note('.')});
  right.SetHook(Hook());
  host::PressAt(210, 640);
  host::NextFrame();
  Press(right);  // a second finger
  EXPECT_EQ(m_Seen, ".()");
}

TEST_F(PressTest, AHandlerMayCloseItsScreenAndOpenItAgain) {
  auto open = std::make_shared<std::function<void()>>();
  Node screen;
  int count = 0;
  *open = [&, open] {
    screen = Buttons();
    screen.Find("Left").OnPress([&, open] {
      screen.Destroy();
      (*open)();
      ++count;
    });
  };
  (*open)();
  const Node old = screen;
  Press(screen.Find("Left"));
  EXPECT_FALSE(old);
  Press(screen.Find("Left"));
  EXPECT_EQ(count, 2);
  *open = {};
}

TEST_F(PressTest, AQuickClickIsMeantForTheButtonOfTheOneBefore) {
  const auto takePlace = [](Node left, Node right) {
    right.SetPos(left.Pos());
    left.SetActive(false);
  };
  Node mask;
  const auto shut = [&](Node, Node right) {
    mask = host::CreateMask(host::FindAny("UILayer"), right, [this](bool) { m_Seen += '-'; });
  };
  const struct {
    const char* found;  // by the second click
    std::function<void(Node left, Node right)> does;
    double after;
    host::Vec2 at;
    const char* seen;
  } cases[] = {
      {"the same button", {}, 0.1, {-55, 0}, "ll"},
      {"another one in its place", takePlace, 0.1, {-55, 0}, "l"},
      {"that one when he has seen it", takePlace, 0.75, {-55, 0}, "lr"},
      {"another screen", [this](Node, Node) { Buttons().Find("Left").OnPress(Note('?')); }, 0.1, {-55, 0}, "l"},
      {"a neighbour", {}, 0.1, {-45, 0}, "lr"},
      {"a mask with its hole elsewhere", shut, 0.1, {-55, 0}, "l"},
  };
  for (const auto& each : cases) {
    const Node screen = Buttons(), left = screen.Find("Left"), right = screen.Find("Right");
    right.SetPos({50, 0});
    right.OnPress(Note('r'));
    left.OnPress([&] {
      m_Seen += 'l';
      if (each.does) each.does(left, right);
    });
    host::scene::PointerDown({-55, 0});
    host::scene::PointerUp();
    host::Advance(each.after);
    host::scene::PointerDownAgain(each.at);
    host::scene::PointerUp();
    EXPECT_EQ(std::exchange(m_Seen, {}), each.seen) << each.found;
    mask.Destroy();
  }
}

TEST_F(PressTest, AClickDuringALongFrameIsAQuickOne) {
  const struct {
    int frames;  // between two clicks, whatever the time that they take
    const char* seen;
  } cases[] = {{1, "l"}, {30, "lr"}};
  for (const auto& [frames, seen] : cases) {
    const Node screen = Buttons(), left = screen.Find("Left"), right = screen.Find("Right");
    right.SetPos(left.Pos());
    right.OnPress(Note('r'));
    right.SetActive(false);
    left.OnPress([&] {
      m_Seen += 'l';
      right.SetActive(true);
    });
    host::Advance(1);
    for (int click = 0; click < 2; ++click) {
      host::scene::PointerClick({-150, 0});
      host::scene::PointerUp();
      for (int frame = 0; frame < frames; ++frame) host::NextFrame();
    }
    EXPECT_EQ(std::exchange(m_Seen, {}), seen);
    screen.Destroy();
  }
}

TEST_F(PressTest, WhoTapsOnPressesNothingThatTakesForGood) {
  const struct {
    const char* what;
    double rest;  // after the click that brings the careful button
    const char* seen;
  } cases[] = {{"taps on", 0.5, "l"}, {"has rested, and goes on with that one", 1.05, "lrrr"}};
  for (const auto& [what, rest, seen] : cases) {
    const Node screen = Buttons(), left = screen.Find("Left"), right = screen.Find("Right");
    right.SetPos(left.Pos());
    right.SetActive(false);
    right.OnPress(Note('r'));
    right.SetCareful();
    left.OnPress([&] {
      m_Seen += 'l';
      right.SetActive(true);
    });
    host::Advance(1);
    ClickOn({-150, 0}, 1, rest);
    ClickOn({-150, 0}, 3, 0.5);
    EXPECT_EQ(std::exchange(m_Seen, {}), seen) << what;
    screen.Destroy();
  }
}

TEST_F(PressTest, QuickClicksPopOneBalloonAfterTheOther) {
  const Node screen = Buttons();
  for (const Node balloon : {screen.Find("Left"), screen.Find("Right")}) {
    balloon.SetPos({0, 0});
    balloon.SetHook({[this, balloon] {
                       m_Seen += balloon.Name()[0];
                       balloon.Destroy();
                     },
                     {},
                     {}});
  }
  for (const auto down : {host::scene::PointerDown, host::scene::PointerDownAgain}) {
    down({});
    host::scene::PointerUp();
  }
  EXPECT_EQ(m_Seen, "RL");
}

TEST_F(PressTest, TheAfterTapCallFollowsTheHandlerAndComesOnce) {
  const Node screen = Buttons(), left = screen.Find("Left"), right = screen.Find("Right");
  left.OnPress([&] {
    EXPECT_TRUE(host::InsidePress());
    m_Seen += 'l';
    host::AfterTap(left, Note('2'));  // armed while the tap runs: for the next one
  });
  right.SetHook({[&] { screen.Destroy(); }, {}, {}});
  host::AfterTap(screen, [&] {
    m_Seen += '1';
    EXPECT_TRUE(host::InsidePress());
  });
  EXPECT_FALSE(host::InsidePress());
  Press(left);
  EXPECT_EQ(m_Seen, "l1");
  Press(right);  // closes the screen at the press
  EXPECT_EQ(m_Seen, "l12");
}

TEST_F(PressTest, AFailingHandlerHarmsNothing) {
  const Node left = Buttons().Find("Left");
  host::AfterTap(left, Note('1'));
  left.OnPress([] { throw host::GameError("no such hero"); });
  Press(left);
  EXPECT_EQ(m_Seen, "1");
  EXPECT_FALSE(host::InsidePress());
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(PressTest, TheFrontmostTakesThePress) {
  const Node screen = Buttons(), left = screen.Find("Left"), right = screen.Find("Right");
  left.OnPress(Note('l'));
  right.OnPress(Note('r'));
  right.SetPos({-150, 0});
  Press(left);
  left.SetSortOrder(30, true);
  Press(left);
  left.SetSortOrder(30, false);
  Press(left);
  left.ClearSortOrder();
  right.SetSortOrder(-5, true);
  Press(left);
  EXPECT_EQ(m_Seen, "rlrl");
}

TEST_F(PressTest, TogglesAndSlidersReport) {
  const Node screen = Show(R"(<Panel stretch="0">
    <Toggle name="Sound" y="200" w="100" h="80" color="#FFFFFF" on="true"><Panel name="On"/><Panel name="Off"/></Toggle>
    <Slider name="Bar" w="400" h="40" color="#FFFFFF" value="0.25"><Panel name="Handle" w="20" h="20"/></Slider></Panel>)");
  const Node sound = screen.Find("Sound"), bar = screen.Find("Bar"), handle = bar.Find("Handle");
  EXPECT_TRUE(sound.On() && !sound.Find("Off").Active());
  sound.OnToggle([this](bool on) { m_Seen += on ? '1' : '0'; });
  Press(sound);
  sound.SetOn(false);
  sound.SetOn(true);
  EXPECT_EQ(m_Seen, "01");
  EXPECT_FALSE(sound.Find("Off").Active());

  EXPECT_DOUBLE_EQ(handle.WorldPos().x, -1);
  Press(bar);  // only shows its value
  EXPECT_DOUBLE_EQ(bar.Value(), 0.25);
  std::vector<double> values;
  bar.OnValue([&](double value) { values.push_back(value); });
  host::PressAt(360, 640);
  host::DragTo(460, 700);
  host::ReleaseAt(2000, 640);
  EXPECT_EQ(values, (std::vector<double>{0.5, 0.75, 1}));
  EXPECT_DOUBLE_EQ(handle.WorldPos().x, 2);
  bar.SetValue(-3);
  EXPECT_DOUBLE_EQ(bar.Value(), 0);
}

TEST_F(PressTest, APressWhoseReleaseIsLostEndsAndDoesNothing) {
  const Node left = Buttons().Find("Left");
  left.OnPress(Note('l'));
  left.SetHook({{}, [this](bool) { m_Seen += ')'; }, [this] { m_Seen += '.'; }});
  Hold(left);
  host::NextFrame();
  host::scene::PointerLost();
  host::NextFrame();
  EXPECT_EQ(m_Seen, ".)");
}

TEST_F(PressTest, TheMaskLeavesAHoleOverItsTarget) {
  const Node screen = Buttons(), left = screen.Find("Left"), right = screen.Find("Right");
  left.OnPress(Note('l'));
  right.OnPress(Note('r'));
  const Node layer = host::FindAny("UILayer");
  host::CreateCatcher(layer, Note('c'));
  const Node mask = host::CreateMask(layer, right, [this](bool reached) { m_Seen += reached ? '+' : '-'; });
  Press(left);
  Press(right);
  EXPECT_EQ(m_Seen, "-c+cr");
  m_Seen.clear();
  right.SetPos({150, 300});  // the hole follows
  Press(right);
  EXPECT_EQ(m_Seen, "+cr");
  m_Seen.clear();
  left.SetPos(right.Pos());  // a neighbour in the hole stays blocked
  left.MoveLast();
  Press(left);
  EXPECT_EQ(m_Seen, "-c");
  right.Destroy();
  m_Seen.clear();
  Press(left);
  EXPECT_EQ(m_Seen, "cl");
  mask.Destroy();
  Press(left);
  EXPECT_EQ(m_Seen, "clcl");
}

}  // namespace
