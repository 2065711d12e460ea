#pragma once
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "Host/Node.h"

// The inside of the scene, for the host's own files. What a node is to the game stands in Host/Node.h.
namespace host::scene {

class Painter;
struct Material;
struct Record;
struct Shown;

// What one concern (presses, motion, a scroll view …) keeps with a node. It lives in its own files and hangs on the
// record by its type: record.Get<PressPart>(), record.Need<PressPart>().
class Part {
 public:
  virtual ~Part() = default;
  // For a copy of the node, made from a template or from a live node; none: the copy goes without this part.
  virtual std::unique_ptr<Part> Copy() const { return nullptr; }
  // The node came into sight or left it: itself or a parent was switched, created, moved to another parent.
  virtual void OnShown(Record&) {}
  virtual void OnHidden(Record&) {}
  // Once a frame, from KeepMoving on until the node leaves sight. Both clocks' shares of the frame, in seconds.
  virtual void OnFrame(Record&, double /*game*/, double /*real*/) {}
  // Paints over the node's own looks and below its children.
  virtual void Paint(Painter&, const Shown&) const {}
};

// Where a node lies: anchors are shares of the parent's rectangle, `pos` leads from them to the pivot, `size` is added
// to what the anchors span.
struct Placement {
  Vec2 lower{0.5, 0.5}, upper{0.5, 0.5}, pivot{0.5, 0.5};
  Vec2 pos, size, scale{1, 1};
  double turn = 0, depth = 0;
  bool fitWidth = false, fitHeight = false;  // takes the size of what it holds
  bool inLayout = true;
};

// What motion adds to a node's own place and looks; opacity and brightness count for all below it too. The rest value
// changes nothing.
struct Pose {
  Vec2 shift, scale{1, 1};
  double turn = 0, opacity = 1, brightness = 1;
};

enum class Flow { None, Row, Column, Grid };

// How a row, column or grid places its children.
struct Arrangement {
  Flow flow = Flow::None;
  Vec2 gap;
  double left = 0, top = 0, right = 0, bottom = 0;
  Vec2 align{0.5, 0.5};  // where the children stand in the room they leave: 0 left and top, 1 right and bottom
  int columns = 0;       // 0: as many as fit
};

// A drawn rectangle: shared by all nodes of one template.
struct BoxLook {
  Color top{0, 0, 0, 0}, bottom{0, 0, 0, 0}, borderColor{0, 0, 0, 0};
  Color lipColor{0, 0, 0, 0};
  double border = 0, radius = 0, shadow = 0;
  double lip = 0;    // height of the edge on which a button stands
  double shine = 0;  // light along the upper edge
  uint64_t id = 0;   // equal looks have one id
};

struct Paragraph;  // a text as laid out
struct TextLook {
  std::string text;
  double size = 26, lineGap = 1.3;
  Color outline{0, 0, 0, 0};
  double align = 0.5, valign = 0.5;
  bool bold = false, wrap = false, fit = false, markup = true;
  int letters = -1;  // so many are shown; -1: all
  mutable std::shared_ptr<const Paragraph> laid;
};

enum class FillFrom { Left, Bottom, Circle };
struct PictureLook {
  Sprite sprite, own;  // as shown now, and the template's
  double fill = 1;
  FillFrom from = FillFrom::Left;
  bool keep = false, additive = false;
  std::array<double, 4> slice{0, 0, 0, 0};  // left, top, right, bottom; all 0: not nine-part
};

// All of a node that a copy takes over.
struct State {
  std::string name;
  bool active = true;
  bool screenRoot = false;
  bool takesPresses = true;  // off: it and all below let presses through

  Placement place;
  Pose pose;
  std::optional<Arrangement> arrangement;
  std::shared_ptr<const BoxLook> box;
  std::optional<TextLook> text;
  std::optional<PictureLook> picture;
  Color tint, ownTint;  // as it is now, and the template's
  std::string material;
  double brightness = 1;
  double opacity = 1;
  bool hasOpacity = false;  // an opacity group
  bool dimmed = false;      // drawn grey with all below it: not enabled
  bool clip = false;        // cuts off what its children draw outside of it
  bool sorted = false;      // has a drawing order of its own
  int sortOrder = 0;
  bool sortTakes = true;  // whether it takes presses there
};

// One node. Records stay where they are until the frame after their end, so code that runs inside a node's own press
// may destroy it.
struct Record : State {
  uint64_t id = 0;
  Record* parent = nullptr;  // never empty for a live node: the scene itself is a record
  std::vector<Record*> children;
  bool inSight = false;  // itself and all parents active
  bool moving = false;   // on the list of KeepMoving

  template <typename T>
  T* Get() const {
    for (const auto& [kind, part] : parts)
      if (kind == Kind<T>()) return static_cast<T*>(part.get());
    return nullptr;
  }
  template <typename T>
  T& Need() {
    if (T* part = Get<T>()) return *part;
    parts.emplace_back(Kind<T>(), std::make_unique<T>());
    return static_cast<T&>(*parts.back().second);
  }

  Node Self() const;
  static Record* Of(Node node);  // null for a dead or empty handle

  std::vector<std::pair<const void*, std::unique_ptr<Part>>> parts;

  // Kept by the layout; valid while the stamps are the present ones.
  struct Laid {
    uint64_t width = 0, height = 0, slots = 0;
    Vec2 size;
    Vec2 slot;  // where the row, column or grid above puts the pivot
  };
  mutable Laid laid;

  // The scale at which its looks were drawn last: while the scale changes, they are stretched instead of drawn anew.
  struct Grain {
    double drawn = 0, last = 0;
  };
  mutable Grain grain;

 private:
  template <typename T>
  static const void* Kind() {
    static const char kind = 0;
    return &kind;
  }
};

// Whoever writes to a record says so. Moved: place, looks, order; Resized: whatever may change a size as well (text,
// size, anchors, children, switches).
void Moved();
void Resized();
// The node's parts want their OnFrame.
void KeepMoving(Record& record);

// --- Measures, right at once ---
double Width(const Record& record);
double Height(const Record& record);
inline Vec2 SizeOf(const Record& record) { return {Width(record), Height(record)}; }
Vec2 PivotInParent(const Record& record);  // from the parent's pivot to the node's

// x' = a x + c y + e, y' = b x + d y + f; from a node's own units, counted from its pivot, to those of the screen,
// counted from its centre.
struct Matrix {
  double a = 1, b = 0, c = 0, d = 1, e = 0, f = 0;
  Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + e, b * p.x + d * p.y + f}; }
  Matrix operator*(const Matrix& inner) const;
  Matrix Inverse() const;
};
Matrix ToScreen(const Record& record);

struct Area {
  double left = -1e9, bottom = -1e9, right = 1e9, top = 1e9;
  bool Holds(Vec2 p) const { return p.x >= left && p.x < right && p.y >= bottom && p.y < top; }
  Area Cut(const Area& other) const;
  bool Empty() const { return left >= right || bottom >= top; }
  friend bool operator==(const Area&, const Area&) = default;
};

// A node in sight, as it is drawn: the list is in drawing order, the frontmost last. Presses go through it backwards.
struct Shown {
  const Record* record = nullptr;
  Matrix matrix;
  Area clip;  // in units of the screen, from its centre
  Vec2 size;
  double grain = 1;    // its scale without what motion adds
  double opacity = 1;  // of all its groups
  double brightness = 1;
  bool takesPresses = true;  // neither it nor a parent lets them through
  bool dimmed = false;
  const Material* material = nullptr;
  int sortOrder = 0;
  double depth = 0;
  Area Around() const;         // the smallest upright area that holds its rectangle
  bool Hit(Vec2 point) const;  // a point of the screen, from its centre, lies inside its rectangle and clip
};
const std::vector<Shown>& InSight();  // made anew only after a change

// --- For the frame loop ---
void Start();  // an empty scene with its fixed nodes
void Stop();
void ClearDead();                        // between frames: frees the records of destroyed nodes
void MoveAll(double game, double real);  // frame hooks, motions, tweens; the clocks' shares of the frame in seconds
bool Draw();                             // the whole screen; false: it looks as it did, nothing was drawn

// How much work was done since the start, for tests and benchmarks.
struct Work {
  uint64_t layouts = 0, texts = 0, boxes = 0, pictures = 0, lists = 0;
};
const Work& WorkDone();

}  // namespace host::scene
