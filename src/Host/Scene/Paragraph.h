#pragma once
#include "Host/Scene/Record.h"

namespace host::scene {

// Letters of one colour and one font on one line.
struct Run {
  std::string text;
  std::optional<Color> color;  // by markup; else the node's tint
  int family = 0;              // of the font
  double x = 0, width = 0;     // from the line's start
};

struct Line {
  std::vector<Run> runs;
  double width = 0;
};

// A text broken into lines for a width and, if it shrinks to fit, a height.
struct Paragraph {
  uint64_t id = 0;
  Vec2 room;        // 0: without end
  double size = 0;  // of the letters, after shrinking
  double lineHeight = 0;
  std::vector<Line> lines;
  Vec2 extent;
};

// Kept with the text until it or the room changes.
const Paragraph& Lay(const TextLook& text, Vec2 room);
// The size a text takes. `width`: where wrapped lines end; 0: nowhere.
inline Vec2 TextExtent(const TextLook& text, double width) { return Lay(text, {width, 0}).extent; }
// Where a caret can stand in a text without markup and line breaks: before, between and behind its letters.
std::vector<double> Stops(const TextLook& text);

}  // namespace host::scene
