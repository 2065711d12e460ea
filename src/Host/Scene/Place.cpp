#include "Host/Scene/Store.h"

// Node's place: position, size, scale, turn, anchors.
namespace host {

using scene::Record;

namespace {
constexpr double UnitsPerWorldUnit = 100;
}

Vec2 Node::Pos() const {
  const Record* record = Record::Of(*this);
  return record ? record->place.pos : Vec2();
}

void Node::SetPos(Vec2 pos) const {
  Record* record = Record::Of(*this);
  if (!record || record->place.pos == pos) return;
  record->place.pos = pos;
  scene::Moved();
}

Vec2 Node::LocalPos() const {
  const Record* record = Record::Of(*this);
  return record ? scene::PivotInParent(*record) : Vec2();
}

void Node::SetLocalPos(Vec2 pos) const {
  if (Record* record = Record::Of(*this)) scene::PutPivot(*record, pos);
}

Vec2 Node::WorldPos() const {
  const Record* record = Record::Of(*this);
  return record ? scene::ToScreen(*record)({0, 0}) * (1 / UnitsPerWorldUnit) : Vec2();
}

void Node::SetWorldPos(Vec2 pos) const {
  if (Record* record = Record::Of(*this))
    scene::PutPivot(*record, scene::ToScreen(*record->parent).Inverse()(pos * UnitsPerWorldUnit));
}

Vec2 Node::Size() const {
  const Record* record = Record::Of(*this);
  return record ? scene::SizeOf(*record) : Vec2();
}

void Node::SetSize(Vec2 size) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  scene::Placement& place = record->place;
  const Vec2 whole = scene::SizeOf(*record->parent), spanned = place.upper - place.lower;
  place.size = {size.x - whole.x * spanned.x, size.y - whole.y * spanned.y};
  place.fitWidth = place.fitHeight = false;
  scene::Resized();
}

Vec2 Node::Scale() const {
  const Record* record = Record::Of(*this);
  return record ? record->place.scale : Vec2{1, 1};
}

void Node::SetScale(Vec2 scale) const {
  Record* record = Record::Of(*this);
  if (!record || record->place.scale == scale) return;
  record->place.scale = scale;
  scene::Moved();
}

double Node::Turn() const {
  const Record* record = Record::Of(*this);
  return record ? record->place.turn : 0;
}

void Node::SetTurn(double degrees) const {
  Record* record = Record::Of(*this);
  if (!record || record->place.turn == degrees) return;
  record->place.turn = degrees;
  scene::Moved();
}

Vec2 Node::Pivot() const {
  const Record* record = Record::Of(*this);
  return record ? record->place.pivot : Vec2{0.5, 0.5};
}

void Node::SetOffsets(double left, double bottom, double right, double top) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  scene::Placement& place = record->place;
  place.size = {-left - right, -bottom - top};
  place.pos = {left + place.pivot.x * place.size.x, bottom + place.pivot.y * place.size.y};
  place.fitWidth = place.fitHeight = false;
  scene::Resized();
}

void Node::InitPos() const {
  Record* record = Record::Of(*this);
  if (!record) return;
  record->place = {.lower = {0, 0}, .upper = {1, 1}, .inLayout = record->place.inLayout};
  scene::Resized();
}

double Node::Depth() const {
  const Record* record = Record::Of(*this);
  return record ? record->place.depth : 0;
}

void Node::SetDepth(double z) const {
  Record* record = Record::Of(*this);
  if (!record || record->place.depth == z) return;
  record->place.depth = z;
  scene::Moved();
}

void Node::SetSortOrder(int order, bool takesPresses) const {
  Record* record = Record::Of(*this);
  if (!record) return;
  record->sorted = true;
  record->sortOrder = order;
  record->sortTakes = takesPresses;
  scene::Moved();
}

void Node::ClearSortOrder() const {
  Record* record = Record::Of(*this);
  if (!record || !record->sorted) return;
  record->sorted = false;
  scene::Moved();
}

void Node::SetInLayout(bool takesPart) const {
  Record* record = Record::Of(*this);
  if (!record || record->place.inLayout == takesPart) return;
  record->place.inLayout = takesPart;
  scene::Resized();
}

}  // namespace host
