#pragma once
#include <SDL_ttf.h>

#include <cstdint>

namespace host::scene {

// One font in one size.
using Font = TTF_Font;
// Of a family that Fonts.cpp names; at that size until the next call for one of its kind. Null: it isn't installed.
Font* OpenFont(int family, bool bold, double pixels, int outline = 0);

struct Glyph {
  int family = 0;       // the first one that has the letter
  float advance = 0.5;  // how far it leads on, as a share of the text's size
};
const Glyph& GlyphOf(uint32_t letter, bool bold);

}  // namespace host::scene
