#pragma once
#include <string>

#include "Host/Types.h"

struct SDL_Renderer;

namespace host::scene {

// The surface all drawing goes to: a window, or a plain surface when there is none. The upright screen of 720 x 1280
// units is shown whole, the rest of the window stays dark.
class Canvas {
 public:
  static Canvas& Instance();
  void Open(bool window);
  void Close();
  bool HasWindow() const { return m_Window != nullptr; }
  SDL_Renderer* Renderer() const { return m_Renderer; }
  void Resize();                       // after the window's size has changed
  void Begin();                        // clears the picture
  void Show();                         // brings it to the window
  void Save(const std::string& file);  // as PNG; throws GameError when it can't be written

  double Scale() const { return m_Scale; }       // pixels a unit
  Vec2 ToPixels(Vec2 fromCentre) const;          // y downwards
  Vec2 ToUnits(int windowX, int windowY) const;  // of a pointer in the window, from the screen's lower left corner

 private:
  struct SDL_Window* m_Window = nullptr;
  struct SDL_Surface* m_Surface = nullptr;
  SDL_Renderer* m_Renderer = nullptr;
  double m_Scale = 1;
  int m_Left = 0, m_Top = 0, m_Width = 720, m_Height = 1280;
};

}  // namespace host::scene
