#pragma once
#include <optional>
#include <string>

#include "Host/Scene/Composer.h"
#include "Host/Types.h"

struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

namespace host::scene {

struct Area;

// A drawn picture where the canvas wants it: on the graphics card or in memory.
struct Raster {
  Raster(Sheet drawn);
  ~Raster();
  Raster(const Raster&) = delete;
  int width, height;
  std::optional<Sheet> sheet;
  SDL_Texture* texture = nullptr;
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

// What all drawing goes to: a window, or plain memory when there is none. The upright screen of 720 x 1280 units is
// shown whole, the rest of the window stays dark.
class Canvas {
 public:
  static Canvas& Instance();
  void Open(bool window);
  void Close();
  bool IsOpen() const { return m_Open; }
  bool IsSeen() const;  // a window that is not minimised
  void Resize();        // after the window's size has changed

  void Begin();  // clears the picture
  void Clip(const Area& area);
  void Draw(const Raster& raster, const Spot& spot, Color color, bool additive, const Cut& cut = {});
  void Fill(Vec2 middle, Vec2 size, Color color);  // an upright rectangle, in pixels
  void Show();                                     // brings it to the window
  void Save(const std::string& file);              // as PNG; throws GameError when it can't be written

  double Scale() const { return m_Scale; }       // pixels a unit
  Vec2 ToPixels(Vec2 fromCentre) const;          // y downwards
  Vec2 ToUnits(int windowX, int windowY) const;  // of a pointer in the window, from the screen's lower left corner
  SDL_Rect InWindow(const Area& area) const;     // in the window's units, as pointers have them

 private:
  double Density() const;  // pixels to one of the window's units: more than 1 on a dense screen
  friend struct Raster;
  bool OnCard() const { return m_Renderer && !m_Picture; }
  void DrawOnCard(const Raster& raster, const PixelRect& from, const Spot& spot, uint32_t color, bool additive);
  void DrawInMemory(const Raster& raster, const PixelRect& from, const Spot& spot, uint32_t color, bool additive);

  bool m_Open = false;
  SDL_Window* m_Window = nullptr;
  SDL_Renderer* m_Renderer = nullptr;
  SDL_Texture* m_Picture = nullptr;  // brings the composer's work to a window without a graphics card
  Composer m_Composer;
  double m_Scale = 1;
  int m_Width = 720, m_Height = 1280, m_Left = 0, m_Top = 0;  // of the window, and of the upright screen in it
};

}  // namespace host::scene
