#pragma once
#include <cstddef>
#include <cstdint>
#include <vector>

namespace host::scene {

struct Pixels;

// A picture ready to be drawn: colours multiplied by alpha, with one clear pixel all around.
struct Sheet {
  explicit Sheet(const Pixels& pixels);
  const uint32_t* At(int x, int y) const { return &data[static_cast<size_t>(y + 1) * (width + 2) + x + 1]; }
  int width, height;
  std::vector<uint32_t> data;
};

struct PixelRect {
  int left = 0, top = 0, right = 0, bottom = 0;
};

// Where a place of the canvas lies in a sheet: u = a x + c y + e, v = b x + d y + f.
struct Warp {
  double a, b, c, d, e, f;
};

// Draws onto plain memory, as exact as a graphics card and fast enough for a battle without one.
class Composer {
 public:
  void Resize(int width, int height);
  void Clear(uint32_t color);
  void Clip(const PixelRect& area);
  // `color` multiplies the sheet; its own colours are multiplied by its alpha.
  void Copy(const Sheet& sheet, const PixelRect& from, int x, int y, uint32_t color, bool additive);
  void Draw(const Sheet& sheet, const PixelRect& from, const PixelRect& to, const Warp& warp, uint32_t color,
            bool additive);
  void Fill(const PixelRect& area, uint32_t color);

  int Width() const { return m_Width; }
  int Height() const { return m_Height; }
  const uint32_t* Data() const { return m_Data.data(); }

 private:
  uint32_t* Row(int y) { return &m_Data[static_cast<size_t>(y) * m_Width]; }
  int m_Width = 0, m_Height = 0;
  PixelRect m_Clip;
  std::vector<uint32_t> m_Data;
};

}  // namespace host::scene
