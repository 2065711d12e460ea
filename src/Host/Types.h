#pragma once
#include <cstdint>
#include <string_view>

namespace host {

struct Vec2 {
  double x = 0, y = 0;
  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator*(Vec2 a, double k) { return {a.x * k, a.y * k}; }
  friend bool operator==(Vec2 a, Vec2 b) { return a.x == b.x && a.y == b.y; }
};

// Red, green, blue and opacity, each from 0 to 1.
struct Color {
  double r = 1, g = 1, b = 1, a = 1;
  static Color Bytes(int r, int g, int b, int a = 255) { return {r / 255.0, g / 255.0, b / 255.0, a / 255.0}; }
  static Color Hex(std::string_view text);  // "#RRGGBB" or "#RRGGBBAA"
  friend bool operator==(Color x, Color y) { return x.r == y.r && x.g == y.g && x.b == y.b && x.a == y.a; }
};

}  // namespace host
