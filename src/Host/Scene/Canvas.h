#pragma once
#include <memory>
#include <string>

#include "Host/Types.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;
struct SDL_Window;

namespace host::scene {

struct Area;
struct Pixels;

// A drawn picture where the renderer wants it.
struct Raster {
  explicit Raster(const Pixels& pixels);
  ~Raster();
  Raster(const Raster&) = delete;
  SDL_Texture* texture = nullptr;
  int width = 0, height = 0;
  bool opaque = false;
  uint64_t used = 0;  // the drawing that showed it last
};

// Where a raster goes, in pixels: its middle, its size there and its turn.
struct Spot {
  Vec2 middle, size;
  double turn = 0;  // degrees, clockwise
  bool mirrored = false;
};

// A part of a raster, as shares of its width and height.
struct Cut {
  double left = 0, top = 0, right = 1, bottom = 1;
};

// The surface all drawing goes to: a window, or a plain surface when there is none. The upright screen of 720 x 1280
// units is shown whole, the rest of the window stays dark.
class Canvas {
 public:
  static Canvas& Instance();
  void Open(bool window);
  void Close();
  bool HasWindow() const { return m_Window != nullptr; }
  SDL_Renderer* Renderer() const { return m_Renderer; }
  void Resize();  // after the window's size has changed

  void Begin();  // clears the picture
  void Clip(const Area& area);
  void Draw(const Raster& raster, const Spot& spot, Color color, bool additive, const Cut& cut = {});
  void Fill(Vec2 middle, Vec2 size, uint32_t color);  // an upright rectangle, in pixels
  void Show();                                        // brings it to the window
  void Save(const std::string& file);                 // as PNG; throws GameError when it can't be written

  double Scale() const { return m_Scale; }       // pixels a unit
  Vec2 ToPixels(Vec2 fromCentre) const;          // y downwards
  Vec2 ToUnits(int windowX, int windowY) const;  // of a pointer in the window, from the screen's lower left corner

 private:
  SDL_Window* m_Window = nullptr;
  SDL_Surface* m_Surface = nullptr;
  SDL_Renderer* m_Renderer = nullptr;
  double m_Scale = 1;
  int m_Left = 0, m_Top = 0;  // of the upright screen in the window
};

}  // namespace host::scene
