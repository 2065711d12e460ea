#include "Host/Scene/Fonts.h"

#include <SDL_ttf.h>

#include <cmath>
#include <filesystem>
#include <map>
#include <tuple>
#include <unordered_map>

#include "Host/Errors.h"

namespace host::scene {

namespace {

constexpr int kMeasured = 200;  // the size in pixels at which letters are measured

struct Fonts {
  ~Fonts() {
    for (const auto& [key, font] : open)
      if (font) TTF_CloseFont(font);
  }
  std::map<std::tuple<bool, int, int>, Font*> open;
  std::unordered_map<uint32_t, float> advances[2];
  std::string files[2];
  int faces[2] = {0, 0};
  bool searched = false;
};
Fonts g_Fonts;

// Simplified Chinese comes first where a font file holds several faces.
void FindFonts() {
  g_Fonts.searched = true;
  const char* const home = std::getenv("HOME");
  const std::string folders[] = {"/usr/share/fonts", "/usr/local/share/fonts",
                                 std::string(home ? home : "") + "/.local/share/fonts"};
  for (const std::string& folder : folders) {
    std::error_code error;
    const auto options = std::filesystem::directory_options::skip_permission_denied;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder, options, error)) {
      const std::string name = file.path().filename().string();
      if (name == "NotoSansCJK-Regular.ttc") g_Fonts.files[0] = file.path().string();
      if (name == "NotoSansCJK-Bold.ttc") g_Fonts.files[1] = file.path().string();
    }
  }
  for (int bold = 0; bold < 2; ++bold) {
    if (g_Fonts.files[bold].empty()) {
      WriteLog(LogType::Error, "the font Noto Sans CJK is missing: texts stay invisible");
      continue;
    }
    for (int face = 0; Font* font = TTF_OpenFontIndex(g_Fonts.files[bold].c_str(), 12, face); ++face) {
      const char* const family = TTF_FontFaceFamilyName(font);
      if (family && std::string_view(family) == "Noto Sans CJK SC") g_Fonts.faces[bold] = face;
      TTF_CloseFont(font);
    }
  }
}

}  // namespace

// A font's size is set by points and dots per inch: 18 points make quarters of a pixel possible.
Font* OpenFont(bool bold, double pixels, int outline) {
  const int quarters = std::max(static_cast<int>(std::lround(pixels * 4)), 4);
  const auto [entry, isNew] = g_Fonts.open.try_emplace({bold, quarters, outline});
  if (!isNew) return entry->second;
  if (!TTF_WasInit()) TTF_Init();
  if (!g_Fonts.searched) FindFonts();
  Font* font = TTF_OpenFontIndexDPI(g_Fonts.files[bold].c_str(), 18, g_Fonts.faces[bold], quarters, quarters);
  if (font) {
    TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
    TTF_SetFontKerning(font, 0);
    TTF_SetFontOutline(font, outline);
  }
  return entry->second = font;
}

double Advance(uint32_t letter, bool bold) {
  const auto [entry, isNew] = g_Fonts.advances[bold].try_emplace(letter);
  if (isNew) {
    Font* const font = OpenFont(bold, kMeasured);
    int advance = kMeasured / 2;
    if (font) TTF_GlyphMetrics32(font, letter, nullptr, nullptr, nullptr, nullptr, &advance);
    entry->second = static_cast<float>(advance) / kMeasured;
  }
  return entry->second;
}

uint32_t TakeLetter(std::string_view& text) {
  const auto first = static_cast<uint8_t>(text[0]);
  const size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
  if (length < 2 || length > text.size()) {
    text.remove_prefix(1);
    return length == 1 ? first : 0xFFFD;
  }
  uint32_t letter = first & (0x7F >> length);
  for (size_t i = 1; i < length; ++i) {
    const auto next = static_cast<uint8_t>(text[i]);
    if (next >> 6 != 2) {
      text.remove_prefix(1);
      return 0xFFFD;
    }
    letter = letter << 6 | (next & 0x3F);
  }
  text.remove_prefix(length);
  return letter;
}

}  // namespace host::scene
