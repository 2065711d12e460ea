#include <algorithm>
#include <cmath>

#include "Host/Scene/Paragraph.h"
#include "Host/Scene/PictureData.h"
#include "Host/Scene/Store.h"

// Sizes and places, worked out when somebody reads them and kept until something changes. Both directions follow the
// same rules, so most functions take the axis: 0 is x, 1 is y.
namespace host::scene {

namespace {

double Get(Vec2 v, int axis) { return axis ? v.y : v.x; }
double SizeOn(const Record& record, int axis) { return axis ? Height(record) : Width(record); }

bool Stretched(const Record& record, int axis) {
  return Get(record.place.lower, axis) != Get(record.place.upper, axis);
}
bool Placed(const Record& child) { return child.active && child.place.inLayout; }
bool PlacedByParent(const Record& child) { return child.place.inLayout && child.parent->arrangement; }

double Pads(const Arrangement& rule, int axis) { return axis ? rule.top + rule.bottom : rule.left + rule.right; }
int MainAxis(const Arrangement& rule) { return rule.flow == Flow::Column ? 1 : 0; }

// What the children of a row or column take along it: those of fixed size and the gaps, and how many share the rest.
struct Line {
  double fixed = 0;
  int children = 0, sharing = 0;
};
Line MeasureLine(const Record& record, int axis) {
  Line line;
  for (const Record* child : record.children) {
    if (!Placed(*child)) continue;
    ++line.children;
    if (Stretched(*child, axis))
      ++line.sharing;
    else
      line.fixed += SizeOn(*child, axis);
  }
  if (line.children) line.fixed += (line.children - 1) * Get(record.arrangement->gap, axis);
  return line;
}

// The cells of a grid are all as large as its largest child.
struct Cells {
  Vec2 size;
  int count = 0, columns = 1;
  int Lines() const { return (count + columns - 1) / columns; }
};
Cells MeasureCells(const Record& record) {
  const Arrangement& rule = *record.arrangement;
  Cells cells;
  for (const Record* child : record.children) {
    if (!Placed(*child)) continue;
    ++cells.count;
    if (!Stretched(*child, 0)) cells.size.x = std::max(cells.size.x, Width(*child));
    if (!Stretched(*child, 1)) cells.size.y = std::max(cells.size.y, Height(*child));
  }
  cells.columns = rule.columns;
  if (!cells.columns && record.place.fitWidth) cells.columns = cells.count;
  if (!cells.columns)
    cells.columns = static_cast<int>((Width(record) - Pads(rule, 0) + rule.gap.x + 0.01) / (cells.size.x + rule.gap.x));
  cells.columns = std::max(cells.columns, 1);
  return cells;
}

double Held(const Record& record, int axis) {
  if (record.text) {
    const double width = axis && record.text->wrap ? Width(record) : 0;
    return Get(TextExtent(*record.text, width), axis);
  }
  if (record.picture && record.picture->sprite) {
    const Vec2 own = record.picture->sprite.Data()->size;
    const bool alone = axis ? !record.place.fitWidth : !record.place.fitHeight;  // the other side is given
    return Get(own, axis) * (alone ? SizeOn(record, !axis) / Get(own, !axis) : 1);
  }
  if (!record.arrangement) return Get(record.place.size, axis);
  const Arrangement& rule = *record.arrangement;
  if (rule.flow == Flow::Grid) {
    const Cells cells = MeasureCells(record);
    const int number = axis ? cells.Lines() : std::min(cells.columns, cells.count);
    return Pads(rule, axis) + number * Get(cells.size, axis) + std::max(number - 1, 0) * Get(rule.gap, axis);
  }
  if (axis == MainAxis(rule)) return Pads(rule, axis) + MeasureLine(record, axis).fixed;
  double widest = 0;
  for (const Record* child : record.children)
    if (Placed(*child) && !Stretched(*child, axis)) widest = std::max(widest, SizeOn(*child, axis));
  return Pads(rule, axis) + widest;
}

double Measure(const Record& record, int axis) {
  ++TheStore().work.layouts;
  if (!record.parent) return Get(record.place.size, axis);
  const Placement& place = record.place;
  if (axis ? place.fitHeight : place.fitWidth) return Held(record, axis);
  if (!Stretched(record, axis)) return Get(place.size, axis);
  double room = SizeOn(*record.parent, axis);
  if (PlacedByParent(record) && record.active) {
    const Arrangement& rule = *record.parent->arrangement;
    if (rule.flow == Flow::Grid) return Get(MeasureCells(*record.parent).size, axis);
    room -= Pads(rule, axis);
    if (axis == MainAxis(rule)) {
      const Line line = MeasureLine(*record.parent, axis);
      return std::max(0.0, (room - line.fixed) / std::max(line.sharing, 1));
    }
  }
  return room * (Get(place.upper, axis) - Get(place.lower, axis)) + Get(place.size, axis);
}

// From the parent's upper left corner, y downwards, to the child's, and from there to its pivot.
void Put(const Record& parent, const Record& child, Vec2 corner) {
  const Vec2 size = SizeOf(child), whole = SizeOf(parent);
  const Vec2 pivot = child.place.pivot, origin = parent.place.pivot;
  child.laid.slot = {corner.x + size.x * pivot.x - whole.x * origin.x,
                     whole.y * (1 - origin.y) - corner.y - size.y * (1 - pivot.y)};
}

void PlaceGrid(const Record& record) {
  const Arrangement& rule = *record.arrangement;
  const Cells cells = MeasureCells(record);
  const int columns = std::min(cells.columns, std::max(cells.count, 1));
  const Vec2 whole{columns * (cells.size.x + rule.gap.x) - rule.gap.x,
                   cells.Lines() * (cells.size.y + rule.gap.y) - rule.gap.y};
  const Vec2 start{rule.left + rule.align.x * (Width(record) - Pads(rule, 0) - whole.x),
                   rule.top + rule.align.y * (Height(record) - Pads(rule, 1) - whole.y)};
  int number = 0;
  for (const Record* child : record.children) {
    if (!Placed(*child)) continue;
    const Vec2 cell{start.x + number % columns * (cells.size.x + rule.gap.x),
                    start.y + number / columns * (cells.size.y + rule.gap.y)};
    Put(record, *child, cell + (cells.size - SizeOf(*child)) * 0.5);
    ++number;
  }
}

void PlaceLine(const Record& record) {
  const Arrangement& rule = *record.arrangement;
  const int main = MainAxis(rule);
  const Line line = MeasureLine(record, main);
  const Vec2 room = SizeOf(record) - Vec2{Pads(rule, 0), Pads(rule, 1)};
  Vec2 corner{rule.left, rule.top};
  double& along = main ? corner.y : corner.x;
  if (!line.sharing) along += Get(rule.align, main) * (Get(room, main) - line.fixed);
  for (const Record* child : record.children) {
    if (!Placed(*child)) continue;
    const Vec2 size = SizeOf(*child);
    Vec2 at = corner;
    (main ? at.x : at.y) += Get(rule.align, !main) * (Get(room, !main) - Get(size, !main));
    Put(record, *child, at);
    along += Get(size, main) + Get(rule.gap, main);
  }
}

Vec2 Anchor(const Record& record) {
  const Placement& place = record.place;
  const Vec2 whole = SizeOf(*record.parent), origin = record.parent->place.pivot;
  return {(std::lerp(place.lower.x, place.upper.x, place.pivot.x) - origin.x) * whole.x,
          (std::lerp(place.lower.y, place.upper.y, place.pivot.y) - origin.y) * whole.y};
}

Matrix OwnMatrix(const Record& record, const Pose& pose) {
  const Vec2 at = PivotInParent(record) + pose.shift;
  const Vec2 scale{record.place.scale.x * pose.scale.x, record.place.scale.y * pose.scale.y};
  const double turn = record.place.turn + pose.turn;
  if (turn == 0) return {scale.x, 0, 0, scale.y, at.x, at.y};
  const double angle = turn * M_PI / 180, cosine = std::cos(angle), sine = std::sin(angle);
  return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, at.x, at.y};
}

}  // namespace

double Width(const Record& record) {
  const uint64_t now = TheStore().sizes;
  if (record.laid.width != now) {
    record.laid.width = now;
    record.laid.size.x = Measure(record, 0);
  }
  return record.laid.size.x;
}

double Height(const Record& record) {
  const uint64_t now = TheStore().sizes;
  if (record.laid.height != now) {
    record.laid.height = now;
    record.laid.size.y = Measure(record, 1);
  }
  return record.laid.size.y;
}

Vec2 PivotInParent(const Record& record) {
  if (!record.parent) return {};
  if (!PlacedByParent(record) || !record.active) return Anchor(record) + record.place.pos;
  const Record& parent = *record.parent;
  if (parent.laid.slots != TheStore().sizes) {
    parent.laid.slots = TheStore().sizes;
    parent.arrangement->flow == Flow::Grid ? PlaceGrid(parent) : PlaceLine(parent);
  }
  return record.laid.slot;
}

Matrix Matrix::operator*(const Matrix& inner) const {
  return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,     a * inner.c + c * inner.d,
          b * inner.c + d * inner.d, a * inner.e + c * inner.f + e, b * inner.e + d * inner.f + f};
}

// Of a node scaled to nothing there is no inverse; its children then count as unscaled.
Matrix Matrix::Inverse() const {
  const double size = a * d - b * c;
  if (std::abs(size) < 1e-12) return {1, 0, 0, 1, -e, -f};
  return {d / size, -b / size, -c / size, a / size, (c * f - d * e) / size, (b * e - a * f) / size};
}

Matrix ToScreen(const Record& record) {
  if (!record.parent) return {};
  return ToScreen(*record.parent) * OwnMatrix(record, record.pose);
}

Matrix OwnMatrix(const Record& record) { return OwnMatrix(record, record.pose); }

void ResetPlace(Record& record) {
  Placement& place = record.place;
  const Vec2 anchor = Anchor(record);
  if (!Stretched(record, 0)) place.pos.x = -anchor.x;
  if (!Stretched(record, 1)) place.pos.y = -anchor.y;
  place.scale = {1, 1};
  place.turn = 0;
  Moved();
}

void PlaceAt(Record& record, const Matrix& onScreen) {
  const Matrix own = ToScreen(*record.parent).Inverse() * onScreen;
  const double width = std::hypot(own.a, own.b);
  record.place.turn = std::atan2(own.b, own.a) * 180 / M_PI;
  record.place.scale = {width, width > 0 ? (own.a * own.d - own.b * own.c) / width : std::hypot(own.c, own.d)};
  record.place.pos = Vec2{own.e, own.f} - Anchor(record);
  Moved();
}

Matrix RestOnScreen(const Record& record) { return ToScreen(*record.parent) * OwnMatrix(record, Pose()); }

void PutPivot(Record& record, Vec2 inParent) {
  record.place.pos = inParent - Anchor(record);
  Moved();
}

}  // namespace host::scene
