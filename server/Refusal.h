#pragma once

namespace practice {

// The result codes with which requests are refused. The client shows the text of the code's LErrorDesConfig row; a code
// that one family alone uses stands in its file.
enum Code {
  Done = 0,
  WrongLogin = 1,
  NoRole = 2,
  NameTaken = 3,
  NotOpenYet = 5,
  NotEnough = 6,
  NotAllowed = 7,
  Unknown = 8,
  LimitReached = 10,
  BadName = 11,
  Elsewhere = 12,
  Fault = 13,
  BagFull = 14,
  AlreadyTaken = 15,
  OverCap = 17,
  ActivityClosed = 100,
  LevelTooLow = 106,
};

// Ends a request: nothing that it did remains, nothing is pushed, and the client gets the code.
struct Refusal {
  int Code;
};
[[noreturn]] inline void Refuse(int code) { throw Refusal{code}; }

}  // namespace practice
