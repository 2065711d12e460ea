#include <algorithm>
#include <cmath>

#include "Host/Scene/Fonts.h"
#include "Host/Scene/Pixels.h"
#include "Host/Text.h"

namespace host::scene {

namespace {

constexpr double Baseline = 0.88;      // from the top of a letter's square, as a share of its size
constexpr double OutlineWidth = 0.07;  // of the letter's size

void Stamp(Pixels& pixels, Font* font, const std::string& text, double x, double y, uint32_t color) {
  SDL_Surface* const letters = TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255});
  if (!letters) return;
  const int left = static_cast<int>(std::lround(x)), top = static_cast<int>(std::lround(y));
  const int fromX = std::max(0, -left), toX = std::min(letters->w, pixels.width - left);
  for (int row = std::max(0, -top); row < std::min(letters->h, pixels.height - top); ++row) {
    const auto* const line =
        reinterpret_cast<const uint32_t*>(static_cast<const char*>(letters->pixels) + row * letters->pitch);
    for (int column = fromX; column < toX; ++column)
      if (const uint32_t cover = line[column] >> 24) Blend(pixels.At(left + column, top + row), color, cover / 255.0);
  }
  SDL_FreeSurface(letters);
}

// The first `letters` letters of the text; takes them off the count.
std::string Head(const std::string& text, int& letters) {
  if (letters < 0) return text;
  std::string_view rest = text;
  for (; letters > 0 && !rest.empty(); --letters) TakeLetter(rest);
  return text.substr(0, text.size() - rest.size());
}

}  // namespace

Pixels DrawText(const TextLook& text, const Paragraph& paragraph, Color color, double scale) {
  const double size = paragraph.size * scale;
  const int outline = text.outline.a > 0 ? std::max(1, static_cast<int>(std::lround(size * OutlineWidth))) : 0;
  const int edge = outline + static_cast<int>(std::ceil(size * 0.15));  // letters may lean out of their square
  Pixels pixels(static_cast<int>(std::ceil(paragraph.extent.x * scale)) + 2 * edge,
                static_cast<int>(std::ceil(paragraph.extent.y * scale)) + 2 * edge);

  for (const bool isOutline : {true, false}) {
    if (isOutline && !outline) continue;
    int letters = text.letters;
    double foot = edge + (paragraph.lineHeight - paragraph.size) / 2 * scale + Baseline * size;
    for (const Line& line : paragraph.lines) {
      const double x = edge + text.align * (paragraph.extent.x - line.width) * scale;
      for (const Run& run : line.runs) {
        const std::string shown = Head(run.text, letters);
        Font* const font = OpenFont(run.family, text.bold, size);
        if (shown.empty() || !font) continue;
        const double left = x + run.x * scale, top = foot - TTF_FontAscent(font);
        const Color ink = run.color ? *run.color : Color{color.r, color.g, color.b, 1};
        if (isOutline)
          Stamp(pixels, OpenFont(run.family, text.bold, size, outline), shown, left - outline, top - outline,
                ToPixel(text.outline));
        else
          Stamp(pixels, font, shown, left, top, ToPixel(ink));
      }
      foot += paragraph.lineHeight * scale;
    }
  }
  return pixels;
}

}  // namespace host::scene
