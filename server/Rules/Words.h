#pragma once
#include <string>

// What a player typed.
namespace practice {

// Whether other players may be shown it: sound UTF-8 without control characters or a forbidden word.
bool IsFitToShow(const std::string& text);
// Refuses what no player may be called. A name that is only too long has an answer of its own.
void CheckName(const std::string& name);

}  // namespace practice
