#include "Host/Scene/Fonts.h"

#include <cmath>
#include <filesystem>
#include <map>
#include <unordered_map>
#include <utility>

#include "Host/Errors.h"

namespace host::scene {

namespace {

constexpr int Measured = 200;  // the size in pixels at which letters are measured

// Reading a font file takes 8 ms, a new size nothing: so there is one open font for each use, set to the size of the
// moment.
enum class Use { Measuring, Letters, Outlines };

struct Fonts {
  ~Fonts() {
    for (const auto& [key, entry] : open)
      if (entry.font) TTF_CloseFont(entry.font);
  }
  struct Open {
    Font* font = nullptr;
    unsigned size = 0;
  };
  std::map<std::pair<bool, Use>, Open> open;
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
      const bool isSimplified = family && std::string_view(family) == "Noto Sans CJK SC";
      TTF_CloseFont(font);
      if (!isSimplified) continue;
      g_Fonts.faces[bold] = face;
      break;
    }
  }
}

// A font's size is set by points and dots per inch: 18 points make quarters of a pixel possible.
Font* FontFor(Use use, bool bold, double pixels) {
  const unsigned quarters = std::max(static_cast<int>(std::lround(pixels * 4)), 4);
  const auto [entry, isNew] = g_Fonts.open.try_emplace({bold, use});
  auto& [font, size] = entry->second;
  if (isNew) {
    if (!TTF_WasInit()) TTF_Init();
    if (!g_Fonts.searched) FindFonts();
    font = TTF_OpenFontIndexDPI(g_Fonts.files[bold].c_str(), 18, g_Fonts.faces[bold], quarters, quarters);
    if (!font) return nullptr;
    TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
    TTF_SetFontKerning(font, 0);
  }
  if (font && size != quarters) {
    TTF_SetFontSizeDPI(font, 18, quarters, quarters);
    size = quarters;
  }
  return font;
}

}  // namespace

Font* OpenFont(bool bold, double pixels, int outline) {
  Font* const font = FontFor(outline ? Use::Outlines : Use::Letters, bold, pixels);
  if (font && TTF_GetFontOutline(font) != outline) TTF_SetFontOutline(font, outline);
  return font;
}

double Advance(uint32_t letter, bool bold) {
  const auto [entry, isNew] = g_Fonts.advances[bold].try_emplace(letter);
  if (isNew) {
    Font* const font = FontFor(Use::Measuring, bold, Measured);
    int advance = Measured / 2;
    if (font) TTF_GlyphMetrics32(font, letter, nullptr, nullptr, nullptr, nullptr, &advance);
    entry->second = static_cast<float>(advance) / Measured;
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
