#pragma once
#include <utility>
#include <vector>

#include "Common/Protocol.h"

// Whether the request of that key is a QUESTION, which may be served twice without harm.
inline bool MayRepeat(int key) {
  static const auto questions = []<int... Keys>(std::integer_sequence<int, Keys...>) {
    return std::vector<bool>{IsQuestion<Keys>...};
  }(std::make_integer_sequence<int, RequestKeysEnd>());
  return questions.at(key);
}
