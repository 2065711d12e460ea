#include "Host/Pointing.h"

#include <algorithm>
#include <array>

#include "Host/Scene/List.h"
#include "Host/Scene/Press.h"
#include "Host/Scene/Scroll.h"

namespace host {

using scene::Record;
using scene::ScrollPart;

namespace {

// The least move that brings the first stretch into the second.
double WayInto(double from, double to, double viewFrom, double viewTo) {
  return std::max(viewFrom - from, 0.0) + std::min(viewTo - to, 0.0);
}

void ScrollBy(Node list, Vec2 way) {
  if (way == Vec2()) return;
  list.SetScrollPos(list.ScrollPos() + way);
  for (const bool sideways : {true, false}) scene::BackInRange(*Record::Of(list), sideways);
}

}  // namespace

Rect Rect::Around(Vec2 middle, Vec2 size) {
  return {middle.x - size.x / 2, middle.y - size.y / 2, middle.x + size.x / 2, middle.y + size.y / 2};
}

Rect Rect::With(const Rect& other) const {
  return {std::min(left, other.left), std::min(bottom, other.bottom), std::max(right, other.right),
          std::max(top, other.top)};
}

bool Rect::Overlaps(const Rect& other) const {
  return left < other.right && other.left < right && bottom < other.top && other.bottom < top;
}

bool Rect::Holds(const Rect& other) const {
  return left <= other.left && other.right <= right && bottom <= other.bottom && other.top <= top;
}

Rect RectOf(Node node) {
  const Record* record = Record::Of(node);
  if (!record) return {};
  const Vec2 size = scene::SizeOf(*record), pivot = record->place.pivot;
  const auto corner = [&, matrix = scene::ToScreen(*record)](double x, double y) {
    return Rect::Around(matrix({(x - pivot.x) * size.x, (y - pivot.y) * size.y}), {});
  };
  return corner(0, 0).With(corner(0, 1)).With(corner(1, 0)).With(corner(1, 1));
}

bool AnswersTap(Node node) {
  const Rect area = RectOf(node);
  return std::ranges::any_of(std::array{0.5, 0.03, 0.97}, [&](double share) {  // a backdrop is covered in its middle
    const Record* acting = scene::ActsFor(scene::Touched(Vec2{area.left, area.bottom} + area.Size() * share));
    return acting && !acting->dimmed && acting->Self().ScreenRoot() == node.ScreenRoot();
  });
}

Node ListAround(Node node) {
  const Record* scroll = scene::ScrollAbove(Record::Of(node.Parent()));
  return scroll ? scroll->Self() : Node();
}

void SetFrozen(Node list, bool frozen) {
  if (Record* scroll = scene::ScrollAbove(Record::Of(list))) scroll->Get<ScrollPart>()->frozen = frozen;
}

void ScrollIntoView(Node node) {
  const Node list = ListAround(node);
  if (!list) return;
  const Rect own = RectOf(node), view = RectOf(list);
  ScrollBy(list,
           {WayInto(own.left, own.right, view.left, view.right), WayInto(own.bottom, own.top, view.bottom, view.top)});
}

void ScrollToPlace(Node list, int place) {
  const Record* scroll = Record::Of(list);
  const auto* part = scroll ? scroll->Get<scene::ListPart>() : nullptr;
  if (!part) return;
  const ListSetup& setup = part->setup;
  const double cell = setup.sideways ? part->cell.x : part->cell.y;
  const int line = (place - 1) / setup.perLine;
  const double from = setup.start + line * (cell + (setup.sideways ? setup.gap.x : setup.gap.y));
  const Vec2 at = list.ScrollPos(), view = list.Size();
  if (setup.sideways)
    ScrollBy(list, {WayInto(from + at.x, from + at.x + cell, 0, view.x), 0});
  else
    ScrollBy(list, {0, WayInto(at.y - from - cell, at.y - from, -view.y, 0)});
}

}  // namespace host
