#pragma once
#include <cstdint>
#include <vector>

#include "Host/Scene/Paragraph.h"
#include "Host/Scene/PictureData.h"
#include "Host/Scene/Theme.h"

namespace host::scene {

// A drawn picture on its way to a texture: alpha, red, green, blue in one number a pixel, colours not multiplied by
// alpha.
struct Pixels {
  Pixels() = default;
  Pixels(int w, int h) : width(w), height(h), data(static_cast<size_t>(w) * h) {}
  uint32_t& At(int x, int y) { return data[static_cast<size_t>(y) * width + x]; }
  uint32_t At(int x, int y) const { return data[static_cast<size_t>(y) * width + x]; }

  int width = 0, height = 0;
  std::vector<uint32_t> data;  // the drawn thing lies in the middle; shadows and outlines reach beyond it
};

uint32_t ToPixel(Color color);
void Blend(uint32_t& under, uint32_t over, double share);

// A box of that size in pixels; `scale` is for its lengths.
Pixels DrawBox(const BoxLook& look, int width, int height, double scale);
// The letters of a text, as a block as wide as its longest line.
Pixels DrawText(const TextLook& text, const Paragraph& paragraph, Color color, double scale);
// A picture stretched to that size, or put together of nine parts.
Pixels DrawPicture(const PictureData& picture, const PictureLook& look, int width, int height, double scale);

void ApplyMaterial(Pixels& pixels, const Material& material);
void CutCircle(Pixels& pixels, double share);  // leaves a piece of cake, clockwise from the top

}  // namespace host::scene
