#include "Host/Node.h"

namespace host {

void CreateRemovalZone(Node zone, Node movers, std::function<void(Node reached)> removed) {
  zone.OnFrame([zone, movers, removed = std::move(removed)](double) {
    const Vec2 size = zone.Size(), scale = zone.Scale(), pivot = zone.Pivot();
    const Vec2 span{size.x * scale.x / 100, size.y * scale.y / 100};
    const Vec2 low = zone.WorldPos() - Vec2{span.x * pivot.x, span.y * pivot.y};
    for (const Node mover : movers.Children()) {
      const Vec2 at = mover.WorldPos() - low;
      if (!mover || !mover.Active() || at.x < 0 || at.y < 0 || at.x > span.x || at.y > span.y) continue;
      if (removed) removed(mover);
      mover.Destroy();
    }
  });
}

}  // namespace host
