#pragma once
#include <memory>

#include "Host/Scene/Record.h"

namespace host::scene {

class Element;

// How particles come, fly and go; two numbers are a range, or from the first to the last moment.
struct Effect {
  Sprite picture;
  double burst = 0, rate = 0;             // at once, and a second
  Vec2 life{1, 1}, speed{50, 100}, area;  // seconds; units a second; where they begin
  double direction = 90, spread = 360;    // degrees; 90 is up
  double gravity = 0, spin = 0;
  Vec2 size{20, 20};
  Color color, color2;
  bool additive = false;
};
std::shared_ptr<const Effect> ReadEffect(const Element& element);

void ReadParticles(Record& record, const Element& element);

}  // namespace host::scene
