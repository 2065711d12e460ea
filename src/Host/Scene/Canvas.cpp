#include "Host/Scene/Canvas.h"

#include <SDL.h>
#include <SDL_image.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>

#include "Host/Assets.h"
#include "Host/Errors.h"
#include "Host/Scene/Pixels.h"

namespace host::scene {

namespace {

constexpr int LayoutWidth = 720, LayoutHeight = 1280;
constexpr uint32_t Dark = 0xFF0B0D1E;

int Round(double number) { return static_cast<int>(std::lround(number)); }

// Sheets hold colours already multiplied by alpha.
SDL_BlendMode Blending(bool additive) {
  const SDL_BlendFactor under = additive ? SDL_BLENDFACTOR_ONE : SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
  return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, under, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE, under,
                                    SDL_BLENDOPERATION_ADD);
}

uint32_t Multiplied(Color color) {
  const double alpha = std::clamp(color.a, 0.0, 1.0);
  const auto part = [&](double value) { return std::clamp(value, 0.0, 1.0) * alpha; };
  return ToPixel({part(color.r), part(color.g), part(color.b), alpha});
}

// Asking OpenGL takes a fifth of a second where it has only the processor, and no card works without its device file.
bool MayHaveACard() {
  return std::ranges::any_of(std::array{"/dev/dri", "/dev/nvidiactl", "/dev/dxg"},
                             [](const char* device) { return ::access(device, F_OK) == 0; });
}

// OpenGL that is worked out by the processor counts as accelerated, but takes many times as long as our own drawing.
bool OnlyImitatesACard(SDL_Renderer* renderer) {
  SDL_RendererInfo info;
  if (SDL_GetRendererInfo(renderer, &info) != 0 || !std::string_view(info.name).starts_with("opengl")) return false;
  constexpr unsigned glRenderer = 0x1F01;
  const auto glGetString = reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
  const char* name = glGetString ? glGetString(glRenderer) : nullptr;
  return name && (std::strstr(name, "llvmpipe") || std::strstr(name, "softpipe") || std::strstr(name, "Software"));
}

// For the title bar and for lists of windows; those that need it smaller shrink it.
void GiveIcon(SDL_Window* window) {
  constexpr int size = 64;
  const Sprite icon = LoadAssetNow("Assets/UI/Window").Picture;
  if (!icon) return;
  Pixels drawn = DrawPicture(*icon.Data(), {}, size, size, 1);
  SDL_Surface* const picture =
      SDL_CreateRGBSurfaceWithFormatFrom(drawn.data.data(), size, size, 32, size * 4, SDL_PIXELFORMAT_ARGB8888);
  SDL_SetWindowIcon(window, picture);
  SDL_FreeSurface(picture);
}

}  // namespace

Raster::Raster(Sheet drawn) : width(drawn.width), height(drawn.height), sheet(std::move(drawn)) {
  Canvas& canvas = Canvas::Instance();
  if (!canvas.OnCard()) return;
  texture =
      SDL_CreateTexture(canvas.m_Renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width + 2, height + 2);
  if (!texture) return;
  SDL_UpdateTexture(texture, nullptr, sheet->data.data(), (width + 2) * 4);
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  sheet.reset();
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
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");           // else a long composition comes in pieces
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");             // else the computer never dims, locks or sleeps
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // else KDE ends the whole desktop's effects
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");            // else a click from another window is lost
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    // Without a display SDL may choose to draw where nobody sees it.
    const char* driver = SDL_GetCurrentVideoDriver();
    if (!driver || (std::string_view(driver) == "offscreen" && !SDL_getenv("SDL_VIDEODRIVER")))
      throw GameError("no window can be opened: there is no display");
    // As high as the desktop's panels leave room for, but for the title bar, in the screen's proportions.
    SDL_Rect room{0, 0, LayoutWidth, LayoutHeight};
    SDL_GetDisplayUsableBounds(0, &room);
    const int height = room.h * 9 / 10, width = height * LayoutWidth / LayoutHeight;
    const auto open = [&](Uint32 how) {
      m_Window = SDL_CreateWindow("Pemmix", room.x + (room.w - width) / 2, room.y + (room.h - height) / 2, width,
                                  height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
      if (m_Window) m_Renderer = SDL_CreateRenderer(m_Window, -1, how);
    };
    // Pictures never tear on Wayland, but who waits for the screen there is held up while nobody can see the window.
    const Uint32 waiting = SDL_getenv("WAYLAND_DISPLAY") ? 0 : SDL_RENDERER_PRESENTVSYNC;
    const bool isChosen = SDL_GetHint(SDL_HINT_RENDER_DRIVER);
    if (isChosen || MayHaveACard()) open(SDL_RENDERER_ACCELERATED | waiting);
    if (!m_Renderer || (!isChosen && OnlyImitatesACard(m_Renderer))) {
      Close();
      // Wayland takes pictures from memory only by way of OpenGL.
      if (std::string_view(driver) != "wayland") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
      open(SDL_RENDERER_SOFTWARE);
    }
    if (!m_Renderer) throw GameError(std::string("no window can be opened: ") + SDL_GetError());
    GiveIcon(m_Window);
  }
  m_Open = true;
  Resize();
}

void Canvas::Close() {
  if (m_Picture) SDL_DestroyTexture(m_Picture);
  if (m_Renderer) SDL_DestroyRenderer(m_Renderer);
  if (m_Window) SDL_DestroyWindow(m_Window);
  m_Picture = nullptr;
  m_Renderer = nullptr;
  m_Window = nullptr;
  m_Open = false;
}

bool Canvas::IsSeen() const {
  return m_Window && !(SDL_GetWindowFlags(m_Window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
}

void Canvas::Resize() {
  m_Width = LayoutWidth;
  m_Height = LayoutHeight;
  if (m_Renderer) {
    SDL_GetRendererOutputSize(m_Renderer, &m_Width, &m_Height);
    SDL_RendererInfo card;
    SDL_GetRendererInfo(m_Renderer, &card);
    if (m_Picture) SDL_DestroyTexture(m_Picture);
    m_Picture = nullptr;
    if (!(card.flags & SDL_RENDERER_ACCELERATED))
      m_Picture = SDL_CreateTexture(m_Renderer, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING, m_Width, m_Height);
  }
  if (!OnCard()) m_Composer.Resize(m_Width, m_Height);
  m_Scale = std::max(std::min(m_Width / double(LayoutWidth), m_Height / double(LayoutHeight)), 0.05);
  m_Left = static_cast<int>((m_Width - LayoutWidth * m_Scale) / 2);
  m_Top = static_cast<int>((m_Height - LayoutHeight * m_Scale) / 2);
  Moved();
}

Vec2 Canvas::ToPixels(Vec2 fromCentre) const {
  return {m_Left + (LayoutWidth / 2 + fromCentre.x) * m_Scale, m_Top + (LayoutHeight / 2 - fromCentre.y) * m_Scale};
}

double Canvas::Density() const {
  int width = m_Width;
  if (m_Window) SDL_GetWindowSize(m_Window, &width, nullptr);
  return width > 0 ? double(m_Width) / width : 1;
}

Vec2 Canvas::ToUnits(int windowX, int windowY) const {
  const double dense = Density();
  return {(windowX * dense - m_Left) / m_Scale, LayoutHeight - (windowY * dense - m_Top) / m_Scale};
}

SDL_Rect Canvas::InWindow(const Area& area) const {
  const double dense = Density();
  const Vec2 corner = ToPixels({area.left, area.top}), end = ToPixels({area.right, area.bottom});
  return {Round(corner.x / dense), Round(corner.y / dense), Round((end.x - corner.x) / dense),
          Round((end.y - corner.y) / dense)};
}

void Canvas::Begin() {
  if (!OnCard()) return m_Composer.Clear(Dark);
  SDL_RenderSetClipRect(m_Renderer, nullptr);
  SDL_SetRenderDrawColor(m_Renderer, Dark >> 16 & 0xFF, Dark >> 8 & 0xFF, Dark & 0xFF, 255);
  SDL_RenderClear(m_Renderer);
}

void Canvas::Clip(const Area& area) {
  const Vec2 corner = ToPixels({std::max(area.left, -LayoutWidth / 2.0), std::min(area.top, LayoutHeight / 2.0)});
  const Vec2 end = ToPixels({std::min(area.right, LayoutWidth / 2.0), std::max(area.bottom, -LayoutHeight / 2.0)});
  const PixelRect rect{Round(corner.x), Round(corner.y), Round(end.x), Round(end.y)};
  if (!OnCard()) return m_Composer.Clip(rect);
  const SDL_Rect clip{rect.left, rect.top, std::max(0, rect.right - rect.left), std::max(0, rect.bottom - rect.top)};
  SDL_RenderSetClipRect(m_Renderer, &clip);
}

void Canvas::Draw(const Raster& raster, const Spot& spot, Color color, bool additive, const Cut& cut) {
  const PixelRect from{Round(raster.width * cut.left), Round(raster.height * cut.top), Round(raster.width * cut.right),
                       Round(raster.height * cut.bottom)};
  if (from.left >= from.right || from.top >= from.bottom) return;
  OnCard() ? DrawOnCard(raster, from, spot, Multiplied(color), additive)
           : DrawInMemory(raster, from, spot, Multiplied(color), additive);
}

void Canvas::DrawInMemory(const Raster& raster, const PixelRect& from, const Spot& spot, uint32_t color,
                          bool additive) {
  const bool asIs = spot.turn == 0 && !spot.mirrored && spot.size.x == raster.width && spot.size.y == raster.height;
  if (asIs)
    return m_Composer.Copy(*raster.sheet, from, Round(spot.middle.x - spot.size.x / 2) + from.left,
                           Round(spot.middle.y - spot.size.y / 2) + from.top, color, additive);
  const double angle = spot.turn * M_PI / 180, cosine = std::cos(angle), sine = std::sin(angle);
  const double wide = raster.width / spot.size.x * (spot.mirrored ? -1 : 1), high = raster.height / spot.size.y;
  Warp warp{cosine * wide, -sine * high, sine * wide, cosine * high, 0, 0};
  warp.e = raster.width / 2.0 - warp.a * spot.middle.x - warp.c * spot.middle.y;
  warp.f = raster.height / 2.0 - warp.b * spot.middle.x - warp.d * spot.middle.y;
  const Vec2 reach{(std::abs(cosine) * spot.size.x + std::abs(sine) * spot.size.y) / 2 + 2,
                   (std::abs(sine) * spot.size.x + std::abs(cosine) * spot.size.y) / 2 + 2};
  const PixelRect to{static_cast<int>(spot.middle.x - reach.x), static_cast<int>(spot.middle.y - reach.y),
                     static_cast<int>(spot.middle.x + reach.x) + 1, static_cast<int>(spot.middle.y + reach.y) + 1};
  m_Composer.Draw(*raster.sheet, from, to, warp, color, additive);
}

// The clear edge of a sheet comes along, so that turned pictures have smooth sides.
void Canvas::DrawOnCard(const Raster& raster, const PixelRect& from, const Spot& spot, uint32_t color, bool additive) {
  if (!raster.texture) return;
  SDL_SetTextureColorMod(raster.texture, color >> 16 & 0xFF, color >> 8 & 0xFF, color & 0xFF);
  SDL_SetTextureAlphaMod(raster.texture, color >> 24);
  SDL_SetTextureBlendMode(raster.texture, Blending(additive));
  const double wide = spot.size.x / raster.width, high = spot.size.y / raster.height;
  const SDL_Rect source{from.left, from.top, from.right - from.left + 2, from.bottom - from.top + 2};
  SDL_FRect to{static_cast<float>(spot.middle.x - spot.size.x / 2 + (from.left - 1) * wide),
               static_cast<float>(spot.middle.y - spot.size.y / 2 + (from.top - 1) * high),
               static_cast<float>(source.w * wide), static_cast<float>(source.h * high)};
  if (wide == 1 && high == 1 && spot.turn == 0) {
    to.x = std::round(to.x);
    to.y = std::round(to.y);
  }
  const SDL_FPoint middle{static_cast<float>(spot.middle.x) - to.x, static_cast<float>(spot.middle.y) - to.y};
  SDL_RenderCopyExF(m_Renderer, raster.texture, &source, &to, spot.turn, &middle,
                    spot.mirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE);
}

void Canvas::Fill(Vec2 middle, Vec2 size, Color color) {
  const PixelRect area{Round(middle.x - size.x / 2), Round(middle.y - size.y / 2), Round(middle.x + size.x / 2),
                       Round(middle.y + size.y / 2)};
  const uint32_t pixel = Multiplied(color);
  if (!OnCard()) return m_Composer.Fill(area, pixel);
  const SDL_Rect rect{area.left, area.top, area.right - area.left, area.bottom - area.top};
  SDL_SetRenderDrawBlendMode(m_Renderer, Blending(false));
  SDL_SetRenderDrawColor(m_Renderer, pixel >> 16 & 0xFF, pixel >> 8 & 0xFF, pixel & 0xFF, pixel >> 24);
  SDL_RenderFillRect(m_Renderer, &rect);
}

void Canvas::Show() {
  if (!m_Renderer) return;
  if (m_Picture) {
    SDL_UpdateTexture(m_Picture, nullptr, m_Composer.Data(), m_Width * 4);
    SDL_RenderCopy(m_Renderer, m_Picture, nullptr, nullptr);
  }
  SDL_RenderPresent(m_Renderer);
}

void Canvas::Save(const std::string& file) {
  const SDL_Rect whole{m_Left, m_Top, static_cast<int>(LayoutWidth * m_Scale),
                       static_cast<int>(LayoutHeight * m_Scale)};
  SDL_Surface* const picture = SDL_CreateRGBSurfaceWithFormat(0, whole.w, whole.h, 24, SDL_PIXELFORMAT_RGB24);
  if (OnCard())
    SDL_RenderReadPixels(m_Renderer, &whole, SDL_PIXELFORMAT_RGB24, picture->pixels, picture->pitch);
  else
    SDL_ConvertPixels(whole.w, whole.h, SDL_PIXELFORMAT_RGB888, m_Composer.Data() + m_Top * m_Width + m_Left,
                      m_Width * 4, SDL_PIXELFORMAT_RGB24, picture->pixels, picture->pitch);
  const int failed = IMG_SavePNG(picture, file.c_str());
  SDL_FreeSurface(picture);
  if (failed) throw GameError("can't write " + file + ": " + SDL_GetError());
}

}  // namespace host::scene
