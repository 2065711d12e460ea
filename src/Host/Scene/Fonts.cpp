#include "Host/Scene/Fonts.h"

#include <cmath>
#include <filesystem>
#include <iterator>
#include <map>
#include <tuple>
#include <unordered_map>

#include "Host/Errors.h"

namespace host::scene {

namespace {

constexpr int Measured = 200;  // the size in pixels at which letters are measured

// The first has Latin, Chinese and signs, the others what players type beyond that: alphabets, then smileys.
constexpr const char* Families[][2] = {{"NotoSansCJK-Regular.ttc", "NotoSansCJK-Bold.ttc"},
                                       {"DejaVuSans.ttf", "DejaVuSans-Bold.ttf"},
                                       {"Symbola_hint.ttf", "Symbola_hint.ttf"}};
constexpr int FamilyCount = std::size(Families);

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
  std::map<std::tuple<int, bool, Use>, Open> open;
  std::unordered_map<uint32_t, Glyph> glyphs[2];
  std::string files[FamilyCount][2];
  int faces[2] = {0, 0};  // in the files of the first family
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
      for (int family = 0; family < FamilyCount; ++family)
        for (int bold = 0; bold < 2; ++bold)
          if (name == Families[family][bold]) g_Fonts.files[family][bold] = file.path().string();
    }
  }
  for (int bold = 0; bold < 2; ++bold) {
    const std::string& first = g_Fonts.files[0][bold];
    if (first.empty()) {
      WriteLog(LogType::Error, "the font Noto Sans CJK is missing: Chinese texts stay invisible");
      continue;
    }
    for (int face = 0; Font* font = TTF_OpenFontIndex(first.c_str(), 12, face); ++face) {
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
Font* FontFor(Use use, int family, bool bold, double pixels) {
  const unsigned quarters = std::max(static_cast<int>(std::lround(pixels * 4)), 4);
  const auto [entry, isNew] = g_Fonts.open.try_emplace({family, bold, use});
  auto& [font, size] = entry->second;
  if (isNew) {
    if (!TTF_WasInit()) TTF_Init();
    if (!g_Fonts.searched) FindFonts();
    const int face = family == 0 ? g_Fonts.faces[bold] : 0;
    font = TTF_OpenFontIndexDPI(g_Fonts.files[family][bold].c_str(), 18, face, quarters, quarters);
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

Font* OpenFont(int family, bool bold, double pixels, int outline) {
  Font* const font = FontFor(outline ? Use::Outlines : Use::Letters, family, bold, pixels);
  if (font && TTF_GetFontOutline(font) != outline) TTF_SetFontOutline(font, outline);
  return font;
}

const Glyph& GlyphOf(uint32_t letter, bool bold) {
  const auto [entry, isNew] = g_Fonts.glyphs[bold].try_emplace(letter);
  Glyph& glyph = entry->second;
  if (!isNew) return glyph;
  const auto has = [&](int family) {
    Font* const font = FontFor(Use::Measuring, family, bold, Measured);
    return font && TTF_GlyphIsProvided32(font, letter);
  };
  while (glyph.family < FamilyCount && !has(glyph.family)) ++glyph.family;
  if (glyph.family == FamilyCount) glyph.family = 0;  // which draws a box
  int advance = 0;
  Font* const font = FontFor(Use::Measuring, glyph.family, bold, Measured);
  if (font && TTF_GlyphMetrics32(font, letter, nullptr, nullptr, nullptr, nullptr, &advance) == 0)
    glyph.advance = static_cast<float>(advance) / Measured;
  return glyph;
}

}  // namespace host::scene
