#pragma once
#include "Excels/Rows.h"

// What the skip rule of a step says: a player is not taught what he has done already, or what he cannot do.
struct SkipVerdict {
  enum { Perform, Skip, NotYetKnown } Kind = Perform;
  int StepID = 0;  // where a skip leads; 0: to the next step
};
SkipVerdict JudgeSkip(const LGuideStepConfig& step);
