#pragma once
#include <exception>

#include "Common/Ids.h"

namespace practice {

using namespace result_code;

// Ends a request: nothing that it did remains, nothing is pushed, and the client gets the code.
struct Refusal : std::exception {
  explicit Refusal(int code) : Code(code) {}
  int Code;
};
[[noreturn]] inline void Refuse(int code) { throw Refusal(code); }

}  // namespace practice
