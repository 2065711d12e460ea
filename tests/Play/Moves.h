#pragma once
#include <string>
#include <vector>

#include "Host/Node.h"

// One thing that a player can do before his screen.
struct Move {
  enum Sort { Press, Slide, Wait };
  Sort Is = Press;
  std::string Kind;  // see Curiosity
  host::Node Widget;
  host::Vec2 Place;  // where a finger reaches the button, from the screen's lower left corner
  int Steps = 0;     // of the wheel, from the row's beginning
};

// The buttons that a finger can reach now, in drawing order. Unless there is none, also the sliding of rows, and
// waiting.
std::vector<Move> PossibleMoves();
