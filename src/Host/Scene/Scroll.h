#pragma once
#include "Host/Scene/Record.h"

namespace host::scene {

struct ListPart;

// Moves its content under the pointer, and on with its speed. The scroll view keeps where the content stood last, so it
// notices whoever else moves it.
struct ScrollPart : Part {
  bool sideways = false, upright = true;  // directions that can be dragged
  bool frozen = false;                    // none can, for a while
  Node content;
  Vec2 seen, speed;
  Vec2 before;  // of a drag: where the content stood a frame ago
  bool dragged = false;
  std::function<void()> scrolled;
  std::unique_ptr<Part> Copy() const override;
  void OnShown(Record& scroll) override;
  void OnFrame(Record& scroll, double game, double real) override;
};

// The scroll view at or above a node; null when there is none.
Record* ScrollAbove(Record* record);
Record* ContentOf(Record& scroll);  // null when it has none
bool CanDrag(Record& scroll, bool sideways);

void BackInRange(Record& scroll, bool sideways);  // at once, when the content became too short for its place

// A press holds all views around it that still run. True: one ran so fast that nobody aimed at what lies there.
bool Hold(Record* pressed);
void DragBegin(Record& scroll);
void DragBy(Record& scroll, Vec2 move);  // in units of the screen
void DragEnd(Record& scroll);
// The nearest view that can go up and down, or else sideways; null: none.
Record* WheeledAbove(Record* record, bool onlySideways = false);
void Wheel(Record& scroll, double steps);

}  // namespace host::scene
