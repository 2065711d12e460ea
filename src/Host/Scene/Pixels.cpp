#include "Host/Scene/Pixels.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>

#include "Host/Errors.h"

namespace host::scene {

namespace {

double Byte(uint32_t pixel, int shift) { return pixel >> shift & 0xFF; }

uint32_t Join(double a, double r, double g, double b) {
  const auto byte = [](double value) { return static_cast<uint32_t>(std::clamp(value, 0.0, 255.0) + 0.5); };
  return byte(a) << 24 | byte(r) << 16 | byte(g) << 8 | byte(b);
}

Pixels FromSurface(SDL_Surface* surface) {
  Pixels pixels(surface->w, surface->h);
  SDL_ConvertPixels(surface->w, surface->h, surface->format->format, surface->pixels, surface->pitch,
                    SDL_PIXELFORMAT_ARGB8888, pixels.data.data(), surface->w * 4);
  return pixels;
}

Pixels DrawDrawing(const PictureData& picture, int width, int height) {
  SDL_RWops* const text = SDL_RWFromConstMem(picture.drawing.data(), static_cast<int>(picture.drawing.size()));
  SDL_Surface* const surface = IMG_LoadSizedSVG_RW(text, width, height);
  SDL_RWclose(text);
  if (!surface) throw GameError("the drawing " + picture.name + " can't be read: " + SDL_GetError());
  Pixels pixels = FromSurface(surface);
  SDL_FreeSurface(surface);
  return pixels;
}

struct Span {
  double start, length;
};

// Copies a part of a picture, each new pixel being the mean of those it covers.
void Stretch(const Pixels& from, Span fromX, Span fromY, Pixels& to, int left, int top, int width, int height) {
  const double stepX = fromX.length / width, stepY = fromY.length / height;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // At least one pixel wide, so that enlarged pictures are smooth.
      const double wideX = std::max(stepX, 1.0), wideY = std::max(stepY, 1.0);
      const double x0 = fromX.start + (x + 0.5) * stepX - wideX / 2, x1 = x0 + wideX;
      const double y0 = fromY.start + (y + 0.5) * stepY - wideY / 2, y1 = y0 + wideY;
      double a = 0, r = 0, g = 0, b = 0, whole = 0;
      for (int v = static_cast<int>(std::floor(y0)); v < y1; ++v)
        for (int u = static_cast<int>(std::floor(x0)); u < x1; ++u) {
          const double weight =
              (std::min(u + 1.0, x1) - std::max<double>(u, x0)) * (std::min(v + 1.0, y1) - std::max<double>(v, y0));
          const uint32_t pixel = from.At(std::clamp(u, 0, from.width - 1), std::clamp(v, 0, from.height - 1));
          const double alpha = Byte(pixel, 24) * weight;
          a += alpha;
          r += alpha * Byte(pixel, 16);
          g += alpha * Byte(pixel, 8);
          b += alpha * Byte(pixel, 0);
          whole += weight;
        }
      if (a > 0) to.At(left + x, top + y) = Join(a / whole, r / a, g / a, b / a);
    }
  }
}

Pixels DrawNineParts(const Pixels& from, const std::array<double, 4>& slice, int width, int height, double scale) {
  // Corners keep their size unless the whole is smaller than they are.
  const double shrinkX = std::min(1.0, width / std::max(1.0, (slice[0] + slice[2]) * scale));
  const double shrinkY = std::min(1.0, height / std::max(1.0, (slice[1] + slice[3]) * scale));
  const double fromX[] = {0, slice[0] * scale, from.width - slice[2] * scale, double(from.width)};
  const double fromY[] = {0, slice[1] * scale, from.height - slice[3] * scale, double(from.height)};
  const int toX[] = {0, int(slice[0] * scale * shrinkX + 0.5), width - int(slice[2] * scale * shrinkX + 0.5), width};
  const int toY[] = {0, int(slice[1] * scale * shrinkY + 0.5), height - int(slice[3] * scale * shrinkY + 0.5), height};
  Pixels to(width, height);
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column)
      if (toX[column + 1] > toX[column] && toY[row + 1] > toY[row])
        Stretch(from, {fromX[column], fromX[column + 1] - fromX[column]}, {fromY[row], fromY[row + 1] - fromY[row]}, to,
                toX[column], toY[row], toX[column + 1] - toX[column], toY[row + 1] - toY[row]);
  return to;
}

}  // namespace

uint32_t ToPixel(Color color) { return Join(color.a * 255, color.r * 255, color.g * 255, color.b * 255); }

void Blend(uint32_t& under, uint32_t over, double share) {
  const double above = Byte(over, 24) * share / 255;
  if (above <= 0) return;
  const double below = Byte(under, 24) / 255 * (1 - above), alpha = above + below;
  const auto mix = [&](int shift) { return (Byte(over, shift) * above + Byte(under, shift) * below) / alpha; };
  under = Join(alpha * 255, mix(16), mix(8), mix(0));
}

Pixels DrawPicture(const PictureData& picture, const PictureLook& look, int width, int height, double scale) {
  const bool parts = look.slice != std::array<double, 4>{};
  if (!picture.pixels) {
    if (!parts) {
      // The library keeps a drawing's proportions: one that is to be distorted is drawn large enough and stretched.
      const double share = std::max(width / picture.size.x, height / picture.size.y);
      const int wide = int(picture.size.x * share + 0.5), high = int(picture.size.y * share + 0.5);
      if (std::abs(wide - width) <= 1 && std::abs(high - height) <= 1) return DrawDrawing(picture, width, height);
      const Pixels whole = DrawDrawing(picture, wide, high);
      Pixels to(width, height);
      Stretch(whole, {0, double(whole.width)}, {0, double(whole.height)}, to, 0, 0, width, height);
      return to;
    }
    const Pixels whole = DrawDrawing(picture, std::max(1, int(picture.size.x * scale + 0.5)),
                                     std::max(1, int(picture.size.y * scale + 0.5)));
    return DrawNineParts(whole, look.slice, width, height, scale);
  }
  const Pixels whole = FromSurface(picture.pixels.get());
  if (parts) return DrawNineParts(whole, look.slice, width, height, 1);
  Pixels to(width, height);
  Stretch(whole, {0, double(whole.width)}, {0, double(whole.height)}, to, 0, 0, width, height);
  return to;
}

void ApplyMaterial(Pixels& pixels, const Material& material) {
  const Color color = material.color, light = material.light;
  for (uint32_t& pixel : pixels.data) {
    if (pixel >> 24 == 0) continue;
    const double r = Byte(pixel, 16), g = Byte(pixel, 8), b = Byte(pixel, 0), grey = 0.3 * r + 0.59 * g + 0.11 * b;
    const auto change = [&](double part, double factor, double lit) {
      return std::lerp(std::lerp(grey, part, material.saturation) * factor, lit * 255, material.lightShare);
    };
    pixel = Join(Byte(pixel, 24) * color.a, change(r, color.r, light.r), change(g, color.g, light.g),
                 change(b, color.b, light.b));
  }
}

void CutCircle(Pixels& pixels, double share) {
  const double end = share * 2 * M_PI;
  for (int y = 0; y < pixels.height; ++y)
    for (int x = 0; x < pixels.width; ++x) {
      uint32_t& pixel = pixels.At(x, y);
      if (pixel >> 24 == 0) continue;
      const double right = x + 0.5 - pixels.width / 2.0, up = pixels.height / 2.0 - y - 0.5;
      double angle = std::atan2(right, up);
      if (angle < 0) angle += 2 * M_PI;
      const double kept = std::clamp((end - angle) * std::hypot(right, up) + 0.5, 0.0, 1.0);
      pixel = (pixel & 0xFFFFFF) | static_cast<uint32_t>(Byte(pixel, 24) * kept) << 24;
    }
}

}  // namespace host::scene
