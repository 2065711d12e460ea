#include <algorithm>
#include <cmath>

#include "Host/Scene/Press.h"
#include "Host/Scene/Store.h"
#include "Host/Scene/Theme.h"

// The list of what is in sight, in drawing order.
namespace host::scene {

namespace {

// Of what is pressed: its share of the length, and the most units of it, or long rows would jump.
constexpr double PressedAway = 0.05, MostAway = 14;

struct Collector {
  std::vector<Shown>& list;
  const Record* pressed = UnderFinger();
  bool ordered = false;  // some node has an order or depth of its own

  void Add(const Record& record, Shown above) {
    Shown shown = above;
    shown.record = &record;
    shown.matrix = above.matrix * OwnMatrix(record);
    shown.size = SizeOf(record);
    if (&record == pressed) {
      const Vec2 pivot = record.place.pivot;
      const Vec2 middle{(0.5 - pivot.x) * shown.size.x, (0.5 - pivot.y) * shown.size.y};
      const double away = std::min(PressedAway, MostAway / std::max({shown.size.x, shown.size.y, 1.0}));
      shown.matrix = shown.matrix * Matrix{1 - away, 0, 0, 1 - away, middle.x * away, middle.y * away};
    }
    shown.grain = above.grain * std::max(std::abs(record.place.scale.x), std::abs(record.place.scale.y));
    shown.opacity = above.opacity * record.opacity * record.pose.opacity;
    shown.brightness = above.brightness * record.brightness * record.pose.brightness;
    shown.takesPresses = above.takesPresses && record.takesPresses && (!record.sorted || record.sortTakes);
    shown.dimmed = above.dimmed || record.dimmed;
    if (!record.material.empty()) shown.material = FindMaterial(record.material);
    if (record.dimmed) shown.material = FindMaterial("UIGray");
    if (record.sorted) {
      shown.sortOrder = record.sortOrder;
      shown.depth = 0;
      ordered = true;
    }
    if (record.place.depth != 0) {
      shown.depth += record.place.depth;
      ordered = true;
    }
    list.push_back(shown);
    if (record.clip) shown.clip = above.clip.Cut(shown.Around());
    for (const Record* child : record.children)
      if (child->active) Add(*child, shown);
  }
};

}  // namespace

Area Area::Cut(const Area& other) const {
  return {std::max(left, other.left), std::max(bottom, other.bottom), std::min(right, other.right),
          std::min(top, other.top)};
}

Area Shown::Around() const {
  const Vec2 pivot = record->place.pivot;
  Area area{1e9, 1e9, -1e9, -1e9};
  for (const Vec2 share : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}}) {
    const Vec2 corner = matrix({(share.x - pivot.x) * size.x, (share.y - pivot.y) * size.y});
    area = {std::min(area.left, corner.x), std::min(area.bottom, corner.y), std::max(area.right, corner.x),
            std::max(area.top, corner.y)};
  }
  return area;
}

bool Shown::Hit(Vec2 point) const {
  if (!clip.Holds(point)) return false;
  const Vec2 own = matrix.Inverse()(point), pivot = record->place.pivot;
  const Area area{-pivot.x * size.x, -pivot.y * size.y, (1 - pivot.x) * size.x, (1 - pivot.y) * size.y};
  return area.Holds(own);
}

const std::vector<Shown>& InSight() {
  static std::vector<Shown> list;
  static uint64_t made = 0;
  Store& store = TheStore();
  if (made == store.moves) return list;
  made = store.moves;
  ++store.work.lists;
  list.clear();
  Collector collector{list};
  for (const Record* child : store.top.children)
    if (child->active) collector.Add(*child, Shown());
  if (collector.ordered)
    std::ranges::stable_sort(list, [](const Shown& a, const Shown& b) {
      return a.sortOrder != b.sortOrder ? a.sortOrder < b.sortOrder : a.depth > b.depth;
    });
  return list;
}

}  // namespace host::scene
