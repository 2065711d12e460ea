#include "Host/Scene/Scroll.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Host/Errors.h"
#include "Host/Scene/List.h"

// Scroll views: dragging, motion after it, and who hears of it.
namespace host {

using scene::Record;
using scene::ScrollPart;

namespace scene {
namespace {

constexpr double Slowing = 0.1;     // what is left of the speed after a second
constexpr double SlowestSpeed = 8;  // units a second; below it the content rests
constexpr double TooFast = 400;     // to press what passes
constexpr double PullBack = 14;     // how fast the content comes back from beyond its end, a second
constexpr double WheelStep = 90;

// How far the content can go: from its start, at 0, to where its end is in sight.
struct Range {
  double first = 0, last = 0;
  double Cut(double at) const { return std::clamp(at, first, last); }
};
Range RangeOf(const Record& scroll, const Record& content, bool sideways) {
  const Vec2 scale = content.place.scale;
  const double hidden =
      sideways ? Width(content) * scale.x - Width(scroll) : Height(content) * scale.y - Height(scroll);
  // To the right means that the content goes left.
  return sideways ? Range{std::min(0.0, -hidden), 0} : Range{0, std::max(0.0, hidden)};
}

void PlaceBar(Record& scroll, const Record& content) {
  const auto found = std::ranges::find(scroll.children, "Bar", &Record::name);
  if (found == scroll.children.end()) return;
  Record& bar = **found;
  const double whole = Height(content) * content.place.scale.y, view = Height(scroll);
  bar.Self().SetActive(whole > view + 1);
  if (!bar.active) return;
  const double share = std::max(0.08, view / whole), way = std::clamp(content.place.pos.y / (whole - view), 0.0, 1.0);
  const double upper = 1 - way * (1 - share);
  if (bar.place.upper.y == upper && bar.place.lower.y == upper - share) return;
  const bool grown = std::abs(bar.place.upper.y - bar.place.lower.y - share) > 1e-6;
  bar.place.upper.y = upper;
  bar.place.lower.y = upper - share;
  grown ? Resized() : Moved();
}

// After any change of the content's place: the list fills, the bar follows, and who asked for it hears of it.
void Notice(Record& scroll) {
  auto& part = *scroll.Get<ScrollPart>();
  const Record* content = ContentOf(scroll);
  if (!content) return;
  const bool moved = !(part.seen == content->place.pos);
  part.seen = content->place.pos;
  const Node node = scroll.Self();
  ListMoved(scroll);
  if (!node) return;
  if ((content = ContentOf(scroll))) PlaceBar(scroll, *content);
  if (!moved || !part.scrolled) return;
  const auto scrolled = part.scrolled;
  Guard(scrolled);
}

void MoveContent(Record& scroll, Vec2 to) {
  Record* content = ContentOf(scroll);
  if (!content || content->place.pos == to) return;
  content->place.pos = to;
  Moved();
  Notice(scroll);
}

// One direction, one frame: on with its speed, and back when it is beyond its end.
void Glide(double& at, double& speed, const Range& range, double seconds) {
  const double inside = range.Cut(at);
  if (inside != at) {
    speed *= std::exp(-PullBack * seconds);
    at = inside + (at - inside) * std::exp(-PullBack * seconds);
    if (std::abs(at - inside) < 0.5) at = inside;
  }
  if (speed == 0) return;
  at += speed * seconds;
  speed *= std::pow(Slowing, seconds);
  if (std::abs(speed) < SlowestSpeed) speed = 0;
}

}  // namespace

std::unique_ptr<Part> ScrollPart::Copy() const {
  auto copy = std::make_unique<ScrollPart>();
  copy->sideways = sideways;
  copy->upright = upright;
  return copy;
}

void ScrollPart::OnShown(Record& scroll) {
  speed = {};  // what ran as it was hidden has come to rest
  KeepMoving(scroll);
}

Record* ScrollAbove(Record* record) {
  while (record && !record->Get<ScrollPart>()) record = record->parent;
  return record;
}

// The first child, or what a child "Viewport" holds.
Record* ContentOf(Record& scroll) {
  auto& part = *scroll.Get<ScrollPart>();
  if (Record* known = Record::Of(part.content)) return known;
  Record* content = scroll.children.empty() ? nullptr : scroll.children[0];
  if (content && content->name == "Viewport") content = content->children.empty() ? nullptr : content->children[0];
  part.content = content ? content->Self() : Node();
  return content;
}

bool CanDrag(Record& scroll, bool sideways) {
  const auto& part = *scroll.Get<ScrollPart>();
  const Record* content = ContentOf(scroll);
  if (!content || part.frozen || !(sideways ? part.sideways : part.upright)) return false;
  const Range range = RangeOf(scroll, *content, sideways);
  return range.last - range.first > 0.5;
}

void BackInRange(Record& scroll, bool sideways) {
  Record* content = ContentOf(scroll);
  if (!content) return;
  double& at = sideways ? content->place.pos.x : content->place.pos.y;
  at = RangeOf(scroll, *content, sideways).Cut(at);
  Moved();
}

bool Hold(Record* pressed) {
  double fastest = 0;
  for (const Record* scroll = ScrollAbove(pressed); scroll; scroll = ScrollAbove(scroll->parent)) {
    const Vec2 speed = std::exchange(scroll->Get<ScrollPart>()->speed, {});
    fastest = std::max(fastest, std::hypot(speed.x, speed.y));
  }
  return fastest > TooFast;
}

void DragBegin(Record& scroll) {
  auto& part = *scroll.Get<ScrollPart>();
  part.dragged = true;
  part.speed = {};
  part.before = scroll.Self().ScrollPos();
}

void DragBy(Record& scroll, Vec2 move) {
  Record* content = ContentOf(scroll);
  if (!content) return;
  const Matrix screen = ToScreen(scroll);
  const double scale = std::max(1e-6, std::hypot(screen.a, screen.b));
  Vec2 to = content->place.pos;
  for (const bool sideways : {true, false}) {
    if (!CanDrag(scroll, sideways)) continue;
    double& at = sideways ? to.x : to.y;
    const double by = (sideways ? move.x : move.y) / scale;
    const Range range = RangeOf(scroll, *content, sideways);
    const bool beyond = range.Cut(at) != at && (at < range.first) == (by < 0);
    at += beyond ? by * 0.4 : by;
  }
  MoveContent(scroll, to);
}

void DragEnd(Record& scroll) { scroll.Get<ScrollPart>()->dragged = false; }

Record* WheeledAbove(Record* record, bool onlySideways) {
  for (const bool sideways : {onlySideways, true})
    for (Record* scroll = ScrollAbove(record); scroll; scroll = ScrollAbove(scroll->parent))
      if (CanDrag(*scroll, sideways)) return scroll;
  return nullptr;
}

void Wheel(Record& scroll, double steps) {
  const Record* content = ContentOf(scroll);
  if (!content) return;
  Vec2 to = content->place.pos;
  if (CanDrag(scroll, false))
    to.y = RangeOf(scroll, *content, false).Cut(to.y - steps * WheelStep);
  else if (CanDrag(scroll, true))
    to.x = RangeOf(scroll, *content, true).Cut(to.x + steps * WheelStep);
  scroll.Get<ScrollPart>()->speed = {};
  MoveContent(scroll, to);
}

void ScrollPart::OnFrame(Record& scroll, double, double seconds) {
  const Record* found = ContentOf(scroll);
  if (!found) return;
  Vec2 to = found->place.pos;
  if (dragged) {
    // Of the pointer's last moves the latest count most.
    const double share = 1 - std::exp(-12 * seconds);
    speed = speed * (1 - share) + (to - before) * (share / seconds);
    before = to;
  } else {
    if (sideways) Glide(to.x, speed.x, RangeOf(scroll, *found, true), seconds);
    if (upright) Glide(to.y, speed.y, RangeOf(scroll, *found, false), seconds);
  }
  const Node self = scroll.Self();
  MoveContent(scroll, to);
  if (self) Notice(scroll);  // somebody else may have moved the content, or changed its size
}

}  // namespace scene

Node Node::Content() const {
  Record* record = Record::Of(*this);
  if (!record) return {};
  if (!record->Get<ScrollPart>()) return *this;
  Record* content = scene::ContentOf(*record);
  return content ? content->Self() : Node();
}

void Node::SetScrollOn(bool sideways, bool upright) const {
  Record* scroll = scene::ScrollAbove(Record::Of(*this));
  if (!scroll) return;
  auto& part = *scroll->Get<ScrollPart>();
  part.sideways = sideways;
  part.upright = upright;
  part.speed = {sideways ? part.speed.x : 0, upright ? part.speed.y : 0};
}

Vec2 Node::ScrollPos() const {
  Record* scroll = scene::ScrollAbove(Record::Of(*this));
  const Record* content = scroll ? scene::ContentOf(*scroll) : nullptr;
  return content ? content->place.pos : Vec2();
}

void Node::SetScrollPos(Vec2 pos) const {
  Record* scroll = scene::ScrollAbove(Record::Of(*this));
  if (!scroll) return;
  scroll->Get<ScrollPart>()->speed = {};
  scene::MoveContent(*scroll, pos);
}

void Node::OnScroll(std::function<void()> action) const {
  if (Record* scroll = scene::ScrollAbove(Record::Of(*this))) scroll->Get<ScrollPart>()->scrolled = std::move(action);
}

}  // namespace host
