#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "Host/Assets.h"
#include "Host/Clock.h"
#include "Host/Types.h"

namespace host {

class Node;
namespace scene {
struct Record;
}

// How a node keeps its place when it gets another parent.
enum class Place {
  Reset,  // position 0, no turn, scale 1
  Local,  // its numbers stay
  World,  // it stays where it is on the screen
};

// Press, release and a call on each frame between them; switched as one. `released` learns whether it was a tap
// (no drag took the press over).
struct PressHook {
  std::function<void()> pressed;
  std::function<void(bool tap)> released;
  std::function<void()> held;
};

// What a list shows and how. The list makes `live` cells at the most and fills those in sight.
struct ListSetup {
  std::vector<std::string> keys;  // in order; may repeat
  Template cell;                  // or the hidden first child of the content, when empty
  bool sideways = false;
  int perLine = 1;
  int live = 8;
  Vec2 gap;
  Vec2 cellSize;  // 0: the size of the template
  double cellScale = 1;
  double start = 0;                                                        // margin before the first line
  std::function<void(Node cell, const std::string& key, int place)> fill;  // place counts from 1
};

// Any object of the scene: a slot and a generation. Nodes are held long after their end: a dead or empty handle tests
// false and every call on it does nothing and gives nothing. What is sought, made or put below a dead one is dead too,
// so an answer that finds its screen closed needs no care. An identity never returns.
//
// Lengths are layout units: the screen is 720 wide and 1280 high, y grows upwards, 100 units are one world unit.
// The scene is always true: what was created, moved, renamed or switched counts in the very next call, and positions,
// sizes and text widths are right when they are read.
class Node {
 public:
  Node() : m_Id(0) {}
  static Node Create(std::string_view name, Node parent = {});

  explicit operator bool() const;
  friend bool operator==(Node a, Node b) { return a.m_Id == b.m_Id; }
  friend bool operator<(Node a, Node b) { return a.m_Id < b.m_Id; }
  uint64_t Id() const { return m_Id; }

  // --- Tree ---
  void Destroy() const;
  void DestroyChildren() const;
  Node Clone() const;  // as it looks now, without its presses and without a parent
  std::string Name() const;
  void SetName(std::string_view name) const;
  Node Parent() const;
  void SetParent(Node parent, Place place = Place::Reset) const;
  int ChildCount() const;       // hidden children count
  Node Child(int index) const;  // from 0; empty beyond the last
  std::vector<Node> Children() const;
  Node Find(std::string_view path) const;     // below this node, hidden ones too; throws GameError when missing
  Node TryFind(std::string_view path) const;  // the same, empty when missing
  std::vector<Node> FindAll(std::string_view name) const;  // every descendant of that name, in drawing order
  Node ScreenRoot() const;                                 // the nearest root of a screen at or above this node
  void SetScreenRoot(bool root) const;
  int Order() const;  // place among its siblings: drawing and layout order
  void SetOrder(int index) const;
  void MoveFirst() const;
  void MoveLast() const;
  void SortChildrenByNumber() const;  // by the numbers in their names
  void SetActive(bool active) const;
  bool Active() const;   // its own switch
  bool Visible() const;  // its own and those of all parents
  std::string Path() const;

  // --- Place ---
  Vec2 Pos() const;  // from its anchor to its pivot
  void SetPos(Vec2 pos) const;
  Vec2 LocalPos() const;  // from the parent's pivot
  void SetLocalPos(Vec2 pos) const;
  Vec2 WorldPos() const;  // in world units
  void SetWorldPos(Vec2 pos) const;
  Vec2 Size() const;
  void SetSize(Vec2 size) const;
  Vec2 Scale() const;
  void SetScale(Vec2 scale) const;
  void SetScale(double scale) const { SetScale(Vec2{scale, scale}); }
  double Turn() const;  // degrees, anti-clockwise
  void SetTurn(double degrees) const;
  Vec2 Pivot() const;
  void SetOffsets(double left, double bottom, double right, double top) const;  // distances from the anchors, inwards
  void InitPos() const;  // stretched over its parent, the rest reset
  double Depth() const;  // z: of overlapping pictures in the battle scene the smaller one is in front
  void SetDepth(double z) const;
  void SetSortOrder(int order, bool takesPresses) const;  // a drawing order of its own, above the layers below it
  void ClearSortOrder() const;
  void SetInLayout(bool takesPart) const;  // whether a row, column or grid places this child

  // --- Looks ---
  std::string Text() const;
  void SetText(std::string_view text) const;  // with <color=#RRGGBB> markup, unless switched off
  void SetText(int64_t number) const { SetText(std::string_view(std::to_string(number))); }
  void SetMarkup(bool on) const;  // off: what players typed stays literal
  double TextWidth() const;
  void SetFontSize(double size) const;
  Sprite Picture() const;
  void SetPicture(const Sprite& sprite) const;  // an empty one shows nothing
  void ResetPicture() const;                    // the template's own
  Color Tint() const;                           // of the text or picture
  void SetTint(Color color) const;
  void ResetTint() const;
  double Alpha() const { return Tint().a; }
  void SetAlpha(double alpha) const;
  double Fill() const;
  void SetFill(double share) const;               // cut to 0..1
  void SetMaterial(std::string_view name) const;  // "UIGray", a status look, or "" for none
  std::string Material() const;
  bool HasOpacity() const;  // whether its template gave it an opacity group
  double Opacity() const;   // of all below; 1 without a group
  void SetOpacity(double opacity) const;
  void SetBrightness(double brightness) const;  // colour effect, apart from the tint

  // --- Presses ---
  void OnPress(std::function<void()> action) const;  // one action a node, replaced by the next; empty: none
  // For a button that takes what is not given back: it refuses whoever taps on and meant what stood there before it.
  void SetCareful(bool careful = true) const;
  bool HasPress() const;
  void SetHook(PressHook hook) const;  // apart from the action
  void ClearHook() const;
  void SetHookOn(bool on) const;
  void SetEnabled(bool enabled) const;  // off: seen, takes the press, does nothing, looks grey
  bool Enabled() const;
  void SetTakesPresses(bool takes) const;  // off: it and all below let presses through
  bool TakesPresses() const;
  void OnFrame(std::function<void(double gameSeconds)> action) const;  // each frame while visible; empty: none
  void Press() const;  // as a tap on it would: does nothing when it could not be hit

  // --- Toggle, slider, input ---
  bool On() const;
  void SetOn(bool on) const;  // reports when it changes
  void OnToggle(std::function<void(bool on)> action) const;
  double Value() const;  // a slider's, 0 to 1
  void SetValue(double value) const;
  void OnValue(std::function<void(double value)> action) const;
  std::string Input() const;
  void SetInput(std::string_view text) const;  // marked, as a suggestion
  void MarkInput(bool marked) const;           // typing takes the place of what is marked
  void SetPlaceholder(std::string_view text) const;
  void SetInputLimit(int characters) const;
  void OnInput(std::function<void(const std::string& text)> action) const;  // when the text changed

  // --- Scroll view and list ---
  Node Content() const;
  void SetScrollOn(bool sideways, bool upright) const;
  Vec2 ScrollPos() const;             // position of the content
  void SetScrollPos(Vec2 pos) const;  // ends running motion
  void OnScroll(std::function<void()> action) const;
  void SetList(ListSetup setup) const;  // any number of times, also while hidden; fills at once
  void RefreshList() const;             // fills the cells in sight again
  Node Cell(int place) const;           // the live cell that shows the key at that place, from 1

  // --- Motion ---
  // Every animation reports its end once per showing, also an empty or missing one, and without a window.
  void Trigger(std::string_view name) const;                                       // an unknown one is harmless
  void OnAnimationEnd(std::function<void()> action) const;                         // of the opening animation
  void OnAnimationEnd(std::string_view name, std::function<void()> action) const;  // of the one that `name` triggers
  void SetAnimationBool(std::string_view name, bool value) const;
  void SetAnimationClock(Clock clock) const;
  void SetAnimationSpeed(double speed) const;  // 0 holds it
  void SetAnimationOn(bool on) const;
  // Tweens end with the node; a new one of the same kind replaces the old.
  void MoveTo(Vec2 worldPos, double seconds, Clock clock, std::function<void()> done = {}) const;
  void GlideTo(Node target, double seconds, Clock clock, std::function<void()> done = {}) const;   // follows the target
  void ScaleTo(double scale, double seconds, Clock clock, std::function<void()> done = {}) const;  // swings beyond
  void FadeTo(double opacity, double seconds, Clock clock, std::function<void()> done = {}) const;
  void StopTweens() const;
  void SetParticlesPaused(bool paused) const;
  void SetParticleClock(Clock clock) const;
  void PointAt(Vec2 worldPos, double stretch) const;  // turns local y towards the point and stretches along it
  void Type(std::function<void()> done) const;        // typewriter: shows the text letter by letter, from the start
  double TypeSpeed() const;                           // characters a second
  void SetTypeSpeed(double speed) const;

 private:
  explicit Node(uint64_t id) : m_Id(id) {}
  friend struct scene::Record;
  uint64_t m_Id;
};

Node FindActive(std::string_view path);  // from the top, visible nodes only; empty when missing
Node FindAny(std::string_view path);     // from the top, hidden ones too; empty when missing
size_t NodeCount();

// The tutorial's mask on a layer root: blocks presses but for a hole that follows `target`, and reports whether a press
// reached it. Without a target, or when it is gone, it blocks nothing.
Node CreateMask(Node layer, Node target, std::function<void(bool reached)> pressed);
// Sees every press below the layer root, takes none.
Node CreateCatcher(Node layer, std::function<void()> pressed);

// Takes out what reaches the zone: each child of `movers` whose place lies inside it is reported once and destroyed.
// It looks once a frame, in the zone's frame hook.
void CreateRemovalZone(Node zone, Node movers, std::function<void(Node reached)> removed);

// True while a press or a pointer hook of the player runs.
bool InsidePress();
// Runs once, after the handler of the next tap on that screen, also when the tap closed it.
void AfterTap(Node screen, std::function<void()> action);

}  // namespace host
