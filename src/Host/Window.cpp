#include <SDL.h>

#include <functional>

#include "Host/Errors.h"
#include "Host/Frame.h"
#include "Host/Host.h"
#include "Host/Scene/Canvas.h"
#include "Host/Scene/Press.h"
#include "Host/Scene/Scroll.h"

// What the window hears: pointer, keys, its own size and its end.
namespace host {
namespace {

std::function<void()> g_Returned;

Vec2 FromMiddle(int x, int y) { return scene::Canvas::Instance().ToUnits(x, y) - Vec2{360, 640}; }

void Paste(scene::Record& input) {
  char* text = SDL_GetClipboardText();
  if (text) scene::TypeInto(input, text);
  SDL_free(text);
}

void HearKey(const SDL_KeyboardEvent& key) {
  scene::Record* input = scene::Focused();
  const auto sign = key.keysym.sym;
  if (sign == SDLK_TAB) return scene::FocusNext(key.keysym.mod & KMOD_SHIFT);
  if (!input) return;
  if (sign == SDLK_BACKSPACE)
    scene::EraseLast(*input);
  else if ((sign == SDLK_RETURN || sign == SDLK_KP_ENTER) && !key.repeat)
    scene::Enter(*input);
  else if (sign == SDLK_ESCAPE)
    scene::Focus(nullptr);
  else if (sign == SDLK_v && (key.keysym.mod & KMOD_CTRL))
    Paste(*input);
}

void HearClick(const SDL_MouseButtonEvent& click) {
  if (click.button != SDL_BUTTON_LEFT) return;
  const Vec2 point = FromMiddle(click.x, click.y);
  click.clicks > 1 ? scene::PointerDownAgain(point) : scene::PointerDown(point);
}

void HearWheel(double steps) {
  int x = 0, y = 0;
  SDL_GetMouseState(&x, &y);
  if (scene::Record* scroll = scene::WheeledAbove(scene::Touched(FromMiddle(x, y)))) scene::Wheel(*scroll, steps);
}

void HearWindow(const SDL_WindowEvent& event) {
  const bool uncovered = event.event == SDL_WINDOWEVENT_EXPOSED;
  if (uncovered || event.event == SDL_WINDOWEVENT_SIZE_CHANGED) scene::Canvas::Instance().Resize();
  if (event.event == SDL_WINDOWEVENT_RESTORED && g_Returned) g_Returned();
}

void Hear(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      return Quit();
    case SDL_WINDOWEVENT:
      return HearWindow(event.window);
    case SDL_MOUSEBUTTONDOWN:
      return HearClick(event.button);
    case SDL_MOUSEMOTION:
      return scene::PointerMove(FromMiddle(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) scene::PointerUp();
      return;
    case SDL_MOUSEWHEEL:
      return HearWheel(event.wheel.preciseY);
    case SDL_KEYDOWN:
      return HearKey(event.key);
    case SDL_TEXTINPUT:
      return TypeText(event.text.text);
    default:
      return;
  }
}

}  // namespace

void OnReturnFromBackground(std::function<void()> action) { g_Returned = std::move(action); }

namespace frame {

void ReadWindow() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) Guard([&] { Hear(event); });
  if (const bool types = scene::Focused(); types != (SDL_IsTextInputActive() == SDL_TRUE))
    types ? SDL_StartTextInput() : SDL_StopTextInput();
}

void StopWindow() { g_Returned = nullptr; }

}  // namespace frame
}  // namespace host
