#pragma once
#include "Host/Node.h"

// What it takes to point at a node and to keep it in reach.
namespace host {

// A part of the screen, in layout units from its middle.
struct Rect {
  double left = 0, bottom = 0, right = 0, top = 0;

  static Rect Around(Vec2 middle, Vec2 size);
  Vec2 Middle() const { return {(left + right) / 2, (bottom + top) / 2}; }
  Vec2 Size() const { return {right - left, top - bottom}; }
  Rect With(const Rect& other) const;  // the smallest one that holds both
  bool Overlaps(const Rect& other) const;
  bool Holds(const Rect& other) const;
  bool Holds(Vec2 point) const { return Holds(Around(point, {})); }
};
inline constexpr Rect WholeScreen{-360, -640, 360, 640};

Rect RectOf(Node node);      // the smallest upright one around it
bool AnswersTap(Node node);  // whether a tap on it would run something of its screen

Node ListAround(Node node);              // the scroll view that moves it; empty when there is none
void SetFrozen(Node list, bool frozen);  // the player can't move it, whatever its screen allows
// Both move the list no further than needed, and within its range.
void ScrollIntoView(Node node);
void ScrollToPlace(Node list, int place);  // of a list that makes its cells on the way; from 1

}  // namespace host
