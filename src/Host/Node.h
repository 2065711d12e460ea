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
  void Destroy();
  void DestroyChildren();
  Node Clone() const;  // as it looks now, without its presses and without a parent
  std::string Name() const;
  void SetName(std::string_view name);
  Node Parent() const;
  void SetParent(Node parent, Place place = Place::Reset);
  int ChildCount() const;       // hidden children count
  Node Child(int index) const;  // from 0; empty beyond the last
  std::vector<Node> Children() const;
  Node Find(std::string_view path) const;     // below this node, hidden ones too; throws GameError when missing
  Node TryFind(std::string_view path) const;  // the same, empty when missing
  std::vector<Node> FindAll(std::string_view name) const;  // every descendant of that name, in drawing order
  Node ScreenRoot() const;                                 // the nearest root of a screen at or above this node
  void SetScreenRoot(bool root);
  int Order() const;  // place among its siblings: drawing and layout order
  void SetOrder(int index);
  void MoveFirst();
  void MoveLast();
  void SortChildrenByNumber();  // by the numbers in their names
  void SetActive(bool active);
  bool Active() const;   // its own switch
  bool Visible() const;  // its own and those of all parents
  std::string Path() const;

  // --- Place ---
  Vec2 Pos() const;  // from its anchor to its pivot
  void SetPos(Vec2 pos);
  Vec2 LocalPos() const;  // from the parent's pivot
  void SetLocalPos(Vec2 pos);
  Vec2 WorldPos() const;  // in world units
  void SetWorldPos(Vec2 pos);
  Vec2 Size() const;
  void SetSize(Vec2 size);
  Vec2 Scale() const;
  void SetScale(Vec2 scale);
  void SetScale(double scale) { SetScale(Vec2{scale, scale}); }
  double Turn() const;  // degrees, anti-clockwise
  void SetTurn(double degrees);
  Vec2 Pivot() const;
  void SetOffsets(double left, double bottom, double right, double top);  // distances from the anchors, inwards
  void InitPos();                                                         // stretched over its parent, the rest reset
  double Depth() const;  // z: of overlapping pictures in the battle scene the smaller one is in front
  void SetDepth(double z);
  void SetSortOrder(int order, bool takesPresses);  // a drawing order of its own, above the layers below it
  void ClearSortOrder();
  void SetInLayout(bool takesPart);  // whether a row, column or grid places this child

  // --- Looks ---
  std::string Text() const;
  void SetText(std::string_view text);  // with <color=#RRGGBB> markup, unless switched off
  void SetText(int64_t number) { SetText(std::string_view(std::to_string(number))); }
  void SetMarkup(bool on);  // off: what players typed stays literal
  double TextWidth() const;
  void SetFontSize(double size);
  Sprite Picture() const;
  void SetPicture(const Sprite& sprite);  // an empty one shows nothing
  void ResetPicture();                    // the template's own
  Color Tint() const;                     // of the text or picture
  void SetTint(Color color);
  void ResetTint();
  double Alpha() const { return Tint().a; }
  void SetAlpha(double alpha);
  double Fill() const;
  void SetFill(double share);               // cut to 0..1
  void SetMaterial(std::string_view name);  // "UIGray", a status look, or "" for none
  std::string Material() const;
  bool HasOpacity() const;  // whether its template gave it an opacity group
  double Opacity() const;   // of all below; 1 without a group
  void SetOpacity(double opacity);
  void SetBrightness(double brightness);  // colour effect, apart from the tint

  // --- Presses ---
  void OnPress(std::function<void()> action);  // one action a node, replaced by the next; empty: none
  bool HasPress() const;
  void SetHook(PressHook hook);  // apart from the action
  void ClearHook();
  void SetHookOn(bool on);
  void SetEnabled(bool enabled);  // off: seen, takes the press, does nothing, looks grey
  bool Enabled() const;
  void SetTakesPresses(bool takes);  // off: it and all below let presses through
  bool TakesPresses() const;
  void OnFrame(std::function<void(double gameSeconds)> action);  // each frame while visible; empty: none
  void Press();  // as a tap on it would: does nothing when it could not be hit

  // --- Toggle, slider, input ---
  bool On() const;
  void SetOn(bool on);  // reports when it changes
  void OnToggle(std::function<void(bool on)> action);
  double Value() const;  // a slider's, 0 to 1
  void SetValue(double value);
  void OnValue(std::function<void(double value)> action);
  std::string Input() const;
  void SetInput(std::string_view text);
  void SetPlaceholder(std::string_view text);
  void SetInputLimit(int characters);
  void OnInput(std::function<void(const std::string& text)> action);  // when the text changed

  // --- Scroll view and list ---
  Node Content() const;
  void SetScrollOn(bool sideways, bool upright);
  Vec2 ScrollPos() const;       // position of the content
  void SetScrollPos(Vec2 pos);  // ends running motion
  void OnScroll(std::function<void()> action);
  void SetList(ListSetup setup);  // any number of times, also while hidden; fills at once
  void RefreshList();             // fills the cells in sight again
  Node Cell(int place) const;     // the live cell that shows the key at that place, from 1

  // --- Motion ---
  // Every animation reports its end once per showing, also an empty or missing one, and without a window.
  void Trigger(std::string_view name);                                       // an unknown one is harmless
  void OnAnimationEnd(std::function<void()> action);                         // of the opening animation
  void OnAnimationEnd(std::string_view name, std::function<void()> action);  // of the one that `name` triggers
  void SetAnimationBool(std::string_view name, bool value);
  void SetAnimationClock(Clock clock);
  void SetAnimationSpeed(double speed);  // 0 holds it
  void SetAnimationOn(bool on);
  // Tweens end with the node; a new one of the same kind replaces the old.
  void MoveTo(Vec2 worldPos, double seconds, Clock clock, std::function<void()> done = {});
  void GlideTo(Node target, double seconds, Clock clock, std::function<void()> done = {});   // follows the target
  void ScaleTo(double scale, double seconds, Clock clock, std::function<void()> done = {});  // swings a little beyond
  void FadeTo(double opacity, double seconds, Clock clock, std::function<void()> done = {});
  void StopTweens();
  void SetParticlesPaused(bool paused);
  void SetParticleClock(Clock clock);
  void PointAt(Vec2 worldPos, double stretch);  // turns local y towards the point and stretches along it
  void Type(std::function<void()> done);        // typewriter: shows the text letter by letter, from the start
  double TypeSpeed() const;                     // characters a second
  void SetTypeSpeed(double speed);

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
