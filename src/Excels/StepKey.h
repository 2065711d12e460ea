#pragma once

// The key of the row for one star or one quality of a hero or of a piece of equipment.
constexpr int StepKey(int owner, int step) { return owner * 100 + step; }
