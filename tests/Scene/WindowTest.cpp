#include <SDL.h>

#include "Kit/Sdl.h"
#include "TemplateKit.h"

using host::Node;

namespace {

class WindowTest : public TemplateTest {
 protected:
  WindowTest() {
    OpenWindow();
    host::NextFrame();  // hears of the window's own start
  }
  static void Happens(SDL_Event event) {
    SDL_PushEvent(&event);
    host::NextFrame();
  }
  static void PressWithControl(SDL_Keycode sign, SDL_Scancode key) {
    Happens({.key = {.type = SDL_KEYDOWN, .keysym = {.scancode = key, .sym = sign, .mod = KMOD_LCTRL}}});
    Happens({.text = {.type = SDL_TEXTINPUT, .text = "м"}});  // in some layouts
    Happens({.key = {.type = SDL_KEYUP, .keysym = {.scancode = key, .sym = sign}}});
  }
};

TEST_F(WindowTest, TextIsMarkedAndPastedInEveryLayout) {
  if (kit::StandsOnSdl3()) GTEST_SKIP();
  const Node field = Show(R"(<Panel stretch="0"><Input name="Name" w="400" h="80"/></Panel>)").Find("Name");
  Press(field);
  SDL_SetClipboardText("Ada");
  const struct {
    const char* layout;
    SDL_Keycode a, v;
    SDL_Scancode keyOfA, keyOfV;
    const char* text;
  } cases[] = {
      {"English", 'a', 'v', SDL_SCANCODE_A, SDL_SCANCODE_V, "Ada"},
      {"French", 'a', 'v', SDL_SCANCODE_Q, SDL_SCANCODE_V, "Ada"},
      {"Dvorak", 'a', 'v', SDL_SCANCODE_A, SDL_SCANCODE_PERIOD, "Ada"},
      {"Dvorak, other letters", 'a', 'k', SDL_SCANCODE_A, SDL_SCANCODE_V, "old"},
      {"Russian", 0x444, 0x43C, SDL_SCANCODE_A, SDL_SCANCODE_V, "Ada"},
      {"Hebrew", 0x5E9, 0x5D4, SDL_SCANCODE_A, SDL_SCANCODE_V, "Ada"},
  };
  for (const auto& [layout, a, v, keyOfA, keyOfV, text] : cases) {
    field.SetInput("old");
    field.MarkInput(false);
    PressWithControl(a, keyOfA);
    PressWithControl(v, keyOfV);
    EXPECT_EQ(field.Input(), text) << layout;
  }
  Happens({.text = {.type = SDL_TEXTINPUT, .text = "!"}});
  EXPECT_EQ(field.Input(), "Ada!");
}

TEST_F(WindowTest, APressEndsWhenAnotherWindowTakesTheFocus) {
  const Node button =
      Show(R"(<Panel stretch="0"><Panel name="Feed" w="200" h="80" color="#204060"/></Panel>)").Find("Feed");
  int fed = 0;
  button.SetHook({.held = [&] { ++fed; }});
  Hold(button);
  host::NextFrame();
  EXPECT_EQ(fed, 1);
  Happens({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}});
  Advance(1);
  EXPECT_EQ(fed, 1);
}

TEST_F(WindowTest, TwoFingersMoveAStripSideways) {
  if (kit::StandsOnSdl3()) GTEST_SKIP();
  const Node strip = Show(R"(<Scroll drag="x" w="800" h="1400"><Panel name="Items" w="2000" h="1400"/></Scroll>)");
  const struct {
    float right, up;
    double moved;
  } cases[] = {{1, 0.2F, -90}, {-0.5F, 0.2F, -45}, {0, -1, -135}};
  for (const auto& [right, up, moved] : cases) {
    Happens({.wheel = {.type = SDL_MOUSEWHEEL, .preciseX = right, .preciseY = up}});
    EXPECT_NEAR(strip.ScrollPos().x, moved, 1e-6);
  }
}

}  // namespace
