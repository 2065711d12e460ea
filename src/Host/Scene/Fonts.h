#pragma once
#include <SDL_ttf.h>

#include <cstdint>
#include <memory>
#include <string_view>

namespace host::scene {

// One font in one size; the same file serves Latin, Chinese and signs.
using Font = TTF_Font;
// The font at that size, until the next call for one of its kind; null when the system has none.
Font* OpenFont(bool bold, double pixels, int outline = 0);

// How far a letter leads on, as a share of the text's size.
double Advance(uint32_t letter, bool bold);

// Takes the next letter off a UTF-8 text; a broken byte counts as one letter.
uint32_t TakeLetter(std::string_view& text);

}  // namespace host::scene
