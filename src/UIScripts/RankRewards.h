#pragma once
#include <string>

#include "Excels/Columns.h"
#include "Host/Node.h"

// What a pop-up with the rules of a contest and the rewards of its places says.

// The paragraphs of a row of LDescriptionConfig, numbered, each ending its line.
std::string NumberedRules(int description);

std::string BracketTitle(const Range& places);  // "Places 4 to 10"
std::string BracketHint(const Range& places);   // "Rewards of places 4 to 10"

// Appends the line of one bracket to a list, and gives the row that takes its items. The form is a hidden
// <Use name="RewardPre" template="…/Top/RewardPre"/>.
host::Node AddBracket(host::Node form, host::Node list, const std::string& title);
