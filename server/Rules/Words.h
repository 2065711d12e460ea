#pragma once
#include <string>

// What a player typed.
namespace practice {

// Whether other players may be shown it: sound UTF-8 without control characters or a forbidden word.
bool IsFitToShow(const std::string& text);
// Whether a player may be called that: fit to show, not too long, not blank.
bool GoodName(const std::string& name);

}  // namespace practice
