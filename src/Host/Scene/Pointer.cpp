#include <algorithm>
#include <cmath>
#include <map>

#include "Host/Errors.h"
#include "Host/Host.h"
#include "Host/Pointing.h"
#include "Host/Scene/Press.h"
#include "Host/Scene/Scroll.h"
#include "Host/Scene/Store.h"

// The one pointer: from the press to its release.
namespace host {

using scene::Record;

namespace {

constexpr double DragStarts = 12;      // units that a finger may tremble
constexpr double QuickClick = 0.4;     // seconds after another one; a later click may answer what that one showed
constexpr double TapsOn = 0.85;        // seconds after another one; a later click may take what is not given back
constexpr double QuickReach = 40;      // units between the two
constexpr double RunLasts = 0.7;       // seconds from the last click that counted until the player has seen what came
constexpr double TallestAnswer = 600;  // units; what is taller is a backdrop

int g_Inside = 0;
std::map<Node, std::function<void()>> g_AfterTap;

// Runs what the player caused.
void RunInside(const std::function<void()>& action) {
  if (!action) return;
  const auto kept = action;  // may be replaced or end with its node while it runs
  ++g_Inside;
  Guard(kept);
  --g_Inside;
}

}  // namespace

namespace scene {
namespace {

struct {
  bool down = false;
  Node pressed;  // acts on the press; empty: nobody does
  Node touched, screen;
  Node answers;        // is drawn smaller
  Node dragged;        // the scroll view that took the press over
  bool acted = false;  // the press itself has run something
  bool refused = false;
  Vec2 start, last;
} g_Press;

struct {  // the last click that counted
  Node meant;
  Rect place;  // where its button stood
  double at = 0;
} g_Click;

struct {  // the player's last click, whatever came of it
  Vec2 point;
  double at = -1;
} g_Last;

bool Acts(const Record& record) {
  if (record.dimmed) return true;  // takes the press and does nothing
  if (const auto* press = record.Get<PressPart>())
    if (press->button || press->action || press->hasHook) return true;
  if (const auto* slider = record.Get<SliderPart>())
    if (slider->changed) return true;
  return record.Get<TogglePart>() || record.Get<InputPart>();
}

// Works from the press itself until the finger is lifted, as potions, tips and balloons do.
bool IsHeld(const Record& acting) {
  const auto* press = acting.Get<PressPart>();
  return press && press->hasHook && !press->action;
}

// Of a click: its button. Things that are held stand for each other.
Node MeantBy(const Record& acting) { return IsHeld(acting) ? acting.Self().ScreenRoot() : acting.Self(); }

// Runs a tap: the node's own handlers, then the screen's after-tap call.
void RunTap(Node screen, const std::function<void()>& handlers) {
  std::function<void()> after;
  if (const auto slot = g_AfterTap.find(screen); slot != g_AfterTap.end()) {
    after = std::move(slot->second);
    g_AfterTap.erase(slot);  // what the tap puts in waits for the next one
  }
  if (handlers) handlers();
  RunInside(after);
}

void Release(Record& record, bool tap) {
  const auto* press = record.Get<PressPart>();
  if (!press || !press->hasHook || !press->hookOn || !press->hook.released) return;
  RunInside([released = press->hook.released, tap] { released(tap); });
}

void Click(Node node, Vec2 point) {
  Record* record = Record::Of(node);
  if (!record) return;
  if (record->Get<InputPart>()) Tap(*record, point);
  if (const auto* toggle = record->Get<TogglePart>()) RunInside([node, on = !toggle->on] { node.SetOn(on); });
  record = Record::Of(node);
  if (const auto* press = record ? record->Get<PressPart>() : nullptr) RunInside(press->action);
}

bool HasHook(const Record& record) {
  const auto* press = record.Get<PressPart>();
  return press && press->hasHook && press->hookOn;
}

bool Fills(const Record& record, const Record& parent) {
  const Vec2 own = SizeOf(record), whole = SizeOf(parent);
  const auto isLike = [](double length, double other) { return length > 0.9 * other && length < 1.2 * other; };
  return isLike(own.x, whole.x) && isLike(own.y, whole.y);
}

// What is drawn smaller under the finger: of a card's clear cover or a row's ground the whole card or row. A backdrop
// answers with nothing.
Node AnswerOf(const Record& acting) {
  const auto* press = acting.Get<PressPart>();
  if (acting.dimmed) return {};
  if (!acting.Get<TogglePart>() && !HasHook(acting) && !(press && (press->button || press->action))) return {};
  const Record* answers = &acting;
  while (Height(*answers) < TallestAnswer && Fills(*answers, *answers->parent)) answers = answers->parent;
  return Height(*answers) < TallestAnswer ? answers->Self() : Node();
}

void ShowPressed(Node node) {
  if (std::exchange(g_Press.answers, node) != node) Moved();
}

// A scroll view takes the press over: it was no tap.
void StartDrag(Record& scroll) {
  g_Click = {};
  if (!g_Press.refused) g_Last = {};  // else he may be tapping on
  ShowPressed({});
  g_Press.dragged = scroll.Self();
  g_Press.acted = false;
  DragBegin(scroll);
  const Node pressed = std::exchange(g_Press.pressed, {});
  if (Record* record = Record::Of(pressed)) Release(*record, false);
}

// A press that runs nothing. It may still become a drag.
void OnlyTouch(const Record* touched, Vec2 point) {
  g_Press = {
      .down = true, .touched = touched ? touched->Self() : Node(), .refused = true, .start = point, .last = point};
}

bool RefusesWhoTapsOn(Record* touched) {
  const Record* acting = ActsFor(touched);
  const auto* press = acting ? acting->Get<PressPart>() : nullptr;
  return press && press->careful && acting->Self() != g_Click.meant;
}

// A word that an input method still composes is not in the field, and no button goes on without it: the press only
// gives it up, so that the player sees what is left.
bool GivesUpWord(Vec2 point) {
  if (!IsComposing()) return false;
  Record* touched = Touched(point);
  const Record* acting = ActsFor(touched);
  if (!acting || acting->Get<InputPart>()) return false;
  Compose("", 0);
  g_Click = {{}, RectOf(acting->Self()), Now(Clock::Real)};
  OnlyTouch(touched, point);
  return true;
}

// Beside the picture, where a wide window is dark, a press reaches only what fills the screen, as a pop-up's ground.
bool Reaches(Vec2 point, const Shown& shown) {
  if (shown.Hit(point)) return true;
  if (WholeScreen.Holds(point) || !shown.clip.Holds(point)) return false;
  const Area own = shown.Around();
  return Rect{own.left - 1, own.bottom - 1, own.right + 1, own.top + 1}.Holds(WholeScreen);
}

}  // namespace

Record* Touched(Vec2 point) {
  const std::vector<Shown>& shown = InSight();
  for (auto each = shown.rbegin(); each != shown.rend(); ++each) {
    if (!each->takesPresses || !Reaches(point, *each) || IsPassing(each->record, point)) continue;
    Record& record = *Record::Of(each->record->Self());
    const bool takes = record.box || (record.picture && record.picture->sprite) || Acts(record) ||
                       (record.Get<ScrollPart>() && (CanDrag(record, false) || CanDrag(record, true)));
    if (takes) return MasksAllow(point, *each) ? &record : nullptr;
  }
  return nullptr;
}

Record* ActsFor(Record* record) {
  while (record && !Acts(*record)) record = record->parent;
  return record;
}

// The game's clock tells a quick click, not the system's: what a long frame has brought, nobody has seen yet.
void PointerClick(Vec2 point) {
  PointerUp();
  const double now = Now(Clock::Real);
  const auto before = std::exchange(g_Last, {point, now});
  const Vec2 way = point - before.point;
  const double rest = std::hypot(way.x, way.y) < QuickReach ? now - before.at : HUGE_VAL;
  Record* touched = Touched(point);
  if (rest < TapsOn && RefusesWhoTapsOn(touched)) return OnlyTouch(touched, point);
  rest < QuickClick ? PointerDownAgain(point) : PointerDown(point);
}

void PointerDown(Vec2 point) {
  if (g_Press.down) PointerUp();
  if (GivesUpWord(point)) return;
  g_Press = {.down = true, .start = point, .last = point};
  TellMasks(point);
  Record* touched = Touched(point);
  Record* acting = ActsFor(touched);
  if (!acting || !acting->Get<InputPart>()) Focus(nullptr);
  if (!touched) return;
  g_Press.touched = touched->Self();
  if (Hold(touched) || !acting) return;
  g_Press.pressed = acting->Self();
  g_Press.screen = g_Press.pressed.ScreenRoot();
  g_Click = {MeantBy(*acting), RectOf(g_Press.pressed), Now(Clock::Real)};
  ShowPressed(AnswerOf(*acting));
  if (acting->dimmed) return;
  if (const auto* slider = acting->Get<SliderPart>(); slider && slider->changed)
    RunInside([acting, point] { SlideTo(*acting, point); });
  if (!HasHook(*acting)) return;
  g_Press.acted = true;
  RunInside(acting->Get<PressPart>()->hook.pressed);
}

void PointerDownAgain(Vec2 point) {
  PointerUp();
  Record* touched = Touched(point);
  const Record* acting = ActsFor(touched);
  if (acting && acting == Focused() && acting->Get<InputPart>()->marked) return;  // by the first click
  // Beside the picture all is one place.
  const bool isThere = g_Click.place.Holds(point) || !WholeScreen.Holds(point);
  const bool isQuick = Now(Clock::Real) < g_Click.at + RunLasts && isThere;
  if (!isQuick || (acting && MeantBy(*acting) == g_Click.meant)) return PointerDown(point);
  OnlyTouch(touched, point);
}

void PointerMove(Vec2 point) {
  if (!g_Press.down) return;
  const Vec2 move = point - g_Press.last, way = point - g_Press.start;
  g_Press.last = point;
  if (Record* dragged = Record::Of(g_Press.dragged)) return DragBy(*dragged, move);
  Record* pressed = Record::Of(g_Press.pressed);
  if (pressed && !pressed->dimmed && pressed->Get<SliderPart>() && pressed->Get<SliderPart>()->changed)
    return RunInside([pressed, point] { SlideTo(*pressed, point); });
  if (pressed) {
    const bool works = IsHeld(*pressed) || RectOf(g_Press.pressed).Holds(point);
    ShowPressed(works ? AnswerOf(*pressed) : Node());
  }
  if (g_Press.dragged.Id() || std::hypot(way.x, way.y) < DragStarts) return;
  const bool sideways = std::abs(way.x) > std::abs(way.y);
  for (Record* scroll = ScrollAbove(Record::Of(g_Press.touched)); scroll; scroll = ScrollAbove(scroll->parent)) {
    if (!CanDrag(*scroll, sideways)) continue;
    StartDrag(*scroll);
    if ((scroll = Record::Of(g_Press.dragged))) DragBy(*scroll, move);
    return;
  }
}

void PointerUp() {
  if (!g_Press.down) return;
  ShowPressed({});
  const auto press = std::exchange(g_Press, {});
  if (Record* dragged = Record::Of(press.dragged)) return DragEnd(*dragged);
  Record* record = Record::Of(press.pressed);
  if (!record) {
    // A handler of the press may have closed its own screen: that was the tap.
    if (press.acted) RunTap(press.screen, {});
    return;
  }
  if (record->dimmed) return;
  const bool hooked = HasHook(*record), clicked = ActsFor(Touched(press.last)) == record;
  if (!hooked && !clicked) return;
  RunTap(press.screen, [&] {
    if (hooked) Release(*record, true);
    if (clicked) Click(press.pressed, press.last);
  });
}

void PointerLost() {
  g_Press.last = {1e9, 1e9};  // lifted over nothing: no click
  PointerUp();
}

void PointerFrame() {
  const Record* record = g_Press.down ? Record::Of(g_Press.pressed) : nullptr;
  if (record && HasHook(*record)) RunInside(record->Get<PressPart>()->hook.held);
}

const Record* UnderFinger() { return Record::Of(g_Press.answers); }

void PointerStop() {
  g_Press = {};
  g_Click = {};
  g_Last = {};
  g_AfterTap.clear();
}

}  // namespace scene

void Node::Press() const {
  const Record* record = Record::Of(*this);
  if (!record || !record->inSight) return;
  const Vec2 size = scene::SizeOf(*record), pivot = record->place.pivot;
  const Vec2 middle = scene::ToScreen(*record)({(0.5 - pivot.x) * size.x, (0.5 - pivot.y) * size.y});
  if (scene::ActsFor(scene::Touched(middle)) != record) return;
  scene::PointerDown(middle);
  scene::PointerUp();
}

bool InsidePress() { return g_Inside > 0; }

void AfterTap(Node screen, std::function<void()> action) {
  if (const Node root = screen.ScreenRoot()) screen = root;
  std::erase_if(g_AfterTap, [](const auto& slot) { return !slot.first; });
  if (action)
    g_AfterTap[screen] = std::move(action);
  else
    g_AfterTap.erase(screen);
}

void PressAt(double x, double y) { scene::PointerDown({x - 360, y - 640}); }
void DragTo(double x, double y) { scene::PointerMove({x - 360, y - 640}); }
void ReleaseAt(double x, double y) {
  DragTo(x, y);
  scene::PointerUp();
}

}  // namespace host
