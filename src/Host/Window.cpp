#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <utility>

#include "Host/Errors.h"
#include "Host/Frame.h"
#include "Host/Host.h"
#include "Host/Scene/Canvas.h"
#include "Host/Scene/Press.h"
#include "Host/Scene/Scroll.h"
#include "Host/Text.h"

// What the window hears: pointer, keys, its own size and its end.
namespace host {
namespace {

std::function<void()> g_Returned;
bool g_Composes = false;  // the input method
bool g_Commands = false;  // a key that is held with Control: some layouts let it type its letter, too

Vec2 FromMiddle(int x, int y) { return scene::Canvas::Instance().ToUnits(x, y) - Vec2{360, 640}; }

void Paste() {
  char* text = SDL_GetClipboardText();
  if (text) TypeText(text);
  SDL_free(text);
}

// The key of a letter. Where letters aren't Latin, as in Russian, it is the one that has it in an English layout.
bool IsLetter(const SDL_Keysym& key, char letter) {
  return key.sym < 0x80 ? key.sym == letter : key.scancode == SDL_SCANCODE_A + letter - 'a';
}

void HearKey(const SDL_KeyboardEvent& key) {
  using scene::FieldKey;
  static const std::map<SDL_Keycode, FieldKey> keys{
      {SDLK_LEFT, FieldKey::Left},    {SDLK_RIGHT, FieldKey::Right},    {SDLK_HOME, FieldKey::Start},
      {SDLK_END, FieldKey::End},      {SDLK_BACKSPACE, FieldKey::Back}, {SDLK_DELETE, FieldKey::Delete},
      {SDLK_RETURN, FieldKey::Enter}, {SDLK_KP_ENTER, FieldKey::Enter}, {SDLK_ESCAPE, FieldKey::Leave}};
  const auto sign = key.keysym.sym;
  const bool control = key.keysym.mod & KMOD_CTRL;
  g_Commands = control && !(sign & SDLK_SCANCODE_MASK);
  if (control && IsLetter(key.keysym, 'v')) return Paste();
  if (control && IsLetter(key.keysym, 'a')) return PressKey(FieldKey::MarkAll);
  if (sign == SDLK_TAB) return PressKey(key.keysym.mod & KMOD_SHIFT ? FieldKey::Previous : FieldKey::Next);
  const auto found = keys.find(sign);
  if (found == keys.end() || (found->second == FieldKey::Enter && key.repeat)) return;
  PressKey(found->second);
}

// Both in characters. Some methods mark a part and some only say where their caret is: it stands at the end of it.
void HearComposition(const char* text, int start, int length) {
  g_Composes = *text;
  scene::Compose(text, start < 0 ? CountCharacters(text) : start + std::max(length, 0));
}

// Two fingers on a touchpad go up and down and sideways at once: the longer way counts.
void HearWheel(double right, double up) {
  int x = 0, y = 0;
  SDL_GetMouseState(&x, &y);
  const bool sideways = std::abs(right) > std::abs(up);
  scene::Record* const scroll = scene::WheeledAbove(scene::Touched(FromMiddle(x, y)), sideways);
  if (scroll) scene::Wheel(*scroll, sideways ? -right : up);
}

void HearWindow(const SDL_WindowEvent& event) {
  const bool uncovered = event.event == SDL_WINDOWEVENT_EXPOSED;
  if (uncovered || event.event == SDL_WINDOWEVENT_SIZE_CHANGED) scene::Canvas::Instance().Resize();
  if (event.event == SDL_WINDOWEVENT_FOCUS_LOST || !scene::Canvas::Instance().IsSeen()) scene::PointerLost();
  if (event.event == SDL_WINDOWEVENT_RESTORED && g_Returned) g_Returned();
}

void Hear(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      return Quit();
    case SDL_WINDOWEVENT:
      return HearWindow(event.window);
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_LEFT) scene::PointerClick(FromMiddle(event.button.x, event.button.y));
      return;
    case SDL_MOUSEMOTION:
      return scene::PointerMove(FromMiddle(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) scene::PointerUp();
      return;
    case SDL_MOUSEWHEEL:
      return HearWheel(event.wheel.preciseX, event.wheel.preciseY);
    case SDL_KEYDOWN:
      return HearKey(event.key);
    case SDL_KEYUP:
      g_Commands = false;
      return;
    case SDL_TEXTINPUT:
      g_Composes = false;
      return g_Commands ? void() : TypeText(event.text.text);
    case SDL_TEXTEDITING:
      return HearComposition(event.edit.text, event.edit.start, event.edit.length);
    case SDL_TEXTEDITING_EXT:
      HearComposition(event.editExt.text, event.editExt.start, event.editExt.length);
      return SDL_free(event.editExt.text);
    default:
      return;
  }
}

// The input method works only while a field has the focus, gives up what the field has given up, and shows its words
// below the caret.
void TellMethod() {
  const scene::Record* field = scene::Focused();
  if (std::exchange(g_Composes, scene::IsComposing()) && !scene::IsComposing()) SDL_StopTextInput();
  if (!field) return SDL_IsTextInputActive() ? SDL_StopTextInput() : void();
  if (!SDL_IsTextInputActive()) SDL_StartTextInput();
  static SDL_Rect told;
  const SDL_Rect caret = scene::Canvas::Instance().InWindow(scene::CaretOnScreen(*field));
  if (SDL_RectEquals(&caret, &told)) return;
  told = caret;
  SDL_SetTextInputRect(&told);
}

}  // namespace

void OnReturnFromBackground(std::function<void()> action) { g_Returned = std::move(action); }

namespace frame {

void ReadWindow() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) Guard([&] { Hear(event); });
  TellMethod();
}

void StopWindow() { g_Returned = nullptr; }

}  // namespace frame
}  // namespace host
