#include "Play/Moves.h"

#include <cmath>
#include <optional>

#include "Host/Scene/Press.h"
#include "Host/Scene/Record.h"
#include "Host/Scene/Scroll.h"
#include "Play/Curiosity.h"

using namespace host::scene;

namespace {

bool Acts(const Record& record) {
  const auto* press = record.Get<PressPart>();
  const bool isButton = press && (press->action || (press->hasHook && press->hookOn));
  return (isButton || record.Get<TogglePart>() || record.Get<InputPart>()) && !record.dimmed;
}

std::optional<host::Vec2> PlaceToPress(const Shown& shown) {
  const Area area = shown.Around().Cut(shown.clip).Cut({-360, -640, 360, 640});
  if (area.Empty()) return {};
  for (const double share : {0.5, 0.03, 0.97}) {  // a backdrop is covered in its middle
    const host::Vec2 point{std::lerp(area.left, area.right, share), std::lerp(area.bottom, area.top, share)};
    if (ActsFor(Touched(point)) == shown.record) return point + host::Vec2{360, 640};
  }
  return {};
}

// What lies further along a row is not built yet, so he can't know of it without looking.
void AddSlides(std::vector<Move>& moves) {
  host::Node last;
  for (const Move& press : std::vector(moves)) {
    Record* row = ScrollAbove(Record::Of(press.Widget));
    if (!row || !CanDrag(*row, true) || std::exchange(last, row->Self()) == row->Self()) continue;
    for (const int steps : {0, 7, 14})
      moves.push_back({Move::Slide, Curiosity::KindOf(last.Path()) + " to " + std::to_string(steps), last, {}, steps});
  }
}

}  // namespace

std::vector<Move> PossibleMoves() {
  std::vector<Move> moves;
  for (const Shown& shown : InSight()) {
    const host::Node widget = shown.record->Self();
    if (const auto place = Acts(*shown.record) ? PlaceToPress(shown) : std::nullopt)
      moves.push_back({Move::Press, Curiosity::KindOf(widget.Path()), widget, *place});
  }
  if (moves.empty()) return moves;
  AddSlides(moves);
  moves.push_back({Move::Wait, "waits before " + moves.front().Kind});
  return moves;
}
