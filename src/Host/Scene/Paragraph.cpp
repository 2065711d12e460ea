#include "Host/Scene/Paragraph.h"

#include <algorithm>

#include "Host/Errors.h"
#include "Host/Scene/Fonts.h"
#include "Host/Scene/Store.h"
#include "Host/Text.h"

namespace host::scene {

namespace {

constexpr double Smallest = 0.5;  // how far a text shrinks at the most

// Signs that never begin a line.
constexpr std::u32string_view Closing = U"，。、；：？！）】》」』”’…—,.;:?!)]}%·～";
constexpr std::u32string_view Opening = U"（【《「『“‘([{";

bool Wide(uint32_t letter) { return letter >= 0x2E80 && letter != 0xFFFD; }

// The font draws curly signs as wide as Chinese letters. Beside a Latin letter this one is drawn instead, if any.
std::string_view StraightSign(uint32_t letter, uint32_t last, std::string_view rest) {
  if (letter == U'’' && last < 0x80) return "'";
  if (letter == U'”' && last < 0x80) return "\"";
  if (letter == U'“' && !rest.empty() && static_cast<uint8_t>(rest[0]) < 0x80) return "\"";
  return {};
}

// Breaks the text into lines, letter by letter. A line ends at its last good place: after a blank, between two Chinese
// letters, but before no closing sign and after no opening one.
class Breaker {
 public:
  Breaker(const TextLook& look, double size, double width)
      : m_Look(look), m_Text(Composed(look.text)), m_Size(size), m_Width(width) {}

  std::vector<Line> Break() {
    std::string_view rest = m_Text;
    while (!rest.empty()) {
      if (m_Look.markup && rest[0] == '<' && TakeMark(rest)) continue;
      const std::string_view before = rest;
      const uint32_t letter = TakeLetter(rest);
      if (letter == '\r') continue;
      if (letter == '\n')
        EndLine();
      else if (const std::string_view sign = StraightSign(letter, m_Last, rest); !sign.empty())
        Add(static_cast<uint8_t>(sign[0]), sign);
      else
        Add(letter, before.substr(0, before.size() - rest.size()));
    }
    EndLine();
    return std::move(m_Lines);
  }

 private:
  struct Letter {
    std::string_view bytes;
    std::optional<Color> color;
    int family;
    double width;
  };

  bool TakeMark(std::string_view& rest) {
    constexpr std::string_view opening = "<color=", closing = "</color>";
    if (rest.starts_with(closing)) {
      if (!m_Colors.empty()) m_Colors.pop_back();
      rest.remove_prefix(closing.size());
      return true;
    }
    const size_t end = rest.find('>');
    if (!rest.starts_with(opening) || end == rest.npos) return false;
    try {
      m_Colors.push_back(Color::Hex(rest.substr(opening.size(), end - opening.size())));
    } catch (const GameError&) {
      return false;  // not a colour: shown as written
    }
    rest.remove_prefix(end + 1);
    return true;
  }

  void Add(uint32_t letter, std::string_view bytes) {
    const auto [family, advance] = GlyphOf(letter, m_Look.bold);
    const double width = advance * m_Size;
    const bool mayBreak = !m_Line.empty() && Closing.find(letter) == Closing.npos &&
                          Opening.find(m_Last) == Opening.npos && (m_Last == ' ' || Wide(letter) || Wide(m_Last));
    if (mayBreak && letter != ' ') m_Good = m_Line.size();
    if (m_Width > 0 && m_LineWidth + width > m_Width + 0.01 && !m_Line.empty() && letter != ' ') {
      const size_t keep = m_Good ? m_Good : m_Line.size();
      const std::vector<Letter> next(m_Line.begin() + static_cast<ptrdiff_t>(keep), m_Line.end());
      m_Line.resize(keep);
      EndLine();
      for (const Letter& each : next) m_LineWidth += each.width;
      m_Line = next;
    }
    m_Line.push_back({bytes, m_Colors.empty() ? std::nullopt : std::optional(m_Colors.back()), family, width});
    m_LineWidth += width;
    m_Last = letter;
  }

  void EndLine() {
    if (m_Width > 0)
      while (!m_Line.empty() && m_Line.back().bytes == " ") m_Line.pop_back();
    Line& line = m_Lines.emplace_back();
    for (const Letter& letter : m_Line) {
      if (line.runs.empty() || line.runs.back().color != letter.color || line.runs.back().family != letter.family)
        line.runs.push_back({.text = {}, .color = letter.color, .family = letter.family, .x = line.width});
      line.runs.back().text += letter.bytes;
      line.runs.back().width += letter.width;
      line.width += letter.width;
    }
    m_Line.clear();
    m_LineWidth = 0;
    m_Good = 0;
  }

  const TextLook& m_Look;
  const std::string m_Text;
  const double m_Size, m_Width;
  std::vector<Line> m_Lines;
  std::vector<Letter> m_Line;
  std::vector<Color> m_Colors;
  double m_LineWidth = 0;
  size_t m_Good = 0;  // letters before the last place for a break
  uint32_t m_Last = 0;
};

void LayAt(const TextLook& text, double size, Paragraph& paragraph) {
  paragraph.size = size;
  paragraph.lineHeight = size * text.lineGap;
  paragraph.lines = Breaker(text, size, text.wrap ? paragraph.room.x : 0).Break();
  paragraph.extent = {0, static_cast<double>(paragraph.lines.size()) * paragraph.lineHeight};
  for (const Line& line : paragraph.lines) paragraph.extent.x = std::max(paragraph.extent.x, line.width);
}

double Excess(const Paragraph& paragraph) {
  const Vec2 room = paragraph.room, extent = paragraph.extent;
  // A single line needs no air above and below.
  const double height = extent.y - paragraph.lineHeight + paragraph.size;
  return std::max(room.x > 0 ? extent.x / room.x : 0, room.y > 0 ? height / room.y : 0);
}

}  // namespace

const Paragraph& Lay(const TextLook& text, Vec2 room) {
  if (!text.wrap && !text.fit) room = {};
  if (!text.fit) room.y = 0;
  if (text.laid && text.laid->room == room) return *text.laid;
  static uint64_t lastId = 0;
  auto paragraph = std::make_shared<Paragraph>();
  paragraph->id = ++lastId;
  paragraph->room = room;
  double size = text.size;
  LayAt(text, size, *paragraph);
  while (text.fit && Excess(*paragraph) > 1.001 && size > text.size * Smallest) {
    // Without line breaks the size follows at once; with them it is sought in steps.
    size = std::max(text.wrap ? size * 0.94 : size / Excess(*paragraph), text.size * Smallest);
    LayAt(text, size, *paragraph);
  }
  text.laid = std::move(paragraph);
  return *text.laid;
}

std::vector<double> Stops(const TextLook& text) {
  std::vector<double> stops{0};
  uint32_t last = 0;
  for (std::string_view rest = text.text; !rest.empty();) {
    const uint32_t letter = TakeLetter(rest);
    const std::string_view sign = StraightSign(letter, last, rest);
    last = sign.empty() ? letter : static_cast<uint8_t>(sign[0]);
    stops.push_back(stops.back() + GlyphOf(last, text.bold).advance * text.size);
  }
  return stops;
}

}  // namespace host::scene
