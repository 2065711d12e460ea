#include "Host/Scene/Composer.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "Host/Scene/Pixels.h"

namespace host::scene {

namespace {

// Two pixels at once, each channel in 16 bits.
using Bytes = uint8_t __attribute__((vector_size(8)));
using Words = uint16_t __attribute__((vector_size(16)));

inline Words Load(const uint32_t* pixels) {
  Bytes bytes;
  std::memcpy(&bytes, pixels, sizeof(bytes));
  return __builtin_convertvector(bytes, Words);
}
inline void Store(uint32_t* pixels, Words words) {
  const Bytes bytes = __builtin_convertvector(words, Bytes);
  std::memcpy(pixels, &bytes, sizeof(bytes));
}
inline Words Twice(uint32_t pixel) {
  const uint32_t pair[] = {pixel, pixel};
  return Load(pair);
}
// a b / 255, rounded.
inline Words Times(Words a, Words b) {
  const Words product = a * b + 128;
  return (product + (product >> 8)) >> 8;
}

template <bool additive>
inline Words Lay(Words under, Words over) {
  if constexpr (additive) {
    const Words sum = under + over;
    return sum > 255 ? Words{} + 255 : sum;
  } else {
    return over + Times(under, 255 - __builtin_shufflevector(over, over, 3, 3, 3, 3, 7, 7, 7, 7));
  }
}

// Most of a text and much of a picture is clear.
inline bool Clear(const uint32_t* pixels) {
  uint64_t pair;
  std::memcpy(&pair, pixels, sizeof(pair));
  return pair == 0;
}

// And most of a background or a frame hides what is below.
inline bool FourHide(const uint32_t* pixels) { return (pixels[0] & pixels[1] & pixels[2] & pixels[3]) >> 24 == 255; }

template <bool additive, bool colored>
void CopyRow(uint32_t* to, const uint32_t* from, int count, Words color) {
  for (; count >= 2; count -= 2, to += 2, from += 2) {
    if (Clear(from)) continue;
    if constexpr (!additive && !colored)
      for (; count >= 4 && FourHide(from); count -= 4, to += 4, from += 4) std::copy_n(from, 4, to);
    if (count < 2) break;
    Words over = Load(from);
    if constexpr (colored) over = Times(over, color);
    Store(to, Lay<additive>(Load(to), over));
  }
  if (count == 0) return;
  uint32_t last[] = {*to, 0};
  const uint32_t source[] = {*from, 0};
  Words over = Load(source);
  if constexpr (colored) over = Times(over, color);
  Store(last, Lay<additive>(Load(last), over));
  *to = last[0];
}

using Signed = int16_t __attribute__((vector_size(16)));

// Shares count in 128ths.
inline Signed Mix(Signed from, Signed to, Signed share) { return from + ((to - from) * share >> 7); }
inline Signed ShareOf(int place) { return Signed{} + static_cast<int16_t>(place >> 9 & 127); }
inline Signed Lefts(Signed a, Signed b) { return __builtin_shufflevector(a, b, 0, 1, 2, 3, 8, 9, 10, 11); }
inline Signed Rights(Signed a, Signed b) { return __builtin_shufflevector(a, b, 4, 5, 6, 7, 12, 13, 14, 15); }

// A place between four pixels of a sheet, in 65536ths of a pixel.
struct Sample {
  Sample(const Sheet& sheet, int u, int v)
      : u(u), v(v), upper(sheet.At(u >> 16, v >> 16)), lower(upper + sheet.width + 2) {}
  bool IsClear() const { return Clear(upper) && Clear(lower); }
  Signed Columns() const { return Mix((Signed)Load(upper), (Signed)Load(lower), ShareOf(v)); }
  int u, v;
  const uint32_t *upper, *lower;
};

template <bool additive, bool colored>
inline void WarpPair(uint32_t* to, const Sample& first, const Sample& second, Words color) {
  if (first.IsClear() && second.IsClear()) return;
  const Signed a = first.Columns(), b = second.Columns();
  auto over = (Words)Mix(Lefts(a, b), Rights(a, b), Lefts(ShareOf(first.u), ShareOf(second.u)));
  if constexpr (colored) over = Times(over, color);
  Store(to, Lay<additive>(Load(to), over));
}

template <bool additive, bool colored>
void WarpRow(uint32_t* to, const Sheet& from, int count, int u, int v, int stepU, int stepV, Words color) {
  for (; count >= 2; count -= 2, to += 2, u += 2 * stepU, v += 2 * stepV)
    WarpPair<additive, colored>(to, {from, u, v}, {from, u + stepU, v + stepV}, color);
  if (count == 0) return;
  uint32_t last[] = {*to, 0};
  WarpPair<additive, colored>(last, {from, u, v}, {from, u, v}, color);
  *to = last[0];
}

// Cuts the span [first, last) of x to where low <= start + step x < high.
void CutSpan(double start, double step, double low, double high, int& first, int& last) {
  if (std::abs(step) < 1e-9) {
    if (start < low || start >= high) last = first;
    return;
  }
  double from = (low - start) / step, to = (high - start) / step;
  if (from > to) std::swap(from, to);
  first = std::max(first, static_cast<int>(std::ceil(std::max(from + 1e-6, -1e9))));
  last = std::min(last, static_cast<int>(std::ceil(std::min(to - 1e-6, 1e9))));
}

}  // namespace

Sheet::Sheet(const Pixels& pixels)
    : width(pixels.width), height(pixels.height), data(static_cast<size_t>(width + 2) * (height + 2)) {
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      const uint32_t pixel = pixels.At(x, y), alpha = pixel >> 24;
      const auto times = [&](int shift) { return ((pixel >> shift & 0xFF) * alpha + 127) / 255 << shift; };
      data[static_cast<size_t>(y + 1) * (width + 2) + x + 1] = alpha << 24 | times(16) | times(8) | times(0);
    }
}

void Composer::Resize(int width, int height) {
  m_Width = width;
  m_Height = height;
  m_Data.assign(static_cast<size_t>(width) * height, 0);
  m_Clip = {0, 0, width, height};
}

void Composer::Clear(uint32_t color) { std::ranges::fill(m_Data, color); }

void Composer::Clip(const PixelRect& area) {
  m_Clip = {std::max(area.left, 0), std::max(area.top, 0), std::min(area.right, m_Width),
            std::min(area.bottom, m_Height)};
}

void Composer::Copy(const Sheet& sheet, const PixelRect& from, int x, int y, uint32_t color, bool additive) {
  const int left = std::max(x, m_Clip.left), right = std::min(x + from.right - from.left, m_Clip.right);
  const int top = std::max(y, m_Clip.top), bottom = std::min(y + from.bottom - from.top, m_Clip.bottom);
  if (left >= right) return;
  const auto row = additive ? CopyRow<true, true> : color == 0xFFFFFFFF ? CopyRow<false, false> : CopyRow<false, true>;
  for (int line = top; line < bottom; ++line)
    row(Row(line) + left, sheet.At(from.left + left - x, from.top + line - y), right - left, Twice(color));
}

void Composer::Draw(const Sheet& sheet, const PixelRect& from, const PixelRect& to, const Warp& warp, uint32_t color,
                    bool additive) {
  const auto fixed = [](double number) { return static_cast<int>(std::lround(number * 65536)); };
  const auto row = additive ? WarpRow<true, true> : color == 0xFFFFFFFF ? WarpRow<false, false> : WarpRow<false, true>;
  for (int y = std::max(to.top, m_Clip.top); y < std::min(to.bottom, m_Clip.bottom); ++y) {
    // Of a pixel's middle, counted from the middles of the sheet's pixels.
    const double u = warp.a * 0.5 + warp.c * (y + 0.5) + warp.e - 0.5,
                 v = warp.b * 0.5 + warp.d * (y + 0.5) + warp.f - 0.5;
    int first = std::max(to.left, m_Clip.left), last = std::min(to.right, m_Clip.right);
    // A hair less than the clear edge: the steps along a row are rounded.
    constexpr double hair = 0.02;
    CutSpan(u, warp.a, from.left - 1 + hair, from.right - hair, first, last);
    CutSpan(v, warp.b, from.top - 1 + hair, from.bottom - hair, first, last);
    if (first < last)
      row(Row(y) + first, sheet, last - first, fixed(u + warp.a * first), fixed(v + warp.b * first), fixed(warp.a),
          fixed(warp.b), Twice(color));
  }
}

void Composer::Fill(const PixelRect& area, uint32_t color) {
  const int left = std::max(area.left, m_Clip.left), right = std::min(area.right, m_Clip.right);
  if (left >= right) return;
  const Words over = Twice(color), rest = Words{} + static_cast<uint16_t>(255 - (color >> 24));
  for (int y = std::max(area.top, m_Clip.top); y < std::min(area.bottom, m_Clip.bottom); ++y) {
    uint32_t* to = Row(y) + left;
    if (color >> 24 == 255) {
      std::fill_n(to, right - left, color);
      continue;
    }
    int count = right - left;
    for (; count >= 2; count -= 2, to += 2) Store(to, over + Times(Load(to), rest));
    if (count == 0) continue;
    uint32_t last[] = {*to, 0};
    Store(last, over + Times(Load(last), rest));
    *to = last[0];
  }
}

}  // namespace host::scene
