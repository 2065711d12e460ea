#include "Host/Scene/Painter.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <deque>
#include <optional>

#include "Host/DrawAhead.h"
#include "Host/Host.h"
#include "Host/Scene/Paragraph.h"
#include "Host/Scene/Pixels.h"
#include "Host/Scene/Rasters.h"
#include "Host/Scene/Store.h"

namespace host::scene {

namespace {

constexpr int Longest = 4096;          // pixels along one side
constexpr uint32_t Large = 160 * 160;  // pixels of a raster that is worth another core
constexpr uint32_t Pieces = 240;       // of a circle

using Key = RasterKey;

Rasters g_Rasters;
std::deque<Node> g_Ahead;  // hidden nodes whose rasters will be needed soon

// What the canvas shows. While a node's scale changes its rasters are not final, so one more drawing follows.
struct {
  uint64_t moves = 0;
  bool final = false;
} g_Picture;

int Length(double pixels) { return std::clamp(static_cast<int>(std::lround(pixels)), 1, Longest); }

uint32_t Bits(double number) {
  const auto single = static_cast<float>(number);
  uint32_t bits;
  std::memcpy(&bits, &single, sizeof(bits));
  return bits;
}

Color Times(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

// The raster that a node's picture needs at that grain, and how to draw it. Drawing touches nothing of the scene.
struct PictureJob {
  Key key;
  PictureLook look;
  double grain;

  Pixels operator()() const {
    Pixels pixels = DrawPicture(*look.sprite.Data(), look, key.width, key.height, grain);
    if (key.detail < Pieces) CutCircle(pixels, double(key.detail) / Pieces);
    return pixels;
  }
};

// None when nothing of the picture can be seen: it is drawn when it is scrolled into sight.
std::optional<PictureJob> PictureJobOf(const Shown& shown, double grain) {
  if (!shown.record->picture || !shown.record->picture->sprite) return {};
  const PictureLook& look = *shown.record->picture;
  const PictureData& picture = *look.sprite.Data();
  Vec2 size = shown.size;
  if (look.fill <= 0 || size.x <= 0 || size.y <= 0 || shown.clip.Cut(shown.Around()).Empty()) return {};
  if (look.keep) size = picture.size * std::min(size.x / picture.size.x, size.y / picture.size.y);
  const auto piece = look.from == FillFrom::Circle ? static_cast<uint32_t>(look.fill * Pieces + 0.5) : Pieces;
  const bool parts = look.slice != std::array<double, 4>{};
  return PictureJob{
      {Key::Picture, shown.material ? shown.material->id : 0, picture.id, uint32_t(Length(size.x * grain)),
       uint32_t(Length(size.y * grain)), piece, parts ? Bits(grain) : 0},
      look,
      grain};
}

// The same for a node's box.
struct BoxJob {
  Key key;
  BoxLook look;
  double grain;

  Pixels operator()() const { return DrawBox(look, key.width, key.height, grain); }
};

// None when it has no box, or one that is a plain fill.
std::optional<BoxJob> BoxJobOf(const Shown& shown, double grain) {
  const BoxLook* const look = shown.record->box.get();
  if (!look ||
      (look->radius == 0 && look->border == 0 && look->shadow == 0 && look->lip == 0 && look->top == look->bottom))
    return {};
  return BoxJob{{Key::Box, shown.material ? shown.material->id : 0, look->id, uint32_t(Length(shown.size.x * grain)),
                 uint32_t(Length(shown.size.y * grain)), Bits(grain), 0},
                *look,
                grain};
}

// Has what is large of a node's looks drawn on other cores; whether there is any.
bool BeginLarge(const Shown& shown) {
  const double grain = std::max(shown.grain, 1e-3) * Canvas::Instance().Scale();
  const auto begin = [&](const auto& job) {
    const bool isLarge = job && job->key.width * job->key.height >= Large;
    if (isLarge) g_Rasters.Begin(job->key, shown.material, *job);
    return isLarge;
  };
  const bool box = begin(BoxJobOf(shown, grain)), picture = begin(PictureJobOf(shown, grain));
  return box || picture;
}

double GrainOf(const Record& record) {
  const Vec2 scale = record.place.scale;
  return record.parent ? GrainOf(*record.parent) * std::max(std::abs(scale.x), std::abs(scale.y)) : 1;
}

uint64_t RastersMade() { return WorkDone().boxes + WorkDone().texts + WorkDone().pictures; }

// One raster more, unless the frame has made one since it counted them.
void MakeOneAhead(uint64_t counted) {
  for (; RastersMade() == counted && !g_Ahead.empty(); g_Ahead.pop_front()) {
    const Record* record = Record::Of(g_Ahead.front());
    if (!record) continue;
    const Shown unseen{.record = record, .size = SizeOf(*record), .grain = GrainOf(*record), .opacity = 0};
    if (!BeginLarge(unseen)) Painter(unseen).PaintLooks();
  }
}

void PaintAll() {
  // A screen that opens brings many large pictures at once: they are drawn side by side.
  for (const Shown& shown : InSight())
    if (shown.record->grain.drawn == 0 && shown.opacity * shown.record->tint.a > 0.002) BeginLarge(shown);
  Canvas& canvas = Canvas::Instance();
  canvas.Begin();
  Area clip;
  canvas.Clip(clip);
  for (const Shown& shown : InSight()) {
    const Record& record = *shown.record;
    if (!record.box && !record.picture && !record.text && record.parts.empty()) continue;
    if (shown.clip != clip) canvas.Clip(clip = shown.clip);
    Painter(shown).Paint();
  }
  g_Rasters.Tidy();
}

}  // namespace

// While a node grows or shrinks its rasters are stretched; they are drawn anew when it rests, or when they would look
// coarse.
Painter::Painter(const Shown& shown) : m_Shown(shown), m_Record(*shown.record) {
  const double grain = std::max(shown.grain, 1e-3) * Canvas::Instance().Scale();
  Record::Grain& kept = m_Record.grain;
  if (kept.last != grain) g_Picture.final = false;
  if (kept.last == grain || kept.drawn < grain * 0.6 || kept.drawn > grain * 1.8) kept.drawn = grain;
  kept.last = grain;
  m_Grain = kept.drawn;

  const Matrix& matrix = shown.matrix;
  const double wide = std::hypot(matrix.a, matrix.b), area = matrix.a * matrix.d - matrix.b * matrix.c;
  m_Mirrored = area < 0;
  const double sign = m_Mirrored ? -1 : 1;
  if (matrix.b != 0 || matrix.a * sign < 0) m_Turn = -std::atan2(matrix.b * sign, matrix.a * sign) * 180 / M_PI;
  const double scale = Canvas::Instance().Scale() / m_Grain;
  m_Stretch = {wide * scale, wide > 0 ? std::abs(area) / wide * scale : 0};
  // Rounding errors must not cost the crispness of what isn't scaled.
  if (std::abs(m_Stretch.x - 1) < 1e-6) m_Stretch.x = 1;
  if (std::abs(m_Stretch.y - 1) < 1e-6) m_Stretch.y = 1;
}

Color Painter::Shaded(Color color) const {
  const double light = m_Shown.brightness;
  return {color.r * light, color.g * light, color.b * light, color.a * m_Shown.opacity};
}

void Painter::Put(const Raster& raster, Vec2 middle, Color color, bool additive, const Cut& cut) const {
  if (color.a <= 0) return;
  Canvas& canvas = Canvas::Instance();
  const Spot spot{canvas.ToPixels(m_Shown.matrix(middle)),
                  {raster.width * m_Stretch.x, raster.height * m_Stretch.y},
                  m_Turn,
                  m_Mirrored};
  canvas.Draw(raster, spot, color, additive, cut);
  // Brighter than the picture itself: its own light once more.
  const double more = std::max({color.r, color.g, color.b}) - 1;
  if (more > 0.01) canvas.Draw(raster, spot, {1, 1, 1, std::min(more, 1.0) * color.a}, true, cut);
}

void Painter::Paint() {
  if (m_Shown.opacity <= 0.002 || m_Stretch.x <= 0 || m_Stretch.y <= 0) return;
  PaintLooks();
  for (const auto& [kind, part] : m_Record.parts) part->Paint(*this, m_Shown);
}

void Painter::PaintLooks() const {
  if (m_Record.tint.a <= 0.002) return;
  if (m_Record.box) PaintBox();
  if (m_Record.picture) PaintPicture();
  if (m_Record.text && !m_Record.text->text.empty()) PaintText();
}

void Painter::PaintBox() const {
  const Vec2 size = m_Shown.size, pivot = m_Record.place.pivot;
  const Vec2 middle{(0.5 - pivot.x) * size.x, (0.5 - pivot.y) * size.y};
  const Color tint = m_Record.text ? Color{1, 1, 1, m_Record.tint.a} : m_Record.tint;
  if (const auto job = BoxJobOf(m_Shown, m_Grain))
    Put(g_Rasters.Get(job->key, m_Shown.material, *job), middle, Shaded(tint));
  else
    Box(middle, size, Times(m_Record.box->top, tint));
}

void Painter::PaintPicture() const {
  const auto job = PictureJobOf(m_Shown, m_Grain);
  if (!job) return;
  const PictureLook& look = job->look;
  const Vec2 size = m_Shown.size, pivot = m_Record.place.pivot;
  const Vec2 middle{(0.5 - pivot.x) * size.x, (0.5 - pivot.y) * size.y};
  const Raster& raster = g_Rasters.Get(job->key, m_Shown.material, *job);
  Cut cut;
  if (look.from == FillFrom::Left) cut.right = look.fill;
  if (look.from == FillFrom::Bottom) cut.top = 1 - look.fill;
  Put(raster, middle, Shaded(m_Record.tint), look.additive, cut);
}

void Painter::PaintText() const {
  const TextLook& text = *m_Record.text;
  const Vec2 size = m_Shown.size, pivot = m_Record.place.pivot;
  const Paragraph& paragraph = Lay(text, size);
  const uint32_t ink = ToPixel({m_Record.tint.r, m_Record.tint.g, m_Record.tint.b, 1});
  const Key key{
      Key::Text, m_Shown.material ? m_Shown.material->id : 0, paragraph.id, Bits(m_Grain), uint32_t(text.letters), ink,
      0};
  const Raster& raster =
      g_Rasters.Get(key, m_Shown.material, [&] { return DrawText(text, paragraph, m_Record.tint, m_Grain); });
  const Vec2 free = size - paragraph.extent;
  const Vec2 middle{-pivot.x * size.x + text.align * free.x + paragraph.extent.x / 2,
                    -pivot.y * size.y + text.valign * free.y + paragraph.extent.y / 2};
  Put(raster, middle, Shaded({1, 1, 1, m_Record.tint.a}));
}

void Painter::Picture(const Sprite& sprite, Vec2 middle, Vec2 size, double turn, Color color, bool additive) const {
  if (!sprite || color.a <= 0 || size.x <= 0 || size.y <= 0) return;
  // One raster serves many sizes: those between two powers of two.
  const PictureData& picture = *sprite.Data();
  const double longest = std::max(picture.size.x, picture.size.y);
  const double wanted = std::max(size.x, size.y) * m_Grain;
  const double drawn = std::exp2(std::ceil(std::log2(std::clamp(wanted, 8.0, 1024.0))));
  const int width = Length(picture.size.x * drawn / longest), height = Length(picture.size.y * drawn / longest);
  const Key key{Key::Picture, 0, picture.id, uint32_t(width), uint32_t(height), 0, 0};
  const Raster& raster = g_Rasters.Get(key, nullptr, [&] { return DrawPicture(picture, {}, width, height, 1); });
  Canvas& canvas = Canvas::Instance();
  const Vec2 shown{size.x * m_Grain * m_Stretch.x, size.y * m_Grain * m_Stretch.y};
  canvas.Draw(raster, {canvas.ToPixels(m_Shown.matrix(middle)), shown, m_Turn - turn, m_Mirrored}, Shaded(color),
              additive);
}

void Painter::Box(Vec2 middle, Vec2 size, Color color) const {
  Canvas& canvas = Canvas::Instance();
  const Vec2 shown{size.x * m_Grain * m_Stretch.x, size.y * m_Grain * m_Stretch.y};
  const Vec2 at = canvas.ToPixels(m_Shown.matrix(middle));
  if (m_Turn == 0 && !m_Shown.material) return canvas.Fill(at, shown, Shaded(color));
  const int width = Length(size.x * m_Grain), height = Length(size.y * m_Grain);
  const uint32_t material = m_Shown.material ? m_Shown.material->id : 0;
  const Key key{Key::Box, material, 0, uint32_t(width), uint32_t(height), ToPixel(color), 0};
  const Raster& raster = g_Rasters.Get(key, m_Shown.material, [&] {
    Pixels flat(width, height);
    std::ranges::fill(flat.data, ToPixel(color));
    return flat;
  });
  canvas.Draw(raster, {at, shown, m_Turn, false}, Shaded({}), false);
}

void ForgetRasters() {
  g_Rasters = {};
  g_Ahead.clear();
}

bool Draw() {
  Canvas& canvas = Canvas::Instance();
  if (!canvas.IsOpen()) canvas.Open(false);
  const uint64_t made = RastersMade();
  const bool changed = !g_Picture.final || g_Picture.moves != TheStore().moves;
  if (changed) {
    g_Picture = {TheStore().moves, true};
    PaintAll();
  }
  MakeOneAhead(made);
  return changed;
}

}  // namespace host::scene

namespace host {

void DrawAhead(Node node) {
  scene::g_Ahead.push_back(node);
  for (const Node child : node.Children())
    if (child.Active()) DrawAhead(child);
}

// The first drawing shows how large everything is now, the second draws it at that size.
void Shot(const std::string& file) {
  scene::Moved();
  scene::Draw();
  scene::Draw();
  scene::Canvas::Instance().Save(file);
}

}  // namespace host
