#pragma once
#include "Host/Scene/Record.h"

// What a node does with the pointer. One pointer serves all: Pointer.cpp finds the node that takes a press and runs it.
namespace host::scene {

struct PressPart : Part {
  std::function<void()> action;
  PressHook hook;
  bool hasHook = false, hookOn = true;
  bool button = false;  // made as one: takes presses before it has an action
  bool careful = false;
  std::unique_ptr<Part> Copy() const override;
};

struct TogglePart : Part {
  bool on = false;
  std::function<void(bool)> changed;
  std::unique_ptr<Part> Copy() const override;
};

// Lies level or upright, as its longer side does. Its handle and its fill follow the value.
struct SliderPart : Part {
  double value = 0;
  std::function<void(double)> changed;  // without one it only shows a value
  std::unique_ptr<Part> Copy() const override;
};

struct InputPart : Part {
  std::string text;
  size_t behind = 0;     // characters behind the caret
  bool marked = false;   // all of it, by the player or as the game's suggestion: typing takes its place
  std::string composed;  // by an input method, at the caret; no part of the text until it is taken over
  size_t ahead = 0;      // characters of it before the method's own caret
  size_t hidden = 0;     // characters to the left of what the field has room for
  int limit = 0;         // in characters; 0: none
  bool secret = false;
  std::string enter;  // the name of the button beside it that the Enter key presses
  std::function<void(const std::string&)> changed;
  std::unique_ptr<Part> Copy() const override;
  void OnHidden(Record& record) override;
  void Paint(Painter& painter, const Shown& shown) const override;
};

// A mask blocks what lies on its layer or below it, but for the hole over its target.
struct MaskPart : Part {
  Node target;
  std::function<void(bool)> pressed;
  void OnShown(Record& record) override;
};
struct CatcherPart : Part {
  std::function<void()> pressed;
  void OnShown(Record& record) override;
};

// The node in whose rectangle the point lies, as a press finds it: the frontmost that draws something or has something
// to do with presses. Null when there is none.
Record* Touched(Vec2 point);
// The node at or above it that acts on a press.
Record* ActsFor(Record* record);

// Of all masks and catchers. Each hears of a press at the point; false: a mask blocks it for this node.
void TellMasks(Vec2 point);
bool MasksAllow(Vec2 point, const Shown& shown);

void SetSlider(Record& record, double value, bool reports);
void SlideTo(Record& record, Vec2 point);  // the value under a point of the screen

// --- The input field that was pressed last ---
void Focus(Record* input);  // null: none
void Tap(Record& input, Vec2 point);
Record* Focused();
void EndTyping(const Record& record);  // in it or below it

// Next and Previous go round the fields that a press would reach. Enter presses the field's button; without one, it is
// Next. While an input method composes, all keys are its own.
enum class FieldKey { Left, Right, Start, End, Back, Delete, MarkAll, Next, Previous, Enter, Leave };
void PressKey(FieldKey key);
// What an input method composes, with so many characters before its caret. Empty: it was taken over or given up.
void Compose(std::string_view text, size_t ahead);
bool IsComposing();
Area CaretOnScreen(const Record& input);

// --- The pointer; points count from the middle of the screen ---
void PointerClick(Vec2 point);  // by the player: one of the next two, or nothing if a careful button refuses it
void PointerDown(Vec2 point);
// A later press of a run of quick clicks. It is meant for the button of the click before: another one that has come to
// its place does not take it until the player has had the time to see it.
void PointerDownAgain(Vec2 point);
void PointerMove(Vec2 point);
void PointerUp();
void PointerLost();   // its release will not be heard
void PointerFrame();  // the calls on each frame of a held press
void PointerStop();
const Record* UnderFinger();  // is drawn a little smaller; null: nothing

}  // namespace host::scene
