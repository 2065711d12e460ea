#include "Manager/QualityColor.h"

#include <algorithm>
#include <array>

namespace {
constexpr std::array<int, 6> FirstOfBand = {1, 2, 4, 7, 11, 14};
}

int QualityBand(int quality) {
  if (quality < FirstOfBand.front() || quality >= FirstOfBand.back()) return 0;
  return static_cast<int>(std::ranges::upper_bound(FirstOfBand, quality) - FirstOfBand.begin());
}

int GetFrameLv(int quality) {
  const int band = QualityBand(quality);
  return band ? quality - FirstOfBand[band - 1] : 0;
}

std::optional<host::Color> GetColorByQuality(int quality) {
  static const std::array colors = {GreenColor, BlueColor, VioletColor, OrangeColor, RedColor};
  const int band = QualityBand(quality);
  return band ? std::optional(colors[band - 1]) : std::nullopt;
}

std::optional<host::Color> GetColorByQualityAdd(int quality) {
  static const std::array colors = {host::Color::Bytes(150, 255, 0), host::Color::Bytes(77, 255, 255), ThinVioletColor,
                                    host::Color::Bytes(255, 255, 0), host::Color::Bytes(255, 179, 200)};
  const int band = QualityBand(quality);
  return band ? std::optional(colors[band - 1]) : std::nullopt;
}

void SetItemTxtColor(host::Node text, int itemQuality) {
  static const std::array colors = {WhiteColor, GreenColor, BlueColor, VioletColor, OrangeColor, RedColor};
  if (itemQuality >= 0 && itemQuality < static_cast<int>(colors.size())) text.SetTint(colors[itemQuality]);
}
