#include <algorithm>
#include <array>
#include <cmath>
#include <functional>

#include "Host/Errors.h"
#include "Host/Pointing.h"
#include "Host/Scene/Store.h"

// Tweens: a node on its way to a place, a size or an opacity.
namespace host::scene {

namespace {

struct Tween {
  double time = 0, seconds = 0;
  Clock clock = Clock::Game;
  std::function<void(double share)> set;  // none: no such tween runs
  std::function<void()> done;
  Node target;  // where the node will stand, if it glides to another one
};

// One of each kind a node; a new one replaces the old. They go on while the node is hidden, so their ends always come.
struct Tweens {
  enum Kind { Place, Size, Opacity };
  Node node;
  std::array<Tween, 3> all;
};
std::vector<Tweens> g_Tweens;

void Start(Node node, Tweens::Kind kind, Tween tween) {
  auto found = std::ranges::find(g_Tweens, node, &Tweens::node);
  if (found == g_Tweens.end()) found = g_Tweens.insert(found, Tweens{.node = node});
  found->all[kind] = std::move(tween);
}

double Soft(double share) { return share * share * (3 - 2 * share); }

// Fast at first, a tenth beyond the goal, and back.
double Swinging(double share) {
  constexpr double Swing = 1.70158;
  const double left = share - 1;
  return 1 + left * left * ((Swing + 1) * left + Swing);
}

}  // namespace

// What ends may begin others, so the list is gone through by place and each tween is taken out before its end is told.
void MoveTweens(double game, double real) {
  const size_t count = g_Tweens.size();
  for (size_t i = 0; i < count; ++i)
    for (size_t kind = 0; kind < 3; ++kind) {
      Tween& tween = g_Tweens[i].all[kind];
      if (!tween.set || !g_Tweens[i].node) continue;
      tween.time += tween.clock == Clock::Game ? game : real;
      const double share = tween.seconds > 0 ? std::min(tween.time / tween.seconds, 1.0) : 1;
      tween.set(share);
      if (share < 1) continue;
      const std::function<void()> done = std::move(tween.done);
      tween = Tween();
      if (done) Guard(done);
    }
  std::erase_if(g_Tweens, [](const Tweens& tweens) {
    return !tweens.node || std::ranges::none_of(tweens.all, [](const Tween& tween) { return bool(tween.set); });
  });
}

void ForgetTweens() { g_Tweens.clear(); }

bool IsPassing(const Record* record, Vec2 point) {
  for (; record && !g_Tweens.empty(); record = record->parent)
    if (const auto found = std::ranges::find(g_Tweens, record->Self(), &Tweens::node); found != g_Tweens.end())
      if (const Tween& way = found->all[Tweens::Place]; way.set)
        if (!RectOf(way.target).Holds(point)) return true;
  return false;
}

}  // namespace host::scene

namespace host {

using scene::Record;
using scene::Tweens;

void Node::MoveTo(Vec2 worldPos, double seconds, Clock clock, std::function<void()> done) const {
  if (!*this) return;
  const Node node = *this;
  const Vec2 from = WorldPos();
  const auto set = [=](double share) { node.SetWorldPos(from + (worldPos - from) * share); };
  Start(*this, Tweens::Place, {.seconds = seconds, .clock = clock, .set = set, .done = std::move(done)});
}

// When the target ends on the way, its last place counts.
void Node::GlideTo(Node target, double seconds, Clock clock, std::function<void()> done) const {
  if (!*this || !target) return;
  const Node node = *this;
  const Vec2 from = WorldPos();
  Vec2 to = target.WorldPos();
  const auto set = [=](double share) mutable {
    if (target) to = target.WorldPos();
    node.SetWorldPos(from + (to - from) * scene::Soft(share));
  };
  Start(*this, Tweens::Place,
        {.seconds = seconds, .clock = clock, .set = set, .done = std::move(done), .target = target});
}

void Node::ScaleTo(double scale, double seconds, Clock clock, std::function<void()> done) const {
  if (!*this) return;
  const Node node = *this;
  const Vec2 from = Scale(), to{scale, scale};
  const auto set = [=](double share) { node.SetScale(from + (to - from) * scene::Swinging(share)); };
  Start(*this, Tweens::Size, {.seconds = seconds, .clock = clock, .set = set, .done = std::move(done)});
}

void Node::FadeTo(double opacity, double seconds, Clock clock, std::function<void()> done) const {
  if (!*this) return;
  const Node node = *this;
  const double from = Opacity();
  const auto set = [=](double share) { node.SetOpacity(share < 1 ? std::lerp(from, opacity, share) : opacity); };
  Start(*this, Tweens::Opacity, {.seconds = seconds, .clock = clock, .set = set, .done = std::move(done)});
}

void Node::StopTweens() const {
  for (Tweens& tweens : scene::g_Tweens)
    if (tweens.node == *this) tweens.all = {};
}

void Node::PointAt(Vec2 worldPos, double stretch) const {
  Record* const record = Record::Of(*this);
  if (!record) return;
  const Vec2 to = scene::ToScreen(*record->parent).Inverse()(worldPos * 100) - LocalPos();
  if (to != Vec2()) SetTurn(std::atan2(-to.x, to.y) * 180 / M_PI);
  SetScale({Scale().x, stretch});
}

}  // namespace host
