#include <algorithm>
#include <cmath>

#include "Host/Scene/Pixels.h"

// Boxes: rounded rectangles with a gradient, a border, the edge they stand on, a light above and a shadow below.
namespace host::scene {

namespace {

constexpr double ShadowDark = 0.42, ShadowDrop = 0.4;

struct Rounded {
  double left, top, right, bottom, radius;
  // How far a point lies outside of the outline; negative inside.
  double Distance(double x, double y) const {
    const double dx = std::max(left + radius - x, x - right + radius);
    const double dy = std::max(top + radius - y, y - bottom + radius);
    return std::min(std::max(dx, dy), 0.0) + std::hypot(std::max(dx, 0.0), std::max(dy, 0.0)) - radius;
  }
  double Cover(double x, double y) const { return std::clamp(0.5 - Distance(x, y), 0.0, 1.0); }
  Rounded Inner(double by) const { return {left + by, top + by, right - by, bottom - by, std::max(radius - by, 0.0)}; }
};

Color Mix(Color from, Color to, double share) {
  return {std::lerp(from.r, to.r, share), std::lerp(from.g, to.g, share), std::lerp(from.b, to.b, share),
          std::lerp(from.a, to.a, share)};
}

}  // namespace

Pixels DrawBox(const BoxLook& look, int width, int height, double scale) {
  const double spread = look.shadow * scale, drop = spread * ShadowDrop;
  const int edge = spread > 0 ? static_cast<int>(std::ceil(spread + drop)) : 0;
  Pixels pixels(width + 2 * edge, height + 2 * edge);

  const double most = std::min(width, height) / 2.0;
  const Rounded whole{0, 0, double(width), double(height), std::min(look.radius * scale, most)};
  Rounded face = whole;
  face.bottom -= look.lip * scale;
  face.radius = std::min(face.radius, std::max((face.bottom - face.top) / 2, 0.0));
  const double border = look.border * scale;
  const Rounded inner = face.Inner(border), glow = inner.Inner(std::max(1.5 * scale, 1.0));
  const uint32_t lip = ToPixel(look.lipColor), borderColor = ToPixel(look.borderColor);
  const bool filled = look.top.a > 0 || look.bottom.a > 0;

  const auto draw = [&](int column, int row, uint32_t fill, double shine) {
    const double x = column - edge + 0.5, y = row - edge + 0.5;
    uint32_t pixel = 0;
    if (spread > 0) {
      // Below the box itself there is no shadow: it would darken what shines through.
      const double away = whole.Distance(x, y - drop) / spread, outside = 1 - whole.Cover(x, y);
      const double dark = std::clamp((1 - away) / 2, 0.0, 1.0);
      pixel = static_cast<uint32_t>(255 * ShadowDark * dark * dark * (3 - 2 * dark) * outside) << 24;
    }
    if (look.lip > 0) Blend(pixel, lip, whole.Cover(x, y));
    if (border > 0) Blend(pixel, borderColor, face.Cover(x, y) * (filled ? 1 : 1 - inner.Cover(x, y)));
    if (filled) {
      const double cover = inner.Cover(x, y);
      if (border > 0 && fill >> 24 < 255) {
        // What is seen through the fill is the ground behind, not the border.
        const auto kept = static_cast<uint32_t>((pixel >> 24) * (1 - cover));
        pixel = (pixel & 0xFFFFFF) | kept << 24;
      }
      Blend(pixel, fill, cover);
      if (shine > 0) Blend(pixel, 0xFFFFFFFF, shine * cover * (1 - glow.Cover(x, y)));
    }
    return pixel;
  };

  // Between the corners all pixels of a row are alike.
  const int corner = edge + static_cast<int>(std::ceil(std::max({whole.radius, border, spread}))) + 2;
  const int middle = pixels.width - 2 * corner;
  for (int row = 0; row < pixels.height; ++row) {
    const double down = std::clamp((row - edge + 0.5 - border) / std::max(inner.bottom - inner.top, 1.0), 0.0, 1.0);
    const uint32_t fill = ToPixel(Mix(look.top, look.bottom, down));
    const double shine = look.shine * std::clamp(1 - 2.5 * down, 0.0, 1.0);
    uint32_t* const line = &pixels.At(0, row);
    if (middle <= 0) {
      for (int x = 0; x < pixels.width; ++x) line[x] = draw(x, row, fill, shine);
      continue;
    }
    for (int x = 0; x < corner; ++x) line[x] = line[pixels.width - 1 - x] = draw(x, row, fill, shine);
    std::fill_n(line + corner, middle, draw(corner, row, fill, shine));
  }
  return pixels;
}

}  // namespace host::scene
