#include "Host/Scene/Canvas.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cmath>

#include "Host/Errors.h"
#include "Host/Scene/Pixels.h"

namespace host::scene {

namespace {
constexpr int kWidth = 720, kHeight = 1280;
}

Raster::Raster(const Pixels& pixels) : width(pixels.width), height(pixels.height) {
  texture = SDL_CreateTexture(Canvas::Instance().Renderer(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width,
                              height);
  if (!texture) return;
  SDL_UpdateTexture(texture, nullptr, pixels.data.data(), width * 4);
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  opaque = std::ranges::all_of(pixels.data, [](uint32_t pixel) { return pixel >> 24 == 255; });
}

Raster::~Raster() {
  if (texture) SDL_DestroyTexture(texture);
}

Canvas& Canvas::Instance() {
  static Canvas canvas;
  return canvas;
}

void Canvas::Open(bool window) {
  Close();
  if (window) {
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    // As high as the desktop allows, in the screen's proportions.
    SDL_Rect room{0, 0, kWidth, kHeight};
    SDL_GetDisplayUsableBounds(0, &room);
    const int height = std::min(kHeight, room.h * 9 / 10);
    m_Window = SDL_CreateWindow("Pemmix", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, height * kWidth / kHeight,
                                height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (m_Window) m_Renderer = SDL_CreateRenderer(m_Window, -1, SDL_RENDERER_PRESENTVSYNC);
    if (!m_Renderer) throw GameError(std::string("no window can be opened: ") + SDL_GetError());
  } else {
    m_Surface = SDL_CreateRGBSurfaceWithFormat(0, kWidth, kHeight, 32, SDL_PIXELFORMAT_RGB888);
    m_Renderer = SDL_CreateSoftwareRenderer(m_Surface);
  }
  Resize();
}

void Canvas::Close() {
  if (m_Renderer) SDL_DestroyRenderer(m_Renderer);
  if (m_Surface) SDL_FreeSurface(m_Surface);
  if (m_Window) SDL_DestroyWindow(m_Window);
  m_Renderer = nullptr;
  m_Surface = nullptr;
  m_Window = nullptr;
}

void Canvas::Resize() {
  int width = kWidth, height = kHeight;
  SDL_GetRendererOutputSize(m_Renderer, &width, &height);
  m_Scale = std::max(std::min(width / double(kWidth), height / double(kHeight)), 0.05);
  m_Left = static_cast<int>((width - kWidth * m_Scale) / 2);
  m_Top = static_cast<int>((height - kHeight * m_Scale) / 2);
}

Vec2 Canvas::ToPixels(Vec2 fromCentre) const {
  return {m_Left + (kWidth / 2 + fromCentre.x) * m_Scale, m_Top + (kHeight / 2 - fromCentre.y) * m_Scale};
}

// Pointers come in the window's own units, which on a dense screen are larger than a pixel.
Vec2 Canvas::ToUnits(int windowX, int windowY) const {
  int width = kWidth, height = kHeight, pixels = kWidth;
  if (m_Window) SDL_GetWindowSize(m_Window, &width, &height);
  SDL_GetRendererOutputSize(m_Renderer, &pixels, &height);
  const double dense = width > 0 ? double(pixels) / width : 1;
  return {(windowX * dense - m_Left) / m_Scale, kHeight - (windowY * dense - m_Top) / m_Scale};
}

void Canvas::Begin() {
  SDL_RenderSetClipRect(m_Renderer, nullptr);
  SDL_SetRenderDrawColor(m_Renderer, 11, 13, 30, 255);
  SDL_RenderClear(m_Renderer);
}

void Canvas::Clip(const Area& area) {
  const Vec2 corner = ToPixels({std::max(area.left, -kWidth / 2.0), std::min(area.top, kHeight / 2.0)});
  const Vec2 end = ToPixels({std::min(area.right, kWidth / 2.0), std::max(area.bottom, -kHeight / 2.0)});
  const int left = static_cast<int>(std::lround(corner.x)), top = static_cast<int>(std::lround(corner.y));
  const SDL_Rect rect{left, top, std::max(0, static_cast<int>(std::lround(end.x)) - left),
                      std::max(0, static_cast<int>(std::lround(end.y)) - top)};
  SDL_RenderSetClipRect(m_Renderer, &rect);
}

void Canvas::Draw(const Raster& raster, const Spot& spot, Color color, bool additive, const Cut& cut) {
  if (!raster.texture) return;
  const auto byte = [](double value) { return static_cast<uint8_t>(std::clamp(value, 0.0, 1.0) * 255 + 0.5); };
  SDL_SetTextureColorMod(raster.texture, byte(color.r), byte(color.g), byte(color.b));
  SDL_SetTextureAlphaMod(raster.texture, byte(color.a));
  SDL_SetTextureBlendMode(raster.texture, additive                        ? SDL_BLENDMODE_ADD
                                          : raster.opaque && color.a >= 1 ? SDL_BLENDMODE_NONE
                                                                          : SDL_BLENDMODE_BLEND);
  const int left = static_cast<int>(raster.width * cut.left + 0.5),
            top = static_cast<int>(raster.height * cut.top + 0.5);
  const SDL_Rect from{left, top, static_cast<int>(raster.width * cut.right + 0.5) - left,
                      static_cast<int>(raster.height * cut.bottom + 0.5) - top};
  if (from.w <= 0 || from.h <= 0) return;
  const double scaleX = spot.size.x / raster.width, scaleY = spot.size.y / raster.height;
  const int x = static_cast<int>(std::lround(spot.middle.x - spot.size.x / 2 + left * scaleX));
  const int y = static_cast<int>(std::lround(spot.middle.y - spot.size.y / 2 + top * scaleY));
  const SDL_Rect to{x, y, static_cast<int>(std::lround(from.w * scaleX)),
                    static_cast<int>(std::lround(from.h * scaleY))};
  if (spot.turn == 0 && !spot.mirrored) {
    SDL_RenderCopy(m_Renderer, raster.texture, &from, &to);
  } else {
    const SDL_Point middle{static_cast<int>(std::lround(spot.middle.x)) - x,
                           static_cast<int>(std::lround(spot.middle.y)) - y};
    SDL_RenderCopyEx(m_Renderer, raster.texture, &from, &to, spot.turn, &middle,
                     spot.mirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE);
  }
}

void Canvas::Fill(Vec2 middle, Vec2 size, uint32_t color) {
  const int left = static_cast<int>(std::lround(middle.x - size.x / 2));
  const int top = static_cast<int>(std::lround(middle.y - size.y / 2));
  const SDL_Rect rect{left, top, static_cast<int>(std::lround(middle.x + size.x / 2)) - left,
                      static_cast<int>(std::lround(middle.y + size.y / 2)) - top};
  SDL_SetRenderDrawBlendMode(m_Renderer, color >> 24 == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
  SDL_SetRenderDrawColor(m_Renderer, color >> 16 & 0xFF, color >> 8 & 0xFF, color & 0xFF, color >> 24);
  SDL_RenderFillRect(m_Renderer, &rect);
}

void Canvas::Show() { SDL_RenderPresent(m_Renderer); }

void Canvas::Save(const std::string& file) {
  const Vec2 corner = ToPixels({-kWidth / 2.0, kHeight / 2.0});
  const SDL_Rect whole{static_cast<int>(corner.x), static_cast<int>(corner.y), static_cast<int>(kWidth * m_Scale),
                       static_cast<int>(kHeight * m_Scale)};
  SDL_Surface* const picture = SDL_CreateRGBSurfaceWithFormat(0, whole.w, whole.h, 24, SDL_PIXELFORMAT_RGB24);
  SDL_RenderReadPixels(m_Renderer, &whole, SDL_PIXELFORMAT_RGB24, picture->pixels, picture->pitch);
  const int failed = IMG_SavePNG(picture, file.c_str());
  SDL_FreeSurface(picture);
  if (failed) throw GameError("can't write " + file + ": " + SDL_GetError());
}

}  // namespace host::scene
